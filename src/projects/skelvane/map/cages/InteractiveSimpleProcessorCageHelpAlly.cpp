#include "projects/skelvane/map/cages/InteractiveSimpleProcessorCageHelpAlly.h"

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
  return !cage || !cage->Unit() || cage->Unit() != MapUnits::HitPointsOf(actor);
}

Routine InteractiveSimpleProcessorCageHelpAlly::TimerCoroutine(Link<IActor> actor, Ref<Clamper> multiplier) {
  const float electronicCoefficient = ElectronicCoefficient(actor);
  const float lockpicks = MapUnits::Stat(actor->Owner(), ItemId::lockpicks, SettingName::Accelerate, 1);
  while (!Completed()) {
    co_await FrameEnd();
    if (DropIfGone(actor)) co_return;
    Advance(actor, multiplier->current * lockpicks, electronicCoefficient);
  }
  TimerComplete(false);
}

ENGINE_TYPE(InteractiveSimpleProcessorCageHelpAlly)

}  // namespace Morvik
