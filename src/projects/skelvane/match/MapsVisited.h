#pragma once

#include <string>
#include <vector>

namespace Morvik {

// Remembers on this device on which maps the player has been, so that he soon knows them all and never plays
// on one twice running.
class MapsVisited {
 public:
  static void Add(const std::string& map);
  // Where his next match should be: on a map that he doesn't know, or else on any but the last one. Empty
  // when that leaves none.
  static std::vector<std::string> Next();
};

}  // namespace Morvik
