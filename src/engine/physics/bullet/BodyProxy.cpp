/*
 * Keeps one rigid body in step with its object: it takes over place, settings and parts before a
 * step, gives the body its velocities, and writes the result back afterwards. version_ links the
 * two sides: it holds the transform's version as last read or written here, so a different one
 * means that code has moved the object. Adding or removing a part takes the body out of the world,
 * and Complete, which TakePlace and StartKinematicMove call first, puts it together again.
 * isKinematic_ decides which list it stands in, and so may change only between Unlist and Enlist.
 */
#include "engine/physics/bullet/BodyProxy.h"

#include <cmath>

#include "engine/content/Layers.h"
#include "engine/physics/bullet/JointProxy.h"
#include "engine/physics/bullet/PhysicsWorld.h"
#include "engine/scene/SceneObject.h"

namespace engine::detail {

namespace {

// The flags of the three axes must be neighbouring bits in the order x, y, z, since that of z is
// found by shifting the first by 2.
btVector3 Freedom(BodyConstraints constraints, BodyConstraints first) {
  const auto isFree = [&](int axis) {
    return static_cast<int32_t>(constraints) & static_cast<int32_t>(first) << axis ? 0.0f : 1.0f;
  };
  return {isFree(0), isFree(1), isFree(2)};
}

// The box round a part, along its own axes.
Bounds OwnBounds(const ColliderProxy* part) {
  btVector3 low, high;
  part->shape->getAabb(btTransform::getIdentity(), low, high);
  return {FromBullet(low), FromBullet(high)};
}

// Parts weigh as much as the volume of their box. The lower limit keeps a flat part from weighing
// nothing, which would make Complete divide by zero.
float ShareOf(const ColliderProxy* part) {
  const Vector3 size = OwnBounds(part).Size();
  return std::max(size.x * size.y * size.z, 1e-9f);
}

btVector3 MiddleOf(const ColliderProxy* part) { return part->inBody * ToBullet(OwnBounds(part).Center()); }

// Drag can stop a velocity but not reverse it: with a drag of 100 and 0.02 seconds the factor
// would be -1, and becomes 0. A velocity that is infinite or no number ends as zero instead of
// spreading through the solver.
Vector3 Damped(const Vector3& velocity, float drag, float seconds) {
  const Vector3 damped = velocity * std::max(0.0f, 1 - drag * seconds);
  return std::isfinite(damped.LengthSquared()) ? damped : Vector3::Zero();
}

}  // namespace

BodyProxy::BodyProxy(PhysicsWorld& world, Body* body)
    : Proxy(world, true),
      smoothing(body->transform),
      body_(body),
      isKinematic_(body->IsKinematic()),
      hadGravity_(body->useGravity),
      rigid_(btRigidBody::btRigidBodyConstructionInfo(1, nullptr, &shape_)) {
  rigid_.setUserPointer(static_cast<Proxy*>(this));
  rigid_.setSleepingThresholds(0.05f, 0.1f);
  Enlist();
  Weigh();
}

BodyProxy::~BodyProxy() {
  std::erase(world_.smoothed, this);
  // Joints refer to the rigid body, so they go before it does.
  ReleaseJoints();
  for (ColliderProxy* part : parts_) part->body = nullptr;
  Leave();
  Unlist();
}

void BodyProxy::ReleaseJoints() {
  // This ends only because each Release takes its reference off the rigid body.
  while (rigid_.getNumConstraintRefs() > 0) {
    static_cast<JointProxy*>(rigid_.getConstraintRef(0)->getUserConstraintPtr())->Release();
  }
}

std::vector<BodyProxy*>& BodyProxy::List() const {
  return isKinematic_ ? world_.kinematicBodies : world_.dynamicBodies;
}

void BodyProxy::Enlist() {
  place_ = List().size();
  List().push_back(this);
}

void BodyProxy::Unlist() {
  std::vector<BodyProxy*>& list = List();
  // The last one moves into the gap, so leaving takes the same time in a long list, but the order
  // isn't kept. It also holds if this is the last one itself.
  list[place_] = list.back();
  list[place_]->place_ = place_;
  list.pop_back();
}

// What it is made of

void BodyProxy::AddPart(ColliderProxy* part) {
  Leave();
  parts_.push_back(part);
}

void BodyProxy::RemovePart(ColliderProxy* part) {
  // The compound shape holds bare pointers to the shapes of its parts, so it is emptied before a
  // part goes.
  Leave();
  std::erase(parts_, part);
}

// Bullet gives -1 as the index where the shape is no compound, as with a body of one piece. That
// means the first part.
ColliderProxy* BodyProxy::Part(int index) const { return parts_[static_cast<size_t>(std::max(index, 0))]; }

// Until it is complete again.
void BodyProxy::Leave() {
  isComplete_ = false;
  if (rigid_.getBroadphaseHandle()) {
    // What rested on it would otherwise sleep on in the air.
    WakeNeighbours();
    if (IsInSolver()) world_.space.Release(rigid_);
    world_.Leave(rigid_);
  }
  while (int count = shape_.getNumChildShapes()) shape_.removeChildShapeByIndex(count - 1);
  // It may have used the shape of its only part, which can go before the body is complete again.
  rigid_.setCollisionShape(&shape_);
}

void BodyProxy::Complete() {
  if (isComplete_) return;
  Leave();
  isComplete_ = true;

  float whole = 0;
  btVector3 middle(0, 0, 0);
  for (const ColliderProxy* part : parts_) whole += ShareOf(part);
  // The middle is the mean of the parts, weighted by volume: of two parts with volumes 1 and 3,
  // the second counts 0.75.
  for (const ColliderProxy* part : parts_) middle += MiddleOf(part) * (ShareOf(part) / whole);
  const btVector3 newCenter = body_->centerOfMass_ ? ToBullet(*body_->centerOfMass_) : middle;
  if (newCenter != center_) ReleaseJoints();  // they are fixed to the centre
  // target_ is a pose of the centre. Without this, a centre that shifts within the body would look
  // like a move and give a kinematic body a velocity.
  target_.getOrigin() += target_.getBasis() * (newCenter - center_);
  center_ = newCenter;

  // What is of one piece needs no shape that holds its parts, which would double the work at each contact.
  const bool isOnePiece = parts_.size() == 1 && parts_[0]->inBody.getBasis() == btMatrix3x3::getIdentity() &&
                          parts_[0]->inBody.getOrigin() == center_;
  if (isOnePiece) rigid_.setCollisionShape(parts_[0]->shape.get());

  unitInertia_ = parts_.empty() ? btVector3(1, 1, 1) : btVector3(0, 0, 0);
  for (const ColliderProxy* part : parts_) {
    btVector3 own;
    part->shape->calculateLocalInertia(1, own);
    const btMatrix3x3& turn = part->inBody.getBasis();
    const btVector3 arm = MiddleOf(part) - middle;
    for (int axis = 0; axis < 3; axis++) {
      // The first term turns the part's own inertia into the axes of the body, the rest adds its
      // distance from the axis squared. An arm of (2, 0, 0) adds nothing about x, but 4 about y
      // and z. What couples the axes is left out.
      const float inertia = (turn[axis] * turn[axis]).dot(own) + arm.length2() - arm[axis] * arm[axis];
      unitInertia_[axis] += inertia * ShareOf(part) / whole;
    }
    if (!isOnePiece)
      shape_.addChildShape(btTransform(turn, part->inBody.getOrigin() - center_), part->shape.get());
  }
  shape_.recalculateLocalAabb();

  Weigh();
  if (!isKinematic_) {
    smoothing.End();
    version_ = body_->transform->Version();
  }
  // A kinematic body that was moved, not put, stays at its last target, from which
  // StartKinematicMove then works out the velocity.
  rigid_.setCenterOfMassTransform(isKinematic_ && !hasJumped_ ? target_ : PoseOfCenter());
  NoteBox();
  // One that code moves and that has only triggers is nothing to the solver.
  if (isKinematic_ && parts_.empty()) return;
  int32_t layers = 0, metLayers = 0;
  for (const ColliderProxy* part : parts_) {
    layers |= 1 << part->layer;
    metLayers |= Layers::MetBy(part->layer);
  }
  world_.Enter(rigid_, layers, metLayers);
}

float BodyProxy::Mass() const { return std::max(0.001f, body_->Mass()); }

void BodyProxy::Weigh() {
  const float mass = isKinematic_ ? 0 : Mass();
  rigid_.setLinearFactor(Freedom(body_->Constraints(), BodyConstraints::FreezeX));
  rigid_.setAngularFactor(Freedom(body_->Constraints(), BodyConstraints::FreezeRotationX));
  // FreeTurns reads the angular factor, so this has to follow the line that sets it.
  rigid_.setFlags(FreeTurns() == Vector3::Zero() ? 0 : BT_ENABLE_GYROSCOPIC_FORCE_IMPLICIT_BODY);
  rigid_.setMassProps(mass, unitInertia_ * mass);
  rigid_.updateInertiaTensor();
  // Has to come after setMassProps, which marks a body without mass as static. This replaces that
  // mark.
  rigid_.setCollisionFlags(isKinematic_ ? btCollisionObject::CF_KINEMATIC_OBJECT : 0);
  if (!isKinematic_) {
    Wake();
  } else if (!isMoving_) {
    rigid_.forceActivationState(ISLAND_SLEEPING);
  }
}

void BodyProxy::TakeSettings() {
  // Leave and Unlist still need the old kind, Enlist the new one. It counts as put where it is, so
  // that the way it made as the other kind isn't taken for a velocity.
  if (isKinematic_ != body_->IsKinematic()) {
    smoothing.End();
    Leave();  // it meets others than before
    Unlist();
    isKinematic_ = !isKinematic_;
    Enlist();
    acceleration = angularAcceleration = Vector3::Zero();
    isMoving_ = false;
    hasJumped_ = true;
  }
  Weigh();
}

void BodyProxy::TakeSurface(const btCollisionObject& part) {
  rigid_.setFriction(part.getFriction());
  rigid_.setRestitution(part.getRestitution());
}

// Where it is

btTransform BodyProxy::PoseOfObject() const {
  const Transform* transform = body_->transform;
  return btTransform(ToBullet(transform->Rotation().Normalized()), ToBullet(transform->Position()));
}

btTransform BodyProxy::PoseOfCenter() const {
  btTransform pose = PoseOfObject();
  pose.setOrigin(pose * center_);
  return pose;
}

bool BodyProxy::IsMovedByCode() const { return body_->transform->Version() != version_; }

void BodyProxy::Put(const btTransform& pose) {
  rigid_.setCenterOfMassTransform(pose);
  TakeBox();
}

void BodyProxy::TakeBox() {
  if (!rigid_.getBroadphaseHandle()) return;
  const btTransform& pose = rigid_.getCenterOfMassTransform();
  // A mere shift leaves low_ and high_ right, so the shape is asked for its box again only after a
  // turn.
  if (!(pose.getBasis() == boxTurn_)) NoteBox();
  world_.Move(rigid_, pose.getOrigin() + low_, pose.getOrigin() + high_);
}

void BodyProxy::NoteBox() {
  const btTransform& pose = rigid_.getCenterOfMassTransform();
  const auto [low, high] = PhysicsWorld::BoxRound(rigid_);
  boxTurn_ = pose.getBasis();
  low_ = low - pose.getOrigin();
  high_ = high - pose.getOrigin();
}

void BodyProxy::Sleep() {
  if (isKinematic_) return;
  // This comes first because it wakes a body that code has moved. Left for the next step, it would
  // end the sleep at once.
  TakePlace();
  acceleration = angularAcceleration = Vector3::Zero();
  rigid_.setLinearVelocity({0, 0, 0});
  rigid_.setAngularVelocity({0, 0, 0});
  rigid_.forceActivationState(ISLAND_SLEEPING);
}

void BodyProxy::Wake() {
  if (isKinematic_) return;
  rigid_.forceActivationState(ACTIVE_TAG);
  rigid_.setDeactivationTime(0);
}

// A step

void BodyProxy::TakePlace() {
  Complete();
  // A sleeper wouldn't notice that gravity has come or gone.
  if (std::exchange(hadGravity_, body_->useGravity) != body_->useGravity) Wake();
  if (!IsMovedByCode()) return;
  smoothing.End();
  version_ = body_->transform->Version();
  Put(PoseOfCenter());
  Wake();
  WakeNeighbours();
  // A rider below a cabin has gone with it already: its floor mustn't drag it along once more.
  for (const Transform* above = body_->transform->Parent(); above; above = above->Parent()) {
    const Body* cabin = above->object->Get<Body>();
    if (cabin && cabin->proxy_) cabin->proxy_->Jump();
  }
}

void BodyProxy::StartKinematicMove(float seconds) {
  constexpr float fastest = 100;  // metres a second; what is faster was put there
  Complete();
  // One step more is taken after the last move, in which the velocity becomes zero and the body
  // falls asleep.
  const bool wasMoving = std::exchange(isMoving_, hasJumped_ || IsMovedByCode());
  if (!isMoving_ && !wasMoving) return;
  btVector3 velocity(0, 0, 0), spin(0, 0, 0);
  if (isMoving_) {
    version_ = body_->transform->Version();
    // Only target_ changes here. The rigid body stays at the start until FinishKinematicMove,
    // unless it has jumped.
    const btTransform start = std::exchange(target_, PoseOfCenter());
    velocity = (target_.getOrigin() - start.getOrigin()) / seconds;
    // In a step of 0.02 seconds, 1 metre makes 50 metres a second, a move, but 3 metres make 150,
    // a jump without velocity. The negated comparison also catches what is no number.
    if (std::exchange(hasJumped_, false) || !(velocity.length2() < fastest * fastest)) {
      velocity.setZero();
      Put(target_);
    } else if (!(start.getBasis() == target_.getBasis())) {
      btTransformUtil::calculateVelocity(start, target_, seconds, velocity, spin);
    }
  }
  body_->velocity_ = FromBullet(velocity);
  body_->angularVelocity_ = FromBullet(spin);
  // With no parts it isn't in the world, but code can still read its velocity from the body.
  if (parts_.empty()) return;
  rigid_.setLinearVelocity(velocity);
  rigid_.setAngularVelocity(spin);
  rigid_.forceActivationState(isMoving_ ? DISABLE_DEACTIVATION : ISLAND_SLEEPING);
  WakeNeighbours();
}

void BodyProxy::FinishKinematicMove() {
  if (isMoving_ && !parts_.empty()) Put(target_);
}

void BodyProxy::Accelerate(float seconds) {
  if (body_->useGravity) acceleration.y -= Physics::gravity;
  // Starts from the body's own velocity, so what code has set there counts. The exchange empties
  // the sum, so that each push acts in one step only.
  const Vector3 velocity = body_->velocity_ + std::exchange(acceleration, {}) * seconds;
  rigid_.setLinearVelocity(ToBullet(Damped(velocity, body_->drag, seconds).Scaled(FreeAxes())));

  const Vector3 turn = std::exchange(angularAcceleration, {}) * seconds;
  // One that still spins after its turns were frozen has to come in once more, so that the factors
  // of 0 stop it.
  if (FreeTurns() != Vector3::Zero() || !rigid_.getAngularVelocity().isZero()) {  // nobody in a crowd turns
    Vector3 spin = body_->angularVelocity_ + turn;
    spin = Damped(spin, body_->angularDrag, seconds).Scaled(FreeTurns());
    if (spin.Length() > body_->maxAngularVelocity) spin = spin.Normalized() * body_->maxAngularVelocity;
    rigid_.setAngularVelocity(ToBullet(spin));
  }
  // FindFreePart and TakeResult measure the way of this step from here.
  start_ = rigid_.getCenterOfMassPosition();
  isMoving_ = true;
}

void BodyProxy::ChooseSolver() {
  const bool isFree =
      !rigid_.getBroadphaseHandle() || (neighbours.empty() && rigid_.getNumConstraintRefs() == 0);
  // The two agree just when something has to change: a free body that is in the solver, or a tied
  // one that isn't.
  if (isFree != IsInSolver()) return;
  isFree ? world_.space.Release(rigid_) : world_.space.Take(rigid_);
}

void BodyProxy::Fly(float seconds) {
  if (!isMoving_ || IsInSolver()) return;
  // It falls asleep as the solver would let it.
  if (rigid_.getActivationState() == WANTS_DEACTIVATION) {
    rigid_.setLinearVelocity({0, 0, 0});
    rigid_.setAngularVelocity({0, 0, 0});
    rigid_.setActivationState(ISLAND_SLEEPING);
    return;
  }
  if (rigid_.getAngularVelocity().isZero()) {
    // Without a spin the turn stays as it is, and with it the inertia seen from the world, so the
    // costlier way isn't needed.
    rigid_.getWorldTransform().getOrigin() += rigid_.getLinearVelocity() * seconds;
  } else {
    btTransform pose;
    rigid_.predictIntegratedTransform(seconds, pose);
    rigid_.setCenterOfMassTransform(pose);
  }
  rigid_.updateDeactivation(seconds);
  rigid_.setActivationState(rigid_.wantsSleeping() ? WANTS_DEACTIVATION : ACTIVE_TAG);
}

bool BodyProxy::TakeResult() {
  const bool wasAwake = std::exchange(isMoving_, false);
  // One that was woken during the step hasn't moved, but goes on from here as awake.
  if (!wasAwake && IsSleeping()) return false;
  if (wasAwake && freePart < 1) {
    btTransform pose = rigid_.getCenterOfMassTransform();
    // With a way of 10 metres and a free part of 0.3 it stops after 3. It keeps its new turn and
    // its velocity, so that the next step can solve the contact.
    pose.setOrigin(start_.lerp(pose.getOrigin(), freePart));
    Put(pose);
  }
  TakeBox();
  body_->velocity_ = FromBullet(rigid_.getLinearVelocity());
  body_->angularVelocity_ = FromBullet(rigid_.getAngularVelocity());
  // Noted before WritePlace, while the object still stands where it was before this step.
  if (body_->smoothing) smoothing.NoteStart();
  WritePlace();
  return true;
}

// Sweeps a ball that is a little smaller than each part: it doesn't scrape along the ground, and where it
// stops the part touches, so that the next step finds the contact.
void BodyProxy::FindFreePart() {
  freePart = 1;
  if (!isMoving_ || body_->collisionMode != CollisionMode::Continuous) return;
  const btTransform& pose = rigid_.getCenterOfMassTransform();
  const btVector3 way = pose.getOrigin() - start_;
  for (const ColliderProxy* part : parts_) {
    const Vector3 size = OwnBounds(part).Size();
    const float width = std::min({size.x, size.y, size.z});
    const float radius = 0.4f * width;
    // A way shorter than the ball's radius is left to the ordinary contacts.
    if (way.length2() < radius * radius) continue;
    btVector3 toEnd(0, 0, 0);
    const int axis = ToBullet(size).maxAxis();
    // The balls sit near the two ends of the longest side. A part of 2 by 1 by 1 has a width of 1,
    // so they have a radius of 0.4 and stand 0.5 to either side of its middle.
    toEnd[axis] = (ToBullet(size)[axis] - width) / 2;
    for (const float side : {-1.0f, 1.0f}) {
      const btVector3 end = pose * (MiddleOf(part) + part->inBody.getBasis() * toEnd * side - center_);
      freePart = std::min(freePart, world_.FreePart(*part, end - way, end, radius));
      // With all sides alike both balls would be the same one.
      if (toEnd.isZero()) break;
    }
  }
}

void BodyProxy::WritePlace() {
  const btTransform& pose = rigid_.getCenterOfMassTransform();
  Transform* transform = body_->transform;
  // What is below another body has been turned along with it.
  if (FreeTurns() != Vector3::Zero() || transform->Parent())
    transform->SetRotation(FromBullet(pose.getRotation()));
  // Undoes what PoseOfCenter does: the object's origin lies at -center_ as seen from the centre of
  // mass.
  transform->SetPosition(FromBullet(pose * -center_));
  // Read after writing, else the next step would take this for a move by code.
  version_ = transform->Version();
}

void BodyProxy::FinishMove() {
  if (IsMovedByCode()) WritePlace();  // by a body above it, which was written later
  if (!body_->smoothing) return;
  smoothing.NoteEnd();
  world_.smoothed.push_back(this);
}

void BodyProxy::ShowBetweenSteps(float part) {
  if (!smoothing.IsActive()) return;
  const bool wasMoved = IsMovedByCode();
  smoothing.Show(part);
  // Showing changes the version too, which is taken over here. If code had moved the object
  // before, the difference has to stay, so that TakePlace still sees it.
  if (!wasMoved) version_ = body_->transform->Version();
}

}  // namespace engine::detail
