#include "engine/physics/Physics.h"

#include <BulletCollision/CollisionDispatch/btCompoundCompoundCollisionAlgorithm.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>
#include <btBulletDynamicsCommon.h>

#include <algorithm>
#include <cmath>

#include "engine/physics/Body.h"
#include "engine/physics/Collider3D.h"
#include "engine/physics/Contacts.h"
#include "engine/physics/PhysicsMaterial.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

btVector3 ToBullet(const Vector3& v) { return {v.x, v.y, v.z}; }
btQuaternion ToBullet(const Quaternion& q) { return {q.x, q.y, q.z, q.w}; }
Vector3 FromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
Quaternion FromBullet(const btQuaternion& q) { return {q.x(), q.y(), q.z(), q.w()}; }

btTransform PoseOf(const Transform* transform) {
  return btTransform(ToBullet(transform->Rotation().Normalized()), ToBullet(transform->Position()));
}

// Corners are rounded by this much.
constexpr float margin = 0.001f;

std::unique_ptr<btConvexShape> MakeShape(const Collider3D::Shape& shape) {
  const Vector3& size = shape.size;
  if (shape.kind == Collider3D::Shape::Sphere) return std::make_unique<btSphereShape>(size.x);
  if (shape.kind == Collider3D::Shape::Capsule) {
    return std::make_unique<btCapsuleShape>(size.x, std::max(size.y - 2 * size.x, 0.0f));
  }
  auto box = std::make_unique<btBoxShape>(ToBullet(size) / 2);
  if (box->getMargin() > margin) box->setMargin(margin);
  return box;
}

}  // namespace

// A collider as Bullet knows it. Rays and triggers meet its own object. What a moving body is made of stands
// in the body's shape too, and only that one pushes others and is pushed.
struct detail::ColliderProxy {
  Collider3D* collider;
  btCollisionObject object;
  std::unique_ptr<btConvexShape> shape;
  Collider3D::Shape scaled;  // of which the shape was made
  const Body* carrier = nullptr;
  BodyProxy* mover = nullptr;  // the body if it moves and this is a solid part of it
  btTransform inMover;         // where
  int32_t layer = 0;
  bool isTrigger = false;

  explicit ColliderProxy(Collider3D* collider) : collider(collider) {
    object.setUserIndex(0);
    object.setUserPointer(this);
    object.setActivationState(ISLAND_SLEEPING);  // nothing but code moves it, which says so
  }

  bool Overlaps(const btConvexShape* other, const btTransform& pose) const {
    const btTransform& own = object.getWorldTransform();
    const float reach = shape->getMargin() + other->getMargin();  // of a sphere: its radius
    if (shape->getShapeType() == SPHERE_SHAPE_PROXYTYPE && other->getShapeType() == SPHERE_SHAPE_PROXYTYPE) {
      return own.getOrigin().distance2(pose.getOrigin()) <= reach * reach;
    }
    btGjkEpaSolver2::sResults result;
    const btVector3 guess = pose.getOrigin() - own.getOrigin();
    return !btGjkEpaSolver2::Distance(shape.get(), own, other, pose, guess, result) ||
           result.distance <= reach;
  }
};

// A body that Bullet moves. It turns about its centre of mass, which lies elsewhere than the place of its
// object.
struct detail::BodyProxy {
  Body* body;
  btCompoundShape shape;
  btRigidBody rigid;
  btVector3 center = {0, 0, 0};  // of mass, seen from the object
  std::vector<ColliderProxy*> parts;
  uint32_t version = 0;  // of the object's place when both stood at the same
  bool isChanged = true;

  btTransform PoseOfObject() const { return PoseOf(body->transform); }

  explicit BodyProxy(Body* body)
      : body(body), rigid(btRigidBody::btRigidBodyConstructionInfo(1, nullptr, &shape)) {
    rigid.setUserIndex(1);
    rigid.setUserPointer(this);
    rigid.setActivationState(DISABLE_DEACTIVATION);  // what it rests on may be taken away
  }
};

using detail::BodyProxy;
using detail::ColliderProxy;

