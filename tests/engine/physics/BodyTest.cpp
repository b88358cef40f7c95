/*
 * Checks how 3D bodies answer to pushes, drag, contacts, sleep, parents, fast flight and
 * smoothing. Crate and Ball make the bodies; a test then sets them going, advances time with Step
 * or the client, and compares the outcome with numbers derived from a step of 0.02 seconds.
 * Changing that step would shift many of the expected values. Tests that loop over cases in one
 * scene keep them apart by place or destroy the bodies of the last case, since leftovers would
 * collide with the next.
 */
#include "engine/physics/Body.h"

#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/Physics.h"
#include "tests/engine/physics/PhysicsFixture.h"
#include "tests/support/ExpectNear.h"

namespace engine {
namespace {

class BodyTest : public PhysicsTest {
 protected:
  Body* Crate(const Vector3& position) { return Box("Crate", position)->object->Add<Body>(); }
  // Two kilograms that float.
  Body* Ball(const Vector3& position) {
    auto* body = Make<SphereCollider>("Ball", position)->object->Add<Body>();
    body->useGravity = false;
    // A spin given once has to last, or the expected values would be off.
    body->angularDrag = 0;
    body->SetMass(2);
    return body;
  }
};

TEST_F(BodyTest, DragAndPushesSettleAtTheWantedVelocity) {
  Body* ball = Ball({});
  // Drag multiplies the speed by 1 - 14.2857 * 0.02 = 0.7143 after the push. At the wanted
  // velocity v, (v + 0.4 v) * 0.7143 = v, so it stays there, and what is missing shrinks by the
  // same factor in each step.
  ball->drag = 14.2857f;
  const Vector3 wanted{3, 0, -4};
  for (int i = 0; i < 50; i++) {
    ball->Push(wanted * 0.4f, PushMode::VelocityChange);
    Step();
  }
  EXPECT_LT(ball->Velocity().DistanceTo(wanted), 1e-4f);
}

TEST_F(BodyTest, EachModeOfPushHasItsTimeAndSize) {
  struct Case {
    PushMode mode;
    float speedAtOnce, speed, spin;  // the ball's inertia is 0.2
  };
  // For a push of 1 on a mass of 2, Force gives 1 / 2 * 0.02 = 0.01 and Impulse 1 / 2. The spin
  // divides by the inertia instead: 1 / 0.2 * 0.02 = 0.1 and 1 / 0.2 = 5. The other two modes
  // ignore mass and inertia.
  const Case cases[] = {{PushMode::Force, 0, 0.01f, 0.1f},
                        {PushMode::Acceleration, 0, 0.02f, 0.02f},
                        {PushMode::Impulse, 0.5f, 0.5f, 5},
                        {PushMode::VelocityChange, 1, 1, 1}};
  float height = 0;
  for (const Case& test : cases) {
    SCOPED_TRACE(ToText(test.mode));
    // The earlier balls go on floating, so each gets a height of its own.
    Body* ball = Ball({0, height += 5, 0});
    // A quarter turn makes local forward the world's x, which shows that the push and the torque
    // are both taken as local.
    ball->transform->SetEulerAngles({0, 90, 0});
    ball->PushLocal(Vector3::Forward(), test.mode);
    ball->AddLocalTorque(Vector3::Forward(), test.mode);
    EXPECT_NEAR(ball->Velocity().x, test.speedAtOnce, 1e-5f);
    // Three steps pass; a force that was not used up by the first would give three times the
    // speed.
    client.Run(0.06);  // once only
    EXPECT_NEAR(ball->Velocity().x, test.speed, 1e-5f);
    EXPECT_NEAR(ball->AngularVelocity().x, test.spin, 1e-3f);
  }
}

TEST_F(BodyTest, CapsulesComeToRestAtTheSidesAndEdgesOfABox) {
  Box("House", {}, {4, 4, 4})->transform->SetEulerAngles({0, 90, 0});
  struct Case {
    const char* name;
    Vector3 start, tilt, end;
  };
  // The box reaches 2 from its middle. A capsule rests 0.5 away at its side and 1 away on its end,
  // hence 2.5 and 3. At the edge the 0.5 runs diagonally, so each axis gets 0.5 / 1.414 = 0.354.
  const Case cases[] = {{"upright at a wall", {3, 0, 0}, {}, {2.5f, 0, 0}},
                        {"higher than the wall", {0, 2, -3}, {}, {0, 2, -2.5f}},
                        {"on the roof", {0, 4, 0}, {}, {0, 3, 0}},
                        {"lying on the roof", {0, 4, 0}, {90, 0, 0}, {0, 2.5f, 0}},
                        {"at an edge", {3, 0, 3}, {}, {2.354f, 0, 2.354f}},
                        {"sunk into a wall", {1.8f, 0, 0}, {}, {2.5f, 0, 0}}};
  for (const Case& test : cases) {
    SCOPED_TRACE(test.name);
    auto* capsule = Make<CapsuleCollider>("Person", test.start);
    capsule->SetRadius(0.5f);
    capsule->SetHeight(2);
    capsule->transform->SetEulerAngles(test.tilt);
    auto* body = capsule->object->Add<Body>();
    body->useGravity = false;
    body->SetConstraints(BodyConstraints::FreezeRotation);
    const Vector3 inwards = (test.end - test.start).Normalized();
    for (int i = 0; i < 100; i++) {
      // Only the sunken capsule starts nearer to the middle than it ends. It gets no speed, so the
      // contact alone has to push it out. The others are driven at the box again in each step, as
      // the contact stops them.
      const bool isInside = test.start.Length() < test.end.Length();
      body->SetVelocity(isInside ? Vector3::Zero() : inwards);
      Step();
    }
    ExpectNear(body->Position(), test.end, 0.05f);
    // Two cases start at the same place above the roof, so the last capsule has to go at once.
    Scenes::DestroyNow(capsule->object);
  }
}

TEST_F(BodyTest, ACapsuleThatFallsOverComesToRestOnItsSide) {
  Floor();
  auto* body = Make<CapsuleCollider>("Barrel", {0, 1.2f, 0})->object->Add<Body>();
  body->transform->SetEulerAngles({0, 0, 20});
  // It has to tip over and lose its roll in this time; lying down, its centre is one radius of 0.5
  // above the floor.
  client.Run(8);
  EXPECT_NEAR(body->Position().y, 0.5f, 0.02f);
  EXPECT_NEAR(body->transform->Up().y, 0, 0.02f);
  EXPECT_LT(body->Velocity().Length(), 0.1f);
}

TEST_F(BodyTest, APushBesideTheCenterOfMassTurns) {
  Body* ball = Ball({});
  ball->SetCenterOfMass({0, -0.1f, 0});
  // The push acts 0.1 above the center of mass, so the torque about z is -0.1, and divided by the
  // inertia of 0.2 that is -0.5. The center itself leaves with 1 / 2 = 0.5 and flies straight
  // while the ball turns about it.
  ball->PushAt({1, 0, 0}, {}, PushMode::Impulse);
  EXPECT_NEAR(ball->AngularVelocity().z, -0.5f, 1e-4f);
  client.Run(1);
  EXPECT_LT(ball->WorldCenterOfMass().DistanceTo({0.5f, -0.1f, 0}), 1e-3f);
  EXPECT_GT(ball->transform->Up().x, 0.4f);  // its top goes ahead
  ball->angularDrag = 10;
  // One step of drag leaves 1 - 10 * 0.02 = 0.8 of the spin: -0.5 becomes -0.4.
  Step();
  EXPECT_NEAR(ball->AngularVelocity().z, -0.4f, 1e-3f);
}

TEST_F(BodyTest, AnExplosionFadesToItsRadius) {
  // Half way to the radius, half of 8 is left. Beyond it there is nothing, although the ball's
  // near side at 9.6 is still within. In the middle, where there is no direction, it goes up. Lift
  // lowers the origin for the direction only: from 4 below, the way is (0, 4, 3) / 5, while the
  // strength still fades by the true distance of 3, to 8 * 0.7 = 5.6.
  const std::tuple<Vector3, float, Vector3> cases[] = {{{5, 0, 0}, 0, {4, 0, 0}},
                                                       {{0, 0, -10.1f}, 0, {}},
                                                       {{}, 0, {0, 8, 0}},
                                                       {{0, 0, 3}, 4, {0, 4.48f, 3.36f}}};
  for (const auto& [place, lift, velocity] : cases) {
    Body* ball = Ball(place);
    ball->PushByExplosion(8, {}, 10, lift, PushMode::VelocityChange);
    EXPECT_LT(ball->Velocity().DistanceTo(velocity), 1e-4f) << place.x << " " << place.z;
  }
}

TEST_F(BodyTest, ConstraintsHoldAgainstGravityAndBlows) {
  Body* train = Crate({0, 5, 0});
  train->SetConstraints(BodyConstraints::FreezeRotation | BodyConstraints::FreezeY);
  // The ball's centre is above the crate's top at 5.5 and off to one side, so the blow would press
  // the crate down and turn it if it were free.
  Ball({-2, 5.6f, 0.3f})->SetVelocity({8, 0, 0});
  client.Run(0.6);
  EXPECT_GT(train->Position().x, 0.5f);
  EXPECT_NEAR(train->Position().y, 5, 1e-4f);
  EXPECT_EQ(train->Rotation(), Quaternion::Identity());
}

TEST_F(BodyTest, ASleeperWakesWhenItIsDisturbed) {
  // The crate rests at 0.5. Free fall covers about 0.44 in the 0.3 seconds that follow, so 0.4 is
  // passed clearly.
  const auto falls = [](Body* crate) { return crate->Position().y < 0.4f; };
  const auto shifts = [](Body* crate) { return crate->Position().x > 0.02f; };
  struct Case {
    const char* name;
    std::function<void(Body* crate, Collider* ground)> act;
    bool (*check)(Body* crate);
  };
  const Case cases[] = {
      {"pushed",
       [](Body* crate, Collider*) {
         crate->Push({2, 0, 0}, PushMode::Impulse);
       },
       shifts},
      {"hit",
       [&](Body* crate, Collider*) {
         Ball(crate->Position() - Vector3{1.5f, 0, 0})->SetVelocity({5, 0, 0});
       },
       shifts},
      {"scenery is put into it",
       [&](Body* crate, Collider*) {
         // The post's side reaches 0.3 into the crate's old place less the gap of the centres: 0.5
         // + 0.5 - 0.8 = 0.2 of overlap, which has to push the crate towards x.
         Box("Post", crate->Position() - Vector3{0.8f, 0, 0});
       },
       shifts},
      {"ground destroyed", [](Body*, Collider* ground) { Scenes::Destroy(ground->object); }, falls},
      {"ground moved",
       [](Body*, Collider* ground) {
         ground->transform->Move({0, -9, 0});
       },
       falls},
      {"ground no longer solid", [](Body*, Collider* ground) { ground->SetTrigger(true); }, falls},
  };
  float z = 0;
  for (const bool isGroundABody : {false, true}) {
    for (const Case& test : cases) {
      // The grounds of earlier cases stay, so z runs on through both rounds.
      z += 10;
      BoxCollider* ground = Box("Ground", {0, -0.5f, z}, {6, 1, 6});
      if (isGroundABody) ground->object->Add<Body>()->SetKinematic(true);
      Body* crate = Crate({0, 0.5f, z});
      client.Run(0.7);
      // Without real sleep beforehand, the case would say nothing about waking.
      ASSERT_TRUE(crate->IsSleeping()) << test.name;
      test.act(crate, ground);
      client.Run(0.3);
      EXPECT_TRUE(test.check(crate)) << test.name << " " << isGroundABody;
      Scenes::Destroy(crate->object);
    }
  }
}

// Counts the steps in which its contact stays.
class Leaner : public Component, public HandlesCollisionStay {
 public:
  int steps = 0;
  // Holds the count from the latest stay, not a sum.
  size_t points = 0;

