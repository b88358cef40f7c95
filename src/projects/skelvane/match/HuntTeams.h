#pragma once

#include <cstdint>

namespace Morvik::HuntTeams {

// The two sides of a hunt, as characters, players, units and spawn points number them.
inline constexpr int32_t survivors = 0;
inline constexpr int32_t hunter = 1;

}  // namespace Morvik::HuntTeams
