/*
 * Carries out what the hunters' abilities do to the hunter, to his target and to all survivors.
 * Each Begin here starts the run in the base before it adds its own effects; where a class has a
 * Finish, that takes temporary effects back. The logics also work through each other's counters: a
 * charge raises the chance held by the head strike, and an infection clears the count of charges.
 * Camera, task and page calls are kept to the client whose own unit is concerned.
 */
#include "projects/skelvane/abilities/logics/HunterLogics.h"

#include "combat/alerts/AlertSource.h"
#include "combat/alerts/IAlert.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "projects/skelvane/abilities/AbilityFeedback.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/camera/CameraAnimation.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "ui/pages/Page.h"
#include "units/controllers/IUnitController.h"
#include "units/controllers/UnitCondition.h"
#include "units/looks/IStepController.h"

namespace Morvik {

namespace {

void ShowFootprints(IBonusActor* bonusActor, bool show) {
  if (auto* steps = bonusActor->Transform()->object->GetBelow<IStepController>()) steps->SetDrawSteps(show);
}

}  // namespace

// Charges and blows

void TimeBonusAlertMan::Begin(IBonusActor* bonusActor) {
  AbilityLogic::Begin(bonusActor);
  ReferenceAbility* headStrike = FindAbility(AbilityId::headStrike);
  // Asking for the sibling creates it if need be, and its constructor then sets the basic chance
  // before the delta is added. With Chance 10 and ChanceDelta 5, three charges lead to 25.
  // Fractions of the delta are cut off.
  if (TimeBonusLogic* chance = headStrike ? Sibling(headStrike->logic) : nullptr)
    chance->IncrementCounter(
        static_cast<int32_t>(headStrike->Settings()->Get(SettingName::ChanceDelta)->current));
  IncrementCounter(1);
  bonusActor->ResetPursuit();
  bonusActor->AddCondition(UnitCondition::Autopilot);
  bonusActor->SpeedUp(Stat(SettingName::Accelerate), Stat(SettingName::Spending), "", false);
  if (bonusActor->IsMine()) AbilityFeedback::AnimateCamera(CameraAnimation::SpeedUp);
}

// On the copies too: with the condition they would stay busy, and their blows paused, for the match.
void TimeBonusAlertMan::Finish(IBonusActor* bonusActor) {
  bonusActor->RemoveCondition(UnitCondition::Autopilot);
  bonusActor->StopSpeedUpCoroutine();
}

TimeBonusHeadStrike::TimeBonusHeadStrike(IBonusActor* bonusActor) {
  // Cut to a whole number; 0 if the catalogue lacks the ability.
  SetCounter(static_cast<int32_t>(StatOf(AbilityId::headStrike, SettingName::Chance)));
  BonusActor = bonusActor;
}

void TimeBonusHeadStrike::Begin(IBonusActor* bonusActor) {
  AbilityLogic::Begin(bonusActor);
  AffectTargetWhereHosted();
  if (bonusActor->IsMine()) AbilityFeedback::CountTask("tasks.headStrike");
  if (!Target) return;
  ReferenceAbility* ability = FindAbility(AbilityId::headStrike);
  AbilityFeedback::PlayAt(AbilityFeedback::SoundOf(ability, AbilityFeedback::impact), Target->Transform());
  // The impact above is heard wherever this logic runs; what follows is felt by the victim's own
  // player alone.
  if (!Target->IsMine()) return;

  Clamper* reel = settings->Get(SettingName::RotationSpeed);
  // The mean of the set value and a random one, so chance moves the angle by only half its range:
  // 40 and a random 20 give 30.
  const float angle = (reel->current + reel->RandomValue()) / 2;
  AbilityFeedback::Daze(ExtensionMethods::GetNegative_50x50(angle), Stat(SettingName::Spending));
  if (ability) AbilityFeedback::PlayAt(ability->soundOnStart, Target->Transform());
  AbilityFeedback::PlayAt(AbilityFeedback::SoundOf(ability, AbilityFeedback::ringing), Target->Transform());
}

// Undoes the part of Begin that the victim's client ran. The sounds are looked up again, as the
// logic keeps no pointer to them.
void TimeBonusHeadStrike::CustomEnd(IUnitController* target) {
  AbilityFeedback::EndDaze();
  EndRinging(FindAbility(AbilityId::headStrike), target);
}

void TimeBonusInfection::Begin(IBonusActor* bonusActor) {
  AbilityLogic::Begin(bonusActor);
  AffectTargetWhereHosted();
  // Comes after the effect on the target; the next infection counts its charges afresh.
  Sibling(LogicId::alertMan)->ResetCounter();
}

// Drink and stench

void TimeBonusAmbre::IncrementCounter(int32_t delta) {
  AbilityLogic::IncrementCounter(delta);
  // The counter changes on every copy, but the task must count once, on the owner's client. The
  // logic may have no unit yet, hence the first test.
  if (BonusActor && BonusActor->IsMine()) AbilityFeedback::CountTask("tasks.warts", delta);
}

void TimeBonusDrink::Finish(IBonusActor* bonusActor) {
  // This class has no Begin of its own, so the speed-up that stops here was started outside it.
  bonusActor->StopSpeedUpCoroutine();
  bonusActor->ActivateBuff("buffs.beer", false, false);
}

// Tracking

void TimeBonusPursuit::Begin(IBonusActor* bonusActor) {
  AbilityLogic::Begin(bonusActor);
  IncrementCounter(1);
  // No Finish passes false for this, so the change outlasts the run and the next run adds to it.
  bonusActor->ChangeAbilitySettings(SettingName::Pursuit, settings, true);
}

void TimeBonusOwnBlood::Begin(IBonusActor* bonusActor) {
  AbilityLogic::Begin(bonusActor);
  bonusActor->ChangeAbilitySettings(SettingName::Speed, settings, true);
  ShowFootprints(bonusActor, true);
}

void TimeBonusOwnBlood::Finish(IBonusActor* bonusActor) {
  // Must mirror Begin with the same stat and settings, or the speed would stay.
  bonusActor->ChangeAbilitySettings(SettingName::Speed, settings, false);
  ShowFootprints(bonusActor, false);
}

void TimeBonusHuntingSettings::Begin(IBonusActor* bonusActor) {
  AbilityLogic::Begin(bonusActor);
  bonusActor->ChangeAbilitySettings(SettingName::Speed, settings, true);
  // The list is kept because Finish may divide only the units that were multiplied here. Asking
  // for the survivors again would also catch one who has spawned since.
  tracked_ = Survivors();
  for (IUnitController* unit : tracked_)
    unit->SetTrailAbilityCoeff(unit->TrailAbilityCoeff() * Stat(SettingName::Coefficient));
}

void TimeBonusHuntingSettings::Finish(IBonusActor* bonusActor) {
  bonusActor->ChangeAbilitySettings(SettingName::Speed, settings, false);
  // Empties the member while the old list is walked, so no unit can be divided twice. With a
  // Coefficient of 2, a trail value of 1.5 becomes 3 and then 1.5 again; the stat must not be 0 or
  // change during the run.
  for (IUnitController* unit : std::exchange(tracked_, {})) {
    // A survivor may have left the match since Begin.
    if (unit && !unit->Transform()->IsDestroyed())
      unit->SetTrailAbilityCoeff(unit->TrailAbilityCoeff() / Stat(SettingName::Coefficient));
  }
}

// Haunting

void TimeBonusFearSettings::Begin(IBonusActor* bonusActor) {
  AbilityLogic::Begin(bonusActor);
  for (IUnitController* unit : Survivors()) {
    if (!unit->GetAvailable()) continue;
    for (IAlert* alert : unit->Transform()->object->GetAllBelow<IAlert>()) {
      // Alerts from other sources are left alone. The delay is drawn for each alert, between 1 and
      // 4, so that the cries do not come all at once.
      if (alert->Source() == AlertSource::Fear) alert->Alert(engine::Client::Current().random.Float(1, 4), 0);
    }
  }
  bonusActor->PlaySound("voice,coming");
}

void TimeBonusFrighten::Begin(IBonusActor* bonusActor) {
  AbilityLogic::Begin(bonusActor);
  AffectTarget();
}

TimeBonusMemories::TimeBonusMemories() {
  // Set when the logic is made, as a whole number: 30.7 becomes 30.
  Count = static_cast<int32_t>(StatOf(AbilityId::memories, SettingName::Chance));
}

void TimeBonusMemories::Begin(IBonusActor* bonusActor) {
  AbilityLogic::Begin(bonusActor);
  AffectTargetWhereHosted();
}

void TimeBonusFavorite::Begin(IBonusActor* bonusActor) {
  AbilityLogic::Begin(bonusActor);
  IncrementCounter(1);
  AffectTarget();
}

void TimeBonusTeleport::Begin(IBonusActor* bonusActor) {
  AbilityLogic::Begin(bonusActor);
  // The page receives this logic and its unit, so both must outlive its use of them.
  if (bonusActor->IsMine())
    AbilityFeedback::Publish(Message::RequestPage, {Page::MGTeleport, this, bonusActor});
}

// The framework's applier makes these by name.
ENGINE_TYPE(TimeBonusFavorite)
ENGINE_TYPE(TimeBonusHuntingSettings)
ENGINE_TYPE(TimeBonusMemories)
ENGINE_TYPE(TimeBonusPursuit)
ENGINE_TYPE(TimeBonusTeleport)

}  // namespace Morvik
