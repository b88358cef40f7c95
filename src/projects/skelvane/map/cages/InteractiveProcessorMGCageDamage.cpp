/*
 * Turns a run of successes into an imprisonment. A run ends with the highest level or when the
 * time is up, and both ways lead into Result, which reports, fills a free cage and sends the news
 * only where the hunter is local. The steps on that way read the running count, so it must stay
 * untouched until Result clears it at its very end.
 */
#include "projects/skelvane/map/cages/InteractiveProcessorMGCageDamage.h"

#include <algorithm>

#include "combat/health/IDamageProcessor.h"
#include "combat/interaction/IActor.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "engine/maths/Maths.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/map/MapEvents.h"
#include "projects/skelvane/map/MapUnits.h"
#include "projects/skelvane/map/cages/Cage.h"
#include "projects/skelvane/map/cages/CagesContainer.h"
#include "projects/skelvane/network/MatchEvents.h"
#include "units/bots/IAI.h"
#include "units/controllers/IUnitController.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

bool InteractiveProcessorMGCageDamage::StartInteract(IActor* hunter, Clamper* multiplier) {
  successes = 0;  // first, since the start may simulate a bot's count
  return InteractiveSimpleProcessorManaged::StartInteract(hunter, multiplier);
}

void InteractiveProcessorMGCageDamage::StopInteract(IActor* hunter) {
  successes = 0;
  InteractiveSimpleProcessorManaged::StopInteract(hunter);
}

// Each round waits for a frame first and then asks whether the game is still open. Result closes
// it, so a run that the last success has ended leaves here without TimerComplete, which would
// otherwise imprison a second time.
Routine InteractiveProcessorMGCageDamage::MainCoroutine(Link<IActor> hunter, Ref<Clamper> multiplier) {
  do {
    co_await FrameEnd();
    if (!Available()) co_return;
    SpendTime(*multiplier);
  } while (currentTime > 0);
  TimerComplete(hunter);
}

void InteractiveProcessorMGCageDamage::Success(const Params& parameters) {
  InteractiveProcessorMGCage::Success(parameters);
  if (successes == Cage::maxLevel) Result({this, ability, Actor(), successes});
}

// A bot's count is drawn at once instead of being played. Difficulty 0 hands 1 to GetRnd, 1 hands
// it 2, and 2 hands it 4, since the addition grows from one to two above 1. The cap keeps a
// difficult bot within the cage's levels.
void InteractiveProcessorMGCageDamage::Simulate(const Params& parameters) {
  ability = parameters.Get<ReferenceAbility>();
  IUnitController* bot = MapUnits::UnitOf(Actor());
  const int32_t difficulty = bot && bot->AI() ? bot->AI()->Difficult() : 0;
  successes = std::min(ExtensionMethods::GetRnd(difficulty + (difficulty > 1 ? 2 : 1)), Cage::maxLevel);
  Trace("MGCageDamage simulate {0}", successes);
}

// The hunter may be gone by now, as the coroutine holds only a link to him. Then, or if he isn't
// local, the run isn't evaluated here.
void InteractiveProcessorMGCageDamage::TimerComplete(IActor* hunter) {
  if (!hunter || !hunter->IsLocal()) return;
  InteractiveSimpleProcessorManaged::TimerComplete(hunter);
  Result({this, ability, hunter, successes});
}

// A local hunter who isn't mine still imprisons and earns his credit, only without a report.
// Closing the game and clearing the count come after the block, for every caller.
void InteractiveProcessorMGCageDamage::Result(const Params& parameters) {
  IActor* hunter = parameters.Get<IActor>();
  if (hunter && hunter->IsLocal()) {
    if (hunter->IsMine()) Report();
    onDeltaCallback(hunter->PlayerId(), 1);
    Imprison(hunter);
    InteractiveSimpleProcessorManaged::Result(parameters);
  }
  SetAvailable(false);
  successes = 0;
}

void InteractiveProcessorMGCageDamage::Report() {
  IGameManager* game = OptionalServices::GameManager();
  // A length of exactly 60 still counts, and without a game manager the task is left out.
  if (game && game->SessionLength() <= 60) MapEvents::CountTask("tasks.imprisonInTime");
  if (successes == Cage::maxLevel) MapEvents::CountTask("tasks.cageLevel4");
  Dictionary* data = New<Dictionary>();
  data->Set("level", successes);
  MapEvents::Report("minigame_imprison", data);
}

void InteractiveProcessorMGCageDamage::Imprison(IActor* hunter) {
  auto* survivor = object->GetAbove<IUnitController>();
  auto* cages = CagesContainer::Find();
  ICage* cage = survivor && cages ? cages->GetFreeCage() : nullptr;
  // With no survivor above, no container or no free cage nothing is sent, yet Result goes on and
  // ends the run.
  if (!cage) return;
  const float damageEach = MapUnits::Stat(hunter->Owner(), ability, SettingName::Damage);
  // The damage grows with the level and stops at 1: at 0.3 each, three successes give 0.9 and four
  // give 1 instead of 1.2.
  const float damage = engine::Maths::Clamp01(damageEach * static_cast<float>(successes));
  cage->SetUnit(survivor->DamageProcessor(), successes, damage);
  MapEvents::SendImprisonment(
      {.cage = cage->ID(), .prisoner = survivor->ViewID(), .level = successes, .damage = damage});
}

void InteractiveProcessorMGCageDamage::ProgressComplete(bool net) {
  // Taken before the base call, so the credit goes to whoever was at it, whatever that call
  // changes.
  IActor* hunter = Actor();
  InteractiveSimpleProcessorManaged::ProgressComplete(net);
  if (hunter) onDeltaCallback(hunter->PlayerId(), 1);
}

ENGINE_TYPE(InteractiveProcessorMGCageDamage)

}  // namespace Morvik
