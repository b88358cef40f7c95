/*
 * Notes what a client asks of physics and navigation and what changes there, frame by frame, so
 * that a second client can go through the same. The wrapped functions put each request into the
 * notes of the current client and then go on to the engine. TakeFrame walks through the scenes,
 * adds what differs from the walk before and hands the frame out. In the twin, Strip has to come
 * first, since it fills the table that Repeat finds its objects in; then the frames follow in
 * their order, as their changes are differences that build on one another.
 */
#include "benchmarks/projects/skelvane/PhysicsNotes.h"

#include <optional>
#include <utility>

#include "benchmarks/projects/skelvane/HuntRoom.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationObstacle.h"
#include "engine/outside/rooms/RoomService.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Client.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/layout/Rectangle.h"

namespace Morvik {

using engine::Body;
using engine::Client;
using engine::Collider;
using engine::Collider3D;
using engine::NavigationObstacle;
using engine::NavigationPath;
using engine::PushMode;
using engine::Ray;
using engine::RayHit;
using engine::SceneObject;
using engine::Transform;
using engine::Vector3;

// The linker leads the game's calls of these functions of the engine to "__wrap_" and their names, and what
// is called "__real_" is the engine's own (see CMakeLists.txt).
#define NOTED(Result, Function, symbol, ...)          \
  Result Function(__VA_ARGS__) asm("__real_" symbol); \
  Result Noted##Function(__VA_ARGS__) asm("__wrap_" symbol)

// The string is the mangled name of the engine's function, so it has to change together with the
// signature there; the parameters listed after it have to match it as well.
NOTED(std::optional<RayHit>, CastRay, "_ZN6engine7Physics7CastRayERKNS_3RayEfib", const Ray&, float, int32_t,
      bool);
NOTED(std::optional<RayHit>, CastLine, "_ZN6engine7Physics8CastLineERKNS_7Vector3ES3_ib", const Vector3&,
      const Vector3&, int32_t, bool);
NOTED(std::vector<RayHit>, CastSphere, "_ZN6engine7Physics10CastSphereERKNS_3RayEffib", const Ray&, float,
      float, int32_t, bool);
NOTED(bool, FindPath, "_ZN6engine10Navigation8FindPathERKNS_7Vector3ES3_RNS_14NavigationPathEi",
      const Vector3&, const Vector3&, NavigationPath&, int32_t);
// This is the CastRay of Navigation, under a name of its own beside the one of Physics above.
NOTED(std::optional<Vector3>, Walk, "_ZN6engine10Navigation7CastRayERKNS_7Vector3ES3_i", const Vector3&,
      const Vector3&, int32_t);
// The body is an explicit first parameter here, for the engine's function is a member and gets its
// object that way.
NOTED(void, Push, "_ZN6engine4Body4PushERKNS_7Vector3ENS_8PushModeE", Body*, const Vector3&, PushMode);

namespace {

constexpr float farthest = 1000;  // metres

PhysicsNotes& Notes() { return Client::Current().Of<PhysicsNotes>(); }

PhysicsFrame::Cast CastOf(const Ray& ray, float radius, float length, int32_t layers, bool triggersToo) {
  // The length is capped for the notes alone, while the engine still gets the one asked for. An
  // endless ray along (0, 0, 2) is noted as ending 1000 metres on in z; without the cap, zero
  // times infinity would make its x and y NaN.
  const Vector3 way = ray.direction.Normalized() * std::min(length, farthest);
  return {ray.origin, ray.origin + way, radius, layers, triggersToo};
}

}  // namespace

std::optional<RayHit> NotedCastRay(const Ray& ray, float length, int32_t layers, bool triggersToo) {
  Notes().Add(CastOf(ray, 0, length, layers, triggersToo));
  return CastRay(ray, length, layers, triggersToo);
}

std::optional<RayHit> NotedCastLine(const Vector3& from, const Vector3& to, int32_t layers,
                                    bool triggersToo) {
  Notes().Add(PhysicsFrame::Cast{from, to, 0, layers, triggersToo});
  return CastLine(from, to, layers, triggersToo);
}

std::vector<RayHit> NotedCastSphere(const Ray& ray, float radius, float length, int32_t layers,
                                    bool triggersToo) {
  Notes().Add(CastOf(ray, radius, length, layers, triggersToo));
  return CastSphere(ray, radius, length, layers, triggersToo);
}

bool NotedFindPath(const Vector3& from, const Vector3& to, NavigationPath& path, int32_t areas) {
  Notes().Add(PhysicsFrame::Way{from, to, areas, false});
  return FindPath(from, to, path, areas);
}

std::optional<Vector3> NotedWalk(const Vector3& from, const Vector3& to, int32_t areas) {
  Notes().Add(PhysicsFrame::Way{from, to, areas, true});
  return Walk(from, to, areas);
}

void NotedPush(Body* body, const Vector3& push, PushMode mode) {
  // Noted by the id of its object, as a pointer would mean nothing in another client. The body
  // needs an object for this.
  Notes().Add(PhysicsFrame::Push{body->object->id, push, mode});
  Push(body, push, mode);
}

PhysicsFrame::Solid::Solid(const Collider3D* collider)
    : shape(collider->WorldShape()),
      layer(collider->object->Layer()),
      carrier(collider->Carrier() ? collider->Carrier()->id : 0),
      isTrigger(collider->IsTrigger()) {}

// The first call opens the notes, so its frame has no requests, but lists all that counts as
// changed. Each call has a number of its own, and what Look doesn't stamp with it is taken as
// gone: it is reported once more with its last values, inactive and without a name, and then
// forgotten.
PhysicsFrame PhysicsNotes::TakeFrame() {
  isOpen_ = true;
  looks_++;
  for (const Transform* root : Client::Current().scenes.Roots()) Look(root);
  std::erase_if(things_, [this](const auto& entry) {
    const auto& [id, known] = entry;
    if (known.seen == looks_) return false;
    frame_.changes.push_back({id, "", known.thing});
    frame_.changes.back().thing.isActive = false;
    if (known.solid) frame_.solids.push_back({id, std::nullopt});
    return true;
  });
  return std::exchange(frame_, {});
}

bool PhysicsNotes::Look(const Transform* place) {
  if (As<engine::Rectangle>(place)) return false;  // most of all that there is
  const SceneObject* object = place->object;
  const auto* collider = object->Get<Collider>();
  const auto* body = object->Get<Body>();
  const auto* obstacle = object->Get<NavigationObstacle>();
  // Where the changes of this branch begin. The children are looked at first, because this object
  // may count through them alone, and its own change is then put in before theirs. With a new
  // parent and one new child, the child lands at index 4, say, and moves to 5 when its parent is
  // inserted. An index stays good while the vector grows, which an iterator would not.
  const auto first = static_cast<ptrdiff_t>(frame_.changes.size());
  bool counts = collider || body || obstacle;
  // The call stands on the right of |=, so each child is looked at even when the answer is already
  // known.
  for (const Transform* child : place->Children()) counts |= Look(child);
  // If it counted before, it keeps its old stamp, and TakeFrame reports it as gone.
  if (!counts) return false;

  const PhysicsFrame::Thing now = {place->Parent() ? place->Parent()->object->id : 0,
                                   place->LocalPosition(),
                                   place->LocalRotation(),
                                   place->LocalScale(),
                                   object->Layer(),
                                   object->IsActiveSelf(),
                                   collider && collider->IsEnabled(),
                                   body && body->IsKinematic(),
                                   obstacle && obstacle->carving};
  const auto [known, isNew] = things_.try_emplace(object->id);
  known->second.seen = looks_;
  if (isNew || known->second.thing != now) {
    known->second.thing = now;
    // Before all that is below it.
    frame_.changes.insert(frame_.changes.begin() + first, {object->id, object->name, now});
  }
  const auto* solid = As<Collider3D>(collider);
  // Compared apart from the local values above: when a parent moves, the shape of a child in the
  // world changes though the child's own position doesn't. A collider that goes off is noted once,
  // with no solid.
  const auto solidNow = solid && solid->IsOn() ? std::optional<PhysicsFrame::Solid>(solid) : std::nullopt;
  if (known->second.solid != solidNow) frame_.solids.push_back({object->id, known->second.solid = solidNow});
  return true;
}

void PhysicsTwin::Strip() {
  Client& client = Client::Current();
  client.Of<engine::RoomService>().listener = nullptr;
  for (engine::Component* part : client.scenes.All<engine::Component>(true)) {
    const bool stays =
        As<Transform>(part) || As<Collider>(part) || As<Body>(part) || As<NavigationObstacle>(part);
    if (!stays) engine::Scenes::Destroy(part);
  }
  // The twin's own ids serve as those of the originals, which holds only if both clients were in
  // the same state at this point.
  for (const Transform* place : client.scenes.All<Transform>(true))
    things_[place->object->id] = place->object;
}

SceneObject* PhysicsTwin::Find(int32_t id) const {
  const auto found = things_.find(id);
  return found == things_.end() ? nullptr : found->second;
}

// What comes into a match while it is played, like footprints, comes again and again.
SceneObject* PhysicsTwin::Make(const PhysicsFrame::Change& change) {
  const SceneObject* parent = Find(change.thing.parent);
  // A copy of the parent can bring its children along, so a child is first looked for there by its
  // name. This is why parents have to come before their children in the changes.
  const Transform* part = parent ? parent->transform->Find(change.name) : nullptr;
  if (part) return part->object;
  for (const auto& [id, thing] : things_) {
    if (thing->name == change.name) return engine::Instantiate(thing);
  }
  throw std::runtime_error("The twin lacks " + change.name);
}

// The names called here and below are bound to the engine's own functions, so what the twin
// repeats isn't noted again. Rays and lines both come back as lines, told from balls by their
// radius of 0.
void PhysicsTwin::Ask(const PhysicsFrame::Cast& cast) {
  if (cast.radius == 0) {
    CastLine(cast.from, cast.to, cast.layers, cast.triggersToo);
  } else {
    CastSphere({cast.from, cast.to - cast.from}, cast.radius, cast.from.DistanceTo(cast.to), cast.layers,
               cast.triggersToo);
  }
}

void PhysicsTwin::Ask(const PhysicsFrame::Way& way) {
  if (way.isStraight) {
    Walk(way.from, way.to, way.areas);
  } else {
    // The path itself is of no interest, so all requests write into the same one of the client.
    FindPath(way.from, way.to, Client::Current().Of<NavigationPath>(), way.areas);
  }
}

void PhysicsTwin::Ask(const PhysicsFrame::Push& push) {
  const SceneObject* thing = Find(push.id);
  // A push on something that the twin doesn't know, or that has no body, is left out.
  if (auto* body = thing ? thing->Get<Body>() : nullptr) Push(body, push.push, push.mode);
}

void PhysicsTwin::Repeat(const PhysicsFrame& frame) {
  for (const PhysicsFrame::Request& request : frame.requests)
    std::visit([this](const auto& wanted) { Ask(wanted); }, request);
  Client::Current().Frame(HuntRoom::frameTime);
  for (const PhysicsFrame::Change& change : frame.changes) {
    SceneObject*& object = things_[change.id];
    if (!object) object = Make(change);
    Transform* place = object->transform;
    const PhysicsFrame::Thing& thing = change.thing;
    // A parent that isn't in the table would be a null pointer here; the order of the changes puts
    // it there before its children.
    Transform* parent = thing.parent ? Find(thing.parent)->transform : nullptr;
    // Comes before the position, rotation and scale, which are relative to the parent.
    if (place->Parent() != parent) place->SetParent(parent, false);
    if (place->LocalPosition() != thing.position) place->SetLocalPosition(thing.position);
    if (!(place->LocalRotation() == thing.rotation)) place->SetLocalRotation(thing.rotation);
    if (place->LocalScale() != thing.scale) place->SetLocalScale(thing.scale);
    if (object->Layer() != thing.layer) object->SetLayer(thing.layer);
    if (auto* collider = object->Get<Collider>()) collider->SetEnabled(thing.isColliding);
    if (auto* body = object->Get<Body>()) body->SetKinematic(thing.isKinematic);
    if (auto* obstacle = object->Get<NavigationObstacle>()) obstacle->carving = thing.isCarving;
    // What has gone in the original arrives here with isActive false, so the twin keeps it in its
    // table, switched off.
    object->SetActive(thing.isActive);
  }
}

}  // namespace Morvik
