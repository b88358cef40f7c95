#pragma once

#include "engine/objects/Cast.h"
#include "engine/objects/Ref.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace detail {

struct Pose {
  Vector3 position;
  Quaternion rotation;
};

// The copy of the object, or of the component on the copy of its object.
Object* Instantiate(Object* original, Transform* parent, const Pose* pose);

}  // namespace detail

// Puts a copy of a template, or of something in the scene, below a parent or at the top level. It keeps its
// local placement, or gets a pose in the world. Its name has "(Clone)" behind that of the original. Whoever
// has a component or an interface of one gets that of the copy:
//
//   Bullet* shot = Instantiate(bullet, muzzle->Position(), muzzle->Rotation());
template <class T>
T* Instantiate(T* original, Transform* parent = nullptr) {
  return As<T>(detail::Instantiate(detail::ObjectOf(original), parent, nullptr));
}
template <class T>
T* Instantiate(T* original, const Vector3& position, const Quaternion& rotation,
               Transform* parent = nullptr) {
  const detail::Pose pose{position, rotation};
  return As<T>(detail::Instantiate(detail::ObjectOf(original), parent, &pose));
}
template <class T, bool owning, class... Place>
T* Instantiate(const detail::Reference<T, owning>& original, const Place&... place) {
  return Instantiate(original.Get(), place...);
}

}  // namespace engine