namespace {

ColliderProxy* ColliderOf(const btCollisionObject* object) {
  return object->getUserIndex() == 0 ? static_cast<ColliderProxy*>(object->getUserPointer()) : nullptr;
}

ColliderProxy* ColliderOf(const btBroadphaseProxy* proxy) {
  return ColliderOf(static_cast<const btCollisionObject*>(proxy->m_clientObject));
}

bool ArePartsSolid(const btCollisionShape* a, const btCollisionShape* b) {
  const auto* one = static_cast<const ColliderProxy*>(a->getUserPointer());
  const auto* other = static_cast<const ColliderProxy*>(b->getUserPointer());
  return !one || !other || Layers::Meet(one->layer, other->layer);
}

// Of two surfaces that touch each other, both have a say.
btScalar CombinedFriction(const btCollisionObject* a, const btCollisionObject* b) {
  return (a->getFriction() + b->getFriction()) / 2;
}
btScalar CombinedBounciness(const btCollisionObject* a, const btCollisionObject* b) {
  return (a->getRestitution() + b->getRestitution()) / 2;
}

// Which objects are looked at together when they are near each other.
struct PairFilter : btOverlapFilterCallback {
  bool needBroadphaseCollision(btBroadphaseProxy* first, btBroadphaseProxy* second) const override {
    const ColliderProxy* a = ColliderOf(first);
    const ColliderProxy* b = ColliderOf(second);
    if (!a || !b) {  // a moving body meets others, and what stands fast or is moved by code
      const ColliderProxy* fixed = a ? a : b;
      return !fixed || (!fixed->isTrigger && !fixed->mover);
    }
    return (a->isTrigger || b->isTrigger) && a->carrier != b->carrier && Layers::Meet(a->layer, b->layer);
  }
};

struct RayCallback : btCollisionWorld::RayResultCallback {
  uint32_t layers;
  bool triggersToo;
  btVector3 normal;

  RayCallback(int32_t layers, bool triggersToo)
      : layers(static_cast<uint32_t>(layers)), triggersToo(triggersToo) {}

  bool needsCollision(btBroadphaseProxy* proxy) const override {
    const ColliderProxy* collider = ColliderOf(proxy);
    return collider && (layers >> collider->layer & 1) && (triggersToo || !collider->isTrigger);
  }
  btScalar addSingleResult(btCollisionWorld::LocalRayResult& hit, bool isInWorld) override {
    m_collisionObject = hit.m_collisionObject;
    const btMatrix3x3& turn = m_collisionObject->getWorldTransform().getBasis();
    normal = isInWorld ? hit.m_hitNormalLocal : turn * hit.m_hitNormalLocal;
    return m_closestHitFraction = hit.m_hitFraction;
  }
};

}  // namespace

struct Physics::World {
  btDefaultCollisionConfiguration configuration;
  btCollisionDispatcher dispatcher;
  btDbvtBroadphase broadphase;
  btSequentialImpulseConstraintSolver solver;
  btDiscreteDynamicsWorld space;
  PairFilter filter;
  std::vector<std::unique_ptr<BodyProxy>> bodies;

  World()
      : configuration(Pools()),
        dispatcher(&configuration),
        space(&dispatcher, &broadphase, &solver, &configuration) {
    broadphase.getOverlappingPairCache()->setOverlapFilterCallback(&filter);
    broadphase.m_deferedcollide = true;  // pairs are looked for once a step, not at each movement
    gCompoundChildShapePairCallback = gCompoundCompoundChildShapePairCallback = &ArePartsSolid;
    gCalculateCombinedFrictionCallback = &CombinedFriction;
    gCalculateCombinedRestitutionCallback = &CombinedBounciness;
    // Bodies are only pushed by what is solid; triggers are looked at later.
    dispatcher.setNearCallback(
        [](btBroadphasePair& pair, btCollisionDispatcher& dispatcher, const btDispatcherInfo& info) {
          if (ColliderOf(pair.m_pProxy0) && ColliderOf(pair.m_pProxy1)) return;
          btCollisionDispatcher::defaultNearCallback(pair, dispatcher, info);
        });
    space.setGravity({0, 0, 0});
    space.setForceUpdateAllAabbs(false);
  }

  // Small ones: a client may have no bodies at all, and they grow.
  static btDefaultCollisionConstructionInfo Pools() {
    btDefaultCollisionConstructionInfo pools;
    pools.m_defaultMaxPersistentManifoldPoolSize = pools.m_defaultMaxCollisionAlgorithmPoolSize = 64;
    return pools;
  }

  void Update(ColliderProxy& proxy);
  void Join(ColliderProxy& proxy, BodyProxy* mover);
  void Build(BodyProxy& body);
  void MoveBodies(float seconds);
  void FindContacts();
  float Reach(const Vector3& origin, float length);
};

Physics::Physics() = default;
Physics::~Physics() = default;

void Physics::Add(Collider3D* collider) {
  if (!world_) world_ = std::make_unique<World>();
  collider->proxy_ = new ColliderProxy(collider);
}

