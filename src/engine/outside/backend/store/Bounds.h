#pragma once

#include <cstddef>
#include <cstdint>
#include <string_view>

#include "engine/outside/backend/store/Transaction.h"

// What one call and one account may take, so that nobody fills the store or holds up the others. A full
// player of the hunt needs a tenth of it.
namespace engine::store::bounds {

inline constexpr uint32_t mostEntries = 300;  // in all lists and maps of a call
inline constexpr size_t longestCallForAnybody = 4 * 1024;
inline constexpr size_t longestArguments = 64 * 1024;  // of a cloud function
inline constexpr size_t longestKey = 256;              // and of other names that a client gives
inline constexpr int64_t mostData = 1024 * 1024;       // bytes of the data and notes of one player
inline constexpr int64_t mostCharacters = 100;
inline constexpr int64_t mostFriends = 1000;
inline constexpr int64_t mostDevices = 100;  // of one account, and accounts of one device

inline void CheckLength(std::string_view text, size_t longest = longestKey) {
  if (text.size() > longest) throw Refusal("A part of the call is too long");
}

}  // namespace engine::store::bounds
