/*
 * Replays recorded physics frames in a Bullet collision world and through the engine's navigation.
 * The constructor fills the world from the colliders of the current client, and Repeat then
 * answers a frame's casts and ways, applies its changed solids and looks for contacts. Each solid
 * is a part under the id of its object, which owns the shape and the Bullet object that the world
 * points to. A part has to leave the world before it is destroyed. Construction and Repeat both
 * need the right client to be current.
 */
#include "benchmarks/projects/skelvane/BareTwin.h"

#include <benchmark/benchmark.h>

#include "engine/content/Layers.h"
#include "engine/graphics/Mesh.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/Client.h"

namespace Morvik {

using engine::Client;
using engine::Navigation;
using engine::Shape;
using engine::Vector3;

namespace {

btVector3 ToBullet(const Vector3& v) { return {v.x, v.y, v.z}; }

// Sizes mean different things per kind. A box gives full edges where Bullet wants halves, so {2,
// 4, 6} becomes {1, 2, 3}. A sphere has its radius in x. Any kind not named here must have a mesh,
// and counts as the convex hull of its scaled vertices.
std::unique_ptr<btConvexShape> MakeShape(const Shape& form) {
  const Vector3& size = form.size;
  if (form.kind == Shape::Box) return std::make_unique<btBoxShape>(ToBullet(size) / 2);
  if (form.kind == Shape::Sphere) return std::make_unique<btSphereShape>(size.x);
  // Bullet wants the length between the two round ends, not the whole height: radius 0.5 and
  // height 2 give 1. A capsule lower than its own width would give a negative length, so it
  // becomes a ball.
  if (form.kind == Shape::Capsule)
    return std::make_unique<btCapsuleShape>(size.x, std::max(size.y - 2 * size.x, 0.0f));
  auto hull = std::make_unique<btConvexHullShape>();
  // False puts off the bounds, which would otherwise be worked out anew for each vertex;
  // recalcLocalAabb does it once at the end.
  for (const Vector3& vertex : form.mesh->vertices) hull->addPoint(ToBullet(vertex.Scaled(size)), false);
  hull->recalcLocalAabb();
  return hull;
}

// Colliders on these layers; triggers only if they count.
template <class Callback>
struct Chosen : Callback {
  bool triggersToo;