void Physics::Remove(Collider3D* collider) {
  ColliderProxy* proxy = std::exchange(collider->proxy_, nullptr);
  world_->Join(*proxy, nullptr);
  if (proxy->object.getBroadphaseHandle()) world_->space.removeCollisionObject(&proxy->object);
  delete proxy;
}

void Physics::Add(Body* body) {
  if (!world_) world_ = std::make_unique<World>();
  body->proxy_ = world_->bodies.emplace_back(std::make_unique<BodyProxy>(body)).get();
}

void Physics::Remove(Body* body) {
  BodyProxy* proxy = std::exchange(body->proxy_, nullptr);
  if (!proxy) return;
  for (ColliderProxy* part : proxy->parts) part->mover = nullptr;
  if (proxy->rigid.getBroadphaseHandle()) world_->space.removeRigidBody(&proxy->rigid);
  std::erase_if(world_->bodies, [&](const auto& other) { return other.get() == proxy; });
}

// Keeping up with the scene

void Physics::Update() {
  if (!world_) return;
  TakeChanges([&](Collider* collider) { world_->Update(*static_cast<Collider3D*>(collider)->proxy_); });
}

void Physics::World::Update(ColliderProxy& proxy) {
  const Collider3D* collider = proxy.collider;
  const Transform* transform = collider->transform;
  Collider3D::Shape scaled = collider->LocalShape();
  const btTransform pose(ToBullet(transform->Rotation().Normalized()),
                         ToBullet(transform->PointToWorld(scaled.center)));
  Vector3 scale = transform->Scale();
  scale = {std::abs(scale.x), std::abs(scale.y), std::abs(scale.z)};
  const float widest = std::max(scale.x, scale.z);
  scaled.center = {};
  if (scaled.kind == Collider3D::Shape::Box) {
    scaled.size = {scaled.size.x * scale.x, scaled.size.y * scale.y, scaled.size.z * scale.z};
  } else if (scaled.kind == Collider3D::Shape::Sphere) {
    scaled.size.x *= std::max(widest, scale.y);
  } else {
    scaled.size = {scaled.size.x * widest, scaled.size.y * scale.y, 0};
  }

  const Body* carrier = collider->Body();
  BodyProxy* mover = carrier && !collider->IsTrigger() ? carrier->proxy_ : nullptr;
  const bool isNewShape = !proxy.shape || scaled != proxy.scaled;
  const bool isNewPair = isNewShape || carrier != proxy.carrier || mover != proxy.mover ||
                         proxy.layer != collider->object->Layer() || proxy.isTrigger != collider->IsTrigger();
  Join(proxy, isNewShape ? nullptr : mover);
  if (isNewPair && proxy.object.getBroadphaseHandle()) space.removeCollisionObject(&proxy.object);
  if (isNewShape) {
    proxy.shape = MakeShape(scaled);
    proxy.shape->setUserPointer(&proxy);
    proxy.scaled = scaled;
    proxy.object.setCollisionShape(proxy.shape.get());
  }
  Join(proxy, mover);
  proxy.carrier = carrier;
  proxy.layer = collider->object->Layer() & 31;
  proxy.isTrigger = collider->IsTrigger();
  const PhysicsMaterial* material = collider->Material();
  proxy.object.setFriction(material ? material->friction : PhysicsMaterial::usualFriction);
  proxy.object.setRestitution(material ? material->bounciness : 0);
  if (mover) {
    mover->rigid.setFriction(proxy.object.getFriction());
    mover->rigid.setRestitution(proxy.object.getRestitution());
    // Mostly both move as one.
    const btTransform place = mover->PoseOfObject().inverseTimes(pose);
    const bool isSame = place.getOrigin().distance(proxy.inMover.getOrigin()) < 0.001f &&
                        place.getRotation().angleShortestPath(proxy.inMover.getRotation()) < 0.001f;
    mover->isChanged |= !isSame;
    if (mover->isChanged) proxy.inMover = place;
  }
  proxy.object.setWorldTransform(pose);
  if (isNewPair) {
    space.addCollisionObject(&proxy.object);
  } else {
    space.updateSingleAabb(&proxy.object);
  }
}

void Physics::World::Join(ColliderProxy& proxy, BodyProxy* mover) {
  if (proxy.mover == mover) return;
  if (proxy.mover) {
    proxy.mover->isChanged = true;
    proxy.mover->shape.removeChildShape(proxy.shape.get());
    std::erase(proxy.mover->parts, &proxy);
  }
  if (mover) {
    mover->isChanged = true;
    mover->parts.push_back(&proxy);
  }
  proxy.mover = mover;
}

