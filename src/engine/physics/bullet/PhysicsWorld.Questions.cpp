/*
 * Answers what a ray meets first, what a ball hits on its way or touches where it is, and which
 * colliders lie near a box. The broad phase finds candidates by their boxes, Choice::Takes sifts
 * them, and where the true shape matters it is tested last. CastRay and CastSphere first cut an
 * endless length down with Reach. CastSphere adds what the ball touches at its start through
 * OverlapSphere, which gets its candidates from Near. FreePart makes the same sweep for a part of
 * a moving body and passes over what isn't to stop it.
 */
#include <algorithm>
#include <cmath>

#include "engine/physics/bullet/PhysicsWorld.h"

namespace engine::detail {

namespace {

// Takes what the broad phase finds along a line.
struct AlongLine : btBroadphaseRayCallback {
  PhysicsWorld::Choice choice;

  // Direction must have length 1, since m_lambda_max is measured along it.
  AlongLine(const btVector3& direction, float length, PhysicsWorld::Choice choice) : choice(choice) {
    for (int axis = 0; axis < 3; axis++) {
      // Along an axis on which the line doesn't move, a huge number stands in for the infinite
      // inverse.
      m_rayDirectionInverse[axis] = direction[axis] == 0 ? BT_LARGE_FLOAT : 1 / direction[axis];
      m_signs[axis] = m_rayDirectionInverse[axis] < 0;
    }
    m_lambda_max = length;
  }
};

// What a line meets first.
struct NearestHit : AlongLine {
  // Its m_closestHitFraction starts at 1 and shrinks with each nearer hit, so the order in which
  // candidates come doesn't matter.
  btCollisionWorld::ClosestRayResultCallback nearest;

  NearestHit(const btVector3& from, const btVector3& direction, float length, PhysicsWorld::Choice choice)
      : AlongLine(direction, length, choice), nearest(from, from + direction * length) {}

  bool process(const btBroadphaseProxy* handle) override {
    ColliderProxy* proxy = Proxy::Of(handle)->AsCollider();
    // True means that the search goes on, here and below.
    if (!choice.Takes(proxy)) return true;
    if (proxy->shape->getShapeType() == BOX_SHAPE_PROXYTYPE) {
      MeetBox(*proxy);
    } else {
      const btQuaternion& unturned = btQuaternion::getIdentity();
      btCollisionWorld::rayTestSingle(btTransform(unturned, nearest.m_rayFromWorld),
                                      btTransform(unturned, nearest.m_rayToWorld), &proxy->object,
                                      proxy->shape.get(), proxy->object.getWorldTransform(), nearest);
    }
    return true;
  }

  // Bullet is content with a point a centimetre off the surface, which along a floor or a wall lies metres
  // before the true one.
  void MeetBox(const ColliderProxy& box) {
    const btTransform& pose = box.object.getWorldTransform();
    const btVector3 half = static_cast<const btBoxShape&>(*box.shape).getHalfExtentsWithMargin();
    const btVector3 from = pose.invXform(nearest.m_rayFromWorld);
    // A vector times a matrix is Bullet's product with the transposed matrix, which for a turn is
    // the inverse. So way is in the box's own frame, as from is.
    const btVector3 way = (nearest.m_rayToWorld - nearest.m_rayFromWorld) * pose.getBasis();
    // The line is in the box while it is between the two faces of all three axes: from the last
    // entry to the first exit. With half 1, from -3 and way 10 on one axis, it enters at (-1 + 3)
    // / 10 = 0.2 and leaves at 0.4. As leaves starts at the nearest hit so far, a box behind that
    // one drops out.
    float enters = 0, leaves = nearest.m_closestHitFraction;
    int side = -1;  // through which it enters; none from inside
    for (int axis = 0; axis < 3; axis++) {
      if (way[axis] == 0) {
        // Beside the box and parallel to its faces, the line can't meet it. Between them this axis
        // sets no limit, and there is nothing to divide by.
        if (std::abs(from[axis]) > half[axis]) return;
        continue;
      }
      // The face on the side the line heads for is the one it leaves through; the opposite one is
      // where it enters.
      const float ahead = std::copysign(half[axis], way[axis]);
      leaves = std::min(leaves, (ahead - from[axis]) / way[axis]);
      if (const float part = (-ahead - from[axis]) / way[axis]; part > enters) {
        enters = part;
        side = axis;
      }
    }
    if (side < 0 || enters > leaves) return;
    nearest.m_closestHitFraction = enters;
    nearest.m_collisionObject = &box.object;
    // The column is the box's axis in the world, turned so that the normal points against the way.
    nearest.m_hitNormalWorld = pose.getBasis().getColumn(side) * (way[side] < 0 ? 1.0f : -1.0f);
  }
};

// All that a ball hits on its way. Distances are parts of the way.
struct AllHits : AlongLine, btCollisionWorld::ConvexResultCallback {
  btSphereShape ball;
  btTransform from, to;
  std::vector<RayHit> hits;

