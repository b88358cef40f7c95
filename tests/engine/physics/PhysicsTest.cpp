/*
 * Checks the physics world from outside: what rays, spheres and overlaps find, which contacts are
 * told to whom and in what order, how bodies move, and how layers and nonsensical values are dealt
 * with. Most tests place colliders, change something through the transform or the collider, run
 * frames of 0.02 seconds and compare places or the trace. Contacts in the plane run through the
 * same Feeler and trace as those in space. The tests at the end feed in NAN, infinite and
 * degenerate values and expect everything else to go on undisturbed.
 */
#include "engine/physics/Physics.h"

#include "engine/content/Resources.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Mesh.h"
#include "engine/objects/Text.h"
#include "engine/physics/Body.h"
#include "engine/physics/Body2D.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/BoxCollider2D.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/Collision.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/PhysicsMaterial.h"
#include "engine/physics/SphereCollider.h"
#include "tests/engine/physics/PhysicsFixture.h"
#include "tests/support/ContentFolder.h"

namespace engine {
namespace {

using test::Trace;
using testing::ElementsAre;

TEST_F(PhysicsTest, RaysMeetTheNearestSurface) {
  auto* box = Make<BoxCollider>("Box", {0, 0, 10});
  box->SetSize({2, 2, 4});
  auto* sphere = Make<SphereCollider>("Sphere", {0, 0, 20});
  // The radius becomes 0.5 * 4 = 2, so the near side lies at z = 18.
  sphere->transform->SetLocalScale({2, 4, 1});  // the largest counts
  auto* capsule = Make<CapsuleCollider>("Capsule", {50, 0, 10});
  capsule->SetCenter({0, 1, 0});
  // The scale also moves the centre, from 1 to 2, and stretches the height to 4, so the capsule
  // reaches from y = 0 to 4. Its radius stays 0.5.
  capsule->transform->SetLocalScale({1, 2, 1});
  struct Case {
    const char* name;
    Ray ray;
    float length;
    const Collider* collider;
    float distance;
    Vector3 normal;
  };
  const Vector3 forward = Vector3::Forward(), down = -Vector3::Up();
  // Lengths and distances are in metres whatever the length of the direction: the box's face at z
  // = 8 is found within 8.1 but not within 7.9. A ray that starts inside the box doesn't meet it
  // and goes on to the sphere, 18 - 10 = 8 away.
  const Case cases[] = {
      {"a box", {{0.5f, 0.5f, 0}, forward}, Physics::endless, box, 8, -forward},
      {"an unnormalised ray", {{0.5f, 0.5f, 0}, forward * 5}, 8.1f, box, 8, -forward},
      {"too short", {{0, 0, 0}, forward}, 7.9f, nullptr, 0, {}},
      {"from inside", {{0, 0, 10}, forward}, Physics::endless, sphere, 8, -forward},
      {"away", {{0, 0, 0}, -forward}, Physics::endless, nullptr, 0, {}},
      {"a capsule's end", {{50, 100, 10}, down}, Physics::endless, capsule, 96, Vector3::Up()},
      {"a capsule's side", {{50, 0.6f, 0}, forward}, Physics::endless, capsule, 9.5f, -forward},
      {"beside a capsule", {{50.6f, 2, 0}, forward}, Physics::endless, nullptr, 0, {}},
  };
  for (const Case& test : cases) {
    const std::optional<RayHit> hit = Physics::CastRay(test.ray, test.length);
    ASSERT_EQ(hit ? hit->collider.Get() : nullptr, test.collider) << test.name;
    if (!hit) continue;
    EXPECT_NEAR(hit->distance, test.distance, 0.002f) << test.name;
    EXPECT_LT((hit->normal - test.normal).Length(), 0.01f) << test.name;
    // At() counts in multiples of the direction, so the distance is divided by its length: 8
    // metres along a direction of length 5 are 1.6.
    EXPECT_LT((hit->point - test.ray.At(test.distance / test.ray.direction.Length())).Length(), 0.003f)
        << test.name;
  }
}

TEST_F(PhysicsTest, RaysSeeWhatHasJustBeenWritten) {
  SceneObject* cart = SceneObject::Create("Cart");
  auto* box = Make<BoxCollider>("Box", {0, 0, 10}, cart->transform);
  const Ray ray{Vector3::Zero(), Vector3::Forward()};
  const auto distance = [&] {
    // A miss counts as 0, and rounding to hundredths lets the results be compared exactly.
    return std::round(Physics::CastRay(ray).value_or(RayHit{}).distance * 100) / 100;
  };
  EXPECT_EQ(distance(), 9.5f);
  // No frame runs between a write and the next ray, so queries have to take up changed transforms,
  // sizes, layers and switches by themselves.
  cart->transform->SetPosition({0, 0, 5});
  EXPECT_EQ(distance(), 14.5f);
  box->SetSize({1, 1, 3});
  EXPECT_EQ(distance(), 13.5f);
  cart->transform->SetLocalScale({1, 1, 2});
  // The cart's scale acts on the offset and the size: the middle is at 5 + 10 * 2 = 25 and half
  // the depth is 3, which leaves 22.
  EXPECT_EQ(distance(), 22);
  // The quarter turn swings the box off the z axis, so the ray misses it.
  cart->transform->SetEulerAngles({0, 90, 0});
  EXPECT_EQ(distance(), 0);
  cart->transform->SetEulerAngles({0, 0, 0});
  box->object->SetLayer(2);
  // Layer 2 is left out unless a caller names the layers itself.
  EXPECT_EQ(distance(), 0);
  box->object->SetLayer(0);
  EXPECT_EQ(distance(), 22);
  box->SetEnabled(false);
  EXPECT_EQ(distance(), 0);
  box->SetEnabled(true);
  EXPECT_EQ(distance(), 22);
  Scenes::Destroy(cart);
  client.Frame(0.02);
  EXPECT_EQ(distance(), 0);
}

TEST_F(PhysicsTest, QueriesChooseByLayerAndTrigger) {
  Make<BoxCollider>("Far", {0, 0, 20});
  SphereCollider* near = Trigger("Near", {0, 0, 10});
  near->object->SetLayer(7);
  const Ray ray{Vector3::Zero(), Vector3::Forward()};
  // The mask holds one bit per layer: 1 is layer 0, where Far is, and 1 << 7 is Near's. A collider
  // that is left out doesn't block the ray either, which is how Far appears behind Near.
  const auto name = [&](int32_t layers, bool triggersToo) {
    const std::optional<RayHit> hit = Physics::CastRay(ray, Physics::endless, layers, triggersToo);
    return hit ? hit->collider->object->name : "";
  };
  EXPECT_EQ(name(Layers::all, true), "Near");
  EXPECT_EQ(name(Layers::all, false), "Far");
  EXPECT_EQ(name(1, true), "Far");
  EXPECT_EQ(name(1 << 7, false), "");
}

// The colliders are made out of order, so the result shows that hits are sorted by distance. The
// sphere has radius 1: C's side at x = 0.9 is within reach, that of Beside at 1.1 is not. B is met
// where the centres are 1.5 apart, at 10 - sqrt(2.25 - 1.44) = 9.1.
TEST_F(PhysicsTest, ASphereMeetsAllOnItsWay) {
  Make<BoxCollider>("C", {1.4f, 0, 30});
  Make<BoxCollider>("Beside", {1.6f, 0, 15});
  Make<SphereCollider>("B", {0, 1.2f, 10});
  Make<CapsuleCollider>("A", {0, 0, 0.5f});  // touched from the start
  Make<BoxCollider>("Behind", {0, 0, -5});
  std::string hits;
  for (const RayHit& hit : Physics::CastSphere({Vector3::Zero(), Vector3::Forward()}, 1, 100)) {
    hits += Text::Format("{0} {1:f1}, ", hit.collider->object->name, hit.distance);
  }
  EXPECT_EQ(hits, "A 0.0, B 9.1, C 29.1, ");
}

TEST_F(PhysicsTest, WhatIsDestroyedHidesNothing) {
  BoxCollider* first = Box("First", {0, 0, 2});
  BoxCollider* second = Box("Second", {0, 0, 4});
  Collider* last = Box("Last", {0, 0, 6});
  const Ray ray{Vector3::Zero(), Vector3::Forward()};
  // Asking once beforehand makes sure that the world knows the colliders before they are
  // destroyed.
  ASSERT_EQ(Physics::CastRay(ray)->collider, first);
  // Only the collider goes here, but the whole object below. No frame follows, so each query must
  // pass over both and still find what lies behind them.
  Scenes::Destroy(first);
  Scenes::Destroy(second->object);
  EXPECT_EQ(Physics::CastRay(ray)->collider, last);
  EXPECT_EQ(Physics::CastSphere(ray, 0.2f).size(), 1u);
  EXPECT_THAT(Physics::OverlapSphere({}, 10), ElementsAre(last));
}

TEST_F(PhysicsTest, ALineEndsAtItsSecondPoint) {
  Box("Wall", {0, 0, 5});
  // The wall's face is at z = 4.5. The first line stops 0.1 short of it, and a line without length
  // meets nothing.
  EXPECT_FALSE(Physics::CastLine({0, 0, 1}, {0, 0, 4.4f}));
  EXPECT_FALSE(Physics::CastLine({0, 0, 1}, {0, 0, 1}));
  EXPECT_NEAR(Physics::CastLine({0, 0, 1}, {0, 0, 4.6f}).value().distance, 3.5f, 0.002f);
}

TEST_F(PhysicsTest, OverlapsComeInTheOrderOfCreation) {
  Collider* far = Box("Far", {0, 0, 2.4f});
  // Its nearest corner is at (1.5, 0, 1.5), 2.12 from the middle and so beyond the radius of 2.
  Box("Corner", {2, 0, 2});  // only its box reaches into that of the sphere
  Collider* zone = Trigger("Zone", {0, 0, 0});
  Collider* around = Box("Around", {0, 0, 0}, {20, 20, 20});
  EXPECT_THAT(Physics::OverlapSphere({}, 2), ElementsAre(far, zone, around));
  EXPECT_THAT(Physics::OverlapSphere({}, 2, Layers::all, false), ElementsAre(far, around));
  // The upper side of Around is at y = 10; the sphere reaches down to 9.9 here and to 10.1 in the
  // next line. One that lies wholly inside a box overlaps it too.
  EXPECT_TRUE(Physics::CheckSphere({0, 10.9f, 0}, 1));
  EXPECT_FALSE(Physics::CheckSphere({0, 11.1f, 0}, 1));

  Ref<Collider> buffer[2];
  // Three overlap but two fit, so the result is the number written and not the number found.
  EXPECT_EQ(Physics::OverlapSphere({}, 2, buffer), 2);
  EXPECT_EQ(Physics::OverlapSphere({0, 8, 0}, 1, buffer), 1);
  EXPECT_EQ(buffer[0], around);
  // Slots past the returned count keep what an earlier call left in them.
  EXPECT_EQ(buffer[1], zone);
}

TEST_F(PhysicsTest, BoundsAndHullsFollowTheirObjects) {
  auto* wedge = New<Mesh>();
  // A prism whose upper side climbs from y = 0 at x = 0 to y = 2 at x = 2. It has no triangles, so
  // the points alone must make the hull.
  wedge->vertices = {{0, 0, -1}, {0, 0, 1}, {2, 0, -1}, {2, 0, 1}, {2, 2, -1}, {2, 2, 1}};
  auto* hull = Make<MeshCollider>("Wedge", {10, 0, 0});
  const Ray down{{11, 5, 0}, Vector3::Down()};
  EXPECT_FALSE(Physics::CastRay(down));  // no mesh yet
  hull->SetMesh(wedge);
  hull->transform->SetLocalScale({2, 1, 1});
  // Stretched to twice its width, the slope rises half as fast: one metre from the edge it is at
  // 0.5 instead of 1.
  EXPECT_NEAR(Physics::CastRay(down).value().point.y, 0.5f, 0.01f);

  BoxCollider* box = Box("Box", {0, 1, 0}, {2, 1, 4});
  box->transform->SetEulerAngles({0, 90, 0});
  auto* capsule = Make<CapsuleCollider>("Capsule", {});
  capsule->transform->SetEulerAngles({0, 0, 90});
  // The bounds are those of the turned shape in world space: a quarter turn swaps the box's 2 by 4
  // into 4 by 2, and the capsule's height of 2 then lies along x.
  const std::pair<Collider3D*, Bounds> cases[] = {{hull, {{10, 0, -1}, {14, 2, 1}}},
                                                  {box, {{-2, 0.5f, -1}, {2, 1.5f, 1}}},
                                                  {capsule, {{-1, -0.5f, -0.5f}, {1, 0.5f, 0.5f}}}};
  for (const auto& [collider, bounds] : cases) {
    EXPECT_LT(collider->Bounds().min.DistanceTo(bounds.min), 1e-4f) << collider->object->name;
    EXPECT_LT(collider->Bounds().max.DistanceTo(bounds.max), 1e-4f) << collider->object->name;
  }
}

TEST_F(PhysicsTest, TriggersTellWhoEntersAndLeaves) {
  SphereCollider* zone = Trigger("Zone", {0, 0, 0});
  SphereCollider* unit = Unit("Unit", {5, 0, 0});
  Trigger("Stone", {0.5f, 0, 0});  // two that stand fast don't notice each other
  struct Case {
    const char* name;
    std::function<void()> act;
    const char* notes;
  };
  // Pairs come in the order in which their colliders were made, and in each pair the elder one is
  // told first.
  const char* enters = "Zone enters Unit, Unit enters Zone, Unit enters Stone, Stone enters Unit";
  const char* leaves = "Zone leaves Unit, Unit leaves Zone, Unit leaves Stone, Stone leaves Unit";
  // Each case starts from the state that the one before it left, so they can't be reordered or
  // dropped singly. A collider that is switched off still hears that the other left, but a hidden
  // object hears nothing. After a destruction neither side is told. Contacts between triggers also
  // need a body on one side, so taking it away ends them.
  const Case cases[] = {
      {"apart", [] {}, ""},
      {"it comes",
       [&] {
         unit->transform->SetPosition({0.5f, 0, 0});
       },
       enters},
      {"it stays", [] {}, ""},
      {"it goes",
       [&] {
         unit->transform->SetPosition({5, 0, 0});
       },
       leaves},
      {"the zone grows", [&] { zone->SetRadius(5); }, "Zone enters Unit, Unit enters Zone"},
      {"the zone is switched off", [&] { zone->SetEnabled(false); }, "Zone leaves Unit, Unit leaves Zone"},
      {"and on again", [&] { zone->SetEnabled(true); }, "Zone enters Unit, Unit enters Zone"},
      {"its object is hidden", [&] { zone->object->SetActive(false); }, "Unit leaves Zone"},
      {"and comes back", [&] { zone->object->SetActive(true); }, "Zone enters Unit, Unit enters Zone"},
      {"no body", [&] { Scenes::Destroy(unit->object->Get<Body>()); }, "Zone leaves Unit, Unit leaves Zone"},
      {"a body", [&] { unit->object->Add<Body>()->SetKinematic(true); },
       "Zone enters Unit, Unit enters Zone"},
      {"destroyed", [&] { Scenes::Destroy(zone->object); }, ""},
  };
  for (const Case& test : cases) {
    test.act();
    EXPECT_EQ(Step(), test.notes) << test.name;
  }
}

TEST_F(PhysicsTest, ABodyHearsForTheCollidersBelowIt) {
  Trigger("Zone", {0, 0, 0});
  SphereCollider* unit = Unit("Unit", {0, 0, 0.9f});
  // Hand has no body of its own and so belongs to that of Unit. Placed in world space, it is 0.9
  // from Zone, which is less than the two radii together.
  SphereCollider* hand = Make<SphereCollider>("Hand", {0, 0.9f, 0}, unit->transform);  // solid
  // Unit enters Zone twice, once for its own collider and once for Hand's, because the object with
  // the body is told about colliders below it as well.
  EXPECT_EQ(Step(),
            "Zone enters Unit, Unit enters Zone, Zone enters Hand, Hand enters Zone, Unit enters Zone");
  // Without its parent, Hand has no body above it. Its contact ends, and Unit no longer hears of
  // it.
  hand->transform->SetParent(nullptr);
  EXPECT_EQ(Step(), "Zone leaves Hand, Hand leaves Zone");
}

TEST_F(PhysicsTest, HandlersMayDoAnything) {
  const auto feeler = [](Collider* collider) { return collider->object->Get<Feeler>(); };
  // A coin that is taken must not pay twice.
  SphereCollider* coin = Trigger("Coin", {0, 0, 0});
  feeler(coin)->act = [&](Collider*) { coin->object->SetActive(false); };
  // A and B both touch the coin but not each other, being 1.1 apart. Once the first handler hides
  // the coin, the rest of the step has to stay silent, for A as well as for B.
  Unit("A", {0, 0, 0.5f});
  Unit("B", {0, 0, -0.6f});
  EXPECT_EQ(Step(), "Coin enters A");
  EXPECT_EQ(Step(), "");

  SphereCollider* mine = Trigger("Mine", {9, 0, 0});
  const Ref<Collider> victim = Unit("Victim", {9, 0, 0});
  // The victim goes while its pair is being told, so its own half of the news must be dropped.
  feeler(mine)->act = [&](Collider* other) { Scenes::Destroy(other->object); };
  EXPECT_EQ(Step(), "Mine enters Victim");
  EXPECT_FALSE(victim);

  SphereCollider* cabin = Trigger("Cabin", {0, 9, 0});
  SphereCollider* rider = Unit("Rider", {0, 9, 0});
  feeler(cabin)->act = [&](Collider* other) {
    other->transform->SetParent(cabin->transform);
    Unit("New", {0, 9, 0});
    // Clearing act keeps the next entry, that of New, from making yet another unit.
    feeler(cabin)->act = nullptr;
  };
  EXPECT_EQ(Step(), "Cabin enters Rider, Rider enters Cabin");
  EXPECT_EQ(rider->transform->Parent(), cabin->transform);
  // What is made inside a handler takes part from the next step on. The new parent doesn't make
  // Rider enter Cabin again.
  EXPECT_EQ(Step(), "Cabin enters New, New enters Cabin, Rider enters New, New enters Rider");
}

TEST_F(PhysicsTest, BodiesFallAndHit) {
  auto* floor = Make<BoxCollider>("Floor", {0, -0.5f, 0});
  floor->SetSize({10, 1, 10});
  auto* ball = Make<SphereCollider>("Ball", {0, 2, 0});
  auto* body = ball->object->Add<Body>();
  client.Run(0.2);
  // Ten steps, each of which adds to the speed first.
  EXPECT_NEAR(body->Velocity().y, -9.81f * 0.2f, 1e-4f);
  // With the speed raised before each move, step n falls n * 9.81 * 0.02 * 0.02, and 1 + 2 + ... +
  // 10 = 55.
  EXPECT_NEAR(ball->transform->Position().y, 2 - 9.81f * 0.02f * 0.02f * 55, 1e-4f);
  EXPECT_EQ(Trace::Take(), "");
  client.Run(2);
  EXPECT_EQ(Trace::Take(), "Floor hits Ball, Ball hits Floor");
  EXPECT_NEAR(ball->transform->Position().y, 0.5f, 0.03f);

  // Moving the transform also moves the body, and the contact with the floor ends in the next
  // step.
  ball->transform->SetPosition({0, 5, 0});
  body->SetVelocity({1, 0, 0});
  EXPECT_EQ(Step(), "Floor parts from Ball, Ball parts from Floor");
  EXPECT_NEAR(ball->transform->Position().x, 0.02f, 1e-4f);
  body->SetKinematic(true);
  const Vector3 place = ball->transform->Position();
  client.Run(0.1);
  // A kinematic body neither falls nor keeps drifting with the speed it had, so its place is
  // exactly the same.
  EXPECT_EQ(ball->transform->Position(), place);
}

TEST_F(PhysicsTest, MaterialsBounce) {
  auto* floor = Make<BoxCollider>("Floor", {0, -0.5f, 0});
  auto* ball = Make<SphereCollider>("Ball", {0, 1.5f, 0});
  auto* body = ball->object->Add<Body>();
  auto* rubber = New<PhysicsMaterial>();
  rubber->bounciness = 1;
  ball->SetMaterial(rubber);
  floor->SetMaterial(rubber);
  float top = 0;
  for (int i = 0; i < 100; i++) {
    client.Frame(0.02);
    // Only heights on the way up count, as otherwise the start at 1.5 would pass for a bounce.
    if (body->Velocity().y > 0) top = std::max(top, ball->transform->Position().y);
  }
  EXPECT_NEAR(top, 1.5f, 0.3f);
}

TEST_F(PhysicsTest, ABodyOfSeveralPartsStandsAndTurns) {
  auto* floor = Make<BoxCollider>("Floor", {0, -0.5f, 0});
  floor->SetSize({50, 1, 50});
  // A table whose origin is on the floor.
  auto* top = Make<BoxCollider>("Table", {0, 0.01f, 0});
  top->SetCenter({0, 1, 0});
  top->SetSize({2, 0.2f, 2});
  for (float x : {-0.9f, 0.9f}) {
    for (float z : {-0.9f, 0.9f}) {
      // The legs have no bodies, so all five boxes move as one under the body that is added to the
      // table. In the table's space they reach from 0 to 0.9, where the top begins.
      auto* leg = Make<BoxCollider>("Leg", Vector3{x, 0.46f, z}, top->transform);
      leg->SetSize({0.1f, 0.9f, 0.1f});
    }
  }
  auto* body = top->object->Add<Body>();
  client.Run(1);
  EXPECT_NEAR(top->transform->Position().y, 0, 0.02f);
  EXPECT_GT(top->transform->Up().y, 0.999f);
  // Throws away the notes of the landing, so that the last check sees only those of the flight.
  Trace::Take();

  // In the air it turns about its middle, which goes on straight.
  body->useGravity = false;
  top->transform->SetPosition({0, 20, 0});
  body->SetVelocity({});
  // Half a turn per second about x, so after one second the table is upside down.
  body->SetAngularVelocity({3.14159f, 0, 0});
  client.Run(1);
  EXPECT_LT(top->transform->Up().y, -0.99f);
  // The body turns about its centre of mass, some 0.95 above the origin, and half a turn carries
  // the origin from 20 to about 20 + 2 * 0.95.
  EXPECT_NEAR(top->transform->Position().y, 21.9f, 0.15f);
  EXPECT_THAT(Trace::Take(), testing::HasSubstr("Floor parts from Leg"));
}

TEST_F(PhysicsTest, ThePlaneHasItsOwnContacts) {
  // Depth doesn't count in the plane, so Zone meets Hero although it is 7 away along z.
  auto* zone = Make<BoxCollider2D>("Zone", {0, 0, 7});
  zone->SetTrigger(true);
  auto* hero = Make<BoxCollider2D>("Hero", {0, 3, 0});
  hero->SetSize({1, 2});
  auto* body = hero->object->Add<Body2D>();
  auto* floor = Make<BoxCollider2D>("Floor", {0, -2, 0});
  floor->SetSize({10, 1});
  Make<BoxCollider>("Cube", {0, 0, 0});  // in the way, but of another kind
  Vector3 normal;
  hero->object->Get<Feeler>()->meet = [&](const Collision& collision) { normal = collision.normal; };
  client.Run(2);
  EXPECT_EQ(Trace::Take(), "Zone enters Hero, Hero enters Zone, Hero hits Floor, Floor hits Hero");
  // The normal that Hero is given points away from the floor, towards Hero.
  EXPECT_LT((normal - Vector3::Up()).Length(), 0.01f);
  // The floor's upper side is at -1.5 and Hero is 2 high, so its middle rests at -0.5. It still
  // overlaps Zone there, which is why no leaving was noted.
  EXPECT_NEAR(hero->transform->Position().y, -0.5f, 0.03f);

  hero->transform->SetPosition({0, 5, 0});
  EXPECT_EQ(Step(), "Zone leaves Hero, Hero leaves Zone, Hero parts from Floor, Floor parts from Hero");
  body->SetKinematic(true);
  // Upright, Hero overlaps Zone's upper right corner by 0.1 across and 0.4 down.
  hero->transform->SetPosition({0.9f, 1.1f, 0});
  EXPECT_EQ(Step(), "Zone enters Hero, Hero enters Zone");
  // The edge that faces Zone now runs along x + y = 1.29, outside Zone's corner at (0.5, 0.5),
  // although the upright bounds of the two still overlap. The real shapes must decide, not their
  // bounds.
  hero->transform->SetEulerAngles({0, 0, 45});  // a corner comes down beside it
  EXPECT_EQ(Step(), "Zone leaves Hero, Hero leaves Zone");
  zone->SetSize({3, 1});
  EXPECT_EQ(Step(), "Zone enters Hero, Hero enters Zone");
  Scenes::Destroy(body);
  EXPECT_EQ(Step(), "Zone leaves Hero, Hero leaves Zone");
  // A box without any area takes part in nothing.
  zone->SetSize({0, 0});
  EXPECT_EQ(Step(), "");
}

TEST_F(PhysicsTest, ABodyMayEndInTheStepOfItsContact) {
  Make<BoxCollider>("Floor", {0, -0.5f, 0})->SetSize({10, 1, 10});
  auto* ball = Make<SphereCollider>("Ball", {0, 0.6f, 0});
  Ref<Body> body = ball->object->Add<Body>();
  body->SetVelocity({1, 0, 0});
  client.Run(0.5);
  // Half a second has let the ball settle on the floor, so the body goes during a step in which it
  // is touching something.
  test::Probe::Create("Judge")->act = [&](const std::string& callback) {
    if (callback == "step") Scenes::Destroy(body);
  };
  client.Run(0.1);
  EXPECT_FALSE(body);
}

// Box2D ends the program over such shapes.
TEST_F(PhysicsTest, ThePlaneTakesOddSizes) {
  // Too thin, too wide, too far off, and small at a distance where floats are coarse. The boxes
  // share one origin, yet the empty trace at the end shows that none of them touched another.
  const std::pair<Vector2, Vector2> cases[] = {
      {{0, 0}, {1, 0.001f}}, {{0, 0}, {1e30f, 1}}, {{1e9f, 0}, {1, 1}}, {{20000, 0}, {0.1f, 0.1f}}};
  for (const auto& [offset, size] : cases) {
    auto* box = Make<BoxCollider2D>("Box", {0, 0, 0});
    box->SetOffset(offset);
    box->SetSize(size);
    box->object->Add<Body2D>();
  }
  // Turned until it is seen from the side: all corners in one slanting line.
  Transform* place = nullptr;
  // Each turn is applied below the one before it, so the quarter turn about y lies between two
  // turns about z and the flattened box has no area left.
  for (const Vector3& turn : {Vector3{0, 0, 18}, Vector3{0, 90, 0}, Vector3{0, 0, 30}}) {
    place = SceneObject::Create("Turned", place)->transform;
    place->SetLocalEulerAngles(turn);
  }
  place->object->Add<BoxCollider2D>()->SetSize({500, 50});
  client.Run(0.1);
  EXPECT_EQ(Trace::Take(), "");
}

TEST(Layers, ComeWithTheProject) {
  ContentFolder content;
  // A layer's number is its place in the list, so the nameless second entry still uses up number
  // 1. With "meets" a layer meets only those it names; with "ignores" it meets all but those.
  content.Write("farm/layers.json", R"({"class": "LayerTable", "layers": [{"name": "Default"}, {},
    {"name": "Player"}, {"name": "AI", "meets": ["Point"]}, {"name": "Point"}, {"name": "Ghost", "ignores": ["Player"]}]})");
  content.Write("farm/Unit.json", R"({"layer": "Ghost", "Camera": {"cullingMask": ["Default", "AI"]}})");
  Client client(content.Settings("farm"));
  EXPECT_EQ(Layers::Find("AI"), 3);
  EXPECT_EQ(Layers::Find("Terrain"), -1);
  // The nameless layer can't be found by an empty name.
  EXPECT_EQ(Layers::Find(""), -1);
  EXPECT_EQ(Layers::Name(4), "Point");
  // Bits 0 and 4; a name that doesn't exist adds nothing.
  EXPECT_EQ(Layers::Mask({"Default", "Point", "Terrain"}), 0b10001);
  EXPECT_TRUE(Layers::Meet(0, 2));
  EXPECT_TRUE(Layers::Meet(3, 4));
  // A rule written on one side holds for both: AI names Point, and Point says nothing about AI.
  EXPECT_TRUE(Layers::Meet(4, 3));
  EXPECT_FALSE(Layers::Meet(0, 3));
  // AI doesn't list itself, so two of that layer pass each other by.
  EXPECT_FALSE(Layers::Meet(3, 3));
  EXPECT_FALSE(Layers::Meet(2, 5));
  EXPECT_FALSE(Layers::Meet(5, 2));
  EXPECT_TRUE(Layers::Meet(5, 5));