  void WhenCollisionStays(const Collision& collision) override {
    steps++;
    points = collision.points.size();
  }
};

TEST_F(BodyTest, AContactLastsThroughSleepAndChangesOfMass) {
  Floor();
  Body* crate = Crate({0, 0.5f, 0});
  auto* leaner = crate->object->Add<Leaner>();
  client.Run(0.2);
  // Ten steps have passed: the first one begins the contact and the other nine count as stays.
  EXPECT_EQ(leaner->steps, 9);
  EXPECT_EQ(leaner->points, 4u);
  client.Run(1);
  // Awake throughout, it would have come to 59. Sleep has to end the calls without ending the
  // contact.
  EXPECT_LT(leaner->steps, 40);
  crate->SetMass(50);
  client.Run(0.1);
  // A single pair of hits means that neither sleep nor the new mass has broken the contact and
  // begun it again.
  EXPECT_EQ(test::Trace::Take(), "Floor hits Crate, Crate hits Floor");
}

TEST_F(BodyTest, SleepHoldsABodyInTheAir) {
  Body* crate = Crate({0, 5, 0});
  crate->Sleep();
  client.Run(0.1);
  // Exactly 5, as a sleeper must not feel gravity even for one step.
  EXPECT_EQ(crate->Position().y, 5);
  crate->Wake();
  Step();
  EXPECT_LT(crate->Position().y, 5);
}

TEST_F(BodyTest, AMovingFloorCarriesItsLoadOnce) {
  for (const bool isBelowIt : {false, true}) {
    const float z = isBelowIt ? 20 : 0;
    auto* cabin = Box("Cabin", {0, -0.5f, z}, {6, 1, 6})->object->Add<Body>();
    cabin->SetKinematic(true);
    Body* rider = Crate({0, 0.5f, z});
    // Now the rider could be moved twice, by its parent and by the floor under it. It would then
    // end near x = 2 instead of 1.
    if (isBelowIt) rider->transform->SetParent(cabin->transform);
    client.Run(0.7);
    for (int i = 0; i < 50; i++) {
      cabin->transform->Move({0.02f, 0.01f, 0});
      Step();
    }
    EXPECT_LT(rider->Position().DistanceTo({1, 1, z}), 0.15f) << isBelowIt;
  }
}

TEST_F(BodyTest, ACrowdBelowABodyGoesWithItAndEachOneSteers) {
  Body* leader = Ball({0, 0, -5});
  leader->smoothing = true;
  std::vector<Body*> crowd;
  std::vector<Vector3> wanted;  // as seen from the leader
  for (int i = 0; i < 250; i++) {
    // Places 3 apart leave 2 between neighbours, so even those that steer aside by 0.7 touch
    // nobody.
    Body* member = Ball({static_cast<float>(i % 16) * 3, 0, static_cast<float>(i / 16) * 3});
    member->transform->SetParent(leader->transform);
    crowd.push_back(member);
    wanted.push_back(member->Position() - leader->Position());
  }
  const auto check = [&](const char* what) {
    float worst = 0;
    for (size_t i = 0; i < crowd.size(); i++) {
      worst = std::max(worst, (crowd[i]->Position() - leader->Position()).DistanceTo(wanted[i]));
    }
    EXPECT_LT(worst, 0.01f) << what;
  };

  for (int frame = 0; frame < 70; frame++) {
    // Smoothing and its end come before each frame, as in drawing, and must leave no trace in
    // where the bodies are.
    client.Of<Physics>().Smooth();
    client.Of<Physics>().EndSmoothing();
    leader->SetVelocity({2, 0, 0});
    // All have the leader's speed along x. If its movement were added to theirs, they would run
    // ahead and the check would fail.
    for (size_t i = 0; i < crowd.size(); i++) crowd[i]->SetVelocity({2, 0, i % 10 == 0 ? 1.0f : 0.0f});
    client.Frame(0.01);  // every second one without a step
  }
  EXPECT_NEAR(leader->Position().x, 1.4f, 0.03f);
  // The leader does 2 a second and these do 1 along z, so half its way is theirs, whatever number
  // of steps has run.
  for (size_t i = 0; i < crowd.size(); i += 10) wanted[i].z += leader->Position().x / 2;
  check("each goes its own way, whatever moves above it");

  for (Body* member : crowd) member->SetVelocity({});
  // Now the members have no speed, and being below the leader is what has to move them.
  leader->SetKinematic(true);
  for (int step = 0; step < 20; step++) {
    leader->transform->Move({0.1f, 0, 0});
    Step();
  }
  check("all go along with what code moves");
}

TEST_F(BodyTest, AContinuousBodyStopsAtAThinWall) {
  Box("Wall", {5, 0, 0}, {0.05f, 20, 20});
  Body* careless = Ball({0, 0, 0});
  Body* careful = Ball({0, 3, 0});
  careful->collisionMode = CollisionMode::Continuous;
  // At 200 a step covers 4. The careless ball is at 4 and then at 8, and overlaps the wall at
  // neither place, so the hit in the trace is the careful one's. That one stops at about 4.975 -
  // 0.5 = 4.475.
  careless->SetVelocity({200, 0, 0});
  careful->SetVelocity({200, 0, 0});
  client.Run(0.2);
  EXPECT_GT(careless->Position().x, 6);
  EXPECT_LT(careful->Position().x, 4.6f);
  EXPECT_THAT(test::Trace::Take(), testing::HasSubstr("Ball hits Wall"));
}

TEST_F(BodyTest, SmoothingEvensOutFramesAndChangesNothingElse) {
  Body* ball = Ball({});
  ball->smoothing = true;
  ball->SetVelocity({1, 0, 0});
  const auto drawn = [&] {
    // Smooth puts the drawn place into the transform and EndSmoothing takes it back, so the place
    // must be read between them.
    client.Of<Physics>().Smooth();
    const float x = ball->transform->Position().x;
    client.Of<Physics>().EndSmoothing();
    return x;
  };
  // One step runs and 0.001 is left over, so that later frames do not line up with the steps.
  client.Frame(0.021);
  for (int frame = 0; frame < 20; frame++) {
    const float before = drawn();
    // Code turns the ball in between; the 20 turns must all survive the smoothing.
    ball->transform->Turn({0, 1, 0});
    client.Frame(0.007);
    EXPECT_NEAR(std::remainder(ball->transform->Position().x, 0.02f), 0, 1e-4f) << "where a step has left it";
    EXPECT_NEAR(drawn() - before, 0.007f, 1e-4f) << frame;
  }
  // 0.021 + 20 * 0.007 = 0.161 seconds hold eight whole steps of 0.02.
  EXPECT_NEAR(ball->Position().x, 0.16f, 1e-4f);
  EXPECT_NEAR(ball->Rotation().EulerAngles().y, 20, 0.01f);
  ball->transform->SetPosition({9, 0, 0});
  client.Frame(0.02);
  EXPECT_NEAR(ball->Position().x, 9.02f, 1e-4f);
}

TEST_F(BodyTest, SmoothingEvensOutWhatCodeTurnsInEachStep) {
  Body* ball = Ball({});
  ball->smoothing = true;
  const auto heading = [&] { return ball->DrawnRotation().EulerAngles().y; };
  for (int frame = 0; frame < 40; frame++) {
    const float before = heading();
    // Two steps in three frames.
    if (frame % 3) ball->TurnTo(Quaternion::Euler(0, ball->Rotation().EulerAngles().y + 3, 0));
    client.Frame(0.04 / 3);
    // Two turns of 3 in three frames make 2 a frame once the first few have passed.
    if (frame > 3) {
      EXPECT_NEAR(heading() - before, 2, 0.1f) << frame;
    }
  }
  // A rotation that is set is a jump and must be drawn at once, not blended from the old heading.
  ball->SetRotation(Quaternion::Euler(0, 170, 0));
  client.Frame(0.02);
  EXPECT_NEAR(heading(), 170, 0.1f) << "it was put there";
}

TEST_F(BodyTest, APileSurvivesRandomChanges) {
  // A fixed seed repeats the same acts in each run, so a failure can be repeated too.
  std::mt19937 random(7);
  Floor();
  std::vector<Ref<Body>> bodies(12);
  for (int act = 0; act < 600; act++) {
    Ref<Body>& body = bodies[random() % bodies.size()];
    const Vector3 place{random() % 30 / 10.0f, 0.5f + random() % 20 / 10.0f, 0};
    // A slot whose body was destroyed reads as empty and gets a new crate.
    if (!body) body = Crate(place);
    auto* collider = body->object->Get<Collider>();
    switch (random() % 9) {
      case 0:
        Scenes::Destroy(body->object);
        break;
      case 1:
        body->SetKinematic(!body->IsKinematic());
        break;
      case 2:
        body->SetEnabled(!body->IsEnabled());
        break;
      case 3:
        collider->SetTrigger(!collider->IsTrigger());
        break;
      case 4:
        Make<SphereCollider>("Knob", place, body->transform);
        break;
      case 5:
        body->SetPosition(place);
        break;
      case 6:
        body->Sleep();
        break;
      case 7:
        // No number at all must not get into the position, where it would stay.
        body->SetVelocity({NAN, 0, 0});
        break;
      default:
        body->AddTorque(place);
    }
    // Several changes pile up between two steps, so they also meet in combinations.
    if (act % 3 == 0) Step();
  }
  // A position of NaN fails as well, since comparing it with 1000 is false.
  for (const Body* body : bodies) EXPECT_TRUE(!body || body->Position().Length() < 1000);
  test::Trace::Take();
}

}  // namespace
}  // namespace engine
