#include "world/cameras/PlainMainCamera.h"

#include "core/messages/Message.h"
#include "engine/graphics/Camera.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

std::string PlainMainCamera::Description() {
  return engine::Text::Format("[{0}] {1}", ObjectType().ShortName(), object->name);
}

void PlainMainCamera::AddSubscriber(ISubscriber* subscriber) {
  if (subscriber) PlainService::AddSubscriber(subscriber);
}

void PlainMainCamera::Activate(bool on) {
  if (engine::Camera* camera = Camera()) camera->SetEnabled(on);
}

void PlainMainCamera::Aim(engine::Transform* eye, int32_t mask) {
  constexpr float reach = 500;
  // For an eye behind the hero the ray begins a little in front of him, so that it doesn't hit his back.
  const engine::Vector3 forward = eye->Forward();
  const engine::Ray ray{eye->Position() - forward * (eye->LocalPosition().z * 1.25f), forward};
  const auto hit = engine::Physics::CastRay(ray, reach, mask);
  pointFromCamera_ = hit ? hit->point : ray.At(reach);
  Event(Message::Aiming, {pointFromCamera_, ray});
}

void PlainMainCamera::WhenDestroyed() {
  UnRegisterInSwitcher();
  PlainService::WhenDestroyed();
}

}  // namespace Morvik
