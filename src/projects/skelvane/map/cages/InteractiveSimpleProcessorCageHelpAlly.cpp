/*
 * Advances a rescue frame by frame and shares out the credit for it. What Credit hands on is taken
 * from one store that starts at 1, so a rescue that is broken off and begun again gives no more
 * than one whole until Reset refills it.
 */
#include "projects/skelvane/map/cages/InteractiveSimpleProcessorCageHelpAlly.h"

#include <algorithm>

#include "combat/interaction/IActor.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/map/MapUnits.h"
#include "projects/skelvane/map/cages/Cage.h"

namespace Morvik {

bool InteractiveSimpleProcessorCageHelpAlly::GetAvailable(IActor* actor) {
  auto* cage = object->GetAbove<Cage>();
  // The empty cage is tested first, or an actor without hit points would equal its missing unit
  // and be refused.
  return !cage || !cage->Unit() || cage->Unit() != MapUnits::HitPointsOf(actor);
}

void InteractiveSimpleProcessorCageHelpAlly::Reset() {
  InteractiveSimpleProcessorTimer::Reset();
  uncounted_ = 1;
}

Routine InteractiveSimpleProcessorCageHelpAlly::TimerCoroutine(Link<IActor> actor, Ref<Clamper> multiplier) {
  const float electronicCoefficient = ElectronicCoefficient(actor);
  // Read once at the start, so a change during the rescue has no effect until the next one.
  const float lockpicks = MapUnits::Stat(actor->Owner(), ItemId::lockpicks, SettingName::Accelerate, 1);
  while (!Completed()) {
    co_await FrameEnd();
    if (DropIfGone(actor)) co_return;
    Advance(actor, multiplier->current * lockpicks, electronicCoefficient);
  }
  TimerComplete(false);
}

// If 0.7 has been credited already, two rescuers get 0.15 each.
void InteractiveSimpleProcessorCageHelpAlly::TimerComplete(bool net) {
  // In equal parts, since each client may have another one as the first.
  const float rest = uncounted_ / static_cast<float>(actors.size());
  for (IActor* actor : actors) {
    if (actor) Credit(actor, rest);
  }
  InteractiveSimpleProcessorTimer::TimerComplete(net);
}

void InteractiveSimpleProcessorCageHelpAlly::Credit(IActor* actor, float share) {
  // A share of 0.4 counts as 0.25 when only that much is left.
  const float counted = std::min(share, uncounted_);
  uncounted_ -= counted;
  InteractiveSimpleProcessorTimer::Credit(actor, counted);
}

ENGINE_TYPE(InteractiveSimpleProcessorCageHelpAlly)

}  // namespace Morvik
