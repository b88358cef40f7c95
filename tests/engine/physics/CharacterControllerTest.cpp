/*
 * Drives a character over boxes on a wide floor and checks where its feet end and whether it
 * counts as grounded. Walk() cuts a time into frames of 0.02 seconds, each a SimpleMove() followed
 * by a frame of the client, while Move() serves for jumps and long shoves. The expected places
 * follow from a body 2 high and 0.5 in radius that keeps about 0.01 clear of what it touches.
 */
#include "engine/physics/CharacterController.h"

#include "tests/engine/physics/PhysicsFixture.h"

namespace engine {
namespace {

class CharacterControllerTest : public PhysicsTest {
 protected:
  CharacterControllerTest() {
    Floor();
    walker->SetCenter({0, 1, 0});
  }
  // Answers where its feet are then.
  Vector3 Walk(const Vector3& velocity, float seconds) {
    // Starting half a frame in keeps rounding from adding or losing a pass: 0.02 seconds give one,
    // 2 seconds give 100.
    for (float time = 0.01f; time < seconds; time += 0.02f) {
      walker->SimpleMove(velocity, 0.02f);
      client.Frame(0.02);
    }
    return walker->transform->Position();
  }

  CharacterController* walker = Make<CharacterController>("Walker", {});
};

TEST_F(CharacterControllerTest, ClimbsWhatIsLowOrGentle) {
  struct Case {
    const char* name;
    float height, slope;
    bool isClimbed;
  };
  const Case cases[] = {{"a step", 0.25f, 0, true},
                        {"a ledge", 0.4f, 0, false},
                        {"a ramp", 0, 30, true},
                        {"a cliff", 0, 60, false}};
  for (const Case& test : cases) {
    // Its upper side begins two metres ahead.
    BoxCollider* box = Box("Box", {0, test.height, 2}, {10, 1, 20});
    // The origin lies on the front upper edge, so the turn tilts the box about that edge and a
    // ramp's foot stays at z = 2.
    box->SetCenter({0, -0.5f, 10});
    box->transform->SetEulerAngles({-test.slope, 0, 0});
    walker->transform->SetPosition({});
    const Vector3 end = Walk({0, 0, 3}, 2);
    EXPECT_EQ(end.z > 4.5f, test.isClimbed) << test.name << " " << end.z;
    // At z = 5 a slope of 30 degrees gives 3 * 0.577 = 1.73.
    const float ground = test.height + (end.z - 2) * std::tan(test.slope * 0.01745f);
    EXPECT_NEAR(end.y, test.isClimbed ? ground : 0, 0.1f) << test.name;
    EXPECT_TRUE(walker->IsGrounded()) << test.name;
    EXPECT_LT(Walk({}, 0.5f).DistanceTo(end), 0.01f) << test.name;  // it doesn't slip
    Scenes::Destroy(box->object);
  }
}

TEST_F(CharacterControllerTest, NobodyHangsOnTheEdgeOfAWall) {
  Box("Wall", {0, 0.5f, 3}, {10, 1, 2});
  // The feet start 0.3 below the wall's top and 0.7 above the floor, so it meets the edge while
  // falling.
  walker->transform->SetPosition({0, 0.7f, 1});
  EXPECT_LT(Walk({0, 0, 3}, 1).y, 0.1f);
  EXPECT_TRUE(walker->IsGrounded());
}

TEST_F(CharacterControllerTest, NobodyHangsBetweenARampAndTheLedgeThatItLeadsTo) {
  Box("Ledge", {0, 0.5f, 2}, {8, 1, 4});
  BoxCollider* ramp = Box("Ramp", {0, 0, -4}, {3, 2, 4.12f});
  ramp->SetCenter({0, -1, 2.06f});
  ramp->transform->SetEulerAngles({-14.04f, 0, 0});
  // Mostly towards the ledge, evenly into the corner, and mostly towards the ramp's side.
  for (const Vector3& way : {Vector3{-1, 0, 4}, {-4, 0, 4}, {-4, 0, 1}}) {
    walker->transform->SetPosition({2.3f, 0, -0.7f});
    Walk({}, 0.1f);
    // Lifts it by 0.1 and walks one frame until it lands; the flag starts true because it stands
    // on the ground before the first lift.
    for (bool isJumping = true; isJumping; isJumping = !walker->IsGrounded()) {
      walker->Move({0, 0.1f, 0});
      Walk(way, 0.02f);
    }
    EXPECT_GT(Walk(way, 0.5f).y, 0.99f) << way.x << " " << way.z;
  }
}

TEST_F(CharacterControllerTest, WhoIsWedgedBetweenACliffAndAWallCanJumpOut) {
  Box("Wall", {0, 5, 1}, {10, 10, 1});
  // Leaning back by 25 degrees, the cliff leaves a gap that narrows downwards to less than the
  // walker's width, so it sticks above the floor.
  Box("Cliff", {0, 0, -0.5f}, {10, 10, 1})->transform->SetEulerAngles({-25, 0, 0});
  walker->transform->SetPosition({0, 4, 0});
  const float height = Walk({0, 0, 1}, 2).y;
  EXPECT_GT(height, 0.5f);
  EXPECT_TRUE(walker->IsGrounded());
}

// High up, the first steps of a fall are too short to change its place.
TEST_F(CharacterControllerTest, FallsHoweverShortTheFramesAre) {
  walker->transform->SetPosition({0, 200, 0});
  for (int32_t frame = 0; frame < 1000; frame++) {
    // The first step falls 9.81 * 0.0005 * 0.0005 = 0.0000025, but floats near 200 lie 0.000015
    // apart. An unchanged height therefore mustn't count as standing.
    walker->SimpleMove({}, 0.0005f);
    EXPECT_FALSE(walker->IsGrounded()) << frame;
  }
  EXPECT_LT(walker->transform->Position().y, 199.5f);
}

TEST_F(CharacterControllerTest, SlidesAlongAWallIntoACorner) {
  Box("Wall", {2, 2, 0}, {0.02f, 4, 40});
  Box("End", {0, 2, 8}, {40, 4, 0.02f});
  // The wall's face at 1.99 less the radius and the gap gives x = 1.48, while z goes on unhindered
  // to 6.
  EXPECT_LT(Walk({3, 0, 3}, 2).DistanceTo({1.48f, 0.01f, 6}), 0.03f);
  walker->Move({100, 0, 100});
  EXPECT_LT(walker->transform->Position().DistanceTo({1.48f, 0.01f, 7.48f}), 0.03f);
}

TEST_F(CharacterControllerTest, IsGroundedOnlyOnTheGround) {
  Box("Wall", {1, 2, 0}, {1, 4, 4});
  Box("Ceiling", {0, 4.5f, 0}, {4, 1, 4});
  Walk({}, 0.02f);
  EXPECT_TRUE(walker->IsGrounded());
  walker->Move({0, 5, 0});
  EXPECT_FALSE(walker->IsGrounded());
  EXPECT_NEAR(walker->transform->Position().y, 1.99f, 0.01f);
  // Twenty steps fall 9.81 * 0.0004 * 210 = 0.82 from 1.99.
  EXPECT_NEAR(Walk({2, 0, 0}, 0.4f).y, 1.17f, 0.02f);  // it falls, pressed to the wall
  EXPECT_FALSE(walker->IsGrounded());
  EXPECT_NEAR(Walk({}, 0.4f).y, 0.01f, 0.005f);
  EXPECT_TRUE(walker->IsGrounded());

  // Height grows both ways from the centre at 1, so the lower end sinks to -0.5 and the walker
  // must rise by that.
  walker->SetHeight(3);  // it grows into the floor
  EXPECT_NEAR(Walk({}, 0.02f).y, 0.51f, 0.01f);
}

TEST_F(CharacterControllerTest, DoesNotStumbleOnLevelGround) {
  Box("Plain", {0, 9.5f, 0}, {2000, 1, 2000});
  for (int i = 0; i < 100; i++)
    Box("Slab", {static_cast<float>(i % 10), 19.9f, static_cast<float>(i / 10)}, {1, 0.2f, 1});
  // Near the origin, far out on the huge box, and across the seams of the slabs.
  for (const Vector3& start : {Vector3{0, 10, 0}, {713, 10, -377}, {0, 20, 0}}) {
    walker->transform->SetPosition(start);
    for (int step = 1; step <= 80; step++) {
      const Vector3 wanted = start + Vector3{0.06f, 0, 0.08f} * static_cast<float>(step);
      // Measured from the start, so small losses can't add up unseen over the 80 steps.
      ASSERT_LT(Walk({3, 0, 4}, 0.02f).DistanceTo(wanted), 0.05f) << start.x << " " << start.y << " " << step;
      ASSERT_TRUE(walker->IsGrounded()) << start.x << " " << start.y << " " << step;
    }
  }
}

TEST_F(CharacterControllerTest, EntersATriggerOnce) {
  Trigger("Zone", {0, 1, 3});
  EXPECT_NEAR(Walk({0, 0, 3}, 2).z, 6, 0.01f);
  EXPECT_EQ(test::Trace::Take(),
            "Walker enters Zone, Zone enters Walker, Walker leaves Zone, Zone leaves Walker");
}

}  // namespace
}  // namespace engine
