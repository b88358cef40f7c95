#pragma once

#include <string_view>
#include <vector>

#include "engine/maths/Matrix.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

namespace engine {

// Where a scene object is: its placement, its parent and its children. Metres and degrees; x is right, y up,
// z forward. What is written is seen at once, also by everything below.
class Transform : public Component {
 public:
  // Hierarchy. Children are in their order; the last one of a UI is on top.
  Transform* Parent() const { return parent_; }
  Transform* Root();
  const std::vector<Transform*>& Children() const { return children_; }
  int32_t ChildCount() const { return static_cast<int32_t>(children_.size()); }
  // The n-th child, or none.
  Transform* Child(int32_t n) const;
  // Moves it below another object, or to the top level with none. It keeps its place in the world, or else
  // its local placement. What comes below an inactive object is switched off, and what comes below a
  // destroyed one ends with it. It can be moved out of a destroyed tree until its own destroy callbacks
  // begin.
  void SetParent(Transform* parent, bool keepWorld = true);
  bool IsBelow(const Transform* other) const;  // itself included
  int32_t SiblingIndex() const;
  void SetSiblingIndex(int32_t index);  // clamped
  // A child by name or by path, "Panel/Button".
  Transform* Find(std::string_view path) const;
  // By name at any depth, itself excluded.
  Transform* FindBelow(std::string_view name) const;
  std::vector<Transform*> FindAllBelow(std::string_view name) const;

  // Relative to the parent.
  virtual Vector3 LocalPosition() const { return localPosition_; }
  virtual void SetLocalPosition(const Vector3& position);
  const Quaternion& LocalRotation() const { return localRotation_; }
  void SetLocalRotation(const Quaternion& rotation);
  Vector3 LocalEulerAngles() const { return localRotation_.EulerAngles(); }
  void SetLocalEulerAngles(const Vector3& degrees) { SetLocalRotation(Quaternion::Euler(degrees)); }
  const Vector3& LocalScale() const { return localScale_; }
  void SetLocalScale(const Vector3& scale);

  // In the world.
  const Vector3& Position() const { return World().position; }
  void SetPosition(const Vector3& position);
  const Quaternion& Rotation() const { return World(), rotation_; }
  void SetRotation(const Quaternion& rotation);
  Vector3 EulerAngles() const { return Rotation().EulerAngles(); }
  void SetEulerAngles(const Vector3& degrees) { SetRotation(Quaternion::Euler(degrees)); }
  // As near as a scale can tell it below turned and unevenly scaled parents.
  Vector3 Scale() const;
  Vector3 Right() const { return Rotation() * Vector3::Right(); }
  Vector3 Up() const { return Rotation() * Vector3::Up(); }
  Vector3 Forward() const { return Rotation() * Vector3::Forward(); }

  void Move(const Vector3& distance) { SetPosition(Position() + distance); }
  // Turns about its own axes.
  void Turn(const Vector3& degrees) { SetLocalRotation(localRotation_ * Quaternion::Euler(degrees)); }

  Vector3 PointToWorld(const Vector3& point) const { return World().TransformPoint(point); }
  Vector3 PointToLocal(const Vector3& point) const { return World().Inverse().TransformPoint(point); }
  // Directions are turned only, not scaled.
  Vector3 DirectionToWorld(const Vector3& direction) const { return Rotation() * direction; }
  Vector3 DirectionToLocal(const Vector3& direction) const { return Rotation().Inverse() * direction; }

  const Matrix& World() const {
    if (stale_) Refresh();
    return world_;
  }
  // Differs after each change of its place in the world.
  uint32_t Version() const;

  static void Describe(engine::Type& type);

 protected:
  // Its placement has changed, and with it that of all below.
  void Touch();
  void WhenFieldsChanged() override { Touch(); }
  // A child has come, gone or found another place among the others.
  virtual void WhenChildrenChange() {}

  Vector3 localPosition_;
  Quaternion localRotation_ = Quaternion::Identity();
  Vector3 localScale_ = Vector3::One();

 private:
  friend class Collider;
  friend class Scenes;
  friend class SceneObject;

  void TellColliders();
  std::vector<Transform*>& Siblings() const;
  void Attach(Transform* parent);
  void Detach();
  void Refresh() const;

  Transform* parent_ = nullptr;
  Collider* colliders_ = nullptr;  // that are on; each knows the next one
  // The children that may not be stale, as a list: a change visits no others.
  mutable Transform* fresh_ = nullptr;
  mutable Transform* nextFresh_ = nullptr;   // behind this one in the list of its parent
  mutable Transform** freshLink_ = nullptr;  // what leads to this one there; none outside of the list
  bool isChild_ = false;                     // a destroyed one has left its parent's children
  mutable bool stale_ = true;                // the next three are; then all below is stale too
  mutable uint32_t version_ = 0;
  mutable Matrix world_ = Matrix::Identity();
  mutable Quaternion rotation_ = Quaternion::Identity();  // in the world
  std::vector<Transform*> children_;
};

}  // namespace engine
