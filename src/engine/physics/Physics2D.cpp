/*
 * Runs the two-dimensional bodies and colliders of a client in a Box2D world. A collider has a
 * proxy with at most one fixture, owned by its body or by the shared ground, and a body has a
 * proxy that ties its transform to a b2Body. Step updates changed fixtures, hands the bodies'
 * settings to Box2D, steps it, writes the results to the transforms, updates fixtures again and
 * reports contacts. The transform's version number tells moves by code from those written here.
 * Canvas objects share the space, scaled to metres, and are kept apart from others by the filter.
 */
#include "engine/physics/Physics2D.h"

#include <box2d/box2d.h>

#include <algorithm>
#include <cmath>

#include "engine/content/Layers.h"
#include "engine/maths/Maths.h"
#include "engine/physics/Body2D.h"
#include "engine/physics/Collider2D.h"
#include "engine/physics/Contacts.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PhysicsMaterial.h"
#include "engine/physics/Smoothing.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/layout/Rectangle.h"

namespace engine {

struct detail::BodyProxy2D {
  Body2D* body;
  b2Body* moved;
  Smoothing smoothing;
  uint32_t version = 0;  // of the object's place when both stood at the same
};

// A collider and what stands for it in Box2D: a part of its body, or of the ground for what stands fast.
struct detail::ColliderProxy2D {
  Collider2D* collider;
  b2Fixture* fixture = nullptr;  // none while it has no area
  std::vector<b2Vec2> corners;   // as the fixture has them
  int32_t layer = 0;
  const Canvas* canvas = nullptr;  // none in the world
};

using detail::BodyProxy2D;
using detail::ColliderProxy2D;

namespace {

const Canvas* CanvasOf(const Transform* transform) {
  if (!As<Rectangle>(transform)) return nullptr;
  Canvas* nearest = transform->object->GetAbove<Canvas>();
  return nearest ? nearest->Root() : nullptr;
}

// How many units of the world are a metre.
float MetreOf(const Canvas* canvas) { return canvas ? 100 * canvas->ScaleFactor() : 1; }

b2Transform FlatPoseOf(const Transform* transform) {
  // With a scale factor of 2, 200 units are a metre, so a canvas position of x 400 becomes 2.
  const float metre = MetreOf(CanvasOf(transform));
  const Vector3& position = transform->Position();
  return {{position.x / metre, position.y / metre},
          b2Rot(transform->EulerAngles().z * Maths::degreesToRadians)};
}

ColliderProxy2D* ColliderOf(b2Fixture* fixture) {
  return reinterpret_cast<ColliderProxy2D*>(fixture->GetUserData().pointer);
}

// 0 for a shape that Box2D would end the program over: it takes corners that nearly touch for one, and far
// out its numbers are too coarse to tell any apart.
float AreaOf(const std::vector<b2Vec2>& corners) {
  constexpr float farthest = 1e6f;  // metres
  constexpr float nearest = b2_linearSlop / 2;
  float area = 0, longest = 0;  // squared
  for (size_t i = 0; i < corners.size(); i++) {
    const b2Vec2& corner = corners[i];
    // Written as a negation so that NaN, which fails every such comparison, is turned away too.
    if (!(std::abs(corner.x) < farthest && std::abs(corner.y) < farthest)) return 0;
    for (size_t other = 0; other < i; other++) {
      const float distance = b2DistanceSquared(corner, corners[other]);
      if (distance <= nearest * nearest) return 0;
      // The longest span, squared, sets the limit below: corners 100 m apart give 10000 * 1e-6 =
      // 0.01, so a triangle on that base with a height of 0.0001 m, area 0.005, counts as none.
      longest = std::max(longest, distance);
    }
    // Sums signed triangles from the first corner, so either winding works. Fewer than three
    // corners add up to 0.
    area += b2Cross(corner - corners[0], corners[(i + 1) % corners.size()] - corners[0]) / 2;
  }
  // Of corners in one line, rounding leaves a little.
  return std::abs(area) < std::max(1e-4f, longest * 1e-6f) ? 0 : std::abs(area);
}

bool CanMeet(const ColliderProxy2D* a, const ColliderProxy2D* b) {
  return a->canvas == b->canvas && Layers::Meet(a->layer, b->layer);
}

struct SolidPairs : b2ContactFilter {
  bool ShouldCollide(b2Fixture* a, b2Fixture* b) override {
    // Triggers make no contacts in Box2D; FindContacts looks for their overlaps itself.
    return !a->IsSensor() && !b->IsSensor() && CanMeet(ColliderOf(a), ColliderOf(b));
  }
};

// Its shapes only tell how the mass is spread.
void Weigh(b2Body* body, float mass) {
  if (body->GetMass() == mass) return;
  b2MassData data;
  body->GetMassData(&data);
  // Inertia changes in proportion: from mass 2 and inertia 4 to mass 6 it becomes 4 * 6 / 2 = 12.
  // A body without mass has none to scale.
  data.I = data.mass > 0 ? data.I * mass / data.mass : 0;
  data.mass = mass;
  // Box2D ends the program over a negative rest, which rounding leaves of a small thing at a far place.
  const float own = data.I - mass * data.center.LengthSquared();
  // GetMassData counts inertia about the body's origin, so the part that comes from the centre's
  // distance was taken off to get the body's own. With 0, contacts no longer turn the body.
  if (own < data.I * 1e-4f) data.I = 0;
  body->SetMassData(&data);
}

}  // namespace

struct Physics2D::World {
  b2World space{{0, -Physics::gravity}};
  SolidPairs filter;
  b2Body* ground;
  std::vector<std::unique_ptr<ColliderProxy2D>> colliders;
  std::vector<std::unique_ptr<BodyProxy2D>> bodies;
  bool isSmoothing = false;  // whether any body is

