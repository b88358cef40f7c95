// Auras: abilities that act on every unit of one team around their owner. Each client works them out for
// itself.

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "economy/bonuses/TimeBonusLogic.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Transform.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/abilities/AbilitiesController.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/abilities/IAbilityInBattle.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/units/UnitControllerSkelvane.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

namespace {

constexpr float monkeryStun = 6;  // seconds

// "buffs.ironWill" for "ability.survivor.aura.ironWill"; empty for an aura that shows no buff.
std::string BuffOfAura(const std::string& id) {
  constexpr std::string_view marker = "aura.";
  const size_t at = id.find(marker);
  return at == std::string::npos ? "" : "buffs." + id.substr(at + marker.size());
}

}  // namespace

// Spreading

Routine AbilitiesController::CheckAurasCoroutine() {
  // An aura needs its list of reached units, even an empty one, or ApplyAuraOnTeam does nothing
  // with it. Only passive auras are spread from here on; the id of any other has to be in
  // aurasFromMe_ for as long as it acts.
  co_await Seconds(tick);
  for (auto [id, held] : abilitiesInBattle_) {
    if (!held->Ability()->IsAura()) continue;
    affectedByAurasFromMe_.set(id, {});
    if (held->Ability()->IsPassive()) aurasFromMe_.push_back(id);
  }
  // Most units neither spread one nor show a buff for those that reach them.
  while (IsMine() || !affectedByAurasFromMe_.empty()) {
    co_await Seconds(tick);
    CheckAuras();
  }
}

// Spreads this unit's auras first and then, on the owner's client, switches on the buffs of those
// that reach it. SetAura ends with this call too, so a change shows without waiting for the next
// tick.
void AbilitiesController::CheckAuras() {
  // By index: a unit that is reached checks its own auras at once, which may come back to this one.
  for (size_t i = 0; i < aurasFromMe_.size(); i++) {
    IAbilityInBattle* held = GetAbilityInBattle(aurasFromMe_[i]);
    if (!held) continue;
    ReferenceAbility* aura = held->Ability();
    if (aura->IsAllyAura()) ApplyAuraOnTeam(aura->id, Team());
    // The other team is found by 1 - Team(), so this holds only for teams numbered 0 and 1.
    if (aura->IsFoesAura()) ApplyAuraOnTeam(aura->id, 1 - Team());
  }
  if (!IsMine()) return;  // no other unit has buffs
  for (size_t i = 0; i < aurasOnMe_.size(); i++) {
    if (const std::string buff = BuffOfAura(aurasOnMe_[i]); !buff.empty()) ActivateBuff(buff, true, false);
  }
}

// Tells units only about a change: SetAura is called when one comes into reach or leaves it, not
// on each tick in between. The list of reached units is what the last check is remembered by.
void AbilitiesController::ApplyAuraOnTeam(const std::string& id, int32_t team) {
  IAbilityInBattle* held = GetAbilityInBattle(id);
  IGameManager* match = OptionalServices::GameManager();
  std::vector<Ref<IUnitController>>* units = match ? match->GetByTeam(team) : nullptr;
  std::vector<Link<IUnitController>>* reached = affectedByAurasFromMe_.find(id);
  if (!held || !units || !reached) return;

  for (size_t i = 0; i < units->size(); i++) {
    IUnitController* unit = (*units)[i];
    // Whoever is passed over here keeps his present state: if he was reached before, he stays
    // listed and keeps the aura.
    if (!unit || unit == unitController_.Get() || !unit->Player() || !unit->Player()->IsFree()) continue;
    const auto listed = std::ranges::find(*reached, unit, &Link<IUnitController>::Get);
    const bool reaches = AuraReaches(held->Ability(), unit);
    if (reaches == (listed != reached->end())) continue;
    // The list has to change before SetAura is called. That call makes the other unit check its
    // auras, which can lead back here, and a unit not yet listed would then be given the same aura
    // again and again.
    if (reaches) {
      reached->push_back(unit);
    } else {
      reached->erase(listed);
    }
    unit->SetAura(id, AuraInstance(held->Ability()), reaches);
  }
}