// Puts a body together from its parts.
void Physics::World::Build(BodyProxy& body) {
  body.isChanged = false;
  if (body.rigid.getBroadphaseHandle()) space.removeRigidBody(&body.rigid);
  while (int count = body.shape.getNumChildShapes()) body.shape.removeChildShapeByIndex(count - 1);

  float whole = 0;
  body.center = {0, 0, 0};
  for (const ColliderProxy* part : body.parts) {
    btVector3 low, high;
    part->shape->getAabb(btTransform::getIdentity(), low, high);
    const btVector3 size = high - low;
    const float share = size.x() * size.y() * size.z();
    body.center += part->inMover.getOrigin() * share;
    whole += share;
  }
  if (whole > 0) body.center /= whole;
  for (const ColliderProxy* part : body.parts) {
    btTransform place = part->inMover;
    place.getOrigin() -= body.center;
    body.shape.addChildShape(place, part->shape.get());
  }

  const float mass = std::max(body.body->Mass(), 0.001f);
  btVector3 inertia(1, 1, 1);
  if (!body.parts.empty()) body.shape.calculateLocalInertia(mass, inertia);
  body.rigid.setMassProps(mass, inertia);
  body.version = 0;
  body.rigid.setWorldTransform(body.PoseOfObject() * btTransform(btQuaternion::getIdentity(), body.center));
  space.addRigidBody(&body.rigid);
}

// A physics step

void Physics::Step(float seconds) {
  if (!world_) return;
  Update();
  if (!world_->bodies.empty()) {
    world_->MoveBodies(seconds);
    Update();
  }
  world_->FindContacts();
}

void Physics::World::MoveBodies(float seconds) {
  for (const auto& proxy : bodies) {
    if (proxy->isChanged) Build(*proxy);
    Body* body = proxy->body;
    const btTransform center(btQuaternion::getIdentity(), proxy->center);
    if (body->transform->Version() != proxy->version) {  // code has moved it
      proxy->rigid.setWorldTransform(proxy->PoseOfObject() * center);
    }
    if (body->useGravity) body->velocity_.y -= gravity * seconds;
    body->velocity_ = body->velocity_ * std::max(0.0f, 1 - body->drag * seconds);
    proxy->rigid.setLinearVelocity(ToBullet(body->velocity_));
    proxy->rigid.setAngularVelocity(ToBullet(body->angularVelocity_));
  }
  space.stepSimulation(seconds, 0);

  // Once more for those below others, which have moved them along.
  for (int round = 0; round < 2; round++) {
    for (const auto& proxy : bodies) {
      Body* body = proxy->body;
      if (round == 1 && body->transform->Version() == proxy->version) continue;
      const btTransform center(btQuaternion::getIdentity(), proxy->center);
      const btTransform pose = proxy->rigid.getWorldTransform() * center.inverse();
      body->transform->SetRotation(FromBullet(pose.getRotation()));
      body->transform->SetPosition(FromBullet(pose.getOrigin()));
      body->velocity_ = FromBullet(proxy->rigid.getLinearVelocity());
      body->angularVelocity_ = FromBullet(proxy->rigid.getAngularVelocity());
      proxy->version = body->transform->Version();
    }
  }
}

void Physics::World::FindContacts() {
  auto& contacts = Client::Current().Of<Contacts>();
  broadphase.calculateOverlappingPairs(&dispatcher);
  const btBroadphasePairArray& pairs = broadphase.getOverlappingPairCache()->getOverlappingPairArray();
  for (int i = 0; i < pairs.size(); i++) {
    const ColliderProxy* a = ColliderOf(pairs[i].m_pProxy0);
    const ColliderProxy* b = ColliderOf(pairs[i].m_pProxy1);
    if (a && b && a->Overlaps(b->shape.get(), b->object.getWorldTransform())) {
      contacts.AddTrigger(a->collider, b->collider);
    }
  }
  if (bodies.empty()) return;

  // None where it has left its body since they touched, as when the body was destroyed in this step.
  const auto part = [](const btCollisionObject* object, int index) -> Collider* {
    if (const ColliderProxy* collider = ColliderOf(object)) return collider->collider;
    const auto& parts = static_cast<const BodyProxy*>(object->getUserPointer())->parts;
    const auto place = static_cast<size_t>(std::max(index, 0));
    return place < parts.size() ? parts[place]->collider : nullptr;
  };
  for (int i = 0; i < dispatcher.getNumManifolds(); i++) {
    const btPersistentManifold* manifold = dispatcher.getManifoldByIndexInternal(i);
    for (int n = 0; n < manifold->getNumContacts(); n++) {
      const btManifoldPoint& point = manifold->getContactPoint(n);
      Collider* one = part(manifold->getBody0(), point.m_index0);
      Collider* other = part(manifold->getBody1(), point.m_index1);
      if (!one || !other) continue;
      contacts.AddSolid(one, other, FromBullet(point.getPositionWorldOnB()),
                        FromBullet(point.m_normalWorldOnB));
    }
  }
}

