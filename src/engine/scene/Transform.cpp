/*
 * Keeps the tree of transforms and works out placements in the world only when they are asked for.
 * A change of local values or of the parent calls Touch, which marks this and all that was worked
 * out from it as stale; Refresh later builds the placement from that of the parent. For this each
 * parent keeps a list of its fresh children, those whose placement rests on its own, so Touch
 * visits no others. A stale transform has no fresh children, which is why Touch can stop at one.
 */
#include "engine/scene/Transform.h"

#include <algorithm>

#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

// As Matrix::From, with fewer steps: this is done for all that moves.
Matrix Placement(const Vector3& position, const Quaternion& turn, const Vector3& scale) {
  // Three turned axes, each times its scale, then the position. The turn (0, 0, 0, 1) with scale
  // (2, 3, 4) gives (2, 0, 0), (0, 3, 0) and (0, 0, 4). The quaternion must have length 1, as
  // nothing here divides by it.
  const auto [x, y, z, w] = turn;
  return {Vector3{1 - 2 * (y * y + z * z), 2 * (x * y + z * w), 2 * (x * z - y * w)} * scale.x,
          Vector3{2 * (x * y - z * w), 1 - 2 * (x * x + z * z), 2 * (y * z + x * w)} * scale.y,
          Vector3{2 * (x * z + y * w), 2 * (y * z - x * w), 1 - 2 * (x * x + y * y)} * scale.z, position};
}

}  // namespace

Transform* Transform::Root() {
  Transform* root = this;
  while (root->parent_) root = root->parent_;
  return root;
}

Transform* Transform::Child(int32_t n) const {
  return n >= 0 && n < ChildCount() ? children_[static_cast<size_t>(n)] : nullptr;
}

// Counts a transform as below itself, so SetParent also refuses an object as its own parent.
bool Transform::IsBelow(const Transform* other) const {
  for (const Transform* place = this; place; place = place->parent_) {
    if (place == other) return true;
  }
  return false;
}

std::vector<Transform*>& Transform::Siblings() const {
  return parent_ ? parent_->children_ : Client::Current().scenes.roots_;
}

// Doesn't leave the old list; Detach has to come before. A destroyed object gets its parent but
// isn't listed there, and a template without a parent isn't listed among the roots.
void Transform::Attach(Transform* parent) {
  parent_ = parent;
  if (object->destroyedItself_ || (!parent && object->IsTemplate())) return;
  Siblings().push_back(this);
  if (!parent) return;
  isChild_ = true;
  parent->WhenChildrenChange();
}

void Transform::Detach() {
  std::erase(Siblings(), this);
  if (!parent_) return;
  // Keeps Refresh from joining the fresh list of a parent that no longer has this as a child.
  // `parent_` itself stays.
  isChild_ = false;
  // `freshLink_` is the address of the pointer that leads here, `fresh_` of the parent or
  // `nextFresh_` of a sibling, so leaving the list needs no search.
  if (freshLink_) {
    *freshLink_ = nextFresh_;
    if (nextFresh_) nextFresh_->freshLink_ = freshLink_;
    freshLink_ = nullptr;
  }
  parent_->WhenChildrenChange();
}

void Transform::SetParent(Transform* parent, bool keepWorld) {
  if (parent == parent_ || object->life_ >= Life::Ended) return;
  if (parent && parent->object->IsTemplate() != object->IsTemplate()) {
    return Log::Error(Text::Format("{0} can't be moved between a template and a scene", object->name),
                      object);
  }
  if (parent && parent->IsBelow(this)) {
    return Log::Error(Text::Format("{0} can't be moved below itself", object->name), object);
  }
  // Read before the move, while they still follow from the old parent.
  Vector3 position = Position();
  Quaternion rotation = Rotation();
  Vector3 scale = Scale();
  Detach();
  Attach(parent);
  // The placement still rests on the old parent, and the new one doesn't have this in its fresh
  // list, so it must turn stale here.
  Touch();
  Collider::CarrierChanged(this);
  if (keepWorld) {
    Vector3 outer = parent ? parent->Scale() : Vector3::One();
    // A world scale of 6 below an outer scale of 3 needs a local 2. Below 0 no ratio exists, and
    // the value is taken as it is.
    auto ratio = [](float inner, float outer) { return outer == 0 ? inner : inner / outer; };
    SetLocalScale({ratio(scale.x, outer.x), ratio(scale.y, outer.y), ratio(scale.z, outer.z)});
    SetRotation(rotation);
    SetPosition(position);
  }
  // Last, because it can run callbacks, which should find the object in its final place.
  if (!object->IsTemplate()) Client::Current().scenes.Update(object);
}

