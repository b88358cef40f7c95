/*
 * Builds a hunt unit from an inline scene description and plays the controller that its parts
 * report to. Make creates and places the object, then Control passes the view id, team and local
 * flag on to the parts that take them and hooks their callbacks. Questions about settings and
 * abilities are answered from maps that the test fills, and forced abilities and fatalities are
 * only written down in acts.
 */
#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <cstdint>
#include <string>
#include <vector>

#include "combat/interaction/InteractiveActor.h"
#include "core/values/Clamper.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "engine/maths/Vector3.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/alerts/SimpleAlert.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/health/SimpleDamage.h"
#include "projects/skelvane/health/SimpleHPSystem.h"
#include "tests/support/TestClient.h"
#include "units/controllers/UnitControllerBase.h"

namespace engine {
class SceneObject;
}  // namespace engine

namespace Morvik {

class IDamageProcessor;

// A unit of the hunt whose values and abilities a test decides. Its swing lasts half a second.
class Fighter : public UnitControllerBase {
 public:
  // Read through operator[], so a setting that the test never set answers 0.
  std::map<SettingName, float> values;
  std::map<std::string, Ref<ReferenceAbility>> abilities;
  std::vector<std::string> acts;  // the abilities that it was made to use, and its fatalities
  Ref<SimpleHPSystem> hp;
  Ref<SimpleDamage> blows;
  Ref<InteractiveActor> actor;
  Ref<IPlayer> player;

  static Fighter* Make(TestClient& client, int32_t viewId, int32_t team, const engine::Vector3& position,
                       bool local = true) {
    engine::SceneObject* unit = client.Make(R"({"Body": {"kinematic": true}, "children": {
      "Blows": {"SimpleDamage": {}, "CollidersProcessor": {}, "SphereCollider": {"trigger": true, "radius": 1.5}},
      "Model": {
        "InteractiveActor": {},
        "SettingsContainer": {"settings": {"list": [
          {"settingName": "HP", "value": [0, 100, 100]}, {"settingName": "Reduction", "value": [0, 0, 10]},
          {"settingName": "Life", "value": [0, 100, 100]}, {"settingName": "Damage", "value": [10, 10, 15]},
          {"settingName": "Patience", "value": [0, 10, 10]}, {"settingName": "Stockholm", "value": [0, 50, 100]}]}},
        "children": {"HitPoints": {"SimpleHPSystem": {}, "SphereCollider": {"trigger": true, "radius": 0.3}}}}}})");
    unit->transform->SetPosition(position);
    return Control(unit, viewId, team, local);
  }

  // Ties the parts of the unit together, as the controller of a game does.
  static Fighter* Control(engine::SceneObject* unit, int32_t viewId, int32_t team, bool local) {
    auto* fighter = unit->Add<Fighter>();
    fighter->SetViewID(viewId);
    fighter->SetIsLocal(local);
    fighter->hp = unit->GetBelow<SimpleHPSystem>();
    fighter->hp->SetViewID(viewId);
    InteractiveActor* actor = fighter->actor = unit->GetBelow<InteractiveActor>();
    actor->SetOwner(fighter);
    actor->SetViewID(viewId);
    actor->SetTeam(team);
    actor->SetIsLocal(local);
    // A fallen unit's actor stays disabled until the respawn callback enables it again.
    fighter->hp->onDeathCallback.Add(actor, [actor] { actor->SetEnabled(false); });
    fighter->hp->onRespawnCallback.Add(actor, [actor](bool) { actor->SetEnabled(true); });
    int32_t index = 0;
    // Numbers the alerts within the unit, so that ids differ between units too: unit 2 gets "2.0",
    // "2.1" and so on.
    for (SimpleAlert* alert : unit->GetAllBelow<SimpleAlert>())
      alert->SetId(std::to_string(viewId) + "." + std::to_string(index++));
    SimpleDamage* blows = fighter->blows = unit->GetBelow<SimpleDamage>();
    blows->SetViewID(viewId);
    blows->SetTeam(team);
    blows->SetIsLocal(local);
    // Nothing here animates the swing, so its start launches the timer that will end it.
    blows->OnAttackBegin().Add(fighter,
                               [fighter](IDamageProcessor*, bool) { fighter->Start(fighter->EndSwing()); });
    // Comes last, once the id, team, local flag and attack handler are in place.
    blows->Init();
    return fighter;
  }

  // Reads the settings container of the scene, not the values map that GetSettingValue uses;
  // changing one leaves the other as it was.
  Clamper* Stat(SettingName name) { return hp->SettingsContainer()->GetSetting(name); }

  IPlayer* Player() override { return player; }
  IActor* Actor() override { return actor; }
  float GetSettingValue(SettingName name) override { return values[name]; }
  // Looks the id up with contains first, so that asking does not add an entry. A null entry counts
  // as unavailable.
  bool AbilityIsAvailable(const std::string& id, ReferenceAbility*& ability) override {
    ability = abilities.contains(id) ? abilities[id].Get() : nullptr;
    return ability;
  }
  void ForceUseAbilityLocal(const std::string& id) override { acts.push_back(id); }
  void Fatality() override { acts.emplace_back("fatality"); }

 private:
  // Runs as a coroutine beside the test: a test that advances 0.1 s after the swing began is still
  // in the middle of it, and one that advances a full second is past its end.
  Routine EndSwing() {
    co_await Seconds(0.5f);
    blows->StopAttack();
  }
};

}  // namespace Morvik
