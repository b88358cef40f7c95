/*
 * Waits for the set delay, swaps one object for another and then completes a quest object if one
 * is set.
 */
#include "combat/quests/AutoDisabler.h"

#include "combat/quests/QuestObject.h"
#include "combat/quests/QuestSubscribers.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

Routine AutoDisabler::Swap() {
  co_await Seconds(delta);
  SwapObjects(hide, show);
  // Comes after the swap, and with a null actor, so nobody is named as having done it.
  if (autoComplete) autoComplete->ForceCompletion(nullptr, true);
}

void AutoDisabler::Describe(engine::Type& type) {
  using Self = AutoDisabler;
  type.Field("delta", &Self::delta);
  type.Field("hide", &Self::hide);
  type.Field("show", &Self::show);
  type.Field("autoComplete", &Self::autoComplete);
}
ENGINE_TYPE(AutoDisabler)

}  // namespace Morvik
