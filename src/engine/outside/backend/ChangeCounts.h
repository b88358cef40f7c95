#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/outside/backend/BackendResults.h"

namespace engine {

// How often each device has changed a copy of the player's records. A copy may only take the place of one
// whose changes it knows. One number for all devices wouldn't tell that, nor would a time: a store may go
// back to an earlier copy, and a clock may be wrong.
class ChangeCounts {
 public:
  // The entry of the player's data that holds those of the backend's copy. The store refuses an update that
  // lacks some of them.
  static constexpr const char* key = "changes";

  ChangeCounts() = default;
  // From the form in which they are stored: "phone:12 tablet:7".
  explicit ChangeCounts(std::string_view text);
  static ChangeCounts In(const TextMap& data);
  std::string Text() const;

  bool IsEmpty() const { return counts_.empty(); }
  uint64_t Of(std::string_view device) const;
  // Whether all changes of the other are among these.
  bool Know(const ChangeCounts& other) const;
  void Add(std::string_view device) { counts_[device]++; }
  // From now on those of the other are known too.
  void Join(const ChangeCounts& other);

 private:
  Map<std::string, uint64_t> counts_;
};

}  // namespace engine
