/*
 * Ties colliders to the objects that answer for them and passes physical contacts on to callbacks.
 * The first test drives the shared registry directly. The others build small scenes, let a second
 * pass and compare a string the callbacks append to, so the order and number of contacts count as
 * well as their kind.
 */
#include "combat/health/CollidersContainer.h"
#include "combat/health/CollidersProcessor.h"
#include "combat/health/ICollider.h"
#include "engine/physics/Collision.h"
#include "tests/units/Yard.h"

namespace Morvik {

namespace {

class Crate : public engine::Component, public virtual ICollider {
 public:
  std::string Name() override { return object->name; }
  ITeam* TeamController() override { return nullptr; }
  void Process(int32_t, engine::Collider*, Settings*, const engine::Vector3&, int32_t) override {}
};

TEST(Colliders, StayWithTheirFirstOwner) {
  Yard yard;
  ICollidersContainer* registry = BehaviourBase::CollidersContainer();
  const std::vector<Ref<engine::Collider>> boxes = {Yard::Box({}, {1, 1, 1}), Yard::Box({}, {1, 1, 1})};
  Crate* first = Yard::Place<Crate>("First");
  Crate* second = Yard::Place<Crate>("Second");
  registry->AddCollidable(boxes[0], first);
  // boxes[0] comes a second time here: it keeps its first owner, and boxes[1] after it is
  // registered all the same.
  registry->AddCollidable(boxes, second);
  EXPECT_EQ(registry->GetCollider(boxes[0]), first);
  EXPECT_EQ(registry->GetCollider(boxes[1]), second);
  registry->RemoveCollidable({boxes[0]});
  EXPECT_EQ(registry->GetCollider(boxes[0]), nullptr);
  // Only the owner is destroyed, not the box, and that alone must end the lookup.
  engine::Scenes::Destroy(second->object);
  EXPECT_EQ(registry->GetCollider(boxes[1]), nullptr);
}

TEST(Colliders, ContactsAreToldIfTheirTagPasses) {
  // An empty list passes both contacts, Wet drops the solid hit on Box, and Dry matches nothing.
  const std::pair<std::string, std::string> cases[] = {
      {"[]", "+Mist -Mist !Box "}, {R"(["Wet"])", "+Mist -Mist "}, {R"(["Dry"])", ""}};
  for (const auto& [tags, expected] : cases) {
    Yard yard;
    // The thin trigger lies below the ball's start, so the fall crosses it whole: enter, then
    // exit, then the hit.
    engine::BoxCollider* mist = Yard::Box({0, 2, 0}, {3, 0.2f, 3});
    mist->SetTrigger(true);
    mist->object->name = "Mist";
    mist->object->tag = "Wet";
    auto* ball = yard.Make(R"({"Transform": {"position": [0, 3, 0]}, "SphereCollider": {}, "Body": {},
        "CollidersProcessor": {"tags": )" +
                           tags + "}}")
                     ->Get<CollidersProcessor>();
    std::string told;
    ball->onTriggerEnterCallback.Add(
        ball, [&](engine::Collider* other) { told += "+" + other->object->name + " "; });
    ball->onTriggerExitCallback.Add(
        ball, [&](engine::Collider* other) { told += "-" + other->object->name + " "; });
    ball->onCollisionEnterCallback.Add(
        ball, [&](const engine::Collision& hit) { told += "!" + hit.collider->object->name + " "; });
    yard.Run(1);
    EXPECT_EQ(told, expected);
  }
}

TEST(Colliders, InThePlaneOnlySolidContactsAreTold) {
  Yard yard;
  yard.Make(R"({"Transform": {"position": [0, 1.5, 0]}, "BoxCollider2D": {"trigger": true}})");
  yard.Make(R"({"BoxCollider2D": {}})");
  auto* box =
      yard.Make(
              R"({"Transform": {"position": [0, 3, 0]}, "BoxCollider2D": {}, "Body2D": {}, "CollidersProcessor": {}})")
          ->Get<CollidersProcessor>();
  std::string told;
  // Both trigger callbacks are watched, so the crossing at 1.5 would show whichever one told of
  // it.
  for (auto* event : {&box->onTriggerEnterCallback, &box->onTriggerEnter2DCallback})
    event->Add(box, [&](engine::Collider*) { told += "+"; });
  box->onCollisionEnter2DCallback.Add(box, [&](const engine::Collision&) { told += "!"; });
  yard.Run(1);
  EXPECT_EQ(told, "!");
}

}  // namespace

}  // namespace Morvik
