/*
 * Copies a whole scene object, even when only a component was asked for, and then finds that
 * component's counterpart. Name and pose are set while the copy is still outside the scene. Enter
 * comes last, so that whatever it sets off sees them in place.
 */
#include "engine/scene/Instantiate.h"

#include "engine/objects/Log.h"

namespace engine {

Object* detail::Instantiate(Object* original, Transform* parent, const Pose* pose) {
  const auto* component = As<Component>(original);
  const auto* object = component ? component->object : As<SceneObject>(original);
  if (!object) {
    Log::Error("There is nothing to copy");
    return nullptr;
  }
  SceneObject* copy = object->Copy();
  copy->name += "(Clone)";
  Object* result = copy;
  if (component) {
    // Of several components of one class, that in the same place. One that is destroyed has no copy.
    size_t before = 0;
    for (const Component* other : object->Components()) {
      if (other == component) break;
      before +=
          &other->ObjectType() == &component->ObjectType() && other->IsDestroyed() == object->IsDestroyed();
    }
    for (Component* other : copy->Components()) {
      // For the third of its class, before is 2 and falls to 0 at the third match. It then wraps
      // to a huge number, so no later one matches.
      if (&other->ObjectType() == &component->ObjectType() && before-- == 0) result = other;
    }
  }
  if (pose) {
    // The copy has no parent yet, so the world pose is converted to what will be local below it.
    copy->transform->SetLocalPosition(parent ? parent->PointToLocal(pose->position) : pose->position);
    copy->transform->SetLocalRotation(parent ? parent->Rotation().Inverse() * pose->rotation
                                             : pose->rotation);
  }
  copy->Enter(parent);
  return result;
}

}  // namespace engine