  auto* unit = Resources::Load<SceneObject>("Unit");
  ASSERT_TRUE(unit);
  EXPECT_EQ(unit->Layer(), 5);
  // Layer names in the file become bits: Default is 1 and AI is 1 << 3.
  EXPECT_EQ(unit->Get<Camera>()->cullingMask, 0b1001);
}

TEST_F(PhysicsTest, LayersDecideWhoMeets) {
  ContentFolder content;
  content.Write("common/layers.json", R"({"class": "LayerTable", "layers": [
    {"name": "Default"}, {"name": "Ghost", "ignores": ["Default"]}]})");
  // Hides the fixture's client for the rest of the test. That is why the local step is used:
  // Step() would run a frame of the other one.
  Client client(content.Settings());
  SphereCollider* zone = Trigger("Zone", {0, 0, 0});
  SphereCollider* unit = Unit("Unit", {0, 0, 0});
  const auto step = [&] {
    client.Frame(0.02);
    return Trace::Take();
  };
  unit->object->SetLayer(1);
  EXPECT_EQ(step(), "");
  unit->object->SetLayer(0);
  EXPECT_EQ(step(), "Zone enters Unit, Unit enters Zone");
  // Changing the layer of either side ends a contact that already exists.
  zone->object->SetLayer(1);
  EXPECT_EQ(step(), "Zone leaves Unit, Unit leaves Zone");

  // A body falls through what its layer ignores.
  auto* floor = Make<BoxCollider>("Floor", {50, 0, 0});
  auto* ball = Make<SphereCollider>("Ball", {50, 1.1f, 0});
  ball->object->Add<Body>();
  ball->object->SetLayer(1);
  client.Run(1);
  EXPECT_LT(ball->transform->Position().y, -1);
  EXPECT_EQ(Trace::Take(), "");
  // Both are Ghosts now, and that layer ignores only Default. The floor is 1 high around y = 0, so
  // the ball rests at 0.5 + 0.5 = 1.
  floor->object->SetLayer(1);
  ball->transform->SetPosition({50, 1.1f, 0});
  client.Run(1);
  EXPECT_NEAR(ball->transform->Position().y, 1, 0.03f);
}