int32_t Transform::SiblingIndex() const {
  const std::vector<Transform*>& siblings = Siblings();
  return static_cast<int32_t>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void Transform::SetSiblingIndex(int32_t index) {
  std::vector<Transform*>& siblings = Siblings();
  auto from = std::find(siblings.begin(), siblings.end(), this);
  // A destroyed object isn't in the list. Past this the list isn't empty, so the clamp has a valid
  // range.
  if (from == siblings.end()) return;
  auto to = siblings.begin() + std::clamp(index, 0, static_cast<int32_t>(siblings.size()) - 1);
  // In A B C D, moving A to 2 gives B C A D, and moving D to 1 gives A D B C: those between shift
  // by one and keep their order.
  if (from < to) {
    std::rotate(from, from + 1, to + 1);
  } else {
    std::rotate(to, from, from + 1);
  }
  if (parent_) parent_->WhenChildrenChange();
}

// Takes one name of the path at a time, as in "Arm/Hand". Only the first child of a name is
// entered: if a second "Arm" has the "Hand", it isn't found.
Transform* Transform::Find(std::string_view path) const {
  const Transform* place = this;
  while (place) {
    size_t end = std::min(path.find('/'), path.size());
    std::string_view name = path.substr(0, end);
    auto child = std::find_if(place->children_.begin(), place->children_.end(),
                              [&](const Transform* child) { return child->object->name == name; });
    if (child == place->children_.end()) return nullptr;
    if (end == path.size()) return *child;
    path.remove_prefix(end + 1);
    place = *child;
  }
  return nullptr;
}

// Depth first: a match deep below the first child comes before the second child itself.
Transform* Transform::FindBelow(std::string_view name) const {
  for (Transform* child : children_) {
    if (child->object->name == name) return child;
    if (Transform* found = child->FindBelow(name)) return found;
  }
  return nullptr;
}

std::vector<Transform*> Transform::FindAllBelow(std::string_view name) const {
  std::vector<Transform*> found;
  for (Transform* child : children_) {
    if (child->object->name == name) found.push_back(child);
    for (Transform* deeper : child->FindAllBelow(name)) found.push_back(deeper);
  }
  return found;
}

void Transform::SetLocalPosition(const Vector3& position) {
  // An equal value changes nothing, so all below keep their placements.
  if (localPosition_ == position) return;
  localPosition_ = position;
  Touch();
}

void Transform::SetLocalRotation(const Quaternion& rotation) {
  if (localRotation_ == rotation) return;
  localRotation_ = rotation;
  Touch();
}

void Transform::SetLocalScale(const Vector3& scale) {
  if (localScale_ == scale) return;
  localScale_ = scale;
  Touch();
}

void Transform::SetPosition(const Vector3& position) {
  SetLocalPosition(parent_ ? parent_->PointToLocal(position) : position);
}

void Transform::SetRotation(const Quaternion& rotation) {
  // The world rotation is that of the parent times the local one, so the parent's inverse in front
  // leaves the local one.
  SetLocalRotation(parent_ ? parent_->Rotation().Inverse() * rotation : rotation);
}

// Without scaled parents the local scale is the answer, and an even outer scale just multiplies
// it. Otherwise the world axes are turned back and each is read along itself. Below an outer (2,
// 1, 1), a child of scale 1 turned by 90 degrees about z gets (1, 2, 1): its y axis lies along the
// stretched x.
Vector3 Transform::Scale() const {
  const Transform* scaled = parent_;
  while (scaled && scaled->localScale_ == Vector3::One()) scaled = scaled->parent_;
  if (!scaled) return localScale_;
  const Vector3 outer = parent_->Scale();
  if (outer.x == outer.y && outer.y == outer.z) return localScale_ * outer.x;
  const Matrix& world = World();
  Quaternion back = Rotation().Inverse();
  return {(back * world.right).x, (back * world.up).y, (back * world.forward).z};
}

void Transform::Refresh() const {
  const bool isOnlyMoved = localRotation_ == Quaternion::Identity() && localScale_ == Vector3::One();
  if (parent_ && isOnlyMoved) {  // like most parts of a model
    world_ = parent_->World();
    // `world_` still holds the parent's matrix here, so this places the local position in the
    // world before it replaces the parent's.
    world_.position = world_.TransformPoint(LocalPosition());
    rotation_ = parent_->rotation_;
  } else {
    const Matrix local = Placement(LocalPosition(), localRotation_, localScale_);
    world_ = parent_ ? parent_->World() * local : local;
    rotation_ = parent_ ? parent_->rotation_ * localRotation_ : localRotation_;
  }
  stale_ = false;
  version_++;
  // One that was touched by itself is still in the parent's list and must not join twice.
  if (!isChild_ || freshLink_) return;
  nextFresh_ = parent_->fresh_;
  if (nextFresh_) nextFresh_->freshLink_ = &nextFresh_;
  freshLink_ = &parent_->fresh_;
  parent_->fresh_ = const_cast<Transform*>(this);
}

uint32_t Transform::Version() const {
  // Works out a pending change first, so that it counts. Several changes between two readings
  // count as one.
  World();
  return version_;
}

void Transform::Touch() {
  if (stale_) return;
  stale_ = true;
  if (colliders_) TellColliders();
  // The list is emptied first; the children join again when they are next refreshed.
  for (Transform* child = std::exchange(fresh_, nullptr); child; child = child->nextFresh_) {
    child->freshLink_ = nullptr;
    child->Touch();
  }
}

void Transform::TellColliders() {
  for (Collider* collider = colliders_; collider; collider = collider->next_) collider->Moved();
}

void Transform::Describe(engine::Type& type) {
  type.Field("position", &Transform::localPosition_);
  type.Field("rotation", &Transform::localRotation_);
  type.Field("scale", &Transform::localScale_);
}
ENGINE_TYPE(Transform)

}  // namespace engine
