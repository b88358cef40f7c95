/*
 * Runs a physics step around Bullet's solver, with boxes and pairs looked after here instead of by
 * Bullet. MoveBodies readies bodies, joints and wheels, finds the pairs and calls Solve, which
 * cuts the step into parts when joined bodies are fast and gathers in moved_ the bodies that are
 * left to finish. Contacts are told between those parts and by FindContacts. Enter, Leave and Move
 * keep the broad phase in line with the objects, while Space lists only the bodies that the solver
 * gets.
 */
#include "engine/physics/bullet/PhysicsWorld.h"

#include <BulletCollision/CollisionDispatch/btCompoundCompoundCollisionAlgorithm.h>

#include <algorithm>
#include <cmath>

#include "engine/content/Layers.h"
#include "engine/physics/Contacts.h"

namespace engine::detail {

namespace {

// Small ones: a client may have no bodies at all, and they grow.
btDefaultCollisionConstructionInfo Pools() {
  btDefaultCollisionConstructionInfo pools;
  pools.m_defaultMaxPersistentManifoldPoolSize = pools.m_defaultMaxCollisionAlgorithmPoolSize = 64;
  return pools;
}

// Bullet asks this for each two child shapes of compounds that are near each other. A shape
// without a user pointer has no layer to go by and counts as solid.
bool ArePartsSolid(const btCollisionShape* a, const btCollisionShape* b) {
  const auto* one = static_cast<const ColliderProxy*>(a->getUserPointer());
  const auto* other = static_cast<const ColliderProxy*>(b->getUserPointer());
  return !one || !other || Layers::Meet(one->layer, other->layer);
}

// Of two surfaces that touch each other, both have a say. But one without any friction slides on everything.
btScalar CombinedFriction(const btCollisionObject* a, const btCollisionObject* b) {
  if (a->getFriction() == 0 || b->getFriction() == 0) return 0;
  // Surfaces of 0.2 and 0.6 give 0.4, while 0 and 0.6 give 0 above.
  return (a->getFriction() + b->getFriction()) / 2;
}
btScalar CombinedBounciness(const btCollisionObject* a, const btCollisionObject* b) {
  return (a->getRestitution() + b->getRestitution()) / 2;
}

// The part is the number of a child shape and matters for a body only; a collider that stands for
// itself ignores it.
Collider* TouchedCollider(const btCollisionObject* object, int part) {
  Proxy* proxy = Proxy::Of(object);
  const BodyProxy* body = proxy->AsBody();
  return (body ? body->Part(part) : proxy->AsCollider())->collider;
}

}  // namespace

// One number serves for both lists, so they must hold the same bodies in the same order. Adding a
// body through Bullet's own addRigidBody could break that.
void PhysicsWorld::Space::Take(btRigidBody& body) {
  body.setWorldArrayIndex(m_collisionObjects.size());
  m_collisionObjects.push_back(&body);
  m_nonStaticRigidBodies.push_back(&body);
}

void PhysicsWorld::Space::Release(btRigidBody& body) {
  const int place = body.getWorldArrayIndex();
  btRigidBody* last = m_nonStaticRigidBodies[m_nonStaticRigidBodies.size() - 1];
  // The last body fills the gap in both lists.
  m_collisionObjects[place] = m_nonStaticRigidBodies[place] = last;
  last->setWorldArrayIndex(place);
  m_collisionObjects.pop_back();
  m_nonStaticRigidBodies.pop_back();
  // This comes after the last body got its number, since the two may be the same body, which would
  // then keep a place it no longer has.
  body.setWorldArrayIndex(-1);
  body.setIslandTag(-1);
}

PhysicsWorld::PhysicsWorld()
    : configuration_(Pools()),
      dispatcher_(&configuration_),
      broadphase_(pairs_),
      space(&dispatcher_, &broadphase_, &solver_, &configuration_) {
  // Bullet looks an algorithm up by the two shape types in their order, so both orders are
  // entered.
  for (const auto& [first, second] : {std::pair(CAPSULE_SHAPE_PROXYTYPE, BOX_SHAPE_PROXYTYPE),
                                      std::pair(BOX_SHAPE_PROXYTYPE, CAPSULE_SHAPE_PROXYTYPE)}) {
    dispatcher_.registerCollisionCreateFunc(first, second, &capsuleOnBox_);
  }
  // From here to gDeactivationTime these are Bullet's globals: they hold for all worlds in the
  // process, not just this one.
  gCompoundChildShapePairCallback = gCompoundCompoundChildShapePairCallback = &ArePartsSolid;
  gCalculateCombinedFrictionCallback = &CombinedFriction;
  gCalculateCombinedRestitutionCallback = &CombinedBounciness;
  gDeactivationTime = 0.5f;  // seconds of rest before a body sleeps
  space.setGravity({0, 0, 0});
  space.getSolverInfo().m_leastSquaresResidualThreshold = 1e-10f;  // it ends when nothing changes any more
  space.setForceUpdateAllAabbs(false);
}

// The shape and the place must be set before, as the box is made from them. Bullet takes layers as
// the filter group and metLayers as its mask.
void PhysicsWorld::Enter(btCollisionObject& object, int32_t layers, int32_t metLayers) {
  const auto [low, high] = BoxRound(object);
  object.setBroadphaseHandle(broadphase_.createProxy(low, high, object.getCollisionShape()->getShapeType(),
                                                     &object, layers, metLayers, &dispatcher_));
}

void PhysicsWorld::Leave(btCollisionObject& object) {
  broadphase_.destroyProxy(object.getBroadphaseHandle(), &dispatcher_);
  object.setBroadphaseHandle(nullptr);
}

void PhysicsWorld::Move(btCollisionObject& object) {
  const auto [low, high] = BoxRound(object);
  Move(object, low, high);
}

void PhysicsWorld::Move(btCollisionObject& object, const btVector3& low, const btVector3& high) {
  broadphase_.setAabb(object.getBroadphaseHandle(), low, high, &dispatcher_);
}

// With some room, so that rounding parts nobody.
std::pair<btVector3, btVector3> PhysicsWorld::BoxRound(const btCollisionObject& object) {
  btVector3 low, high;
  object.getCollisionShape()->getAabb(object.getWorldTransform(), low, high);
  const btVector3 room(0.001f, 0.001f, 0.001f);
  return {low - room, high + room};
}

void PhysicsWorld::FindNeighbours() {
  broadphase_.FindSolidPairs(&dispatcher_);
  for (const auto* bodies : {&dynamicBodies, &kinematicBodies}) {
    for (BodyProxy* body : *bodies) body->ChooseSolver();
  }
}

// Fast bodies that are joined would leave each other behind where one of them hits something.
int PhysicsWorld::CountParts(float seconds) const {
  constexpr float longest = 0.2f;  // metres
  constexpr int most = 8;
  float fastest = 0;
  for (const JointProxy* joint : joints) fastest = std::max(fastest, joint->Speed());
  // At 25 m/s a step of 0.02 s covers 0.5 m, and 0.5 / 0.2 rounded up makes 3 parts. At 100 m/s it
  // would be 10, cut to 8. Without joints the speed stays 0, which makes 1.
  return std::clamp(static_cast<int>(std::ceil(fastest * seconds / longest)), 1, most);
}

void PhysicsWorld::Solve(float seconds, Contacts& contacts) {
  const int parts = CountParts(seconds);
  const float partLength = seconds / static_cast<float>(parts);
  for (int part = 1; part <= parts; part++) {
    // The first part works with the pairs that MoveBodies has just found. Later ones need new
    // boxes, since Fly has moved the bodies.
    if (part > 1) {
      for (BodyProxy* body : dynamicBodies) body->TakeBox();
      FindNeighbours();
    }
    // With 0 as the most substeps Bullet makes a single step of just this length, instead of
    // saving up time for fixed ones.
    if (space.getNumCollisionObjects() > 0) space.stepSimulation(partLength, 0);
    // The last flight is left to the loop below, which does it together with the rest.
    if (part == parts) break;
    for (BodyProxy* body : dynamicBodies) body->Fly(partLength);
    TellSolids(contacts, true);  // they may have parted again by the end
  }

  // Each is fetched from memory only once, which for a crowd takes longer than the sums.
  moved_.clear();
  const auto takeResult = [&](BodyProxy* body) {
    if (body->TakeResult()) moved_.push_back(body);
  };
  for (BodyProxy* body : dynamicBodies) {
    body->Fly(partLength);
    body->FindFreePart();
    // Without joints a body's result can be taken at once. With them all free parts have to be
    // known first, since a joint may still shorten that of a body.
    if (joints.empty()) takeResult(body);
  }
  if (joints.empty()) return;
  ShareFreeParts();
  for (BodyProxy* body : dynamicBodies) takeResult(body);
}

void PhysicsWorld::MoveBodies(float seconds, Contacts& contacts) {
  for (BodyProxy* body : dynamicBodies) body->TakePlace();
  for (BodyProxy* body : kinematicBodies) body->StartKinematicMove(seconds);
  for (JointProxy* joint : joints) joint->Hold();
  // A wheel's motor and a new pair can both wake a body, so these two lines come before the loop
  // that asks who sleeps.
  for (WheelProxy* wheel : wheels) wheel->WakeBody();
  broadphase_.FindSolidPairs(&dispatcher_);
  bool isAnyAwake = false;
  for (BodyProxy* body : dynamicBodies) {
    body->ChooseSolver();
    if (body->IsSleeping()) continue;
    body->Accelerate(seconds);
    isAnyAwake = true;
  }
  for (BodyProxy* body : kinematicBodies) body->ChooseSolver();
  if (isAnyAwake) {
    // The wheels change the bodies' velocities by impulses, so they come before the solver, which
    // takes them into account.
    WheelProxy::PushBodies(wheels, seconds);
    Solve(seconds, contacts);
    for (BodyProxy* body : moved_) body->FinishMove();
  }
  // Kinematic bodies finish their move even when all the dynamic ones sleep.
  for (BodyProxy* body : kinematicBodies) body->FinishKinematicMove();
}

// A value passes on by one joint at a time, hence the rounds until one brings nothing new. For
// bodies A, B and C with free parts 0.3, 1 and 1, and the joint of B and C first in the list,
// round one reaches B, round two C, and the third ends it. Values only ever fall to that of a
// neighbour, so it does end.
void PhysicsWorld::ShareFreeParts() {
  for (bool isNew = true; isNew;) {
    isNew = false;
    for (JointProxy* joint : joints) isNew |= joint->ShareFreePart();
  }
}

void PhysicsWorld::FindContacts(Contacts& contacts) {
  broadphase_.FindContacts(contacts);
  TellSolids(contacts, false);
}

void PhysicsWorld::TellSolids(Contacts& contacts, bool onlyNew) {
  for (int i = 0; i < dispatcher_.getNumManifolds(); i++) {
    const btPersistentManifold* manifold = dispatcher_.getManifoldByIndexInternal(i);
    const bool isAsleep = !manifold->getBody0()->isActive() && !manifold->getBody1()->isActive();
    for (int n = 0; n < manifold->getNumContacts(); n++) {
      const btManifoldPoint& point = manifold->getContactPoint(n);
      // A point's lifetime grows each time its manifold is refreshed, so up to 1 it counts as new;
      // older ones are left out between the parts.
      if (onlyNew && point.getLifeTime() > 1) continue;
      // The place is on the second object's surface and the normal points from there to the first,
      // so the two can't be swapped alone.
      contacts.AddSolid(TouchedCollider(manifold->getBody0(), point.m_index0),
                        TouchedCollider(manifold->getBody1(), point.m_index1),
                        FromBullet(point.getPositionWorldOnB()), FromBullet(point.m_normalWorldOnB),
                        isAsleep);
      if (isAsleep) break;  // nobody hears of the others
    }
  }
}

void PhysicsWorld::Smooth(float part) {
  for (BodyProxy* body : smoothed) body->ShowBetweenSteps(part);
}

void PhysicsWorld::EndSmoothing() {
  for (BodyProxy* body : smoothed) body->smoothing.End();
  smoothed.clear();
}

}  // namespace engine::detail
