#pragma once

#include <cstdint>
#include <string>

namespace Morvik {

// A level with its word: the text of the key has a gap for the number, or follows it. Without a key there is
// only the number.
std::string LevelText(const std::string& key, int64_t level);

}  // namespace Morvik