// The radius itself is already outside: with 8, a unit at 7.9 is reached and one at 8 is not. An
// aura without a radius reaches any distance, though a raycast aura still needs a clear line.
bool AbilitiesController::AuraReaches(ReferenceAbility* aura, IUnitController* unit) {
  Settings* stats = aura->Settings();
  if (stats->Contains(SettingName::Radius) && DistanceTo(unit) >= stats->Get(SettingName::Radius)->current)
    return false;
  return !aura->IsRaycastAura() || HasClearLineTo(unit);
}

float AbilitiesController::DistanceTo(IUnitController* unit) {
  return transform->Position().DistanceTo(unit->Transform()->Position());
}

bool AbilitiesController::HasClearLineTo(IUnitController* unit) {
  // Both ends are raised a little, so that the line doesn't run along the floor and hit it.
  const engine::Vector3 aboveGround{0, 0.2f, 0};
  return !engine::Physics::CastLine(transform->Position() + aboveGround,
                                    unit->Transform()->Position() + aboveGround,
                                    engine::Layers::Mask({"Default"}), false);
}

// The id of the aura's logic goes along with the aura, for the unit reached to compare with its
// immunities.
std::string AbilitiesController::AuraInstance(ReferenceAbility* aura) {
  TimeBonusLogic* logic = Logic(aura->logic);
  return logic ? logic->ID() : "";
}

void AbilitiesController::WithdrawAura(const std::string& id) {
  IAbilityInBattle* held = GetAbilityInBattle(id);
  std::vector<Link<IUnitController>>* reached = affectedByAurasFromMe_.find(id);
  if (!held || !reached) return;
  // The list is emptied before anyone is told, because SetAura can lead back to this unit's own
  // check. The id has to be out of aurasFromMe_ by then, or that check would spread the aura anew.
  const std::vector<Link<IUnitController>> units = std::exchange(*reached, {});
  for (auto unit = units.rbegin(); unit != units.rend(); ++unit) {
    if (*unit) (*unit)->SetAura(id, AuraInstance(held->Ability()), false);
  }
}

// Being reached

void AbilitiesController::SetAura(const std::string& abilityID, const std::string& instanceID, bool active) {
  if (IsDestroyed()) return;
  const bool isMonkery = abilityID == AbilityId::monkery;
  if (active) {
    // An id is listed once for each unit that spreads it here. With two spreaders, the end of one
    // removes a single entry, and HasAura stays true.
    aurasOnMe_.push_back(abilityID);
    if (isMonkery && !HasAbilityEffect(LogicId::monkery) &&
        !std::ranges::count(immuneToBonusID_, instanceID)) {
      Settings* stun = New<Settings>();
      stun->Set(SettingName::Stun, New<Clamper>(monkeryStun));
      SetAbilityEffectLocal(LogicId::monkery, {stun, instanceID});
    }
  } else {
    // If another unit still spreads the same aura, the check below shows the buff again.
    if (const std::string buff = BuffOfAura(abilityID); !buff.empty()) ActivateBuff(buff, false, false);
    if (const auto listed = std::ranges::find(aurasOnMe_, abilityID); listed != aurasOnMe_.end())
      aurasOnMe_.erase(listed);
    if (isMonkery && HasAbilityEffect(LogicId::monkery)) RemoveAbilityEffectLocal(LogicId::monkery, {});
  }
  CheckAuras();
}

bool AbilitiesController::HasAura(const std::string& id) { return std::ranges::count(aurasOnMe_, id) > 0; }

// Keeps off a monkery stun that comes with this instance id. One that is already running goes on.
void AbilitiesController::SetImmuneToBonus(const std::string& bonusID) {
  DebugTools::Log(this, DebugSubject::DEV2, ExtensionMethods::Color("SetImmuneToBonus {0}", "white"),
                  bonusID);
  immuneToBonusID_.push_back(bonusID);
}

}  // namespace Morvik
