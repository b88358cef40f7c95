/*
 * Helpers for places in the scene and for the hierarchy of transforms. From3DToUI leans on
 * GetProjection for points behind the camera, and GetAngle on AngleSigned. Serialize and
 * DeserializeVector3 are a pair that share the keys x, y and z. The searches by name go down the
 * hierarchy by recursion, one for a single match, the other collecting one from each branch.
 */
#include "core/helpers/ExtensionMethods.h"

#include <cmath>

#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "engine/graphics/Camera.h"
#include "engine/maths/Maths.h"
#include "ui/pages/IUI.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

using engine::Transform;
using engine::Vector3;

// Geometry

Vector3 ExtensionMethods::ToUI(const Vector3& world) {
  IUI* ui = BehaviourBase::UI();
  // Without a UI there is no scale to divide by, and the place is returned as it is.
  return ui ? world / ui->K() : world;
}

engine::Vector2 ExtensionMethods::From3DToUI(const Vector3& world, IMainCamera* mainCamera) {
  const engine::Camera* camera = mainCamera->Camera();
  const Vector3 place = camera->WorldToViewport(world);
  // A z of 0 or less means that the point is not in front of the camera, where its projection is
  // of no use. It is then moved ahead of the camera and projected again.
  if (place.z > 0) return place.XY();
  return camera->WorldToViewport(GetProjection(camera->transform, world)).XY();
}

float ExtensionMethods::GetAngle(const Vector3& world, Transform* center) {
  return AngleSigned(world - center->Position(), Vector3::Forward(), Vector3::Up());
}

float ExtensionMethods::AngleSigned(const Vector3& v1, const Vector3& v2, const Vector3& n) {
  // The sign follows the order of the vectors: with n = (0, 0, 1), from (1, 0, 0) to (0, 1, 0) is
  // 90 degrees and the reverse is -90. v1 and v2 may have any length, but n must have length 1, or
  // it distorts the sine part.
  return std::atan2(n.Dot(v1.Cross(v2)), v1.Dot(v2)) * engine::Maths::radiansToDegrees;
}

Vector3 ExtensionMethods::GetProjection(Transform* camera, const Vector3& position) {
  const Vector3 forward = camera->Forward();
  const float ahead = forward.Dot(position - camera->Position());
  // The extra hundredth carries the point past the camera's plane: from 10 behind it moves 10.1
  // forward and ends 0.1 ahead.
  return ahead > 0 ? position : position - forward * (ahead * 1.01f);
}

float ExtensionMethods::GetCenteredItemPos(int32_t itemsCount, int32_t itemIndex, float itemSize,
                                           float spacing) {
  // The row is centred on 0: three items of 100 with a spacing of 10 stand at -110, 0 and 110, two
  // at -55 and 55.
  return (itemSize + spacing) * (static_cast<float>(itemIndex) - static_cast<float>(itemsCount - 1) / 2);
}

Dictionary* ExtensionMethods::Serialize(const Vector3& vector) {
  return New<Dictionary>(Dictionary{{"x", vector.x}, {"y", vector.y}, {"z", vector.z}});
}

Vector3 ExtensionMethods::DeserializeVector3(Dictionary* dictionary) {
  // Any kind of number: those that have been in a file are no floats any more.
  auto read = [&](const char* key) {
    return static_cast<float>(ExtensionsBase::ExtractNumber(dictionary, key));
  };
  return {read("x"), read("y"), read("z")};
}

double ExtensionMethods::CurrentTime() { return ExtensionsBase::CurrentTime(); }

// The hierarchy

void ExtensionMethods::SetParent(Transform* transform, Transform* parent, const Vector3& localPosition,
                                 const Vector3& localEuler) {
  // The parent comes first, because the local scale, position and angles below are relative to it.
  transform->SetParent(parent);
  transform->SetLocalScale(Vector3::One());
  transform->SetLocalPosition(localPosition);
  transform->SetLocalEulerAngles(localEuler);
}

Transform* ExtensionMethods::FindRecursively(Transform* transform, std::string_view name) {
  // A match found from this transform wins over those deeper down. After that the children are
  // searched in order, and the first branch with a match ends the search.
  if (Transform* child = transform->Find(name)) return child;
  for (Transform* child : transform->Children()) {
    if (Transform* found = FindRecursively(child, name)) return found;
  }
  return nullptr;
}

std::vector<Ref<Transform>> ExtensionMethods::FindRecursivelyArray(Transform* transform,
                                                                   std::string_view name) {
  if (!transform) return {};
  // A match ends the search in this branch, so the result has no further ones from beside or below
  // it.
  if (Transform* child = transform->Find(name)) return {child};
  std::vector<Ref<Transform>> found;
  for (Transform* child : transform->Children()) {
    std::ranges::move(FindRecursivelyArray(child, name), std::back_inserter(found));
  }
  return found;
}

void ExtensionMethods::SetLayer(engine::SceneObject* object, int32_t layer) {
  if (object) object->SetLayer(layer, true);
}

}  // namespace Morvik
