// What abilities and items do to the unit that they reach, and the timer that ends it.

#include <algorithm>

#include "combat/quests/ISpecialDispatcher.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/stats/ISettingsContainer.h"
#include "economy/bonuses/TimeBonusLogic.h"
#include "economy/calendar/DateEvents.h"
#include "economy/calendar/IEventsDispatcher.h"
#include "projects/skelvane/abilities/AbilitiesController.h"
#include "projects/skelvane/abilities/AbilityFeedback.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/units/UnitControllerSkelvane.h"
#include "units/animation/AnimatorSystemBase.h"
#include "units/controllers/UnitCondition.h"

namespace Morvik {

namespace {

// Turns effect ids into changes on the unit and takes them back. SetAbilityEffectLocal notes the
// id and a clone of its settings, then ApplyEffect picks the handler; RemoveAbilityEffectLocal
// clears both notes and undoes the change where it has a branch for the id. Handlers with a
// limited time write into effectDuration_, which one shared coroutine counts down before it calls
// the removal. Others run coroutines of their own, kept by id in abilitiesCoroutines_. IsMine
// guards what is meant for the unit's own player alone, such as illusions.
Settings* StatsAmong(const Params& parameters) {
  Settings* settings = parameters.Get<Settings>();
  return settings ? settings : New<Settings>();
}

// On the host it is the only integer. A received use has view ids too; there it follows the ability's id.
int32_t InfectionCount(const Params& parameters) {
  // Comparing i + 1 with size() keeps the next element in range and skips an empty list. Given a
  // view id 1001, the infection id and then 3, the loop returns 3.
  for (size_t i = 0; i + 1 < parameters.size(); i++) {
    if (parameters[i].Get<std::string>() == AbilityId::infection) return parameters[i + 1].Get<int32_t>();
  }
  return parameters.Get<int32_t>();
}

}  // namespace

bool AbilitiesController::HasAbilityEffect(const std::string& abilityLogic) {
  return std::ranges::find(abilitiesEffects_, abilityLogic) != abilitiesEffects_.end();
}

void AbilitiesController::SetAbilityEffectLocal(const std::string& id, const Params& parameters) {
  DebugTools::Log(this, DebugSubject::DEV2, "SetAbilityEffect {0}", id);
  // A repeated effect still reaches ApplyEffect, so each handler decides whether to renew,
  // restart, add up or ignore. The list keeps one entry per id, and the settings noted the first
  // time stay.
  if (!HasAbilityEffect(id)) {
    abilitiesEffects_.push_back(id);
    if (Settings* settings = parameters.Get<Settings>()) abilitiesSettings_.set(id, settings->Clone());
  }
  ApplyEffect(id, StatsAmong(parameters), parameters);
}

void AbilitiesController::ApplyEffect(const std::string& id, Settings* settings, const Params& parameters) {
  if (id == LogicId::favorite) {
    ApplyFavorite(settings);
  } else if (id == ItemId::nomadrenaline) {
    SetBoost(settings, true);
  } else if (id == LogicId::eavesdrop) {
    unitController_->RevealPosition(true);
  } else if (id == ItemId::sedative) {
    ApplySedative(settings);
  } else if (id == LogicId::infection) {
    ApplyInfection(settings, InfectionCount(parameters));
  } else if (id == LogicId::fromTheCorner) {
    if (!abilitiesCoroutines_.contains(id))
      AddAbilityCoroutine(id, AbilityCoroutineFromTheCornerEffect(settings, parameters.Get<float>()));
  } else if (id == ItemId::nomadYellow) {
    ApplyNomadYellow(settings);
  } else if (id == ItemId::club) {
    ApplyClub(settings);
  } else if (id == ItemId::painkiller) {
    SetPainless(true);
  } else if (id == ItemId::muzzle) {
    // Patience counts as a percentage on top of 1: a current value of 40 gives 40 / 100 + 1 = 1.4.
    SetMuzzled(true, settings->Get(SettingName::Patience)->current / 100 + 1);
  } else if (id == LogicId::headStrike) {
    // Stopping first lets a second strike start the course anew, whereas a running fromTheCorner
    // effect is left alone.
    StopAbilityCoroutine(id);
    AddAbilityCoroutine(id, AbilityCoroutineHeadStrike(settings));
  } else if (id == LogicId::frighten) {
    ApplyFrighten(settings);
  } else if (id == LogicId::monkery) {
    BeginStun(id, settings->Get(SettingName::Stun)->current);
    SetImmuneToBonus(parameters.Get<std::string>());
  } else if (id == LogicId::memories) {
    StopAbilityCoroutine(id);
    // The bool is the host's roll from UseAimed, so the clients don't draw their own.
    AddAbilityCoroutine(id, AbilityCoroutineMemories(settings, parameters.Get<bool>()));
  }
}

void AbilitiesController::RemoveAbilityEffectLocal(const std::string& effect, const Params& parameters) {
  const std::string id = effect;  // the argument may be one of the strings that are erased here
  // Both notes go before the id is looked at, so HasAbilityEffect is already false while the
  // effect is undone.
  std::erase(abilitiesEffects_, id);
  abilitiesSettings_.erase(id);
  if (id == ItemId::nomadrenaline) {
    // The stored clone is gone by now, so the amount comes from the caller and has to equal the
    // Boost that was added.
    SetBoost(StatsAmong(parameters), false);
  } else if (id == LogicId::eavesdrop) {
    unitController_->RevealPosition(false);
  } else if (id == ItemId::nomadYellow) {
    if (!IsMine()) return;  // the illusions on this client are another unit's
    SpecialDispatcher()->SetIllusions(false);
    AbilityFeedback::Publish(Message::DrugEffect, {false});
    nomadCoroutine_.Stop();
  } else if (id == ItemId::club) {
    EndStun();
    if (IsMine()) Logic(id)->CustomEnd(unitController_);
  } else if (id == ItemId::painkiller) {
    SetPainless(false);
  } else if (id == ItemId::muzzle) {
    SetMuzzled(false, 1);
  } else if (id == LogicId::frighten) {
    RemoveCondition(UnitCondition::Panic);
  } else if (id == LogicId::monkery) {
    EndStun();
  }
}

// The effects

// The copies need all of it: the hunter's client works out his damage and shows him trails, and whichever
// client sees a work finished first ends it for all.
void AbilitiesController::ApplyFavorite(Settings* settings) {
  // The coefficient multiplies what is there: with a setting of 1.5, 1 becomes 1.5 and a second
  // application makes it 2.25.
  unitController_->SetTrailAbilityCoeff(unitController_->TrailAbilityCoeff() *
                                        settings->Get(SettingName::Coefficient)->current);
  ChangeAbilityPenaltyPercent(settings->Get(SettingName::Penalty)->current);
  unitController_->SetIsFrail(true);
  ActivateBuff("buffs.favorite", true, true);
}

void AbilitiesController::SetBoost(Settings* settings, bool on) {
  // One delta gathers the stats as the loop goes on, and the name passed along says which to
  // change. Each stat gets its own Clamper, so none shares a value with another.
  Settings* delta = New<Settings>();
  for (SettingName stat :
       {SettingName::Agility, SettingName::Mastery, SettingName::Vitality, SettingName::Fortitude}) {
    delta->Set(stat, New<Clamper>(settings->Get(SettingName::Boost)->current));
    ChangeAbilitySettings(stat, delta, on);
  }
}

void AbilitiesController::ApplySedative(Settings* settings) {
  if (IsMine()) AbilityFeedback::CountTask("tasks.swallow");
  // Above 0 the drug ends a running panic here, and through SedativeStage keeps ApplyFrighten from
  // starting another while the effect is held.
  if (settings->Get(SettingName::Stage)->current <= 0) return;
  // The removal drops the condition but not the buff, which runs on its own duration and is
  // switched off separately.
  RemoveAbilityEffectLocal(LogicId::frighten, {});
  ActivateBuff("buffs.panic", false, true);
}

float AbilitiesController::SedativeStage() {
  Ref<Settings>* sedative = abilitiesSettings_.find(ItemId::sedative);
  return sedative ? (*sedative)->Get(SettingName::Stage)->current : 0;
}

void AbilitiesController::ApplyInfection(Settings* settings, int32_t count) {
  constexpr int32_t most = 100;  // fits, far more than a hunter collects; the count may be another client's
  // A count of -5 becomes 0 and 250 becomes 100. The limit holds for one application, not for the
  // sum in infectionlevel_.
  count = std::clamp(count, 0, most);
  DebugTools::Log(this, DebugSubject::DEV2, "settings.infection {0}", count);
  if (abilitiesCoroutines_.contains(LogicId::infection)) {
    infectionlevel_ += count;
  } else {
    AddAbilityCoroutine(LogicId::infection, AbilityCoroutineInfection(settings, count));
  }
}

void AbilitiesController::ApplyNomadYellow(Settings* settings) {
  if (abilitiesCoroutines_.contains(ItemId::nomadYellow)) {
    SetEffectDuration(ItemId::nomadYellow, settings->Get(SettingName::Duration)->current);
  } else if (IsMine()) {
    AbilityFeedback::Publish(Message::DrugEffect, {true});
    SpecialDispatcher()->SetIllusions(true);
    AddAbilityCoroutine(ItemId::nomadYellow, AbilityCoroutineNomadYellow(settings));
    Start(EffectCoroutineNomad(), &nomadCoroutine_);
  } else {
    // A bot sees nothing, but hesitates for as long as the drug acts.
    const bool isRepeated = effectDuration_.contains(ItemId::nomadYellow);
    // isRepeated is read earlier because this call adds the entry. The first dose lasts for
    // Spending, one taken while the drug still acts for Duration.
    SetEffectDuration(ItemId::nomadYellow,
                      settings->Get(isRepeated ? SettingName::Duration : SettingName::Spending)->current);
  }
}

void AbilitiesController::ApplyClub(Settings* settings) {
  const float seconds = settings->Get(SettingName::Stun)->current;
  BeginStun(ItemId::club, seconds);
  if (IEventsDispatcher* calendar = EventsDispatcher();
      calendar && calendar->EventIsActive(DateEvents::Halloween))
    ActivateItem("item_halloween", true);

  auto* club = ExtensionsBase::GetRef<ReferenceAbility>(ReferenceType::Abilities, ItemId::club);
  if (IsMine()) AbilityFeedback::PlayAt(AbilityFeedback::SoundOf(club, AbilityFeedback::ringing), transform);
  AbilityFeedback::PlayAt(AbilityFeedback::SoundOf(club, AbilityFeedback::impact), transform);
  if (!IsMine()) return;
  if (club) AbilityFeedback::PlayAt(club->soundOnStart, transform);
  // The halving comes before the cast and drops the fraction: a stun of 3 seconds and a roll of 7
  // give 12 + 3 = 15.
  const float angle = seconds * 4 + static_cast<float>(ExtensionMethods::GetRnd(24) / 2);
  AbilityFeedback::Daze(ExtensionMethods::GetNegative_50x50(angle), seconds);
}

void AbilitiesController::ApplyFrighten(Settings* settings) {
  if (SedativeStage() > 0) return;
  const float seconds = settings->Get(SettingName::Spending)->current;
  // The same seconds run twice: this timer lifts the condition through RemoveAbilityEffectLocal,
  // while the buff gets its duration directly.
  SetEffectDuration(LogicId::frighten, seconds);
  unitController_->buffs.ActivateBuff("buffs.panic", seconds, true, true);
  AddCondition(UnitCondition::Panic);
  // The message breaks off the player's mini-game, which somebody else's panic must not do.
  if (IsMine()) AbilityFeedback::Publish(Message::AbilityEffect, {LogicId::frighten, settings});
}

// The limp returns only when the pill ends and the unit is still Injured. If it was healed in the
// meantime, limps is false and the percentage 1, the same values as with the pill on.
void AbilitiesController::SetPainless(bool on) {
  const bool limps = !on && PlayerHasState(PlayerState::Injured);
  const float percent = limps ? unitController_->speed.injuredSpeedPercent : 1;
  unitController_->speed.speedDownPercent = percent;
  // The pill doesn't slow down a unit that is running faster than usual.
  if (IsWalking() && (!on || unitController_->SpeedClamper()->Percent() < 1))
    unitController_->SetSpeedClamperByPercent(percent);
  if (AnimatorSystemBase* animator = AnimatorSystem()) animator->SetInjured(limps);
}

void AbilitiesController::SetMuzzled(bool on, float patience) {
  ActivateItem(ItemId::muzzle, on);
  if (ISettingsContainer* stats = SettingsContainer())
    stats->GetSetting(SettingName::Patience)->Set(0, patience, patience);
  ActivateBuff("buffs.muzzle", on, true);
}

// An id passed here needs a branch in RemoveAbilityEffectLocal that calls EndStun, because the
// timer ends the stun through it. Club and monkery have one.
void AbilitiesController::BeginStun(const std::string& id, float seconds) {
  ResetPursuit();
  unitController_->ResetMovement();
  SetStunEffect(true, 1);
  AddCondition(UnitCondition::Stun);
  SetEffectDuration(id, seconds);
  ActivateBuff("buffs.stun", true, true);
}

void AbilitiesController::EndStun() {
  RemoveCondition(UnitCondition::Stun);
  SetStunEffect(false, 0);
  ActivateBuff("buffs.stun", false, true);
}

void AbilitiesController::AbilityVisualEffect(const std::string& ability) {
  if (ability != AbilityId::infection) return;
  PlaySound("voice,pain");
  if (AnimatorSystemBase* animator = AnimatorSystem()) animator->SetInfection();
}

// The timer

void AbilitiesController::SetEffectDuration(const std::string& id, float seconds) {
  // Replaces the time left instead of adding to it: 2 seconds left and a new 5 make 5. The entry
  // goes in before the start, since the coroutine ends once it finds the map empty.
  effectDuration_.set(id, seconds);
  if (!effectsTimer_.IsRunning()) Start(CheckEffectsTimer(), &effectsTimer_);
}

Routine AbilitiesController::CheckEffectsTimer() {
  while (!effectDuration_.empty()) {
    co_await Seconds(tick);
    CountDownEffects();
  }
}

// Each pass counts as exactly one tick, however long it really took.
void AbilitiesController::CountDownEffects() {
  // Ids are gathered first because erasing entries would disturb the loop over the map. Were a
  // tick 0.5, an effect of 1.2 would go to 0.7, 0.2 and -0.3, and end at the third count.
  std::vector<std::string> over;
  for (auto [id, left] : effectDuration_) {
    left -= tick;
    if (left <= 0) over.push_back(id);
  }
  for (const std::string& id : over) {
    // No settings are passed, so an effect that ends by the timer must be undoable without them.
    RemoveAbilityEffectLocal(id, {});
    effectDuration_.erase(id);
  }
}

}  // namespace Morvik
