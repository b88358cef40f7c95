// The unit as the logics see it.

#include "projects/skelvane/abilities/AbilitiesController.h"
#include "projects/skelvane/units/UnitControllerSkelvane.h"
#include "units/looks/StepControllerBase.h"

namespace Morvik {

// Passes the questions and orders of the ability code on to the unit, so that the controller's
// other methods can write IsMine() or AddCondition() without naming unitController_. Calls about
// speed go to its speed member and those about buffs to its buffs member. No result is kept here:
// answers are read from the unit at the moment of the call, so unitController_ has to be set
// before the first one. Only the test for a crippled unit and the drawing of steps add a condition
// of their own.
bool AbilitiesController::IsMine() { return unitController_->IsMine(); }
bool AbilitiesController::IsLocal() { return unitController_->IsLocal(); }
bool AbilitiesController::IsBusy() { return unitController_->IsBusy(); }
bool AbilitiesController::IsPanicking() { return unitController_->IsPanicking(); }
int32_t AbilitiesController::ViewID() { return unitController_->ViewID(); }
int32_t AbilitiesController::Team() { return unitController_->Team(); }
IPlayer* AbilitiesController::Player() { return unitController_->Player(); }
bool AbilitiesController::PlayerHasState(PlayerState state) { return unitController_->PlayerHasState(state); }

// Narrower than being Injured: an insensitive unit doesn't count. MeetsOwnRule asks this for the
// painkiller, while healing needs just the injury.
bool AbilitiesController::IsCrippled() {
  return PlayerHasState(PlayerState::Injured) && !unitController_->IsInsensitive();
}

// Its parts

engine::Transform* AbilitiesController::Transform() { return unitController_->Transform(); }
IDamageProcessor* AbilitiesController::DamageProcessor() { return unitController_->DamageProcessor(); }
IDamageActor* AbilitiesController::DamageActor() { return unitController_->DamageActor(); }
IActor* AbilitiesController::Actor() { return unitController_->Actor(); }
ISettingsContainer* AbilitiesController::SettingsContainer() { return unitController_->SettingsContainer(); }
// Callers such as SetPainless test the result for null before they animate.
AnimatorSystemBase* AbilitiesController::AnimatorSystem() { return unitController_->AnimatorSystem(); }
IAlertPoint* AbilitiesController::AlertFear() { return unitController_->AlertFear(); }

SoundEventsContainerMono* AbilitiesController::SoundEventsContainer() {
  return unitController_->SoundEventsContainer();
}

// What it does

IUnitController* AbilitiesController::LastInteractedUnit() { return unitController_->LastInteractedUnit(); }

// UseAimed takes its target from here, so what is set last decides whom the next aimed ability
// reaches. UseFrighten may store null.
void AbilitiesController::SetLastInteractedUnit(IUnitController* unit) {
  unitController_->SetLastInteractedUnit(unit);
}

void AbilitiesController::AddCondition(UnitCondition condition) { unitController_->AddCondition(condition); }

void AbilitiesController::RemoveCondition(UnitCondition condition) {
  unitController_->RemoveCondition(condition);
}

void AbilitiesController::SetCustomBlocker(float time) { unitController_->SetCustomBlocker(time); }

void AbilitiesController::SetAutoTarget(const engine::Vector3& point) {
  unitController_->SetAutoTarget(point);
}

// Stats and speed

void AbilitiesController::ChangeAbilitySettings(SettingName name, Settings* settingsDelta, bool addition) {
  // SetBoost relies on the flag: true when the boost begins, false with the same delta when it
  // ends.
  unitController_->ChangeAbilitySettings(name, settingsDelta, addition);
}

void AbilitiesController::ChangeAbilityPenaltyPercent(float delta) {
  unitController_->ChangeAbilityPenaltyPercent(delta);
}

void AbilitiesController::SpeedUp(float newPercent, float duration, const std::string& buff, bool fastFade) {
  // CheckAbilityAvailability looks at the same speed member and refuses a further speed-up while
  // one runs, unless the ability overrides it.
  unitController_->speed.SpeedUp(newPercent, duration, buff, fastFade);
}

void AbilitiesController::StopSpeedUpCoroutine() { unitController_->speed.StopSpeedUpCoroutine(); }

void AbilitiesController::UpdateUseMultiplier(float baseMultiplier) {
  unitController_->UpdateUseMultiplier(baseMultiplier);
}

void AbilitiesController::ResetPursuit() { unitController_->speed.ResetPursuit(); }

// What is seen and heard of it

IBuffInfo* AbilitiesController::ActivateBuff(const std::string& id, bool activate, bool negative) {
  // Switches a buff by a flag and gives it no duration, so whoever turns it on has to turn it off.
  // ApplyFrighten calls buffs itself to pass seconds.
  return unitController_->buffs.ActivateBuff(id, activate, negative);
}

void AbilitiesController::SendAbilityCounter(const std::string& id, int32_t counter) {
  unitController_->SendAbilityCounter(id, counter);
}

void AbilitiesController::PlaySound(const std::string& id) { unitController_->PlaySound(id); }

void AbilitiesController::PlayAbilityEffect(ReferenceAbility* ability) {
  unitController_->PlayAbilityEffect(ability);
}

void AbilitiesController::StopMyEffect(const std::string& logic) { unitController_->StopMyEffect(logic); }

void AbilitiesController::SetStunEffect(bool active, int32_t variation) {
  unitController_->SetStunEffect(active, variation);
}

void AbilitiesController::Fatality() { unitController_->Fatality(); }

void AbilitiesController::DrawSteps(bool draw) {
  // A unit without a step controller ignores the call.
  if (StepControllerBase* steps = unitController_->StepController()) steps->SetDrawSteps(draw);
}

}  // namespace Morvik
