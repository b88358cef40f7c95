#include <gtest/gtest.h>

#include "combat/explosions/DamageInfo.h"
#include "combat/explosions/FracturedContainer.h"
#include "combat/explosions/IFractured.h"
#include "combat/weapons/WeaponModelSwitcher.h"
#include "combat/weapons/WeaponSync.h"
#include "combat/weapons/firing/Beam.h"
#include "combat/weapons/storage/WeaponEntity.h"
#include "core/services/StaticBehaviour.h"
#include "engine/content/Layers.h"
#include "engine/graphics/renderers/LineRenderer.h"
#include "engine/physics/Body.h"
#include "tests/combat/weapons/Range.h"
#include "tests/support/ExpectedError.h"
#include "units/models/Model.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

namespace {

// Serves as the main camera without having one: the point it looks at is fixed on the z axis at
// 100, so a weapon at the origin that aims there has the dummy at 10 in its way.
class StraightView : public StaticBehaviour, public virtual IMainCamera {
 public:
  Morvik::StaticType StaticType() override { return StaticType::MainCamera; }
  ICameraEffecter* Effecter() override { return nullptr; }
  engine::Camera* Camera() override { return nullptr; }
  engine::Transform* Transform() override { return transform; }
  engine::Vector3 PointFromCamera() override { return {0, 0, 100}; }
  void SetTarget(engine::Transform*) override {}
};

TEST(Weapon, FiresByItselfAtAPlayerWhoStaysInTheZoom) {
  Range range(
      {.files = {{"layers.json",
                  R"({"class": "LayerTable", "layers": [{"name": "Default"}, {"name": "RemotePlayer"}]})"}}});
  engine::SceneObject::Create("View")->Add<StraightView>();
  Dummy* dummy = Range::Target({0, 0, 10});
  auto* weapon =
      range
          .Make(
              R"({"SettingsContainer": {"settings": {"list": [{"settingName": "RPM", "value": [0, 120, 120]},
    {"settingName": "Scope", "value": [0, 50, 50]}]}}, "WeaponBehavior": {"points": ["Muzzle"], "mask": -1},
    "children": {"Muzzle": {}}})")
          ->Get<WeaponBehavior>();
  weapon->Reaction(Message::Zoom, {true});
  // On the Default layer the dummy draws no fire, however long it stays in the zoom.
  range.Run(2);
  EXPECT_TRUE(dummy->hits.empty());
  dummy->object->SetLayer(engine::Layers::Find("RemotePlayer"), true);
  range.Run(0.9);
  EXPECT_TRUE(dummy->hits.empty());
  // No shot falls in the first 0.9 s on the new layer. At 120 rounds a minute shots are 0.5 s
  // apart, so two hits by 1.7 s mean that the first came no later than 1.2 s.
  range.Run(0.8);
  EXPECT_EQ(dummy->hits.size(), 2u);
}

TEST(Beam, EndsAtWhatItMeetsWhileTheButtonIsHeld) {
  Range range;
  Range::Target({0, 0, 10});
  auto* beam =
      range.Make(R"({"Beam": {"line": "Line", "mask": -1}, "children": {"Line": {"LineRenderer": {}}}})")
          ->Get<Beam>();
  range.Run(0.1);
  EXPECT_FALSE(beam->object->IsActive());
  beam->Reaction(Message::Button, {ButtonKey::Fire1, ButtonMode::Press});
  range.Run(0.1);
  // The box centred at 10 is 1 deep, so the line stops at its front face, at 9.5.
  EXPECT_NEAR(beam->line->points.at(1).z, 9.5, 0.01);
  beam->Reaction(Message::Button, {ButtonKey::Fire1, ButtonMode::Up});
  EXPECT_FALSE(beam->object->IsActive());
}

