/*
 * Checks that ball joints hold limbs to a trunk while they swing, are switched off and on, and
 * crash into a wall. Trunk makes the middle body, Hang puts a limb below it in the scene, and Gap
 * measures how far the two ends of a joint have drifted apart. No joint is handed its trunk: the
 * limb's parent is the one tie made here. Gap needs the same `at` that Hang was given.
 */
#include "engine/physics/BallJoint.h"

#include "engine/maths/Maths.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/Physics.h"
#include "tests/engine/physics/PhysicsFixture.h"

namespace engine {
namespace {

class BallJointTest : public PhysicsTest {
 protected:
  struct Limb {
    Body* body;
    BallJoint* joint;
  };

  Body* Trunk(const Vector3& position) {
    Body* trunk = Box("Trunk", position, {0.4f, 0.6f, 0.25f})->object->Add<Body>();
    trunk->SetMass(40);
    trunk->collisionMode = CollisionMode::Continuous;
    return trunk;
  }
  // A capsule that hangs from the trunk at `at`, seen from there.
  Limb Hang(Body* trunk, const Vector3& at, const Vector3& direction) {
    SceneObject* object = SceneObject::Create("Limb", trunk->transform);
    // The limb's centre lies 0.25 along `direction`, and its own up axis points back, so the
    // joint's point lands on `at`. For the right arm, 0.22 + 0.25 = 0.47 is the centre and 0.47 -
    // 0.25 = 0.22 the joint.
    object->transform->SetLocalPosition(at + direction * 0.25f);
    object->transform->SetLocalRotation(Quaternion::FromTo(Vector3::Down(), direction));
    auto* capsule = object->Add<CapsuleCollider>();
    capsule->SetRadius(0.07f);
    capsule->SetHeight(0.45f);
    auto* body = object->Add<Body>();
    body->SetMass(4);
    body->collisionMode = CollisionMode::Continuous;
    auto* joint = object->Add<BallJoint>();
    joint->point = {0, 0.25f, 0};
    return {body, joint};
  }
  // The order matters: the wall test pairs limbs[n] with roots[n].
  std::vector<Limb> Limbs(Body* trunk) {
    return {Hang(trunk, {-0.22f, 0.25f, 0}, Vector3::Left()),
            Hang(trunk, {0.22f, 0.25f, 0}, Vector3::Right()),
            Hang(trunk, {-0.12f, -0.32f, 0}, Vector3::Down()),
            Hang(trunk, {0.12f, -0.32f, 0}, Vector3::Down()), Hang(trunk, {0, 0.32f, 0}, Vector3::Up())};
  }
  static float Gap(Body* trunk, const Limb& limb, const Vector3& at) {
    return trunk->transform->PointToWorld(at).DistanceTo(
        limb.body->transform->PointToWorld(limb.joint->point));
  }
};

TEST_F(BallJointTest, ALimbSwingsWithinItsLimits) {
  Body* trunk = Trunk({0, 5, 0});
  // A held trunk leaves gravity to move the arm alone. Without a limit it would swing from level
  // towards hanging, about 90 degrees.
  trunk->SetKinematic(true);
  const Vector3 shoulder{0.22f, 0.25f, 0};
  const Limb arm = Hang(trunk, shoulder, Vector3::Right());
  arm.joint->swing = 30;
  const Vector3 rest = arm.body->transform->Up();
  float widest = 0;
  for (int i = 0; i < 200; i++) {
    Step();
    EXPECT_LT(Gap(trunk, arm, shoulder), 0.02f);
    // Keeps the peak, so an overshoot at the limit counts as well as a swing that ends too early.
    widest = std::max(widest, Maths::Angle(rest, arm.body->transform->Up()));
  }
  EXPECT_NEAR(widest, 30, 6);
  EXPECT_LT(arm.body->AngularVelocity().Length(), 0.5f);
}

TEST_F(BallJointTest, ItOutlastsItsBodies) {
  Body* trunk = Trunk({0, 5, 0});
  trunk->SetKinematic(true);
  const Vector3 shoulder{0.22f, 0.25f, 0};
  const Limb arm = Hang(trunk, shoulder, Vector3::Right());
  Step();
  arm.body->object->SetActive(false);
  client.Run(0.1);
  arm.body->object->SetActive(true);
  client.Run(0.5);
  EXPECT_LT(Gap(trunk, arm, shoulder), 0.02f);
  // With both ends kinematic, the joint has no body left that it could move. Afterwards both are
  // freed and fall, so just their gap is compared.
  arm.body->SetKinematic(true);
  client.Run(0.1);
  trunk->SetKinematic(false);
  arm.body->SetKinematic(false);
  client.Run(0.5);
  EXPECT_LT(Gap(trunk, arm, shoulder), 0.02f);
  Scenes::DestroyNow(trunk->object);
  Step();
}

TEST_F(BallJointTest, AThrownFigureStaysInOnePieceBeforeTheWall) {
  Floor();
  Box("Wall", {0, 5, 20}, {40, 10, 0.3f});
  for (const float turn : {0.0f, 40.0f, 90.0f, 200.0f}) {
    SCOPED_TRACE(turn);
    Body* trunk = Trunk({0, 3, 0});
    trunk->SetRotation(Quaternion::Euler(turn, turn / 2, 0));
    const std::vector<Limb> limbs = Limbs(trunk);
    const Vector3 roots[] = {
        {-0.22f, 0.25f, 0}, {0.22f, 0.25f, 0}, {-0.12f, -0.32f, 0}, {0.12f, -0.32f, 0}, {0, 0.32f, 0}};
    // At 75 a body covers 1.5 in a step of 0.02, five times the wall's thickness. All parts start
    // equally fast, so the joints are first strained by a blow.
    trunk->SetVelocity({0, 0, 75});
    for (const Limb& limb : limbs) limb.body->SetVelocity({0, 0, 75});
    float widest = 0;
    for (int i = 0; i < 300; i++) {
      Step();
      EXPECT_LT(trunk->Position().z, 20);
      EXPECT_GT(trunk->Position().y, 0);
      for (size_t n = 0; n < limbs.size(); n++) {
        EXPECT_LT(limbs[n].body->Position().z, 20);
        widest = std::max(widest, Gap(trunk, limbs[n], roots[n]));
      }
    }
    // The blow may pull a joint open for a moment, but at rest it has to be closed to 0.03.
    EXPECT_LT(widest, 0.25f);
    EXPECT_LT(trunk->Velocity().Length(), 1) << "it comes to rest";
    for (size_t n = 0; n < limbs.size(); n++) EXPECT_LT(Gap(trunk, limbs[n], roots[n]), 0.03f);
    Scenes::DestroyNow(trunk->object);
  }
}

}  // namespace
}  // namespace engine
