/*
 * Lets a helper spend his own painkiller on the survivor to whom this object is attached. The
 * patient's controllers are found on the parent at the start, and GetAvailable offers the action
 * only while he is crippled and not busy. When the countdown ends, the pill takes effect on the
 * patient and is used from the helper's items, and the timer starts over for the next one.
 */
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimerAlly.h"

#include "combat/interaction/IActor.h"
#include "combat/interaction/IInteractive.h"
#include "data/stats/Settings.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/abilities/AbilitiesController.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/map/MapUnits.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void InteractiveSimpleProcessorTimerAlly::WhenStarted() {
  InteractiveSimpleProcessorTimer::WhenStarted();
  // Without a parent both links stay empty, and GetAvailable then refuses everybody.
  if (engine::Transform* parent = transform->Parent()) {
    aController = parent->object->Get<AbilitiesController>();
    unit = parent->object->Get<IUnitController>();
  }
}

bool InteractiveSimpleProcessorTimerAlly::GetAvailable(IActor* actor) {
  IUnitController* helper = MapUnits::UnitOf(actor);
  // A survivor's own reach always holds this object; he takes his own pills with their button.
  if (unit == helper || !MapUnits::Holds(helper, ItemId::painkiller)) return false;
  return aController && !aController->IsBusy() && aController->IsCrippled();
}

bool InteractiveSimpleProcessorTimerAlly::StartInteract(IActor* actor, Clamper* multiplier) {
  // The patient is stunned, not the helper, and again with every new start.
  if (unit) unit->Stun(3.5f);
  return InteractiveSimpleProcessorTimer::StartInteract(actor, multiplier);
}

void InteractiveSimpleProcessorTimerAlly::TimerComplete(bool net) {
  // The helper is looked up before the base class runs, which empties the list of actors.
  if (IActor* helper = FirstActor()) {
    GivePainkiller(helper);
  } else {
    ReportNoActor(net, actors.empty() ? "ACTORS COUNT IS 0" : "TimerAlly actor NULL");
  }
  InteractiveSimpleProcessorTimer::TimerComplete(net);
  ResetTimer();
  // A helper who has more pills is offered it again at once.
  if (auto* interactive = object->Get<IInteractive>()) interactive->SetVisible(false);
}

void InteractiveSimpleProcessorTimerAlly::GivePainkiller(IActor* helper) {
  auto* giver = As<AbilitiesController>(helper->Abilities());
  Settings* pills = giver ? giver->GetAbilitySettings(ItemId::painkiller) : nullptr;
  // If either side is missing, the helper keeps his pill.
  if (!pills || !aController) return;
  // The settings are the helper's, but the coroutine runs on the patient.
  aController->AddAbilityCoroutine(ItemId::painkiller, aController->AbilityCoroutinePainkiller(pills, true));
  giver->ForceUseItem(ItemId::painkiller);
}

ENGINE_TYPE(InteractiveSimpleProcessorTimerAlly)

}  // namespace Morvik