// Questions

// An endless ray need only lead as far as there is something.
float Physics::World::Reach(const Vector3& origin, float length) {
  btVector3 low, high;
  broadphase.getBroadphaseAabb(low, high);
  return std::min(length, ToBullet(origin).distance((low + high) / 2) + low.distance(high) / 2 + 1);
}

std::optional<RayHit> Physics::CastRay(const Ray& ray, float length, int32_t layers, bool triggersToo) {
  auto& physics = Client::Current().Of<Physics>();
  physics.Update();
  if (!physics.world_) return std::nullopt;
  const Vector3 direction = ray.direction.Normalized();
  length = physics.world_->Reach(ray.origin, length);
  RayCallback callback(layers, triggersToo);
  physics.world_->space.rayTest(ToBullet(ray.origin), ToBullet(ray.origin + direction * length), callback);
  if (!callback.hasHit()) return std::nullopt;
  const float distance = callback.m_closestHitFraction * length;
  return RayHit{ray.origin + direction * distance, FromBullet(callback.normal), distance,
                ColliderOf(callback.m_collisionObject)->collider};
}

std::vector<RayHit> Physics::CastSphere(const Ray& ray, float radius, float length, int32_t layers,
                                        bool triggersToo) {
  struct Touched : btBroadphaseAabbCallback {
    std::vector<ColliderProxy*> all;
    bool process(const btBroadphaseProxy* proxy) override {
      if (ColliderProxy* collider = ColliderOf(proxy)) all.push_back(collider);
      return true;
    }
  };
  struct Swept : btCollisionWorld::ConvexResultCallback {
    const RayCallback& wanted;
    std::vector<RayHit> hits;
    float length;
    Swept(const RayCallback& wanted, float length) : wanted(wanted), length(length) {}
    bool needsCollision(btBroadphaseProxy* proxy) const override { return wanted.needsCollision(proxy); }
    btScalar addSingleResult(btCollisionWorld::LocalConvexResult& hit, bool isInWorld) override {
      const btMatrix3x3& turn = hit.m_hitCollisionObject->getWorldTransform().getBasis();
      hits.push_back({FromBullet(hit.m_hitPointLocal),
                      FromBullet(isInWorld ? hit.m_hitNormalLocal : turn * hit.m_hitNormalLocal),
                      hit.m_hitFraction * length, ColliderOf(hit.m_hitCollisionObject)->collider});
      return 1;  // those behind it count too
    }
  };

  auto& physics = Client::Current().Of<Physics>();
  physics.Update();
  if (!physics.world_) return {};
  const Vector3 direction = ray.direction.Normalized();
  length = physics.world_->Reach(ray.origin, length);
  btSphereShape sphere(radius);
  const btTransform from(btQuaternion::getIdentity(), ToBullet(ray.origin));
  const btTransform to(btQuaternion::getIdentity(), ToBullet(ray.origin + direction * length));
  const RayCallback wanted(layers, triggersToo);
  Swept swept(wanted, length);
  physics.world_->space.convexSweepTest(&sphere, from, to, swept);

  Touched touched;
  btVector3 low, high;
  sphere.getAabb(from, low, high);
  physics.world_->broadphase.aabbTest(low, high, touched);
  for (ColliderProxy* proxy : touched.all) {
    if (!wanted.needsCollision(proxy->object.getBroadphaseHandle()) || !proxy->Overlaps(&sphere, from))
      continue;
    std::erase_if(swept.hits, [&](const RayHit& hit) { return hit.collider == proxy->collider; });
    swept.hits.push_back({ray.origin, -direction, 0, proxy->collider});
  }
  std::stable_sort(swept.hits.begin(), swept.hits.end(),
                   [](const RayHit& a, const RayHit& b) { return a.distance < b.distance; });
  return std::move(swept.hits);
}

}  // namespace engine
