/*
 * Keeps a collider's object in Bullet's world in step with the scene. Update takes one of two
 * paths: if only the position can differ, MoveOn shifts the object by offsets that NotePlacement
 * stored; otherwise the form, surface and carrier are worked out anew, and the object leaves and
 * enters again if any of what decides its meetings has changed. Solid parts of a body also pass
 * their pose on to it through FollowBody. Changes to scenery are counted in the world, and
 * Overlaps tests the shape against another one at a given pose.
 */
#include "engine/physics/bullet/ColliderProxy.h"

#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>

#include <unordered_map>
#include <vector>

#include "engine/content/Layers.h"
#include "engine/graphics/Mesh.h"
#include "engine/physics/Body.h"
#include "engine/physics/PhysicsMaterial.h"
#include "engine/physics/bullet/Axis.h"
#include "engine/physics/bullet/PhysicsWorld.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace engine::detail {

namespace {

// The corners of each mesh's hull. Finding them takes long, and whatever is taken from a pool needs them
// again.
class Hulls {
 public:
  // Keeps one size per mesh. The reference holds only until a later call clears or replaces the
  // entry, so the corners should be copied at once.
  const std::vector<btVector3>& CornersOf(const Mesh& mesh, const Vector3& size) {
    if (byMesh_.size() > 500) byMesh_.clear();  // of meshes that are gone, most likely
    Hull& hull = byMesh_[&mesh];
    // A mesh may be written to, and another may stand where one was freed.
    if (hull.size != size || hull.vertices != mesh.vertices) hull = Find(mesh, size);
    return hull.corners;
  }

 private:
  struct Hull {
    std::vector<Vector3> vertices;
    Vector3 size;
    std::vector<btVector3> corners;
  };

  // The size is worked into the corners, so the finished shape needs no scaling. Points inside the
  // hull are dropped by optimizeConvexHull.
  static Hull Find(const Mesh& mesh, const Vector3& size) {
    btConvexHullShape shape;
    for (const Vector3& vertex : mesh.vertices) shape.addPoint(ToBullet(vertex.Scaled(size)), false);
    shape.optimizeConvexHull();
    const btVector3* corners = shape.getUnscaledPoints();
    return {mesh.vertices, size, {corners, corners + shape.getNumPoints()}};
  }

  std::unordered_map<const Mesh*, Hull> byMesh_;
};

std::unique_ptr<btConvexShape> MakeShape(const Shape& shape) {
  constexpr float margin = 0.001f;  // corners are rounded by this much
  const Vector3& size = shape.size;
  if (shape.kind == Shape::Sphere) return std::make_unique<btSphereShape>(size.x);
  if (shape.kind == Shape::Capsule) {
    // Bullet wants the length between the two round ends: radius 0.4 and height 1.8 give 1.0. A
    // height below twice the radius gives 0, which is a ball.
    return std::make_unique<btCapsuleShape>(size.x, std::max(size.y - 2 * size.x, 0.0f));
  }
  if (shape.kind == Shape::Box) {
    auto box = std::make_unique<btBoxShape>(ToBullet(size) / 2);
    // Bullet keeps a box's outer size when its margin changes, so this only sharpens the corners.
    // Thin boxes may already have a smaller margin, which stays.
    if (box->getMargin() > margin) box->setMargin(margin);
    return box;
  }
  auto hull = std::make_unique<btConvexHullShape>();
  hull->setMargin(margin);
  for (const btVector3& corner : Client::Current().Of<Hulls>().CornersOf(*shape.mesh, size))
    hull->addPoint(corner, false);
  // The points were added without updating the bounds, so that is made up for here, once.
  hull->recalcLocalAabb();
  return hull;
}

// Differences below a millimetre count as none. The third row of a rotation follows from the other
// two and needn't be compared.
bool IsSamePose(const btTransform& a, const btTransform& b) {
  constexpr float rounding = 1e-6f;  // squared
  return a.getOrigin().distance2(b.getOrigin()) < rounding &&
         a.getBasis()[0].distance2(b.getBasis()[0]) < rounding &&
         a.getBasis()[1].distance2(b.getBasis()[1]) < rounding;
}

bool IsRound(const btConvexShape& shape) {
  return shape.getShapeType() == SPHERE_SHAPE_PROXYTYPE || shape.getShapeType() == CAPSULE_SHAPE_PROXYTYPE;
}

bool IsBox(const btConvexShape& shape) { return shape.getShapeType() == BOX_SHAPE_PROXYTYPE; }

btScalar Part(btScalar distance, btScalar length2) {
  // A ball's axis has no length, and this keeps it from dividing by zero.
  return length2 > 0 ? std::clamp(distance / length2, btScalar{0}, btScalar{1}) : 0;
}

btScalar SquaredDistance(const Axis& a, const Axis& b) {
  const btVector3 between = a.start - b.start;
  const btScalar aa = a.way.length2(), bb = b.way.length2(), ab = a.way.dot(b.way);
  const btScalar toA = a.way.dot(between), toB = b.way.dot(between);
  // The nearest place on `a` to the endless line of `b`, then the nearest on `b` to that, then on `a` again.
  const btScalar across = aa * bb - ab * ab;
  // For parallel axes, or one without length, `across` is about 0 and the start of `a` serves as
  // the first guess; the two steps below still reach the nearest places. An axis from (0, 0, 0) to
  // (0, 2, 0) and a ball at (1, 1, 0) give onB 0, onA 0.5 and a squared distance of 1.
  const btScalar first = across > 1e-6f * aa * bb ? Part(ab * toB - toA * bb, across) : 0;
  const btScalar onB = Part(ab * first + toB, bb);
  const btScalar onA = Part(ab * onB - toA, aa);
  return (between + a.way * onA - b.way * onB).length2();
}

btScalar SquaredDistance(const btConvexShape& round, const btTransform& place, const btConvexShape& box,
                         const btTransform& pose) {
  const Axis axis(round, pose.inverseTimes(place));
  const NearestToBox nearest(axis, static_cast<const btBoxShape&>(box));
  return nearest.onAxis.distance2(nearest.onBox);
}

}  // namespace

