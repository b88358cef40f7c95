/*
 * Puts one hunter and one survivor into a match of two clients and drives both units from outside.
 * Lookups switch the current client first and only then ask for a unit or a dispatcher, neither of
 * which is told the client, so the switch decides whose copy answers. Changes that both sides must
 * see run once per client in a loop over both, which ends on the survivor's client.
 */
#include "tests/projects/skelvane/abilities/Duel.h"

#include "economy/bonuses/IBonusApplier.h"
#include "projects/skelvane/abilities/effects/ObjectsContainer.h"
#include "projects/skelvane/data/characters/DataInventorySlot.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/map/cages/ICagesDispatcher.h"
#include "projects/skelvane/map/traps/ObjectController.h"
#include "units/controllers/IUnitInventory.h"

namespace Morvik {

namespace {

// The closure hands out the roles by call order: the first call exchanges isHunter to false and
// gets the hunter, later ones get the survivor. It holds a copy of the setup, so it doesn't depend
// on the caller's.
HuntMatchSetup MatchFor(const DuelSetup& setup) {
  auto prepare = [setup, isHunter = true](HuntClient& client) mutable {
    const bool hunts = std::exchange(isHunter, false);
    client.Choose(hunts ? setup.hunter : setup.survivor, setup.level);
    if (setup.prepare) setup.prepare();
    for (size_t slot = 0; !hunts && slot < setup.slots.size(); slot++) {
      const std::string& item = setup.slots[slot];
      // Slot numbers follow the order of setup.slots. An item the client already owns isn't topped
      // up.
      if (client.Item(item)->AmountValue() == 0) client.Give(item, Duel::stock);
      client.Character(setup.survivor)->Inventory->Slots()[slot]->SetItem(item);
    }
  };
  return {.characters = {setup.hunter, setup.survivor}, .prepare = prepare};
}

}  // namespace

Duel::Duel(const DuelSetup& setup) : match(MatchFor(setup)) {
  // The box is one metre thick around y -0.5, so its top lies at height 0 of the duel, which is 40
  // in the world.
  for (Side side : both) {
    Client(side)
        .Make(R"({"tag": "Terrain", "BoxCollider": {"center": [0, -0.5, 0], "size": [300, 1, 300]}})")
        ->transform->SetPosition(origin);
  }
  Move(hunter, {0, 0, -20});
  Place(survivor, {});
}

// emplace ends the old scope before it enters the new one, so two never overlap.
HuntClient& Duel::Client(Side side) {
  current_.emplace(match.Client(side));
  return match.Client(side);
}

UnitControllerSkelvane* Duel::Unit(Side who, std::optional<Side> client) {
  Client(client.value_or(who));
  return match.Unit(who);
}

AbilitiesController* Duel::Abilities(Side who, std::optional<Side> client) {
  return Unit(who, client)->AbilitiesController();
}

TimeBonusLogic* Duel::Logic(Side who, const std::string& id, std::optional<Side> client) {
  return Unit(who, client)->BonusApplier()->GetLogic(id, true);
}

std::vector<ObjectController*> Duel::Objects(Side client) {
  Client(client);
  const auto& instances = As<ObjectsContainer>(BehaviourBase::ObjectsContainer())->Instances();
  return {instances.begin(), instances.end()};
}

ICage* Duel::Cage(Side client) {
  IDamageProcessor* prisoner = Unit(survivor, client)->DamageProcessor();
  return BehaviourBase::ICagesDispatcher()->GetMyCage(prisoner);
}

ReferenceAbility* Duel::Record(const std::string& id) {
  return ExtensionsBase::GetRef<ReferenceAbility>(ReferenceType::Abilities, id);
}

void Duel::SetStat(const std::string& id, SettingName stat, float value, int32_t grade) {
  for (Side side : both) {
    Client(side);
    Record(id)->GetGrade(grade)->settings->Set(stat, New<Clamper>(value));
  }
}

void Duel::Give(Side who, const std::string& id, int32_t grade) {
  for (Side side : both) {
    UnitControllerSkelvane* unit = Unit(who, side);
    if (Record(id)->abilityType == AbilityType::Item) unit->Inventory()->Grant({{id, grade}});
    unit->AbilitiesController()->AddAbility(id, Record(id), grade);
  }
}

void Duel::SetHP(Side who, float hp) {
  for (Side side : both) {
    IDamageProcessor* health = Unit(who, side)->DamageProcessor();
    // The health takes a difference: to get from 100 to 50 it is -50.
    health->ForceHPDelta(hp - health->CurrentHP());
    health->SendHP();
  }
}

void Duel::Imprison(int32_t cageLevel) {
  match.Wound(survivor, 1000);
  Run(0.2);
  Client(hunter);
  // The hunter's client picks the cage, and its ID finds the same one on both; a pick per client
  // could differ.
  const std::string cage = BehaviourBase::ICagesDispatcher()->GetFreeCage()->ID();
  for (Side side : both) {
    IDamageProcessor* prisoner = Unit(survivor, side)->DamageProcessor();
    BehaviourBase::ICagesDispatcher()->GetByID(cage)->SetUnit(prisoner, cageLevel, 0);
    prisoner->OnImprisonedCallback()();
  }
  Run(0.5);
}

void Duel::BuildWall(const engine::Vector3& position) {
  for (Side side : both)
    Client(side).Make(R"({"BoxCollider": {"size": [3, 6, 0.4]}})")->transform->SetPosition(origin + position);
}

void Duel::Place(Side who, const engine::Vector3& position) {
  Move(who, position);
  Run(0.5);
}

void Duel::Use(Side who, const std::string& id) {
  // The assertion returns from Use alone, so the caller still goes on after a failure.
  ASSERT_TRUE(IsAvailable(who, id)) << id;
  AbilitiesController* abilities = Abilities(who);
  abilities->SetLastInteractedUnit(match.Unit(who == hunter ? survivor : hunter));
  abilities->ForceUseAbilityLocal(id);
}

}  // namespace Morvik