  World() : ground(nullptr) {
    space.SetContactFilter(&filter);
    b2BodyDef fixed;
    // A b2BodyDef is static by default and lies at the origin, so fixtures of the ground have
    // their corners in world metres.
    ground = space.CreateBody(&fixed);
  }

  void Update(ColliderProxy2D& proxy);
  void TakeSettings(BodyProxy2D& proxy);
  void TakeResult(BodyProxy2D& proxy);
  void MoveBodies(float seconds);
  void FindContacts();
};

Physics2D::Physics2D() = default;
Physics2D::~Physics2D() = default;

void Physics2D::Add(Collider2D* collider) {
  if (!world_) world_ = std::make_unique<World>();
  // Held by unique_ptr because fixtures and colliders keep its address while the vector grows. The
  // fixture comes with Update.
  world_->colliders.push_back(std::make_unique<ColliderProxy2D>(ColliderProxy2D{collider, {}, {}}));
  collider->proxy_ = world_->colliders.back().get();
}

void Physics2D::Remove(Collider2D* collider) {
  ColliderProxy2D* proxy = std::exchange(collider->proxy_, nullptr);
  if (proxy->fixture) proxy->fixture->GetBody()->DestroyFixture(proxy->fixture);
  std::erase_if(world_->colliders, [&](const auto& other) { return other.get() == proxy; });
}

void Physics2D::Add(Body2D* body) {
  if (!world_) world_ = std::make_unique<World>();
  const b2BodyDef still;
  b2Body* moved = world_->space.CreateBody(&still);
  world_->bodies.push_back(
      std::make_unique<BodyProxy2D>(BodyProxy2D{body, moved, Smoothing(body->transform)}));
  body->proxy_ = world_->bodies.back().get();
  Change(body);
}

void Physics2D::Remove(Body2D* body) {
  BodyProxy2D* proxy = std::exchange(body->proxy_, nullptr);
  // Its colliders find another place for themselves.
  for (const auto& collider : world_->colliders) {
    if (!collider->fixture || collider->fixture->GetBody() != proxy->moved) continue;
    // DestroyBody below destroys the fixtures along with the body, so the pointer must be dropped
    // first. The body's proxy_ is null by now, so Update won't choose it as the owner again.
    collider->fixture = nullptr;
    collider->collider->Changed();
  }
  world_->space.DestroyBody(proxy->moved);
  std::erase_if(world_->bodies, [&](const auto& other) { return other.get() == proxy; });
}

void Physics2D::Change(Body2D* body) {
  b2Body* moved = body->proxy_->moved;
  moved->SetType(body->IsKinematic() ? b2_kinematicBody : b2_dynamicBody);
  moved->SetSleepingAllowed(false);  // what it rests on may be taken away
  moved->SetEnabled(body->IsSimulated());
}

void Physics2D::Step(float seconds) {
  if (!world_) return;
  const auto update = [&](Collider* collider) {
    world_->Update(*static_cast<Collider2D*>(collider)->proxy_);
  };
  const auto fetchesNothing = [](const Collider*) {};
  TakeChanges(update, fetchesNothing);
  world_->MoveBodies(seconds);
  // TakeResult has written transforms, so colliders may have changed again; FindContacts needs
  // fixtures that match them.
  TakeChanges(update, fetchesNothing);
  world_->FindContacts();
}

void Physics2D::World::Update(ColliderProxy2D& proxy) {
  const Collider2D* collider = proxy.collider;
  const Canvas* canvas = CanvasOf(collider->transform);
  const float metre = MetreOf(canvas);
  const Body2D* body = collider->Body();
  b2Body* owner = body && body->proxy_ ? body->proxy_->moved : ground;
  const b2Transform pose = owner == ground ? ground->GetTransform() : FlatPoseOf(body->transform);
  std::vector<b2Vec2> corners;
  for (const Vector2& corner : collider->Corners()) {
    const Vector3 place = collider->transform->PointToWorld(Vector3::From(corner));
    // Corners are taken relative to the transform's pose and not the b2Body's, which gets a move
    // by code only later, in TakeSettings.
    corners.push_back(b2MulT(pose, {place.x / metre, place.y / metre}));
  }

  proxy.layer = collider->object->Layer();
  proxy.canvas = canvas;
  const auto isNear = [](const b2Vec2& a, const b2Vec2& b) { return b2DistanceSquared(a, b) < 1e-8f; };
  // Keeps the fixture, and with it Box2D's contacts, while each corner is within 0.0001 m of the
  // one it was built from: 0.00005 m off gives 2.5e-9, below 1e-8. The comparison is with the
  // corners as built, so small drifts can't add up unseen.
  const bool isSame =
      proxy.fixture && proxy.fixture->GetBody() == owner &&
      std::equal(corners.begin(), corners.end(), proxy.corners.begin(), proxy.corners.end(), isNear);
  if (!isSame) {
    if (proxy.fixture) proxy.fixture->GetBody()->DestroyFixture(proxy.fixture);
    proxy.fixture = nullptr;
    proxy.corners = std::move(corners);
    // Without an area the collider has no fixture until a later Update finds one. The area also
    // decides the weight: 0.01 square metres with the first corner 100 m from the owner's origin
    // fall below 3e-5 * 10000 = 0.3 and get density 0.
    const float area = AreaOf(proxy.corners);
    if (area == 0) return;
    b2PolygonShape shape;
    shape.Set(proxy.corners.data(), static_cast<int32>(proxy.corners.size()));
    b2FixtureDef definition;
    definition.shape = &shape;
    // Box2D can't tell how a small thing turns round a far place, and ends the program: it gets no weight.
    definition.density = area > 3e-5f * proxy.corners[0].LengthSquared() ? 1 : 0;
    definition.userData.pointer = reinterpret_cast<uintptr_t>(&proxy);
    proxy.fixture = owner->CreateFixture(&definition);
  }
  const PhysicsMaterial* material = collider->Material();
  proxy.fixture->SetFriction(material ? material->friction : PhysicsMaterial::usualFriction);
  proxy.fixture->SetRestitution(material ? material->bounciness : 0);
  if (proxy.fixture->IsSensor() != collider->IsTrigger()) proxy.fixture->SetSensor(collider->IsTrigger());
  // Layer, canvas or trigger state may differ now, so Box2D must ask the filter again about
  // existing contacts.
  proxy.fixture->Refilter();
}

void Physics2D::World::TakeSettings(BodyProxy2D& proxy) {
  const Body2D* body = proxy.body;
  b2Body* moved = proxy.moved;
  if (body->transform->Version() != proxy.version) {  // code has moved it
    const b2Transform pose = FlatPoseOf(body->transform);
    moved->SetTransform(pose.p, pose.q.GetAngle());
    proxy.version = body->transform->Version();
    proxy.smoothing.End();
  }
  if (body->IsKinematic()) return;
  // Done before Weigh, because SetFixedRotation makes Box2D compute the mass anew from the shapes.
  if (moved->IsFixedRotation() != body->freezesRotation) moved->SetFixedRotation(body->freezesRotation);
  Weigh(moved, std::max(0.001f, body->Mass()));
  moved->SetGravityScale(body->gravityScale);
  moved->SetLinearDamping(std::max(0.0f, body->linearDrag));
  const b2Vec2 velocity = {body->velocity_.x, body->velocity_.y};
  // NaN or infinity would spread through the solver, so such a velocity counts as zero.
  moved->SetLinearVelocity(velocity.IsValid() ? velocity : b2Vec2_zero);
  const float spin = body->angularVelocity_ * Maths::degreesToRadians;
  moved->SetAngularVelocity(body->freezesRotation || !b2IsValid(spin) ? 0 : spin);
}

void Physics2D::World::TakeResult(BodyProxy2D& proxy) {
  Body2D* body = proxy.body;
  if (body->IsKinematic() || !body->IsSimulated()) return;
  const float metre = MetreOf(CanvasOf(body->transform));
  const b2Vec2& place = proxy.moved->GetPosition();
  const b2Vec2& velocity = proxy.moved->GetLinearVelocity();
  body->velocity_ = {velocity.x, velocity.y};
  body->angularVelocity_ = proxy.moved->GetAngularVelocity() * Maths::radiansToDegrees;
  if (body->smoothing) proxy.smoothing.NoteStart();
  body->transform->SetPosition({place.x * metre, place.y * metre, body->transform->Position().z});
  if (!body->freezesRotation)
    body->transform->SetRotation(Quaternion::Euler(0, 0, proxy.moved->GetAngle() * Maths::radiansToDegrees));
  // Taken after the writes, or the next TakeSettings would treat them as a move by code.
  proxy.version = body->transform->Version();
  if (!body->smoothing) return;
  proxy.smoothing.NoteEnd();
  isSmoothing = true;
}

void Physics2D::World::MoveBodies(float seconds) {
  isSmoothing = false;
  for (const auto& proxy : bodies) TakeSettings(*proxy);
  space.Step(seconds, 8, 3);
  for (const auto& proxy : bodies) TakeResult(*proxy);
}

void Physics2D::Smooth(float part) {
  if (!world_ || !world_->isSmoothing) return;
  for (const auto& proxy : world_->bodies) {
    if (!proxy->smoothing.IsActive()) continue;
    // Asked before Show writes. If code has moved the body, the old version stays, so that the
    // next TakeSettings still notices.
    const bool wasMoved = proxy->body->transform->Version() != proxy->version;
    proxy->smoothing.Show(part);
    if (!wasMoved) proxy->version = proxy->body->transform->Version();
  }
}

void Physics2D::World::FindContacts() {
  struct Near : b2QueryCallback {
    std::vector<b2Fixture*> found;
    bool ReportFixture(b2Fixture* fixture) override {
      found.push_back(fixture);
      return true;
    }
  };
  auto& contacts = Client::Current().Of<Contacts>();
  for (const auto& proxy : colliders) {
    b2Fixture* trigger = proxy->fixture;
    // A disabled body has no entries in Box2D's broad phase, so GetAABB would have no box to give.
    if (!trigger || !trigger->IsSensor() || !trigger->GetBody()->IsEnabled()) continue;
    Near near;
    space.QueryAABB(&near, trigger->GetAABB(0));
    for (b2Fixture* other : near.found) {
      // Fixtures of one body don't meet. The ground is one body too, so a trigger on it doesn't
      // report other fixtures of the ground.
      if (other->GetBody() == trigger->GetBody() || !CanMeet(proxy.get(), ColliderOf(other))) continue;
      // The query compares only boxes; this tests the shapes themselves.
      if (b2TestOverlap(trigger->GetShape(), 0, other->GetShape(), 0, trigger->GetBody()->GetTransform(),
                        other->GetBody()->GetTransform())) {
        contacts.AddTrigger(proxy->collider, ColliderOf(other)->collider);
      }
    }
  }
  for (b2Contact* contact = space.GetContactList(); contact; contact = contact->GetNext()) {
    if (!contact->IsTouching()) continue;
    b2WorldManifold manifold;  // its normal leads from A to B
    contact->GetWorldManifold(&manifold);
    // Only the first pointCount points are filled; a box lying flat gives two reports.
    for (const b2Vec2& point : std::span(manifold.points, contact->GetManifold()->pointCount)) {
      // With B first, the normal leads from the second collider to the first.
      contacts.AddSolid(ColliderOf(contact->GetFixtureB())->collider,
                        ColliderOf(contact->GetFixtureA())->collider, {point.x, point.y, 0},
                        {manifold.normal.x, manifold.normal.y, 0});
    }
  }
}

}  // namespace engine
