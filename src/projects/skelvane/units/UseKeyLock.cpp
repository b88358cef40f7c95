/*
 * Keeps one list of holders for each client; the key is held while a living object is in it.
 */
#include "projects/skelvane/units/UseKeyLock.h"

#include <algorithm>

#include "engine/objects/Object.h"
#include "engine/scene/Client.h"

namespace Morvik {

void UseKeyLock::Set(engine::Object* holder, bool holds) {
  auto& holders = engine::Client::Current().Of<UseKeyLock>().holders_;
  // Removing the holder before adding it prevents duplicates, so a single release is enough.
  std::erase_if(holders, [holder](engine::Object* other) { return !other || other == holder; });
  if (holds) holders.emplace_back(holder);
}

bool UseKeyLock::IsHeld() {
  return std::ranges::any_of(engine::Client::Current().Of<UseKeyLock>().holders_,
                             [](engine::Object* holder) { return holder != nullptr; });
}

}  // namespace Morvik