struct Mishap {
  const char* name;
  void (*act)(SceneObject* thing);
};
// GoogleTest finds this by the type of its argument and builds the test names from it, so each
// name must be unique and made of letters, digits or underscores.
void PrintTo(const Mishap& mishap, std::ostream* out) { *out << mishap.name; }

class MishapTest : public PhysicsTest, public testing::WithParamInterface<Mishap> {
 protected:
  // It befalls a falling thing for a while, which is then put back.
  void Befall(SceneObject* thing) {
    client.Run(0.1);
    GetParam().act(thing);
    client.Run(0.1);
    // Scale, rotation and place are restored but not the speed, so a body must get over a bad
    // velocity by itself. The last second is ample for the fall from 1 to 0.5.
    thing->transform->SetLocalScale(Vector3::One());
    thing->transform->SetLocalRotation(Quaternion::Identity());
    thing->transform->SetLocalPosition({0, 1, 0});
    client.Run(1);
  }
};

// The bystanders matter as much as the thing itself: one bad value must not spoil the solver for
// other bodies, nor the structure that rays search.
TEST_P(MishapTest, LeavesTheWorldWhole) {
  Floor();
  std::vector<BoxCollider*> others;
  for (float x = 3; x < 30; x += 3) others.push_back(Box("Other", {x, 1, 0}));
  for (BoxCollider* other : others) other->object->Add<Body>();
  SceneObject* thing = Box("Thing", {0, 1, 0})->object;
  thing->Add<Body>();
  Befall(thing);
  EXPECT_NEAR(thing->transform->Position().y, 0.5f, 0.05f);
  for (BoxCollider* other : others) {
    EXPECT_NEAR(other->transform->Position().y, 0.5f, 0.05f);
    // Starts 5 above each box, so it must be found where it now lies and with nothing in front of
    // it.
    const auto hit = Physics::CastRay({other->transform->Position() + Vector3::Up() * 5, Vector3::Down()});
    EXPECT_TRUE(hit && hit->collider == other);
  }
}

