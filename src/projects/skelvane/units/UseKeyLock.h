#pragma once

#include <vector>

#include "engine/objects/Type.h"

namespace engine {
class Object;
}  // namespace engine

namespace Morvik {

// The key of Use also plays the mini-games. While one of them is open the local unit ignores that key, or
// each press would start its use anew.
class UseKeyLock {
 public:
  // A holder that is destroyed lets go by itself.
  static void Set(engine::Object* holder, bool holds);
  static bool IsHeld();

 private:
  std::vector<Link<engine::Object>> holders_;
};

}  // namespace Morvik
