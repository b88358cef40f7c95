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

bool ArePartsSolid(const btCollisionShape* a, const btCollisionShape* b) {
  const auto* one = static_cast<const ColliderProxy*>(a->getUserPointer());
  const auto* other = static_cast<const ColliderProxy*>(b->getUserPointer());
  return !one || !other || Layers::Meet(one->layer, other->layer);
}

// Of two surfaces that touch each other, both have a say. But one without any friction slides on everything.
btScalar CombinedFriction(const btCollisionObject* a, const btCollisionObject* b) {
  if (a->getFriction() == 0 || b->getFriction() == 0) return 0;
  return (a->getFriction() + b->getFriction()) / 2;
}
btScalar CombinedBounciness(const btCollisionObject* a, const btCollisionObject* b) {
  return (a->getRestitution() + b->getRestitution()) / 2;
}

// Bodies are only pushed by what is solid; triggers are looked at later.
void CollideSolids(btBroadphasePair& pair, btCollisionDispatcher& dispatcher, const btDispatcherInfo& info) {
  if (Proxy::Of(pair.m_pProxy0)->AsCollider() && Proxy::Of(pair.m_pProxy1)->AsCollider()) return;
  btCollisionDispatcher::defaultNearCallback(pair, dispatcher, info);
}

Collider* TouchedCollider(const btCollisionObject* object, int part) {
  Proxy* proxy = Proxy::Of(object);
  const BodyProxy* body = proxy->AsBody();
  return (body ? body->Part(part) : proxy->AsCollider())->collider;
}

}  // namespace

void PhysicsWorld::Space::addRigidBody(btRigidBody* body, int layers, int metLayers) {
  body->setUserIndex(m_nonStaticRigidBodies.size());
  m_nonStaticRigidBodies.push_back(body);
  addCollisionObject(body, layers, metLayers);
}

void PhysicsWorld::Space::removeRigidBody(btRigidBody* body) {
  btRigidBody* last = m_nonStaticRigidBodies[m_nonStaticRigidBodies.size() - 1];
  last->setUserIndex(body->getUserIndex());
  m_nonStaticRigidBodies[body->getUserIndex()] = last;
  m_nonStaticRigidBodies.pop_back();
  btCollisionWorld::removeCollisionObject(body);
}

void PhysicsWorld::Space::computeOverlappingPairs() {
  if (!std::exchange(arePairsFound, false)) btDiscreteDynamicsWorld::computeOverlappingPairs();
}

PhysicsWorld::PhysicsWorld()
    : configuration_(Pools()),
      dispatcher_(&configuration_),
      broadphase_(&pairs_),
      space(&dispatcher_, &broadphase_, &solver_, &configuration_) {
  broadphase_.m_fupdates = 0;  // the tree of what stands still needn't get better all the time
  gCompoundChildShapePairCallback = gCompoundCompoundChildShapePairCallback = &ArePartsSolid;
  gCalculateCombinedFrictionCallback = &CombinedFriction;
  gCalculateCombinedRestitutionCallback = &CombinedBounciness;
  gDeactivationTime = 0.5f;  // seconds of rest before a body sleeps
  dispatcher_.setNearCallback(&CollideSolids);
  space.setGravity({0, 0, 0});
  space.setForceUpdateAllAabbs(false);
}

void PhysicsWorld::Enter(btCollisionObject& collider, int32_t layer) {
  btVector3 low, high;
  collider.getCollisionShape()->getAabb(collider.getWorldTransform(), low, high);
  collider.setBroadphaseHandle(
      broadphase_.createProxy(low, high, collider.getCollisionShape()->getShapeType(), &collider, 1 << layer,
                              Layers::MetBy(layer), &dispatcher_));
}

void PhysicsWorld::Leave(btCollisionObject& collider) {
  pairs_.cleanProxyFromPairs(collider.getBroadphaseHandle(), &dispatcher_);
  broadphase_.destroyProxy(collider.getBroadphaseHandle(), &dispatcher_);
  collider.setBroadphaseHandle(nullptr);
}

// Fast bodies that are joined would leave each other behind where one of them hits something.
int PhysicsWorld::CountParts(float seconds) const {
  constexpr float longest = 0.2f;  // metres
  constexpr int most = 8;
  float fastest = 0;
  for (const JointProxy* joint : joints) fastest = std::max(fastest, joint->Speed());
  return std::clamp(static_cast<int>(std::ceil(fastest * seconds / longest)), 1, most);
}

