/*
 * Switches objects on and off by a number: LevelDisabler compares the current level with its own,
 * while RareDecorController looks up the option for a rarity and applies its two lists. Both act
 * only when called.
 */
#include "projects/traffic/screens/pieces/LevelDisabler.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/layout/Rectangle.h"

namespace Morvik {

void LevelDisabler::Disable(int64_t current) {
  // With level 1, a current level of 0 changes nothing, 1 hides the objects, and 2 or more show
  // them.
  if (current < level) return;
  for (engine::SceneObject* object : gameObjects) ExtensionMethods::SafeSetGOstate(object, current != level);
}

void LevelDisabler::Describe(engine::Type& type) {
  type.Field("level", &LevelDisabler::level);
  type.Field("gameObjects", &LevelDisabler::gameObjects);
}
ENGINE_TYPE(LevelDisabler)

void RareDecorOption::Describe(engine::Type& type) {
  type.Field("id", &RareDecorOption::id);
  type.Field("rare", &RareDecorOption::rare);
  type.Field("enables", &RareDecorOption::enables);
  type.Field("disables", &RareDecorOption::disables);
}
ENGINE_TYPE(RareDecorOption)

RareDecorOption* RareDecorController::GetOption(int64_t rare, RareDecorOption* defaultOpt) {
  // Reads each option without a check, so the list must hold no null entries.
  const auto found = std::ranges::find(options, rare, [](const auto& option) { return option->rare; });
  return found == options.end() ? defaultOpt : found->Get();
}

bool RareDecorController::ProcessOption(int64_t rare) {
  const RareDecorOption* option = GetOption(rare, nullptr);
  if (!option) return false;
  for (engine::Rectangle* shown : option->enables) ExtensionMethods::SafeSetGOstate(shown, true);
  // Hiding comes second, so a rectangle that stands in both lists ends up hidden.
  for (engine::Rectangle* hidden : option->disables) ExtensionMethods::SafeSetGOstate(hidden, false);
  return true;
}

void RareDecorController::Describe(engine::Type& type) {
  type.Field("options", &RareDecorController::options);
}
ENGINE_TYPE(RareDecorController)

}  // namespace Morvik
