/*
 * Runs 2D bodies through contacts, pushes, spin, drag and a canvas, and compares where they end
 * with values worked out by hand. Thing builds a box with a body on it; the tests then set
 * velocities or pushes, let the client run for some seconds and read the result. Gravity is
 * switched off where it would blur the numbers. Contacts are seen through the fixture's Feeler or
 * the text trace.
 */
#include "engine/physics/Body2D.h"

#include <gtest/gtest.h>

#include "engine/physics/BoxCollider2D.h"
#include "engine/physics/Physics2D.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/layout/Rectangle.h"
#include "tests/engine/physics/PhysicsFixture.h"

namespace engine {

namespace {

class Body2DTest : public PhysicsTest {
 protected:
  Body2D* Thing(const Vector3& position, const Vector2& size = {1, 1}) {
    auto* box = Make<BoxCollider2D>("Thing", position);
    box->SetSize(size);
    return box->object->Add<Body2D>();
  }
};

// Whoever compares a part of a normal with 0 relies on it.
TEST_F(Body2DTest, NormalsBetweenUnrotatedBoxesAreExact) {
  // The floor's top is at -0.7 + 1.1 * 0.9 / 2 = -0.205, and the body's lower side starts at
  // 1.545. It falls 1.75 in about 0.6 seconds, so it has landed when the first second is over.
  auto* floor = Make<BoxCollider2D>("Floor", {3.3f, -0.7f, 0});
  floor->SetSize({31.7f, 1.1f});
  floor->transform->SetLocalScale({1.3f, 0.9f, 1});
  Make<BoxCollider2D>("Wall", {4.1f, 1.3f, 0})->SetSize({0.7f, 9.3f});
  Body2D* body = Thing({0.37f, 2.13f, 0}, {0.83f, 1.17f});
  body->freezesRotation = true;
  std::vector<Vector3> normals;
  body->object->Get<Feeler>()->meet = [&](const Collision& collision) {
    for (const ContactPoint& point : collision.points) normals.push_back(point.normal);
  };
  client.Run(1);
  ASSERT_FALSE(normals.empty());
  for (const Vector3& normal : normals) {
    EXPECT_EQ(normal.x, 0);
    EXPECT_GT(normal.y, 0.999f);
  }

  normals.clear();
  for (int i = 0; i < 20; i++) {
    // The speed is set anew each time because the wall takes it away. The floor contact goes on
    // meanwhile and must not be reported again, as its upward normal would fail the checks below.
    body->SetVelocity({30, body->Velocity().y});
    client.Run(0.02);
  }
  ASSERT_FALSE(normals.empty());
  for (const Vector3& normal : normals) {
    EXPECT_LT(normal.x, -0.999f);
    EXPECT_EQ(normal.y, 0);
  }
}

TEST_F(Body2DTest, PushesCountByMassAndNotBySize) {
  Body2D* small = Thing({0, 0, 0}, {0.1f, 0.1f});
  Body2D* large = Thing({10, 0, 0}, {5, 5});
  for (Body2D* body : {small, large}) {
    body->gravityScale = 0;
    body->SetMass(2);
    // A push of 4 on a mass of 2 gives a speed of 2 at once, whatever the size, hence 2 further on
    // after a second.
    body->Push({4, 0});
  }
  client.Run(1);
  EXPECT_NEAR(small->transform->Position().x, 2, 0.01f);
  EXPECT_NEAR(large->transform->Position().x, 12, 0.01f);
  // In a collision too: the small one gives its whole speed to one of the same mass.
  small->transform->SetPosition({7, 0, 0});
  // The gap is 9.5 - 7.05 = 2.45, which the small one crosses at speed 2 in about 1.2 of the 2
  // seconds.
  large->transform->SetPosition({12, 0, 0});
  large->SetVelocity({});
  client.Run(2);
  // The momentum of 2 * 2 is shared by a mass of 4, which leaves a speed of 1.
  EXPECT_NEAR(large->Velocity().x, 1, 0.05f);
}

TEST_F(Body2DTest, TurnsUnlessItIsFrozen) {
  Body2D* body = Thing({0, 0, 0});
  body->gravityScale = 0;
  body->SetAngularVelocity(90);
  client.Run(0.5);
  EXPECT_NEAR(body->Rotation(), 45, 0.5f);
  body->freezesRotation = true;
  client.Run(0.5);
  EXPECT_NEAR(body->Rotation(), 45, 0.5f);
  // Freezing stops the spin but not code: an angle set by hand must stay exactly.
  body->SetRotation(0);
  client.Run(0.1);
  EXPECT_EQ(body->Rotation(), 0);
}

TEST_F(Body2DTest, RestsWhileItIsNotSimulated) {
  Make<BoxCollider2D>("Floor", {0, -2, 0})->SetSize({10, 1});
  auto* zone = Make<BoxCollider2D>("Zone", {0, 0, 0});
  zone->SetTrigger(true);
  Body2D* body = Thing({0, 0, 0});
  body->SetSimulated(false);
  client.Run(1);
  EXPECT_EQ(body->transform->Position(), Vector3::Zero());
  EXPECT_EQ(test::Trace::Take(), "");

  // Moved away from the zone before it takes part, so that the floor alone turns up in the trace.
  // It rests at -1.5 + 0.5 = -1.
  body->transform->SetPosition({4, 0, 0});
  body->SetSimulated(true);
  client.Run(1);
  EXPECT_NEAR(body->transform->Position().x, 4, 0.01f);
  EXPECT_NEAR(body->transform->Position().y, -1, 0.03f);
  EXPECT_EQ(test::Trace::Take(), "Floor hits Thing, Thing hits Floor");
}

TEST_F(Body2DTest, DragSlowsItDown) {
  Body2D* body = Thing({0, 0, 0});
  body->gravityScale = 0;
  body->linearDrag = 1;
  body->SetVelocity({10, 0});
  client.Run(1);
  // Drag of 1 for one second leaves about 10 / e = 3.7.
  EXPECT_NEAR(body->Velocity().x, 3.7f, 0.2f);
}

TEST_F(Body2DTest, BelowACanvasAMetreIsAHundredUnits) {
  Make<BoxCollider2D>("Stage", {540, 400, 0})->SetSize({2000, 100});  // where the coin is on the screen
  SceneObject* canvas = SceneObject::CreateTemplate<Rectangle>("Canvas");
  canvas->Add<Canvas>()->SetScaleFactor(0.5f);
  canvas->Enter();
  SceneObject* coin = SceneObject::Create<Rectangle>("Coin", canvas->transform);
  coin->Add<BoxCollider2D>()->SetSize({50, 50});
  const Vector3 start = coin->transform->LocalPosition();
  auto* body = coin->Add<Body2D>();
  body->gravityScale = 0;
  body->SetVelocity({2, -3});
  client.Run(1);
  // Measured in the canvas's own units, so its scale factor must not show: 2 * 100 and -3 * 100.
  // The full way also means that the stage, which is outside the canvas, has not stopped the coin.
  const Vector3 way = coin->transform->LocalPosition() - start;
  EXPECT_NEAR(way.x, 200, 1);
  EXPECT_NEAR(way.y, -300, 1);
}

}  // namespace

}  // namespace engine
