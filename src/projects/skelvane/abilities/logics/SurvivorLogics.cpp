/*
 * Carries out what the survivors' abilities do: healing, bursts of speed, and actions in and
 * around cages. Begin starts the run in the base and then changes the unit; Finish, or End for the
 * sprint, sets things right afterwards. The alert and corner logics raise the counter of the last
 * man standing, which multiplies the length of his own run. Pages, tasks and camera moves are
 * started only for the player's own unit.
 */
#include "projects/skelvane/abilities/logics/SurvivorLogics.h"

#include <algorithm>
#include <cmath>

#include "combat/health/IDamageProcessor.h"
#include "combat/interaction/IActor.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "economy/bonuses/BonusApplier.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/abilities/AbilityFeedback.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/camera/CameraAnimation.h"
#include "projects/skelvane/map/cages/ICage.h"
#include "projects/skelvane/map/cages/ICagesDispatcher.h"
#include "ui/pages/Page.h"
#include "units/controllers/IUnitController.h"
#include "units/controllers/PlayerState.h"
#include "units/controllers/UnitCondition.h"

namespace Morvik {

// Work and health

void TimeBonusConcentrationSettings::Finish(IBonusActor* bonusActor) {
  constexpr float usualGainPerMastery = 0.01f;
  // Writes the fixed usual value instead of restoring a remembered one, so any other change to the
  // multiplier made during the run is lost as well.
  bonusActor->UpdateUseMultiplier(usualGainPerMastery);
}

void TimeBonusHealingSettings::Finish(IBonusActor* bonusActor) {
  // A unit that is being destroyed ends its logics too.
  if (!bonusActor->PlayerHasState(PlayerState::Injured) || bonusActor->Transform()->IsDestroyed()) return;
  // Only a unit that is still injured gets here; one that has been healed or has died in the
  // meantime keeps its state. The value is set first and then sent.
  bonusActor->DamageProcessor()->ForceHP(1);
  bonusActor->DamageProcessor()->SendHP();
}

void TimeBonusMiniGameInspiration::Begin(IBonusActor* bonusActor) {
  AbilityLogic::Begin(bonusActor);
  IncrementCounter(1);
  IncrementCount(1);
  // From a streak of 4 on.
  if (Streak > 3 && bonusActor->IsMine()) AbilityFeedback::CountTask("tasks.mGSMona");
  // The settings decide what is granted: health at once, the stats from Agility to Fortitude as
  // lasting changes, since no Finish takes them back. Other names are passed over. The range test
  // relies on the order of the SettingName values, so a name inserted between those two would be
  // granted too.
  for (Setting* stat : settings->List()) {
    const SettingName name = stat->settingName;
    if (name == SettingName::HP) {
      bonusActor->DamageProcessor()->ForceHPDelta(stat->value->current);
      bonusActor->DamageProcessor()->SendHP();
    } else if (name >= SettingName::Agility && name <= SettingName::Fortitude) {
      bonusActor->ChangeAbilitySettings(name, settings, true);
    }
  }
}

void TimeBonusRespawnSettings::Begin(IBonusActor* bonusActor) {
  AbilityLogic::Begin(bonusActor);
  bonusActor->DamageProcessor()->RespawnLocal(true);
}

// Running

void TimeBonusSprint::Begin(IBonusActor* bonusActor) {
  AbilityLogic::Begin(bonusActor);
  bonusActor->AddCondition(UnitCondition::Autopilot);
  bonusActor->SpeedUp(Acceleration(bonusActor), Stat(SettingName::Spending), "", false);
}

void TimeBonusSprint::End(IBonusActor* bonusActor, const Params& parameters) {
  constexpr float shortest = 21, perMetre = 5, longest = 120;  // seconds of cooldown
  // The base has the same test, but it would come too late for the steps here: a second End would
  // set the cooldown again from another distance.
  if (!Active) return;
  bonusActor->RemoveCondition(UnitCondition::Autopilot);
  bonusActor->StopSpeedUpCoroutine();
  // The distance run comes as a float, and only full metres count. 10.9 metres give 21 + 5 * 10 =
  // 71 seconds; from 20 metres on, where the sum is 121, the limit of 120 holds. The cooldown is
  // set before the base ends the run.
  ChangeCooldown(std::min(longest, shortest + perMetre * std::trunc(parameters.Get<float>())));
  AbilityLogic::End(bonusActor, parameters);
}

void TimeBonusMiniGameAlert::Begin(IBonusActor* bonusActor) {
  AbilityLogic::Begin(bonusActor);
  bonusActor->PlaySound("voice,funk");
  bonusActor->SpeedUp(Acceleration(bonusActor), Stat(SettingName::Spending), "", true);
  IncrementCounter(1);
  // Lengthens a later run of the last man standing by one more share.
  BonusApplier()->IncrementCounter(LogicId::lastManStanding, 1);
  if (bonusActor->IsMine()) AbilityFeedback::AnimateCamera(CameraAnimation::SpeedUp);
}

void TimeBonusFromTheCorner::Begin(IBonusActor* bonusActor) {
  constexpr float targetDelay = 0.5f;  // seconds by which the other one is slower to react
  AbilityLogic::Begin(bonusActor);
  bonusActor->SetAbilityEffectLocal(Type(), Parameters);
  BonusApplier()->IncrementCounter(LogicId::alert, 1);
  BonusApplier()->IncrementCounter(LogicId::lastManStanding, 1);
  // The target is slowed only if it lacks this ability itself and has a player who is walking. It
  // gets the same parameters with the delay added, while the unit above gets them without.
  if (Target && !Target->HasAbilityInBattle(LogicId::fromTheCorner) && Target->Player() &&
      Target->Player()->IsWalking())
    Target->SetAbilityEffectLocal(Type(), ExtensionMethods::Append(Parameters, true, {targetDelay}));
  if (bonusActor->IsMine()) AbilityFeedback::AnimateCamera(CameraAnimation::SpeedUp);
}

void TimeBonusLastManStanding::Start(IBonusActor* bonusActor, const Params& parameters) {
  // Passes on just the id and the settings; whatever else came with the call is dropped.
  AbilityLogic::Start(bonusActor, {parameters.Get<std::string>(), parameters.Get<Morvik::Settings>()});
}

void TimeBonusLastManStanding::SetDuration(float seconds) {
  // The given time counts once for each point of the counter: 5 seconds at a counter of 3 make 15,
  // and at 0 the run has no length.
  AbilityLogic::SetDuration(seconds * static_cast<float>(Counter()));
}

void TimeBonusLastManStanding::Begin(IBonusActor* bonusActor) {
  AbilityLogic::Begin(bonusActor);
  // Takes the multiplied duration, where the sprint takes Spending.
  bonusActor->SpeedUp(Acceleration(bonusActor), Duration(), "", false);
}

// Cages

void TimeBonusMiniGameCage::Begin(IBonusActor* bonusActor) {
  AbilityLogic::Begin(bonusActor);
  // The survivor lets go of the object in his hands before the page takes over.
  if (IActor* actor = bonusActor->Actor()) actor->StopUseCurrentObject();
  ICagesDispatcher* cages = BehaviourBase::ICagesDispatcher();
  // Without a dispatcher or a cage of his own this step is skipped, and the page still opens.
  if (ICage* cage = cages ? cages->GetMyCage(bonusActor->DamageProcessor()) : nullptr)
    cage->EnableProcessors(false);
  if (bonusActor->IsMine()) AbilityFeedback::Publish(Message::RequestPage, PageRequest(bonusActor));
}

// A subclass replaces this to open another page while Begin stays the same.
Params TimeBonusMiniGameCage::PageRequest(IBonusActor* bonusActor) {
  return {Page::MiniGameCage, bonusActor->DamageProcessor(), settings, Counter()};
}

void TimeBonusPropertyDamage::Begin(IBonusActor* bonusActor) {
  AbilityLogic::Begin(bonusActor);
  IncrementCounter(1);
  auto* unit = bonusActor->Transform()->object->Get<IUnitController>();
  // The counter above rises on every copy, but only the one that hosts the unit changes the stat.
  // Vitality is worked out anew from Default each time, not from its last value: 5 at level 3
  // gives 15.
  if (!unit || !unit->IsLocal()) return;
  // Count is the level of the cage, which the unit has put there.
  settings->Get(SettingName::Vitality)->current = Stat(SettingName::Default) * Stat(SettingName::Count);
  // Hands over the settings that hold the new Vitality, so it must follow the calculation.
  bonusActor->ChangeAbilitySettings(SettingName::Vitality, settings, true);
}

// The framework's applier makes these by name.
ENGINE_TYPE(TimeBonusHealingSettings)
ENGINE_TYPE(TimeBonusPropertyDamage)
ENGINE_TYPE(TimeBonusRespawnSettings)

}  // namespace Morvik