TEST_P(MishapTest, LeavesThePlaneWhole) {
  Make<BoxCollider2D>("Floor", {0, -0.5f, 0})->SetSize({100, 1});
  SceneObject* other = Make<BoxCollider2D>("Other", {3, 1, 0})->object;
  SceneObject* thing = Make<BoxCollider2D>("Thing", {0, 1, 0})->object;
  other->Add<Body2D>();
  thing->Add<Body2D>();
  Befall(thing);
  EXPECT_NEAR(thing->transform->Position().y, 0.5f, 0.05f);
  EXPECT_NEAR(other->transform->Position().y, 0.5f, 0.05f);
}

const Mishap mishaps[] = {
    {"NoPlace",
     [](SceneObject* thing) {
       thing->transform->SetPosition({NAN, NAN, NAN});
     }},
    {"EndlesslyFar",
     [](SceneObject* thing) {
       thing->transform->SetPosition({0, INFINITY, 0});
     }},
    {"VeryFar",
     [](SceneObject* thing) {
       // Finite, so looking for NAN and infinity alone would not catch it.
       thing->transform->SetPosition({1e18f, 1, 0});
     }},
    {"NoRotation",
     [](SceneObject* thing) {
       thing->transform->SetLocalRotation({NAN, NAN, NAN, NAN});
     }},
    {"ZeroRotation",
     [](SceneObject* thing) {
       // A quaternion of length zero stands for no rotation and can't be normalised.
       thing->transform->SetLocalRotation({0, 0, 0, 0});
     }},
    {"NoScale",
     [](SceneObject* thing) {
       thing->transform->SetLocalScale({NAN, 1, 1});
     }},
    {"ZeroScale",
     [](SceneObject* thing) {
       thing->transform->SetLocalScale({0, 0, 0});
     }},
    {"NoVelocity",
     [](SceneObject* thing) {
       // The table serves space and plane alike, so whichever body the thing has gets the bad
       // speed.
       if (Body* body = thing->Get<Body>()) body->SetVelocity({NAN, 0, 0});
       if (Body2D* body = thing->Get<Body2D>()) body->SetVelocity({NAN, 0});
     }},
};
// Runs each mishap through both tests above, under names such as
// Physics/MishapTest.LeavesTheWorldWhole/NoPlace.
INSTANTIATE_TEST_SUITE_P(Physics, MishapTest, testing::ValuesIn(mishaps), testing::PrintToStringParamName());

