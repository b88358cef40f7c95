/*
 * Keeps a client's three-dimensional physics behind one world, made when first needed, and shows
 * moved objects between steps. Queries go through World(), which first takes in the pending
 * collider changes, so that answers fit the scene as written. Step closes the moves noted by
 * SmoothMove, moves the bodies and then gathers contacts. PartOfStep turns the clock into a share
 * of that step, which Smooth and DrawnPose use for pictures. Smooth must be followed by
 * EndSmoothing, which puts the objects back where the step left them.
 */
#include "engine/physics/Physics.h"

#include <algorithm>

#include "engine/physics/Body.h"
#include "engine/physics/Collider3D.h"
#include "engine/physics/Contacts.h"
#include "engine/physics/Physics2D.h"
#include "engine/physics/bullet/PhysicsWorld.h"
#include "engine/scene/Client.h"

namespace engine {

Physics::Physics() = default;
// Defined here because the unique_ptr in the header needs the whole PhysicsWorld type to delete
// it.
Physics::~Physics() = default;

detail::PhysicsWorld& Physics::World() {
  if (!world_) world_ = std::make_unique<detail::PhysicsWorld>();
  const auto proxyOf = [](const Collider* collider) {
    return static_cast<const Collider3D*>(collider)->proxy_;
  };
  TakeChanges([&](const Collider* collider) { proxyOf(collider)->Update(); },
              [&](const Collider* collider) { proxyOf(collider)->PrefetchForUpdate(); });
  return *world_;
}

void Physics::Add(Collider3D* collider) {
  // An existing world is used as it is; going through World() would take in the pending changes
  // with each addition.
  collider->proxy_ = new detail::ColliderProxy(world_ ? *world_ : World(), collider);
}

void Physics::Remove(Collider3D* collider) { delete std::exchange(collider->proxy_, nullptr); }

void Physics::Add(Body* body) { body->proxy_ = new detail::BodyProxy(world_ ? *world_ : World(), body); }

void Physics::Remove(Body* body) { delete std::exchange(body->proxy_, nullptr); }

void Physics::Add(Wheel* wheel) { wheel->proxy_ = new detail::WheelProxy(world_ ? *world_ : World(), wheel); }

void Physics::Remove(Wheel* wheel) { delete std::exchange(wheel->proxy_, nullptr); }

void Physics::Add(BallJoint* joint) {
  joint->proxy_ = new detail::JointProxy(world_ ? *world_ : World(), joint);
}

void Physics::Remove(BallJoint* joint) { delete std::exchange(joint->proxy_, nullptr); }

void Physics::Complete(const Body* body) {
  // Called for its effect: pending collider changes must be in before the body is put together.
  World();
  body->proxy_->Complete();
}

void Physics::SmoothMove(Transform* object) {
  moving_.push_back({object, Smoothing(object)});
  moving_.back().smoothing.NoteStart();
}

Smoothing::Pose Physics::DrawnPose(const Transform* object) {
  if (moved_.empty()) return {object->Position(), object->Rotation()};
  Smoothing::Pose pose = {{}, Quaternion::Identity()};
  // Climbs to the root, laying each local pose over the result so far. A child at x 1 under a
  // parent of scale 2, unturned and half way from x 0 to 4, comes out at 2 + 1 * 2 = 4.
  for (const Transform* place = object; place; place = place->Parent()) {
    const auto moved = std::ranges::find(moved_, place, [](const Moved& one) { return one.object.Get(); });
    const Smoothing::Pose local = moved != moved_.end()
                                      ? moved->smoothing.At(PartOfStep())
                                      : Smoothing::Pose{place->LocalPosition(), place->LocalRotation()};
    pose.position = local.position + local.rotation * pose.position.Scaled(place->LocalScale());
    pose.rotation = local.rotation * pose.rotation;
  }
  return pose;
}

void Physics::Step(float seconds) {
  stepped_ += seconds;
  // What was moved for this step becomes what pictures blend; an object that isn't moved again
  // drops out of the list.
  moved_.swap(moving_);
  moving_.clear();
  for (Moved& one : moved_) one.smoothing.NoteEnd();
  if (!world_) return;
  world_->EndSmoothing();
  Contacts& contacts = Client::Current().Of<Contacts>();
  World().MoveBodies(seconds, contacts);
  // World() is asked again because moving the bodies may have changed colliders.
  World().FindContacts(contacts);
}

float Physics::PartOfStep() {
  const Clock& clock = Client::Current().clock;
  // Kept within a step of the clock, against rounding.
  stepped_ = std::min(std::max(stepped_, clock.NowExact() - clock.StepLength()), clock.NowExact());
  // With steps of 0.02, a clock at 1.015 and the last step at 1.0 this gives 0.015 / 0.02 = 0.75.
  return static_cast<float>(clock.NowExact() - stepped_) / clock.StepLength();
}

void Physics::Smooth() { ShowBetweenSteps(PartOfStep()); }

void Physics::EndSmoothing() { ShowBetweenSteps(1); }

void Physics::ShowBetweenSteps(float part) {
  if (world_) world_->Smooth(part);
  Client::Current().Of<Physics2D>().Smooth(part);
  for (Moved& one : moved_) {
    // Smoothing holds a bare pointer, so the Ref decides whether there is still an object to write
    // to.
    if (one.object) one.smoothing.Show(part);
  }
}

std::optional<RayHit> Physics::CastRay(const Ray& ray, float length, int32_t layers, bool triggersToo) {
  return Client::Current().Of<Physics>().World().CastRay(ray, length, {layers, triggersToo});
}

std::optional<RayHit> Physics::CastLine(const Vector3& from, const Vector3& to, int32_t layers,
                                        bool triggersToo) {
  return CastRay({from, to - from}, from.DistanceTo(to), layers, triggersToo);
}

std::vector<RayHit> Physics::CastSphere(const Ray& ray, float radius, float length, int32_t layers,
                                        bool triggersToo) {
  return Client::Current().Of<Physics>().World().CastSphere(ray, radius, length, {layers, triggersToo});
}

bool Physics::CheckSphere(const Vector3& center, float radius, int32_t layers, bool triggersToo) {
  return !OverlapSphere(center, radius, layers, triggersToo).empty();
}

std::vector<Collider*> Physics::OverlapSphere(const Vector3& center, float radius, int32_t layers,
                                              bool triggersToo) {
  return Client::Current().Of<Physics>().World().OverlapSphere(center, radius, {layers, triggersToo});
}

int32_t Physics::OverlapSphere(const Vector3& center, float radius, std::span<Ref<Collider>> buffer,
                               int32_t layers, bool triggersToo) {
  const std::vector<Collider*> found = OverlapSphere(center, radius, layers, triggersToo);
  // Five found and room for three gives 3; an empty buffer gives 0.
  const size_t count = std::min(found.size(), buffer.size());
  std::copy_n(found.begin(), count, buffer.begin());
  return static_cast<int32_t>(count);
}

std::vector<Collider3D*> Physics::Scenery() { return World().Scenery(); }

// Asked through World(), so that changes still pending are counted.
uint32_t Physics::SceneryVersion() { return World().sceneryVersion; }

uint32_t Physics::SceneryMoves() { return World().sceneryMoves; }

}  // namespace engine