void PhysicsWorld::Solve(float seconds, Contacts& contacts) {
  const int parts = CountParts(seconds);
  for (int part = 1; part <= parts; part++) {
    space.stepSimulation(seconds / static_cast<float>(parts), 0);
    if (part < parts) TellSolids(contacts, true);  // they may have parted again by the end
  }
  StopAtFirstHits();
}

void PhysicsWorld::MoveBodies(float seconds, Contacts& contacts) {
  for (BodyProxy* body : dynamicBodies) body->TakePlace();
  for (BodyProxy* body : kinematicBodies) body->StartKinematicMove(seconds);
  for (JointProxy* joint : joints) joint->Hold();
  for (WheelProxy* wheel : wheels) wheel->WakeBody();
  // What was put somewhere until now has found its pairs at once. Those of all that this step moves are
  // looked for together.
  broadphase_.m_deferedcollide = true;
  bool isAnyAwake = false;
  for (BodyProxy* body : dynamicBodies) {
    if (body->IsSleeping()) continue;
    body->Accelerate(seconds);
    isAnyAwake = true;
  }
  if (isAnyAwake) {
    WheelProxy::PushBodies(wheels, seconds);
    Solve(seconds, contacts);
    moved_.clear();
    for (BodyProxy* body : dynamicBodies) {
      if (body->TakeResult()) moved_.push_back(body);
    }
    for (BodyProxy* body : moved_) body->FinishMove();
  }
  for (BodyProxy* body : kinematicBodies) body->FinishKinematicMove();
}

void PhysicsWorld::StopAtFirstHits() {
  for (BodyProxy* body : dynamicBodies) body->FindFreePart();
  for (bool isNew = true; isNew;) {
    isNew = false;
    for (JointProxy* joint : joints) isNew |= joint->ShareFreePart();
  }
}

void PhysicsWorld::FindContacts(Contacts& contacts) {
  broadphase_.calculateOverlappingPairs(&dispatcher_);
  broadphase_.m_deferedcollide = false;
  space.arePairsFound = true;
  btBroadphasePairArray& pairs = pairs_.getOverlappingPairArray();
  for (int i = 0; i < pairs.size(); i++) {
    if (pairs[i].m_algorithm) continue;  // solid
    const ColliderProxy* a = Proxy::Of(pairs[i].m_pProxy0)->AsCollider();
    const ColliderProxy* b = Proxy::Of(pairs[i].m_pProxy1)->AsCollider();
    if (!a || !b) continue;
    // The answer of the last step holds for what stands still. A new pair has none.
    enum { unknown, apart, touching };
    int& answer = pairs[i].m_internalTmpValue;
    if (answer == unknown || a->changedIn == step || b->changedIn == step)
      answer = a->Overlaps(b->shape.get(), b->object.getWorldTransform()) ? touching : apart;
    if (answer == touching) contacts.AddTrigger(a->collider, b->collider);
  }
  step++;
  TellSolids(contacts, false);
}

void PhysicsWorld::TellSolids(Contacts& contacts, bool onlyNew) {
  for (int i = 0; i < dispatcher_.getNumManifolds(); i++) {
    const btPersistentManifold* manifold = dispatcher_.getManifoldByIndexInternal(i);
    const bool isAsleep = !manifold->getBody0()->isActive() && !manifold->getBody1()->isActive();
    for (int n = 0; n < manifold->getNumContacts(); n++) {
      const btManifoldPoint& point = manifold->getContactPoint(n);
      if (onlyNew && point.getLifeTime() > 1) continue;
      contacts.AddSolid(TouchedCollider(manifold->getBody0(), point.m_index0),
                        TouchedCollider(manifold->getBody1(), point.m_index1),
                        FromBullet(point.getPositionWorldOnB()), FromBullet(point.m_normalWorldOnB),
                        isAsleep);
      if (isAsleep) break;  // nobody hears of the others
    }
  }
}

void PhysicsWorld::Smooth(float part) {
  if (!isSmoothing) return;
  for (BodyProxy* body : dynamicBodies) body->ShowBetweenSteps(part);
}

void PhysicsWorld::EndSmoothing() {
  if (!std::exchange(isSmoothing, false)) return;
  for (BodyProxy* body : dynamicBodies) body->smoothing.End();
}

}  // namespace engine::detail
