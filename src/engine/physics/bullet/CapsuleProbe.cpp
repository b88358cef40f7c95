/*
 * Moves an upright capsule in thought among solid colliders that are gathered once, in the
 * constructor. GapTo measures the room between the capsule and one obstacle, with the skin already
 * taken off, and the rest builds on it: SweepAll advances by that room until it is used up, Sweep
 * picks the earliest of those hits, and PushOut goes back along the normals. The obstacles are
 * held by plain pointers, so a probe must not outlive them.
 */
#include "engine/physics/bullet/CapsuleProbe.h"

#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>

#include <algorithm>

#include "engine/physics/bullet/PhysicsWorld.h"
#include "engine/scene/SceneObject.h"

namespace engine::detail {

namespace {

constexpr float skin = 0.01f;    // the distance that it keeps
constexpr float slack = 0.001f;  // and how exactly

}  // namespace

CapsuleProbe::CapsuleProbe(PhysicsWorld& world, const Collider3D* owner, const Shape& shape, float reach)
    : capsule_(shape.size.x, std::max(shape.size.y - 2 * shape.size.x, 0.0f)) {
  // With radius 0.4, height 1.8 and a reach of 1, the inner half height is 0.5, and the box
  // searched reaches 1.41 to the sides and 1.91 up and down.
  const Vector3 half =
      Vector3{0, capsule_.getHalfHeight(), 0} + Vector3::One() * (shape.size.x + reach + skin);
  obstacles_ =
      world.Near({shape.center - half, shape.center + half}, {Layers::MetBy(owner->object->Layer()), false});
  std::erase_if(obstacles_, [&](const ColliderProxy* other) {
    return other->collider->transform->IsBelow(owner->transform);
  });
}

CapsuleProbe::Gap CapsuleProbe::GapTo(const ColliderProxy* obstacle, const Vector3& place) const {
  const btTransform pose(btQuaternion::getIdentity(), ToBullet(place));
  const btTransform& other = obstacle->object.getWorldTransform();
  const btConvexShape* shape = obstacle->shape.get();
  const btVector3 guess = pose.getOrigin() - other.getOrigin();
  btGjkEpaSolver2::sResults result;
  // Between the capsule's axis and the obstacle without its rounding.
  if (btGjkEpaSolver2::Distance(&capsule_, pose, shape, other, guess, result) && result.distance > slack) {
    const Vector3 normal = FromBullet(result.witnesses[0] - result.witnesses[1]).Normalized();
    // An axis 0.5 away from an obstacle with a margin of 0.001 leaves a capsule of radius 0.4 a
    // width of 0.5 - 0.4 - 0.001 - 0.01 = 0.089.
    return {result.distance - capsule_.getRadius() - shape->getMargin() - skin,
            FromBullet(result.witnesses[1]) + normal * shape->getMargin(), normal};
  }
  // Unlike Distance, Penetration counts the margins in, so the radius isn't taken off again.
  if (btGjkEpaSolver2::Penetration(&capsule_, pose, shape, other, guess, result)) {
    const Vector3 out = FromBullet(result.witnesses[1] - result.witnesses[0]);
    return {-out.Length() - skin, FromBullet(result.witnesses[1]), out.Normalized()};
  }
  // Without an answer the normal is zero, which neither stops a sweep nor pushes.
  return {0, place, Vector3::Zero()};
}

std::optional<CapsuleProbe::Hit> CapsuleProbe::Sweep(const Vector3& from, const Vector3& way) const {
  const Scratch<Hit> hits = SweepAll(from, way);
  if (hits.empty()) return std::nullopt;
  return *std::ranges::min_element(hits, {}, &Hit::part);
}

Scratch<CapsuleProbe::Hit> CapsuleProbe::SweepAll(const Vector3& from, const Vector3& way) const {
  Scratch<Hit> hits;
  for (const ColliderProxy* obstacle : obstacles_) {
    // Neither has dents, so the gap never closes faster than it does now: going on by that much is safe.
    float part = 0;
    for (int round = 0; part < 1; round++) {
      const Gap gap = GapTo(obstacle, from + way * part);
      const float closing = -gap.normal.Dot(way);
      // Sliding along a surface is no hit, as long as the whole way would use up less than half
      // the skin.
      const bool isPassing = closing <= 0.002f * way.Length() && gap.width - closing > -skin / 2;
      if (closing <= 0 || isPassing) break;
      if (gap.width < slack / 10 || round == 15) {
        hits.push_back({part, gap.point, gap.normal, obstacle});
        break;
      }
      // With a width of 0.5 and a way of 2 straight at a wall, closing is 2 and part grows by
      // 0.25. Past 1 the obstacle is out of reach and the loop ends without a hit.
      part += gap.width / closing;
    }
  }
  return hits;
}

// Leaving one obstacle may lead into the next, hence the rounds. Each push starts from where the
// last one ended, and after four rounds the place is returned even if something still overlaps.
Vector3 CapsuleProbe::PushOut(Vector3 place) const {
  for (int round = 0; round < 4; round++) {
    const Vector3 before = place;
    for (const ColliderProxy* obstacle : obstacles_) {
      if (const Gap gap = GapTo(obstacle, place); gap.width < -slack) place -= gap.normal * gap.width;
    }
    if (place == before) break;
  }
  return place;
}

Vector3 CapsuleProbe::TopNormal(const Hit& hit) {
  // Two skins further in, level with the point, the ray falls from 5 cm above to 5 cm below.
  const Vector3 behind = hit.point - Vector3{hit.normal.x, 0, hit.normal.z}.Normalized() * (2 * skin);
  const btVector3 up(0, 5 * skin, 0);
  const btTransform from(btQuaternion::getIdentity(), ToBullet(behind) + up);
  const btTransform to(btQuaternion::getIdentity(), ToBullet(behind) - up);
  btCollisionWorld::ClosestRayResultCallback top(from.getOrigin(), to.getOrigin());
  auto* object = const_cast<btCollisionObject*>(&hit.obstacle->object);  // Bullet only reads it
  btCollisionWorld::rayTestSingle(from, to, object, hit.obstacle->shape.get(), object->getWorldTransform(),
                                  top);
  return top.hasHit() ? FromBullet(top.m_hitNormalWorld).Normalized() : Vector3::Zero();
}

}  // namespace engine::detail