TEST_F(PhysicsTest, QuestionsThatMakeNoSenseFindNothing) {
  Floor();
  const Vector3 nowhere = {NAN, NAN, NAN};
  // A start that is no place, a direction that is none, and a direction without length.
  for (const Ray& ray : {Ray{nowhere, Vector3::Down()}, Ray{{0, 5, 0}, nowhere}, Ray{{0, 5, 0}, {}}}) {
    EXPECT_FALSE(Physics::CastRay(ray, 10));
    EXPECT_TRUE(Physics::CastSphere(ray, 1, 10).empty());
  }
  // A negative length doesn't turn the cast round; otherwise this one would reach the floor below.
  EXPECT_TRUE(Physics::CastSphere({{0, 5, 0}, Vector3::Up()}, 1, -10).empty());
  EXPECT_TRUE(Physics::CastSphere({{0, 5, 0}, Vector3::Down()}, NAN, 10).empty());
}

TEST_F(PhysicsTest, RaysThatGrazeALargeBoxMeetItExactly) {
  Transform* ground = Box("Ground", {0, 0, 0}, {400, 1, 400})->transform;
  // The fixed seed makes each run draw the same points, and the braces in above() evaluate its two
  // random numbers from left to right.
  Random random(1);
  const auto above = [&](float height) {
    // Heights are measured from the upper side in the box's own space, so they hold however it is
    // turned.
    return ground->PointToWorld({random.Float(-50, 50), 0.5f + height, random.Float(-50, 50)});
  };
  for (int i = 0; i < 100; i++) {
    SCOPED_TRACE(i);
    // From 0.2 up, a target 50 metres off is met at about 0.23 degrees, where a small error in the
    // height shifts the hit a long way.
    const Vector3 from = above(random.Float(0.2f, 3)), to = above(0);
    const auto hit = Physics::CastRay({from, to - from}, 900);
    ASSERT_TRUE(hit);
    EXPECT_LT(hit->point.DistanceTo(to), 0.02f);
    EXPECT_GT(hit->normal.Dot(ground->Up()), 0.999f);
    // The end stays 3 millimetres above the surface and must not touch it, while a ray straight
    // down from that height must.
    EXPECT_FALSE(Physics::CastLine(from, above(0.003f)));
    EXPECT_TRUE(Physics::CastRay({above(0.003f), -ground->Up()}, 1));
    // The first pass runs on level ground; each later one gets a new random tilt of up to 180
    // degrees about an axis.
    ground->SetEulerAngles(random.InsideUnitSphere() * 180);
  }
}

}  // namespace
}  // namespace engine
