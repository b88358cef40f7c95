#pragma once

#include <BulletCollision/CollisionShapes/btCompoundShape.h>
#include <BulletDynamics/Dynamics/btRigidBody.h>

#include <vector>

#include "engine/physics/Body.h"
#include "engine/physics/Smoothing.h"
#include "engine/physics/bullet/Proxy.h"

namespace engine::detail {

// A body as Bullet knows it. Its rigid body stays the same one while the body is on, whatever becomes of its
// mass, kind and parts, so that others can be tied to it. That stands at the centre of mass, which lies
// elsewhere than the place of the object.
class BodyProxy : public Proxy {
 public:
  BodyProxy(PhysicsWorld& world, Body* body);
  ~BodyProxy();
  using Proxy::Of;
  static BodyProxy* Of(const Body* body) { return body->proxy_; }
  const SceneObject* Object() const { return body_->object; }
  btRigidBody& Rigid() { return rigid_; }

  void AddPart(ColliderProxy* part);
  void RemovePart(ColliderProxy* part);
  void PartsChanged() { isComplete_ = false; }
  ColliderProxy* Part(int index) const;  // as Bullet counts them
  // Puts it together if its parts have changed.
  void Complete();
  void TakeSettings();
  void TakeSurface(const btCollisionObject& part);

  bool IsKinematic() const { return isKinematic_; }
  float Mass() const;
  Vector3 CenterOfMass() const { return FromBullet(center_); }
  Vector3 InverseInertia() const { return FromBullet(rigid_.getInvInertiaDiagLocal()); }
  // 1 for each axis that it may move along or turn about, else 0.
  Vector3 FreeAxes() const { return FromBullet(rigid_.getLinearFactor()); }
  Vector3 FreeTurns() const { return FromBullet(rigid_.getAngularFactor()); }
  btTransform PoseOfObject() const;

  // Directly or by others, or they touch.
  bool IsTiedTo(const BodyProxy& other) const {
    return rigid_.getIslandTag() >= 0 && rigid_.getIslandTag() == other.rigid_.getIslandTag();
  }

  bool IsSleeping() const { return !rigid_.isActive(); }
  void Sleep();
  void Wake();
  // Its object has not moved to where it is, but was put there.
  void Jump() { hasJumped_ = true; }

  // A step, in this order. A kinematic body stands at its old place during it, with the velocity that takes
  // it to the new one.
  void TakePlace();
  void StartKinematicMove(float seconds);
  void Accelerate(float seconds);
  void FinishKinematicMove();
  // The solver gets all that may touch something or are tied to others. The rest just fly on.
  void ChooseSolver();
  void Fly(float seconds);
  void TakeBox();  // where it is now
  void FindFreePart();
  bool TakeResult();  // false if it has slept all through
  void FinishMove();

  // Smoothing is no movement by code.
  void ShowBetweenSteps(float part);

  // Gathered for the next step.
  Vector3 acceleration;
  Vector3 angularAcceleration;
  Smoothing smoothing;
  float freePart = 1;  // of its way in this step, before it meets something

 private:
  std::vector<BodyProxy*>& List() const;
  void Enlist();
  void Unlist();
  void Leave();
  bool IsInSolver() const { return rigid_.getWorldArrayIndex() >= 0; }
  void ReleaseJoints();
  void Weigh();
  void Put(const btTransform& pose);
  void NoteBox();
  btTransform PoseOfCenter() const;
  bool IsMovedByCode() const;
  void WritePlace();

  Body* const body_;
  uint32_t version_ = 0;  // of the object's place when both stood at the same
  size_t place_ = 0;      // in its list
  bool isKinematic_;
  bool isComplete_ = false;
  bool hadGravity_;
  bool hasJumped_ = true;
  bool isMoving_ = false;  // in this step, or in the last one until the next begins
  std::vector<ColliderProxy*> parts_;
  btVector3 center_ = {0, 0, 0};                     // of mass, seen from the object
  btVector3 unitInertia_ = {1, 1, 1};                // of one kilogram
  btTransform target_ = btTransform::getIdentity();  // of a kinematic one
  btVector3 start_ = {0, 0, 0};                      // of the others, in this step
  // Its box as seen from its centre, while it is turned like this: most of what moves only changes its place.
  btMatrix3x3 boxTurn_ = btMatrix3x3::getIdentity();
  btVector3 low_ = {0, 0, 0}, high_ = {0, 0, 0};
  btCompoundShape shape_;
  btRigidBody rigid_;
};

}  // namespace engine::detail
