/*
 * Runs the tap mini-game beside the countdown on repair objects. Each actor who has the ability
 * gets a coroutine that opens a short window now and then; a tap inside it takes time off, and a
 * tap outside it adds some. RepeatInteract judges the tap, moves the shared time, credits the
 * actor and tells the other clients, and CountStreak may then finish the whole job. An entry in
 * miniGameCoroutines is the sign that an actor's game is on, and without it his taps are refused.
 */
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimer.h"

#include "combat/interaction/IActor.h"
#include "combat/interaction/IInteractive.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "economy/bonuses/IBonusApplier.h"
#include "economy/bonuses/TimeBonusLogic.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/map/MapEvents.h"
#include "projects/skelvane/map/MapUnits.h"
#include "projects/skelvane/network/MatchEvents.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void InteractiveSimpleProcessorTimer::StartMiniGame(IActor* actor) {
  if (!behaviour || !behaviour->Repair()) return;
  ReferenceAbility* ability = MapUnits::Available(actor->Owner(), AbilityId::interaction);
  if (ability) Start(MiniGameCoroutine(actor, ability), &miniGameCoroutines[actor]);
}

Routine InteractiveSimpleProcessorTimer::MiniGameCoroutine(Link<IActor> actor,
                                                           Ref<ReferenceAbility> ability) {
  miniGameAbilities[actor] = ability;
  const float chance = MapUnits::Stat(actor->Owner(), ability, SettingName::Chance);
  const float duration = MapUnits::Stat(actor->Owner(), ability, SettingName::Duration);
  // The flag outlives a stopped game, so a window left open by an earlier one would let an early
  // tap count.
  miniGameInterval[actor] = false;
  // No window opens in the first cycle, or right after another one.
  for (bool mayOpen = false; actor;) {
    // With a chance of 0.3 the window opens on rolls of 70 and above.
    const bool open = mayOpen && 100 - chance * 100 <= static_cast<float>(ExtensionMethods::GetRnd(100));
    mayOpen = !open;
    if (actor->IsMine()) {
      OnMiniGameIntervalCallback()(actor, open, duration);
      // Whatever he presses until this frame is drawn comes with the next one, and he still sees it open.
      const bool closes = miniGameInterval[actor] && !open;
      if (closes) co_await NextFrame();
    } else if (open && actor->IsLocal()) {
      // Actors run by this client without being its player tap by themselves.
      Start(SimulateTap(actor, duration));
    }
    miniGameInterval[actor] = open;
    const float cycle = open ? duration : 1;
    co_await Seconds(cycle);
  }
}

// For a window of 2 seconds the tap comes after 1 to 2.2 seconds.
Routine InteractiveSimpleProcessorTimer::SimulateTap(Link<IActor> actor, float window) {
  // One in six comes too late.
  co_await Seconds(0.5f * window + ExtensionMethods::GetRndF(0.6f * window));
  RepeatInteract(actor);
}

bool InteractiveSimpleProcessorTimer::RepeatInteract(IActor* actor) {
  if (!actor || !Available() || !miniGameCoroutines.contains(actor)) return false;
  const Ref<ReferenceAbility>* ability = miniGameAbilities.find(actor);
  if (!ability) {
    DebugTools::Error(this, DebugSubject::DEV2, "!miniGameAbilities.TryGetValue(actor, out ability)");
    return false;
  }
  IUnitController* unit = actor->Owner();
  // Reading the window also shuts it, so a second tap in the same window is a miss.
  const bool success = std::exchange(miniGameInterval[actor], false);
  const float reduction = MapUnits::Stat(unit, *ability, SettingName::Reduction);
  const float before = currentTime;
  // With a reduction of 3, a hit takes 3 seconds off and a miss adds 2.
  const float timeLeft = success ? currentTime - reduction : currentTime + reduction / 1.5f;
  ForceCurrentTime(timeLeft);
  // The credit is measured after the clamping, so it covers only what really changed, and it is
  // negative after a miss.
  CreditSince(before, actor);
  AnnounceTap(actor, timeLeft);

  if (actor->IsMine()) ExtensionsBase::Reaction(StaticType::UI, Message::MiniGameInteraction, {success});
  if (success) OnMiniGameIntervalCallback()(actor, false, 0);
  OnMiniGameInteractCallback()(actor, success);
  if (!unit) {
    DebugTools::Error(this, DebugSubject::DEV2, "unitC == null");
    return false;
  }
  CountStreak(unit, success);
  return true;
}

void InteractiveSimpleProcessorTimer::AnnounceTap(IActor* actor, float timeLeft) {
  const std::string id = behaviour ? behaviour->Id() : std::string();
  if (!id.empty())
    MapEvents::SendTap({.actor = actor->ViewID(), .interactive = id, .progress = 1 - ShareOf(timeLeft)});
}

// A miss starts the count over. With a Count of 3, three hits raise the counter to 3, and the next
// hit finds it there, clears it and takes all the time that is left.
void InteractiveSimpleProcessorTimer::CountStreak(IUnitController* unit, bool success) {
  static const std::string streak = "settings.MGInteraction";
  IBonusApplier* bonuses = unit->BonusApplier();
  if (!bonuses) return;
  if (!success) return bonuses->ResetCounter(streak);

  ReferenceAbility* perfect = MapUnits::Available(unit, "ability.survivor.perfectInteraction");
  TimeBonusLogic* logic = perfect ? bonuses->GetLogic(streak, true) : nullptr;
  if (logic && MapUnits::Stat(unit, perfect, SettingName::Count) <= static_cast<float>(logic->Counter())) {
    bonuses->ResetCounter(streak);
    const float before = currentTime;
    ForceCurrentTime(0);
    CreditSince(before, unit->Actor());
    AnnounceTap(unit->Actor(), 0);
  } else {
    bonuses->IncrementCounter(streak, 1);
  }
}

}  // namespace Morvik
