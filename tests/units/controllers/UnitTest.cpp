/*
 * Checks how a unit dies, is announced to the interface, pulls its model along and crouches. The
 * tests build their objects from JSON in a Yard of their own, move or message them and read the
 * outcome, mostly after Run has let simulated time pass. Callbacks and recorders are in place
 * before the change that they observe.
 */
#include "combat/health/CollidersContainer.h"
#include "combat/health/CollidersProcessor.h"
#include "combat/health/ICollider.h"
#include "engine/physics/Body.h"
#include "engine/physics/CapsuleCollider.h"
#include "tests/units/Yard.h"
#include "ui/pages/Page.h"
#include "units/animation/AnimatorHandler.h"
#include "units/controllers/UnitsContainer.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik {

namespace {

using engine::Vector3;

TEST(Unit, DiesOnceInADeadZone) {
  Yard yard;
  Ref<UnitControllerBase> unit = yard.Make(R"({"UnitControllerBase": {}, "CollidersProcessor": {},
      "SphereCollider": {}, "Body": {"kinematic": true}, "Transform": {"position": [0, 5, 0]}})")
                                     ->Get<UnitControllerBase>();
  std::vector<bool> deaths;
  // Notes true if the unit is already Dead when told or if a performer is given. The single false
  // expected at the end thus means one death, told before Dead is set and without a performer.
  unit->OnDeath().Add(unit.Get(),
                      [&](IUnitController*, IPerformer* cause) { deaths.push_back(unit->Dead || cause); });
  for (const float x : {5, 10, 15}) {
    engine::BoxCollider* zone = Yard::Box({x, 5, 0}, Vector3::One());
    zone->SetTrigger(true);
    zone->object->tag = x > 5 ? "DeadZone" : "";
  }
  for (const float x : {5, 10, 15}) {
    unit->transform->SetPosition({x, 5, 0});
    yard.Run(0.4);
    // At 10 the unit is dead while Immortal() still holds, so a dead zone kills in spite of
    // immortality. The zone at 15 finds it dead and adds no second entry.
    EXPECT_EQ(unit->Dead, x > 5);
    EXPECT_EQ(unit->Immortal(), x < 15);
  }
  EXPECT_EQ(deaths, std::vector{false});
}

TEST(Unit, IsChasedBeforeTheBattlePageOpens) {
  Yard yard;
  auto* container = Yard::Place<UnitsContainer>("Units");
  MessageRecorder messages(container);
  ExtensionsBase::AddSubscriber(StaticType::UI, &messages);
  container->Reaction(Message::UnitInstantiated, {5, container->transform});
  ExtensionsBase::RemoveSubscriber(StaticType::UI, &messages);
  // Entry 0 fixes the order: the chase goes out before the page is requested.
  EXPECT_EQ(messages.Entries().at(0).message, Message::HeroChase);
  EXPECT_EQ(messages.Last(Message::HeroChase).Get<engine::Transform>(), container->transform);
  EXPECT_EQ(messages.Last(Message::RequestPage).Get<Page>(), Page::Battle);
}

TEST(Unit, ItsModelTrailsItAndSharesItsFate) {
  Yard yard;
  Ref<engine::SceneObject> unit =
      yard.Make(R"({"TransformInterpolator": {"model": "Model"}, "children": {"Model": {}}})");
  Ref<engine::Transform> model = unit->transform->Find("Model");
  yard.Run(0.02);
  unit->transform->SetPosition({3, 0, 0});
  yard.Run(0.02);
  // A gap of 3 is halved in one step, to 1.5. The next gap, from 1.5 to 5.5, is 4 and is closed at
  // once.
  engine::ExpectNear(model->Position(), {1.5f, 0, 0});
  unit->transform->SetPosition({5.5f, 0, 0});
  yard.Run(0.02);
  engine::ExpectNear(model->Position(), {5.5f, 0, 0});
  for (const bool active : {false, true}) {
    unit->SetActive(active);
    EXPECT_EQ(model->object->IsActive(), active);
  }
  engine::Scenes::Destroy(unit);
  yard.Run(0.02);
  EXPECT_FALSE(model);
}

TEST(Unit, WhatTrailsABodyNeverLeaps) {
  Yard yard;
  Ref<engine::SceneObject> pair =
      yard.Make(R"({"children": {"Shadow": {"PhysicsInterpolator": {"rigidbody": "Ball"}},
      "Ball": {"Body": {"kinematic": true}, "Transform": {"position": [20, 0, 0]}}}})");
  yard.Run(0.04);
  // Two steps halve the gap of 20 twice, 0 to 10 to 15; a leap would give 20.
  engine::ExpectNear(pair->transform->Find("Shadow")->Position(), {15, 0, 0});
}

TEST(Unit, ItsCapsuleCrouches) {
  Yard yard;
  Ref<engine::SceneObject> unit = yard.Make(
      R"({"children": {"Anna": {"CapsuleCollider": {}, "AnimatorHandler": {}, "CapsuleController": {"collider": "Anna"}}}})");
  yard.Run(0.02);
  for (const float height : {0.9f, 1.8f}) {
    // The same Down message toggles: first 0.9, then 1.8 again. A centre at half the height keeps
    // the capsule's bottom at the origin.
    unit->GetBelow<IAnimatorHandler>()->Reaction(Message::Button, {ButtonKey::Sit, ButtonMode::Down});
    EXPECT_EQ(unit->GetBelow<engine::CapsuleCollider>()->Height(), height);
    EXPECT_EQ(unit->GetBelow<engine::CapsuleCollider>()->Center().y, height / 2);
  }
}

}  // namespace

}  // namespace Morvik