  // The whole search runs in here, so hits is complete as soon as the object is made.
  AllHits(BroadPhase& broadphase, const btVector3& start, const btVector3& end, float radius,
          PhysicsWorld::Choice choice)
      : AlongLine((end - start).normalized(), start.distance(end), choice),
        ball(radius),
        from(btQuaternion::getIdentity(), start),
        to(btQuaternion::getIdentity(), end) {
    // The line is widened by the radius on all sides, or boxes that only the ball's rim reaches
    // would be missed. A way of length 0 asks nothing and leaves hits empty.
    const btVector3 reach(radius, radius, radius);
    if (m_lambda_max > 0) broadphase.AskRay(start, end, choice.layers, *this, -reach, reach);
  }

  bool process(const btBroadphaseProxy* handle) override {
    if (ColliderProxy* proxy = Proxy::Of(handle)->AsCollider(); choice.Takes(proxy)) {
      btCollisionWorld::objectQuerySingle(&ball, from, to, &proxy->object, proxy->shape.get(),
                                          proxy->object.getWorldTransform(), *this, 0);
    }
    return true;
  }
  btScalar addSingleResult(btCollisionWorld::LocalConvexResult& hit, bool isInWorld) override {
    // Some sweeps give the normal in the object's own axes, which isInWorld tells; it is then
    // turned into the world's.
    const btMatrix3x3& turn = hit.m_hitCollisionObject->getWorldTransform().getBasis();
    hits.push_back({FromBullet(hit.m_hitPointLocal),
                    FromBullet(isInWorld ? hit.m_hitNormalLocal : turn * hit.m_hitNormalLocal),
                    hit.m_hitFraction, Proxy::Of(hit.m_hitCollisionObject)->AsCollider()->collider});
    return 1;  // those behind it count too
  }
};

}  // namespace

// AsCollider gives null for a body, so bodies drop out here. The layers are bits: with 0b101 a
// collider on layer 2 is taken, as 0b101 >> 2 & 1 is 1, and one on layer 1 isn't.
bool PhysicsWorld::Choice::Takes(const ColliderProxy* proxy) const {
  return proxy && (static_cast<uint32_t>(layers) >> proxy->layer & 1) && (triggersToo || !proxy->isTrigger) &&
         !(except && proxy->carrier == except) && !proxy->collider->IsDestroyed();
}

// An endless ray need only lead as far as there is something.
float PhysicsWorld::Reach(const Vector3& origin, float length) {
  if (length < 1000) return length;
  btVector3 low, high;
  broadphase_.getBroadphaseAabb(low, high);
  // The distance to the middle of everything plus half the diagonal reaches its farthest corner.
  // Seen from the middle of a box from -50 to 50 on each axis that is 0 + 86.6 + 1 = 87.6.
  return std::min(length, ToBullet(origin).distance((low + high) / 2) + low.distance(high) / 2 + 1);
}

std::optional<RayHit> PhysicsWorld::CastRay(const Ray& ray, float length, Choice choice) {
  const Vector3 direction = ray.direction.Normalized();
  length = Reach(ray.origin, length);
  // Written this way round, the test turns away a length that is NaN as well.
  if (!(length > 0) || direction == Vector3::Zero()) return std::nullopt;
  NearestHit search(ToBullet(ray.origin), ToBullet(direction), length, choice);
  const btCollisionWorld::ClosestRayResultCallback& hit = search.nearest;
  broadphase_.AskRay(hit.m_rayFromWorld, hit.m_rayToWorld, choice.layers, search);
  if (!hit.hasHit()) return std::nullopt;
  const float distance = hit.m_closestHitFraction * length;
  return RayHit{ray.origin + direction * distance, FromBullet(hit.m_hitNormalWorld), distance,
                Proxy::Of(hit.m_collisionObject)->AsCollider()->collider};
}

std::vector<RayHit> PhysicsWorld::CastSphere(const Ray& ray, float radius, float length, Choice choice) {
  const Vector3 direction = ray.direction.Normalized();
  length = Reach(ray.origin, std::max(length, 0.0f));
  std::vector<RayHit> hits =
      AllHits(broadphase_, ToBullet(ray.origin), ToBullet(ray.origin + direction * length), radius, choice)
          .hits;
  // The sweep gives parts of the way, the caller gets metres.
  for (RayHit& hit : hits) hit.distance *= length;
  // What the ball touches at its start goes in at distance 0 with a normal against the way, in
  // place of what the sweep found for the same collider.
  for (Collider* touched : OverlapSphere(ray.origin, radius, choice)) {
    std::erase_if(hits, [&](const RayHit& hit) { return hit.collider == touched; });
    hits.push_back({ray.origin, -direction, 0, touched});
  }
  std::stable_sort(hits.begin(), hits.end(),
                   [](const RayHit& a, const RayHit& b) { return a.distance < b.distance; });
  return hits;
}

float PhysicsWorld::FreePart(const ColliderProxy& part, const btVector3& from, const btVector3& to,
                             float radius) {
  float free = 1;
  // The sweep is used directly, not through CastSphere, so that the distances stay parts of the
  // way, as free is.
  const AllHits all(broadphase_, from, to, radius, {Layers::MetBy(part.layer), false});
  for (const RayHit& hit : all.hits) {
    // What it touches from the start is the solver's business.
    if (hit.distance <= 0 || hit.collider->Carrier() == part.carrier) continue;
    // So are those that are tied to it and fly along.
    const Body* other = static_cast<const Collider3D*>(hit.collider.Get())->Body();
    // A kinematic body still stops it, tied or not, since it won't give way.
    if (other && !other->IsKinematic() && BodyProxy::Of(other)->IsTiedTo(*part.body)) continue;
    // Only a surface that the way leads into counts. One that it leaves or slides along has a
    // product of 0 or more.
    if (hit.normal.Dot(FromBullet(to - from)) < 0) free = std::min(free, hit.distance);
  }
  return free;
}

Scratch<ColliderProxy*> PhysicsWorld::Near(const Bounds& box, Choice choice) {
  struct Found : btBroadphaseAabbCallback {
    Choice choice;
    Scratch<ColliderProxy*> all;
    bool process(const btBroadphaseProxy* handle) override {
      if (ColliderProxy* collider = Proxy::Of(handle)->AsCollider(); choice.Takes(collider))
        all.push_back(collider);
      return true;
    }
  } found;
  found.choice = choice;
  broadphase_.AskBox(ToBullet(box.min), ToBullet(box.max), choice.layers, found);
  // Sorted by number, the answer doesn't depend on the order in which the broad phase comes upon
  // them.
  std::ranges::sort(found.all, {}, [](const ColliderProxy* proxy) { return proxy->collider->Number(); });
  return std::move(found.all);
}

std::vector<Collider*> PhysicsWorld::OverlapSphere(const Vector3& center, float radius, Choice choice) {
  // A NaN fails these tests too, so no such box gets to the broad phase.
  if (!(radius >= 0) || !std::isfinite(center.LengthSquared())) return {};
  const btSphereShape sphere(radius);
  const btTransform pose(btQuaternion::getIdentity(), ToBullet(center));
  const Vector3 reach = Vector3::One() * radius;
  std::vector<Collider*> found;
  for (const ColliderProxy* proxy : Near({center - reach, center + reach}, choice)) {
    // The box round the ball has corners that the ball doesn't fill, hence the test of the shapes
    // themselves.
    if (proxy->Overlaps(&sphere, pose)) found.push_back(proxy->collider);
  }
  return found;
}

std::vector<Collider3D*> PhysicsWorld::Scenery() {
  const Vector3 far = Vector3::One() * Physics::endless;
  std::vector<Collider3D*> scenery;
  for (const ColliderProxy* proxy : Near({-far, far}, {Layers::all, false})) {
    if (proxy->IsScenery()) scenery.push_back(proxy->collider);
  }
  return scenery;
}

}  // namespace engine::detail
