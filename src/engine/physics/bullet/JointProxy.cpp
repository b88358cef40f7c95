/*
 * Keeps a Bullet constraint between the bodies at the two ends of a joint for as long as both ends
 * have one. Hold looks both bodies up anew, drops a constraint whose ends have changed and lets
 * Tie build the next. Speed and ShareFreePart go by own_ and other_ as the last Hold left them, so
 * Hold has to come first in a step.
 */
#include "engine/physics/bullet/JointProxy.h"

#include <algorithm>
#include <numbers>

#include "engine/physics/bullet/PhysicsWorld.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"

namespace engine::detail {

JointProxy::JointProxy(PhysicsWorld& world, BallJoint* joint)
    : world_(world), joint_(joint), place_(world.joints.size()) {
  world.joints.push_back(this);
}

JointProxy::~JointProxy() {
  Release();
  // The last joint of the list moves into the freed place and learns its new number, so nothing is
  // searched or shifted.
  world_.joints[place_] = world_.joints.back();
  world_.joints[place_]->place_ = place_;
  world_.joints.pop_back();
}

void JointProxy::Release() {
  if (!constraint_) return;
  world_.space.removeConstraint(constraint_.get());
  constraint_.reset();
}

void JointProxy::Hold() {
  const Body* own = joint_->object->Get<Body>();
  const Body* other = joint_->Other();
  BodyProxy* newOwn = own ? BodyProxy::Of(own) : nullptr;
  BodyProxy* newOther = other ? BodyProxy::Of(other) : nullptr;
  // The constraint refers to the two rigid bodies it was made with, so it can't be handed on to
  // others.
  if (newOwn != own_ || newOther != other_) Release();
  own_ = newOwn;
  other_ = newOther;
  if (!own_ || !other_ || own_ == other_) return;
  joint_->NoteRest(other);
  if (!constraint_) Tie();
  // The solver can't move two kinematic bodies, so their constraint rests, and Speed gives 0
  // meanwhile.
  constraint_->setEnabled(!own_->IsKinematic() || !other_->IsKinematic());
}

void JointProxy::Tie() {
  constexpr float radiansPerDegree = std::numbers::pi_v<float> / 180;
  const Transform* transform = joint_->transform;
  // The limits are about the x axis of these frames.
  const Quaternion limb = Quaternion::FromTo(Vector3::Right(), joint_->axis.Normalized());
  const Vector3 point =
      transform->DirectionToLocal(transform->PointToWorld(joint_->point) - transform->Position());
  // Bullet measures a frame from the centre of mass, hence the subtraction for both bodies.
  const btTransform own(ToBullet(limb), ToBullet(point - own_->CenterOfMass()));
  const btTransform other(ToBullet(joint_->restTurn_ * limb),
                          ToBullet(joint_->restPoint_ - other_->CenterOfMass()));
  constraint_ = std::make_unique<btGeneric6DofSpring2Constraint>(other_->Rigid(), own_->Rigid(), other, own);
  constraint_->setUserConstraintPtr(this);
  const btVector3 limits = btVector3(joint_->twist, joint_->swing, joint_->swing) * radiansPerDegree;
  // Equal lower and upper limits lock an axis, so the two points can't part.
  constraint_->setLinearLowerLimit({0, 0, 0});
  constraint_->setLinearUpperLimit({0, 0, 0});
  constraint_->setAngularLowerLimit(-limits);
  constraint_->setAngularUpperLimit(limits);
  constraint_->setOverrideNumSolverIterations(50);  // of a thrown figure, whose limbs all hit something
  world_.space.addConstraint(constraint_.get(), true);
}

float JointProxy::Speed() const {
  if (!constraint_ || !constraint_->isEnabled()) return 0;
  return std::max(own_->Rigid().getLinearVelocity().length(), other_->Rigid().getLinearVelocity().length());
}

// With free parts of 0.3 and 1 both become 0.3 and the answer is true; asked again, it is false.
bool JointProxy::ShareFreePart() {
  if (!constraint_ || own_->freePart == other_->freePart) return false;
  own_->freePart = other_->freePart = std::min(own_->freePart, other_->freePart);
  return true;
}

}  // namespace engine::detail
