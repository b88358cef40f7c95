/*
 * Gives the weapon tests their shooting range: a client with helpers that make a ready weapon, set
 * up targets and send button events. A Range has to exist before its static helpers create
 * objects. Hits go from a weapon to the Dummy registered for the box that was struck, which notes
 * them for the test to read.
 */
#pragma once

#include <string>
#include <vector>

#include "combat/health/ICollider.h"
#include "combat/health/ICollidersContainer.h"
#include "combat/health/ITeam.h"
#include "combat/weapons/firing/WeaponBehavior.h"
#include "combat/weapons/firing/WeaponInitializer.h"
#include "combat/weapons/firing/WeaponLogic.h"
#include "core/services/BehaviourBase.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/Settings.h"
#include "engine/physics/BoxCollider.h"
#include "engine/scene/SceneObject.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/TestClient.h"

namespace Morvik {

// Notes the hits that it takes.
class Dummy : public engine::Component, public virtual ICollider, public virtual ITeam {
 public:
  struct Hit {
    // The team is the one the hit carried, not the dummy's own.
    int32_t performerId, team;
    float time;
  };
  std::vector<Hit> hits;
  int32_t team = 1;

  std::string Name() override { return object->name; }
  ITeam* TeamController() override { return this; }
  int32_t Team() override { return team; }
  void SetTeam(int32_t value) override { team = value; }
  void Process(int32_t performerId, engine::Collider*, Settings*, const engine::Vector3&,
               int32_t side) override {
    hits.push_back({performerId, side, engine::Client::Current().clock.Now()});
  }

  // Only the new child is moved; the dummy stays where it is. Since each box is registered with
  // this dummy as its owner, hits on different boxes end in the same list.
  void AddBox(const engine::Vector3& position) {
    engine::SceneObject* part = engine::SceneObject::Create("Part", transform);
    part->transform->SetPosition(position);
    BehaviourBase::CollidersContainer()->AddCollidable(part->Add<engine::BoxCollider>(), this);
  }
};

// A client in which weapons are tried. They stand at the origin and point along z.
class Range : public TestClient {
 public:
  struct Stat {
    SettingName name;
    float current, max;
  };

  explicit Range(TestSetup setup = {}) : TestClient(WithFlash(std::move(setup))) {}

  static Settings* Stats(const std::vector<Stat>& stats) {
    auto* settings = New<Settings>();
    for (const Stat& stat : stats) settings->Set(stat.name, New<Clamper>(stat.current, stat.max));
    return settings;
  }

  // It has started, and is ready to fire.
  WeaponBehavior* Weapon(WeaponType type, const std::vector<Stat>& stats = {}, int32_t shellId = -1) {
    engine::SceneObject* object = engine::SceneObject::Create("Weapon");
    // This child is the muzzle; without it a weapon refuses to fire.
    engine::SceneObject::Create("use_point", object->transform);
    auto* initializer = object->Add<WeaponInitializer>();
    // The stats must be in place before Init builds the weapon from them. Those left out take
    // defaults, such as a magazine of 7.
    initializer->settings = Stats(stats);
    initializer->Init(type, HitType::Bullet);
    auto* weapon = object->Get<WeaponBehavior>();
    weapon->shellId = shellId;
    // Lets the weapon start before a test uses it, so shellId is set ahead of this.
    Run(0.1);
    return weapon;
  }

  static Dummy* Target(const engine::Vector3& position) {
    auto* dummy = engine::SceneObject::Create("Dummy")->Add<Dummy>();
    dummy->AddBox(position);
    return dummy;
  }

  static void Fire(WeaponBehavior* weapon) { weapon->ButtonProcess({ButtonKey::Fire1, ButtonMode::Press}); }
  static void Ready(WeaponBehavior* weapon) { weapon->ButtonProcess({ButtonKey::Fire1, ButtonMode::Down}); }
  static void Reload(WeaponBehavior* weapon) { weapon->ButtonProcess({ButtonKey::Reload, ButtonMode::Down}); }
  // Returns a reference so that tests can also write the value. The setting must exist, as it is
  // used unchecked.
  static float& Value(IWeaponBehaviour* weapon, SettingName name) {
    return weapon->SettingsContainer()->GetSetting(name)->current;
  }

 private:
  static TestSetup WithFlash(TestSetup setup) {
    // Replaces an entry of the same name in the given setup.
    setup.files["System/Effects.json"] = R"({"template": "common:System/Effects",
      "Effects": {"effects": ["...", {"id": 0, "resource": "Sparks"}]}})";
    return setup;
  }
};

}  // namespace Morvik