// Supplies one gun twice over: as a model and as the entity with id 4 that names it. The model's
// path is made of the models folder, the slot and the prefab name, so these have to agree with the
// entity's fields.
TestSetup WithRifle() {
  return {.files = {{"Models/Weapons/Primary/Gun.json", R"({"ModelWeapon": {"weaponClass": "Shotgun"}})"},
                    {"Entities/Weapons/Gun.json", R"({"class": "WeaponEntity", "id": 4, "slot": "Primary",
                      "weaponClass": "Shotgun", "prefabBase": "Gun", "prefabBattle": "Gun"})"}}};
}

TEST(WeaponSync, ShowsAKnownWeaponOnceAndKeepsItForAnUnknownOne) {
  Range range(WithRifle());
  range.Make(R"({"EntitiesContainer": {}})");
  auto* sync =
      range.Make(R"({"WeaponSync": {"weaponPoint": "Hand"}, "children": {"Hand": {"WeaponPoint": {}}}})")
          ->Get<WeaponSync>();
  MessageRecorder told(sync);
  sync->SetWeaponId(4);
  sync->SetWeaponId(4);
  // These errors are announced just before the unknown id is set, so the two calls with id 4 have
  // to pass without them.
  engine::ExpectedError unlisted("non valid"), unknown("Entity id '5' was not found!");
  sync->SetWeaponId(5);
  EXPECT_EQ(told.Count(Message::ModelInstantiated), 1);
  EXPECT_EQ(sync->object->GetAllBelow<Model>().size(), 1u);
}

TEST(WeaponModelSwitcher, ReplacesTheModelOfASlotAndFallsBackOnThePointOfTheRifle) {
  Range range(WithRifle());
  // The only point is for an AssaultRifle while the weapon is a Shotgun, so the model can get to
  // Shoulder only by the fallback.
  auto* switcher = range
                       .Make(R"({"WeaponModelSwitcher": {"modelsPath": "Models/Weapons"},
    "children": {"Shoulder": {"WeaponPoint": {"weaponClass": "AssaultRifle"}}}})")
                       ->Get<WeaponModelSwitcher>();
  auto* entity = New<WeaponEntity>();
  entity->slot = WeaponSlot::Primary;
  entity->weaponClass = WeaponClass::Shotgun;
  entity->prefabBase = "Gun";
  const Ref<Model> first = switcher->SetModel({entity});
  ASSERT_TRUE(first);
  EXPECT_EQ(switcher->SetModel({entity})->transform->Parent()->object->name, "Shoulder");
  // The second SetModel has already destroyed the first model, as the Ref is empty without a Run
  // in between.
  EXPECT_FALSE(first);
}

// Records the reach of the long Explode and ignores the short one, so a radius of 0 means that it
// was not broken through the long call.
class Pillar : public engine::Object, public virtual IFractured {
 public:
  float radius = 0;

  int32_t Id() override { return 3; }
  std::string Name() override { return "Pillar"; }
  void Explode(const engine::Vector3&, float) override {}
  void Explode(const engine::Vector3&, float, float reach, bool, bool, bool, bool) override {
    radius = reach;
  }
};

TEST(FracturedContainer, BreaksNothingBeforeItsRequestComesBack) {
  Range range;
  auto* container = engine::SceneObject::Create("Fractured")->Add<FracturedContainer>();
  auto* pillar = New<Pillar>();
  container->AddFracturedObject(pillar);
  MessageRecorder relay(container);
  EXPECT_FALSE(container->ExplosionRequest(4, {}, 10, 2));
  // Accepting a known id only sends a FracturedRequest. The pillar breaks when the same data comes
  // back as FracturedReceive, which the test plays by hand; an unknown id is refused and sends
  // nothing.
  EXPECT_TRUE(container->ExplosionRequest(3, {}, 10, 2));
  EXPECT_EQ(relay.Count(Message::FracturedRequest), 1);
  EXPECT_EQ(pillar->radius, 0);
  container->Reaction(Message::FracturedReceive, relay.Last(Message::FracturedRequest));
  EXPECT_EQ(pillar->radius, 2);
}

TEST(DamageInfo, NamesItsKind) {
  TestClient client;
  EXPECT_EQ(New<BulletDamageInfo>(7, 12.5f, ColliderType::Head, false)->ToString(),
            "BulletDamageInfo(7, 12.5, Head)");
}

TEST(PhysicsLayerDestroyer, DestroysItsPartsSomeTimeAfterItsLayerHasCome) {
  Range range;
  engine::SceneObject* trap = range.Make(R"({"SphereCollider": {"trigger": true},
    "PhysicsLayerDestroyer": {"layer": "UI", "time": 1, "gameObjects": ["Plank"]}, "children": {"Plank": {}}})");
  for (const std::string layer : {"Default", "UI"}) {
    range.Make(R"({"BoxCollider": {"trigger": true}, "Body": {"useGravity": false}, "layer": ")" + layer +
               "\"}");
    // The plank must survive both rounds. Had the Default box started the 1 s timer, the plank
    // would be gone 0.1 s into the second round; the UI box starts it, and 0.9 + 0.3 s is past the
    // end.
    range.Run(0.9);
    EXPECT_EQ(trap->transform->ChildCount(), 1);
  }
  range.Run(0.3);
  EXPECT_EQ(trap->transform->ChildCount(), 0);
}

}  // namespace

}  // namespace Morvik