  template <class... Arguments>
  explicit Chosen(const PhysicsFrame::Cast& cast, const Arguments&... arguments)
      : Callback(arguments...), triggersToo(cast.triggersToo) {
    // A group with all bits set passes the mask of any object that has one, so the layers of the
    // cast alone decide.
    this->m_collisionFilterGroup = -1;
    this->m_collisionFilterMask = cast.layers;
  }
  // Triggers are known by their missing contact response, the flag that Part sets for them.
  bool needsCollision(btBroadphaseProxy* proxy) const override {
    const auto* object = static_cast<const btCollisionObject*>(proxy->m_clientObject);
    return Callback::needsCollision(proxy) && (triggersToo || object->hasContactResponse());
  }
};

}  // namespace

// A filter callback replaces Bullet's own check of groups and masks, so that check is repeated
// here. Solids without a body all have carrier 0: 0 against 0 and 7 against 7 are left out, 0
// against 7 is kept.
bool BareTwin::Filter::needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const {
  const auto carrier = [](const btBroadphaseProxy* proxy) {
    return static_cast<const btCollisionObject*>(proxy->m_clientObject)->getUserIndex();
  };
  return (a->m_collisionFilterGroup & b->m_collisionFilterMask) &&
         (b->m_collisionFilterGroup & a->m_collisionFilterMask) && carrier(a) != carrier(b);
}

BareTwin::BareTwin() {
  // The filter must be in place before the first Put, because adding an object already looks for
  // pairs.
  broadphase_.getOverlappingPairCache()->setOverlapFilterCallback(&filter_);
  // Bullet then refreshes the bounds of active objects only, which spares the standing ones. Put
  // has to refresh those itself when they move.
  world_.setForceUpdateAllAabbs(false);
  for (const auto* collider : Client::Current().scenes.All<engine::Collider3D>(false)) {
    if (collider->IsOn()) Put(collider->object->id, PhysicsFrame::Solid(collider));
  }
}

// The parts would otherwise be destroyed before the world, which still points to their objects.
BareTwin::~BareTwin() {
  while (!parts_.empty()) Remove(parts_.begin()->first);
}

BareTwin::Part::Part(const PhysicsFrame::Solid& solid) : solid(solid), shape(MakeShape(solid.shape)) {
  object.setCollisionShape(shape.get());
  object.setUserIndex(solid.carrier);
  object.setCollisionFlags((solid.carrier ? 0 : btCollisionObject::CF_STATIC_OBJECT) |
                           (solid.isTrigger ? btCollisionObject::CF_NO_CONTACT_RESPONSE : 0));
  // Asleep, a solid without a body is passed over when the world refreshes bounds.
  if (!solid.carrier) object.setActivationState(ISLAND_SLEEPING);
}

// Compares what is fixed once a part is in the world: shape, layer, carrier and trigger flag. A
// change in any of them calls for a new part.
bool BareTwin::Part::IsLike(const PhysicsFrame::Solid& other) const {
  return solid.shape.HasFormOf(other.shape) && solid.layer == other.layer && solid.carrier == other.carrier &&
         solid.isTrigger == other.isTrigger;
}

void BareTwin::Put(int32_t id, const PhysicsFrame::Solid& solid) {
  if (const auto known = parts_.find(id); known != parts_.end() && !known->second.IsLike(solid)) Remove(id);
  // Makes a part if the id is new or was just removed above; a known part is left as it is and
  // merely moved.
  const auto [place, isNew] = parts_.try_emplace(id, solid);
  btCollisionObject& object = place->second.object;
  const engine::Quaternion& turn = solid.shape.rotation;
  // The place is set before the object is added, since adding takes the first bounds from it.
  object.setWorldTransform(
      btTransform(btQuaternion(turn.x, turn.y, turn.z, turn.w), ToBullet(solid.shape.center)));
  if (isNew) {
    world_.addCollisionObject(&object, 1 << solid.layer, engine::Layers::MetBy(solid.layer));
  } else {
    world_.updateSingleAabb(&object);
  }
}

void BareTwin::Remove(int32_t id) {
  // An unknown id is no error: a record may drop a solid that this world never held.
  const auto part = parts_.find(id);
  if (part == parts_.end()) return;
  world_.removeCollisionObject(&part->second.object);
  parts_.erase(part);
}

void BareTwin::Cast(const PhysicsFrame::Cast& cast) const {
  const btVector3 from = ToBullet(cast.from), to = ToBullet(cast.to);
  // Without a radius it is a ray, otherwise a ball swept along the same line. The hit itself is
  // dropped, and DoNotOptimize keeps the compiler from dropping the search as well.
  if (cast.radius == 0) {
    Chosen<btCollisionWorld::ClosestRayResultCallback> nearest(cast, from, to);
    world_.rayTest(from, to, nearest);
    benchmark::DoNotOptimize(nearest.m_closestHitFraction);
  } else {
    Chosen<btCollisionWorld::ClosestConvexResultCallback> nearest(cast, from, to);
    const btSphereShape ball(cast.radius);
    const btQuaternion& unturned = btQuaternion::getIdentity();
    world_.convexSweepTest(&ball, btTransform(unturned, from), btTransform(unturned, to), nearest);
    benchmark::DoNotOptimize(nearest.m_closestHitFraction);
  }
}

void BareTwin::Repeat(const PhysicsFrame& frame) {
  // Requests come before the solids, so they meet the world as the previous frame left it.
  for (const PhysicsFrame::Request& request : frame.requests) {
    if (const auto* cast = std::get_if<PhysicsFrame::Cast>(&request)) Cast(*cast);
    const auto* way = std::get_if<PhysicsFrame::Way>(&request);
    if (way && way->isStraight) Navigation::CastRay(way->from, way->to, way->areas);
    if (way && !way->isStraight)
      Navigation::FindPath(way->from, way->to, Client::Current().Of<engine::NavigationPath>(), way->areas);
  }
  // An entry without a solid means that the object is gone.
  for (const auto& [id, solid] : frame.solids) solid ? Put(id, *solid) : Remove(id);
  world_.performDiscreteCollisionDetection();
}

}  // namespace Morvik