ColliderProxy::ColliderProxy(PhysicsWorld& world, Collider3D* collider)
    : Proxy(world, false), collider(collider) {
  // The pointer is stored as the base class, so whoever reads it back must cast to Proxy first.
  object.setUserPointer(static_cast<Proxy*>(this));
  object.setActivationState(ISLAND_SLEEPING);  // nothing but code moves it, which says so
}

ColliderProxy::~ColliderProxy() { Leave(); }

void ColliderProxy::Leave() {
  if (body) std::exchange(body, nullptr)->RemovePart(this);
  if (!object.getBroadphaseHandle()) return;
  // IsScenery depends on the shape, carrier and trigger flag, so they must still be the old ones
  // here.
  if (IsScenery()) world_.sceneryVersion++;
  WakeNeighbours();
  world_.Leave(object);
}

void ColliderProxy::Update() {
  const bool hasChanged = collider->TakeChange();
  // The owner is looked up again when the carrier changes, or when the body that it was linked to
  // is gone.
  if (collider->TakeCarrierChange() || (owner_.IsSet() && !owner_)) {
    owner_ = collider->object->GetAbove<Body>();
  } else if (!hasChanged && IsTurnedAsBefore()) {
    return MoveOn();  // like most of what changes: only few numbers differ
  }
  const Shape form = collider->WorldShape();
  if (form.IsEmpty() || !std::isfinite((form.center + form.size).LengthSquared())) {
    Leave();
    // Without a shape it no longer counts as scenery, and the next usable form is taken as new and
    // enters the world again.
    shape.reset();
    return;
  }
  const Body* owner = owner_;
  const SceneObject* newCarrier = owner ? owner->object : collider->Carrier();
  // A trigger gets no body even below one, though it still has the carrier.
  BodyProxy* newBody = owner && !collider->IsTrigger() ? BodyProxy::Of(owner) : nullptr;
  // Keeps the shift for the layer's bit within 32 bits: layer 33 would become 1.
  const int32_t newLayer = collider->object->Layer() & 31;
  const bool isNewForm = !shape || !form.HasFormOf(form_);
  // Whom it meets is decided when it enters the world.
  const bool entersAnew = isNewForm || newCarrier != carrier || newBody != body || newLayer != layer ||
                          collider->IsTrigger() != isTrigger;
  // Must come before the shape and the fields below are replaced, since leaving still works with
  // the old ones.
  if (entersAnew) Leave();
  if (isNewForm) {
    form_ = form;
    shape = MakeShape(form);
    shape->setUserPointer(this);
    object.setCollisionShape(shape.get());
  }
  const PhysicsMaterial* material = collider->Material();
  const float friction = material ? material->friction : PhysicsMaterial::usualFriction;
  const float bounciness = material ? material->bounciness : 0;
  const bool isNewSurface = friction != object.getFriction() || bounciness != object.getRestitution();
  object.setFriction(friction);
  object.setRestitution(bounciness);
  const btTransform place(ToBullet(form.rotation), ToBullet(form.center));
  const bool isMoved = entersAnew || !(place == object.getWorldTransform());
  object.setWorldTransform(place);
  // Reads the shape and the transform just set, so it has to follow both.
  NotePlacement();

  if (entersAnew) {
    carrier = newCarrier;
    layer = newLayer;
    isTrigger = collider->IsTrigger();
    body = newBody;
    if (body) body->AddPart(this);
    world_.Enter(object, 1 << layer, Layers::MetBy(layer));
  } else if (isMoved) {
    world_.Move(object);
  }
  // Entering and mere moving are counted apart. What has stopped being scenery was already counted
  // on leaving.
  if (isMoved && IsScenery()) (entersAnew ? world_.sceneryVersion : world_.sceneryMoves)++;
  if (body) {
    FollowBody();
  } else if (!isTrigger && (isMoved || isNewSurface)) {
    WakeNeighbours();
  }
}

