/*
 * Sets up a hunt match whose units start in a row from a known, stripped state, and gives tests
 * short ways to change one unit at a time. The constructor strips the units on all clients and
 * then lets the match run for half a second, so a test begins on a settled field. Changes the
 * clients must agree on go through OnAll, while the lookups read the copy of whichever client is
 * current at the call.
 */
#include "tests/projects/skelvane/units/UnitMatch.h"

#include <algorithm>
#include <vector>

#include "combat/health/IDamageProcessor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "core/services/ExtensionsBase.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/Settings.h"
#include "engine/objects/Text.h"
#include "projects/skelvane/abilities/AbilitiesController.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/map/cages/CagesContainer.h"
#include "projects/skelvane/map/cages/ICage.h"
#include "units/bots/IAI.h"

namespace Morvik {

namespace {

constexpr engine::Vector3 start{0, 0, -25};  // the middle of their row

}  // namespace

UnitMatch::UnitMatch(HuntMatchSetup setup) : HuntMatch(std::move(setup)) {
  for (int32_t player = 0; player < places; player++) {
    // The units stand 12 apart along x: player 0 at -24, player 1 at -12, player 2 at 0, which is
    // start itself.
    Move(player, start + engine::Vector3{-24 + 12.0f * static_cast<float>(player), 0, 0});
    OnAll([&](int32_t) {
      UnitControllerSkelvane* unit = Unit(player);
      AbilitiesController* abilities = unit->AbilitiesController();
      // Removing an entry changes the collection, so the loop takes the first one afresh each
      // time. The key is copied into a string of its own, so the argument does not depend on the
      // entry that goes away.
      while (!abilities->AbilitiesInBattle().empty())
        abilities->RemoveAbility(std::string((*abilities->AbilitiesInBattle().begin()).first));
      if (unit->AI()) unit->AI()->SetEnabled(false);
      unit->ResetMovement();
      unit->DamageProcessor()->SetImmuneToHit(0);
      unit->gradeSettings = New<Settings>();
      unit->abilitiesSettings = New<Settings>();
      unit->gradeSettingsPenaltyFatiguePercent = 0;
    });
  }
  Run(0.5);
}

Settings* UnitMatch::MakeStats(Stats stats) {
  auto* settings = New<Settings>();
  for (const auto& [name, value] : stats) settings->Set(name, New<Clamper>(value));
  return settings;
}

Clamper* UnitMatch::Live(int32_t player, SettingName name) {
  return Unit(player)->SettingsContainer()->GetSetting(name);
}

void UnitMatch::Teach(int32_t player, const std::string& ability) {
  OnAll([&](int32_t) {
    auto* reference = ExtensionsBase::GetRef<ReferenceAbility>(ReferenceType::Abilities, ability);
    Unit(player)->AbilitiesController()->AddAbility(ability, reference, 0);
  });
}

// The one farthest from where the units begin: from another one, the ways would be others each time.
std::string UnitMatch::FreeCage() {
  std::vector<ICage*> cages = Client(0).scenes.All<ICage>();
  std::erase_if(cages, [](ICage* cage) { return cage->IsTaken(); });
  const auto distance = [](ICage* cage) { return cage->Transform()->Position().DistanceTo(start); };
  // At least one cage must be free, because std::ranges::max needs a range that is not empty.
  return std::ranges::max(cages, {}, distance)->ID();
}

void UnitMatch::Imprison(int32_t player, int32_t cageLevel) {
  Wound(player, 1000);
  Run(0.5);
  // Chosen once, before OnAll, and handed on as an ID: each client looks up its own cage object by
  // it, and all of them lock the unit into the same cage.
  const std::string cage = FreeCage();
  OnAll([&](int32_t) {
    IDamageProcessor* hitPoints = Unit(player)->DamageProcessor();
    CagesContainer::Find()->GetByID(cage)->SetUnit(hitPoints, cageLevel, 0);
    hitPoints->OnImprisonedCallback()();
  });
}

// The extra fields are JSON members without outer braces or a leading comma. The counter gives
// each lever its own id: lever0, then lever1.
InteractiveSimpleBehaviour* UnitMatch::PutLever(const engine::Vector3& place, const std::string& fields) {
  auto& client = static_cast<TestClient&>(engine::Client::Current());
  engine::SceneObject* lever = client.Make(
      R"({"layer": "Neutral", "SphereCollider": {"trigger": true, "radius": 2},
          "InteractiveSimpleProcessorTimer": {"fullTime": 1},
          "InteractiveSimpleBehaviour": {"repair": false, "team": -1, "id": "lever)" +
      std::to_string(levers_++) + "\"" + (fields.empty() ? "" : ", " + fields) + "}}");
  lever->transform->SetPosition(place);
  return lever->Get<InteractiveSimpleBehaviour>();
}

ICage* UnitMatch::CageOf(int32_t player) {
  return CagesContainer::Find()->GetMyCage(Unit(player)->DamageProcessor());
}

bool UnitMatch::HasBuff(int32_t player, const std::string& id) {
  IBuffInfo* buff = nullptr;
  return Unit(player)->buffs.TryGetBuff(id, false, buff);
}

}  // namespace Morvik
