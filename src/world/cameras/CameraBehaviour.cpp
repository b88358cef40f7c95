/*
 * Gives main cameras their common ground: two subscriptions at the start, a ray through the middle
 * of the screen, and a level root object shared by the client. PointFromCamera casts whatever
 * GetRay returns, so a class that overrides the ray changes the point too. BecomeInstance has to
 * run before the first call of Root if the root is to take over that camera's heading.
 */
#include "world/cameras/CameraBehaviour.h"

#include "core/services/ExtensionsBase.h"
#include "engine/device/Screen.h"
#include "engine/graphics/Camera.h"
#include "engine/objects/Type.h"
#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"
#include "world/cameras/ICameraEffecter.h"

namespace Morvik {

namespace {

// Held by the client, not by a camera, so the static Root can reach both.
struct CameraRoot {
  Link<CameraBehaviour> instance;
  Link<engine::Transform> root;
};

}  // namespace

void CameraBehaviour::WhenStarted() {
  if (!rig) return engine::Log::Error("SET transform!!!", this);
  ExtensionsBase::AddSubscriber(StaticType::Input, this);
  ExtensionsBase::AddSubscriber(StaticType::GameManager, this);
}

ICameraEffecter* CameraBehaviour::Effecter() { return effecter_; }

void CameraBehaviour::SetEffecter(ICameraEffecter* effecter) { effecter_ = effecter; }

engine::Camera* CameraBehaviour::Camera() { return mainCamera; }

engine::Ray CameraBehaviour::GetRay() {
  const auto& screen = engine::Client::Current().Of<engine::Screen>();
  return mainCamera->ScreenToRay(
      {static_cast<float>(screen.width / 2), static_cast<float>(screen.height / 2)});
}

engine::Vector3 CameraBehaviour::PointFromCamera() {
  // A miss gives the origin too, so the point alone doesn't tell whether anything was hit.
  const auto hit = engine::Physics::CastRay(GetRay(), 100, engine::Layers::all);
  return hit ? hit->point : engine::Vector3::Zero();
}

void CameraBehaviour::InitComponents() {
  rig = transform;
  mainCamera = object->GetBelow<engine::Camera>();
}

void CameraBehaviour::BecomeInstance() { engine::Client::Current().Of<CameraRoot>().instance = this; }

engine::Transform* CameraBehaviour::Root() {
  auto& [instance, root] = engine::Client::Current().Of<CameraRoot>();
  // An existing root is returned as it stands; a camera that becomes the instance later doesn't
  // turn it.
  if (root) return root;
  root = engine::SceneObject::Create("Camera Root")->transform;
  if (instance && instance->rig) {
    const engine::Vector3 angles = instance->rig->EulerAngles();
    // Only the pitch is dropped: angles of (60, 45, 0) become (0, 45, 0).
    root->SetEulerAngles({0, angles.y, angles.z});
  }
  return root;
}

void CameraBehaviour::Describe(engine::Type& type) {
  type.Field("transform", &CameraBehaviour::rig);
  type.Field("mainCamera", &CameraBehaviour::mainCamera);
  type.Method("InitComponents", &CameraBehaviour::InitComponents);
}
ENGINE_TYPE(CameraBehaviour)

}  // namespace Morvik