void ColliderProxy::PrefetchForUpdate() const {
  Prefetch(collider->transform);
  Prefetch(this);
}

bool ColliderProxy::IsTurnedAsBefore() const {
  // The axes carry the scale as well, so if they match exactly only the position can differ. An
  // object outside the world, or a position that isn't finite, is refused, so that Update takes
  // the full path and lets it in or out.
  const Matrix& now = collider->transform->World();
  return object.getBroadphaseHandle() && now.right == axes_.right && now.up == axes_.up &&
         now.forward == axes_.forward && std::isfinite(now.position.LengthSquared());
}

// Stores what MoveOn needs to get by with additions. For a transform at (10, 0, 0) with scale 2
// and a local centre of (0, 1, 0), middle_ is (0, 2, 0); once it moves to (11, 0, 0), the middle
// is (11, 2, 0) and the box is carried along.
void ColliderProxy::NotePlacement() {
  axes_ = collider->transform->World();
  const btVector3& middle = object.getWorldTransform().getOrigin();
  middle_ = ToBullet(axes_.TransformVector(collider->LocalShape().center));
  const auto [low, high] = PhysicsWorld::BoxRound(object);
  low_ = low - middle;
  high_ = high - middle;
}

void ColliderProxy::MoveOn() {
  const btVector3 place = ToBullet(collider->transform->Position()) + middle_;
  btVector3& middle = object.getWorldTransform().getOrigin();
  if (!(place == middle)) {  // much is written to that stays where it is
    middle = place;
    world_.Move(object, place + low_, place + high_);
    if (IsScenery()) world_.sceneryMoves++;
    if (!body && !isTrigger) WakeNeighbours();
  }
  // A part on the body's own object moves with it and keeps its pose there; one on another object
  // may have shifted against it.
  if (body && carrier != collider->object) FollowBody();
}

void ColliderProxy::FollowBody() {
  // Comes before the early return below, so that a new surface gets through even if the pose is
  // the same.
  body->TakeSurface(object);
  btTransform place = btTransform::getIdentity();
  const Transform* carried = body->Object()->transform;
  if (carried == collider->transform && form_.kind != Shape::Sphere) {  // both are turned alike
    const btTransform& pose = object.getWorldTransform();
    // A vector times a basis is turned back by it, which gives the offset as the body sees it,
    // without inverting a whole pose.
    place.setOrigin((pose.getOrigin() - ToBullet(carried->Position())) * pose.getBasis());
  } else {
    place = body->PoseOfObject().inverseTimes(object.getWorldTransform());
    // A ball is the same however it is turned, so a turn alone mustn't count as a change.
    if (form_.kind == Shape::Sphere) place.getBasis().setIdentity();
  }
  // The comparison is with the pose last handed on, not with that of the last step, so small
  // shifts add up until they are noticed.
  if (IsSamePose(place, inBody)) return;  // mostly both move as one
  inBody = place;
  body->PartsChanged();
}

bool ColliderProxy::Overlaps(const btConvexShape* other, const btTransform& pose) const {
  const btTransform& own = object.getWorldTransform();
  // For round shapes the axes are compared against this: a ball of 0.5 and a capsule of 0.3 touch
  // up to 0.8 apart, or 0.64 squared.
  const float reach = shape->getMargin() + other->getMargin();  // of a sphere: its radius
  if (IsRound(*shape) && IsRound(*other))
    return SquaredDistance(Axis(*shape, own), Axis(*other, pose)) <= reach * reach;
  if (IsRound(*shape) && IsBox(*other)) return SquaredDistance(*shape, own, *other, pose) <= reach * reach;
  if (IsBox(*shape) && IsRound(*other)) return SquaredDistance(*other, pose, *shape, own) <= reach * reach;
  btGjkEpaSolver2::sResults result;
  const btVector3 guess = pose.getOrigin() - own.getOrigin();
  // Distance has no result when the cores themselves meet, and that counts as touching.
  return !btGjkEpaSolver2::Distance(shape.get(), own, other, pose, guess, result) || result.distance <= reach;
}

}  // namespace engine::detail
