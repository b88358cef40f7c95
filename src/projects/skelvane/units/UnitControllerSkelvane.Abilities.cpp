// What the unit passes on to its abilities controller, and what that reports back through it.
#include "projects/skelvane/units/UnitControllerSkelvane.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "economy/bonuses/IBonusApplier.h"
#include "economy/bonuses/TimeBonusLogic.h"
#include "projects/skelvane/abilities/AbilitiesController.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/data/abilities/AbilityMode.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"

namespace Morvik {

// Null as long as the unit has no abilities controller, so a caller that can run that early has to
// check.
IBonusApplier* UnitControllerSkelvane::BonusApplier() {
  return abilitiesController ? abilitiesController->BonusApplier() : nullptr;
}

// Unlike BonusApplier, this needs the controller to exist. It returns a reference and makes no
// copy, so a caller that changes the list works on what the controller handed out.
std::vector<std::string>& UnitControllerSkelvane::AbilitiesEffects() {
  return abilitiesController->AbilitiesEffects();
}

engine::Map<std::string, Ref<Settings>>& UnitControllerSkelvane::AbilitiesSettings() {
  return abilitiesController->AbilitiesSettings();
}

bool UnitControllerSkelvane::AbilityIsAvailable(const std::string& id, ReferenceAbility*& ability) {
  // Cleared first, so a refusal before the data is set up still leaves the caller with null. In
  // that case the controller is not touched at all.
  ability = nullptr;
  return dataInited_ && abilitiesController->AbilityIsAvailable(id, ability);
}

// Folds the answer and the ability into one pointer, which suits a plain condition as in
// IsSilentNatural.
ReferenceAbility* UnitControllerSkelvane::Available(const std::string& id) {
  ReferenceAbility* ability = nullptr;
  return AbilityIsAvailable(id, ability) ? ability : nullptr;
}

bool UnitControllerSkelvane::HasAbilityInBattle(const std::string& id) {
  return abilitiesController->HasAbilityInBattle(id);
}

Settings* UnitControllerSkelvane::GetAbilitySettings(const std::string& id) {
  return abilitiesController->GetAbilitySettings(id);
}

// Answers false without a controller, which lets IsInsensitive and IsSedated be asked at any time.
bool UnitControllerSkelvane::HasAbilityEffect(const std::string& logic) {
  return abilitiesController && abilitiesController->HasAbilityEffect(logic);
}

void UnitControllerSkelvane::SetAbilityEffectLocal(const std::string& id, const Params& parameters) {
  abilitiesController->SetAbilityEffectLocal(id, parameters);
}

void UnitControllerSkelvane::RemoveAbilityEffectLocal(const std::string& id, const Params& parameters) {
  abilitiesController->RemoveAbilityEffectLocal(id, parameters);
}

void UnitControllerSkelvane::RemoveAbilityEffectReceived(const std::string& id, const Params& parameters) {
  // A removal that arrives from elsewhere takes the same path as a local one, with its parameters
  // unchanged.
  RemoveAbilityEffectLocal(id, parameters);
}

void UnitControllerSkelvane::AbilityVisualEffect(const std::string& ability) {
  abilitiesController->AbilityVisualEffect(ability);
}

bool UnitControllerSkelvane::HasAura(const std::string& id) { return abilitiesController->HasAura(id); }

void UnitControllerSkelvane::SetAura(const std::string& abilityID, const std::string& instanceID,
                                     bool active) {
  abilitiesController->SetAura(abilityID, instanceID, active);
}

void UnitControllerSkelvane::CheckAuras() { abilitiesController->CheckAuras(); }

void UnitControllerSkelvane::ForceUseAbilityLocal(const std::string& id) {
  abilitiesController->ForceUseAbilityLocal(id);
}

void UnitControllerSkelvane::StopChannelingAbility(const std::string& id) {
  abilitiesController->StopChannelingAbility(id);
}

// A bot uses the items always, a player only from the grade on at which they work by themselves.
void UnitControllerSkelvane::OnMoveToCageComplete(IUnitController* victim) {
  if (!IsLocal() || !victim) return;
  // The loop does not stop at the first hit: a unit that has both items uses both on the same
  // victim, the muzzle first.
  for (const std::string& id : {ItemId::muzzle, ItemId::nomadYellow}) {
    ReferenceAbility* item = Available(id);
    // Availability is tested first, so the settings are read only for an item the unit has. For
    // the player's own unit an Auto value of 1 lets the item through and 0 skips it; for a bot
    // isMine is false and Auto is not looked at.
    if (!item || (isMine && GetAbilitySettings(id)->Get(SettingName::Auto)->current != 1)) continue;
    // The use names the victim, so that every client puts the effect on its own copy of him.
    lastInteractedUnit_ = victim;
    abilitiesController->UseAbilityHost(item, AbilityMode::None);
  }
}

void UnitControllerSkelvane::UseAbilityReceived(const std::string& id, const Params& parameters) {
  abilitiesController->UseAbilityReceived(id, parameters);
}

// Both would otherwise go on shaking the camera over the result.
void UnitControllerSkelvane::EndAbilitiesOfMatch() {
  for (const std::string& id : {LogicId::headStrike, ItemId::club}) {
    // Only an ability that has an entry among the controller's routines is ended; the other is
    // left alone.
    if (!abilitiesController->AbilitiesCoroutines().contains(id)) continue;
    // An id without a logic gives null and is skipped. BonusApplier needs no check here, because
    // the line above has already used the same controller.
    if (TimeBonusLogic* logic = BonusApplier()->GetLogic(id, true)) logic->CustomEnd(this);
  }
}

bool UnitControllerSkelvane::IsInsensitive() { return HasAbilityEffect(ItemId::painkiller); }

bool UnitControllerSkelvane::IsSedated() { return HasAbilityEffect(ItemId::sedative); }

// Either source is enough: the unit's own ability, or an aura on it. The aura is asked only when
// the ability is not available, and that question needs the controller.
bool UnitControllerSkelvane::IsSilentNatural() {
  return Available("ability.survivor.ironWill") || HasAura("ability.survivor.aura.ironWill");
}

// A knocked unit is silent whatever its effects are. Otherwise it depends on an effect with the id
// of the muzzle, the item that OnMoveToCageComplete uses on a caged victim.
bool UnitControllerSkelvane::IsSilentForced() {
  return PlayerHasState(PlayerState::Knocked) || HasAbilityEffect(ItemId::muzzle);
}

// Raises the event with the id next to the ability itself, so a listener can compare ids without
// opening the ability.
void UnitControllerSkelvane::SendAbilityUsed(ReferenceAbility* ability) {
  OnAbilityUsedCallback()(ability->Id(), ability);
}

void UnitControllerSkelvane::SendAbilityCounter(const std::string& id, int32_t counter) {
  OnAbilityCounterChangedCallback()(id, counter);
}

// Passes the new availability along with the id; nothing is stored here, so a listener that
// subscribes later has to ask AbilityIsAvailable for the present state.
void UnitControllerSkelvane::SendAbilityChanged(const std::string& id, bool available) {
  OnAbilityAvailabilityChanged()(id, available);
}

void UnitControllerSkelvane::SendUsages(const std::string& id, int32_t usages) {
  OnAbilityUsagesChangedCallback()(id, usages);
}

}  // namespace Morvik
