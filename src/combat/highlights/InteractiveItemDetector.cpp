/*
 * Casts a ray from the camera through the pointer in each frame, and reports the transform of what
 * it hits if that object has an InteractiveItemController. The UI's ViewInteractiveUse message
 * switches the detector on and off.
 */
#include "combat/highlights/InteractiveItemDetector.h"

#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/device/Input.h"
#include "engine/graphics/Camera.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "screens/plates/InteractiveItemController.h"
#include "ui/pages/IUI.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

void InteractiveItemDetector::WhenStarted() {
  if (IStatic* ui = OptionalServices::UI()) AddSubscriber(ui);
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  // It must be subscribed by now: while the object is inactive, Reaction is what wakes it.
  object->SetActive(false);
}

void InteractiveItemDetector::Reaction(Message message, const Params& parameters) {
  if (message == Message::ViewInteractiveUse) object->SetActive(parameters.Get<bool>());
}

void InteractiveItemDetector::EachFrame() {
  auto* main = OptionalServices::MainCamera();
  // Without the main camera service, the first camera in the scenes is used.
  engine::Camera* camera = main ? main->Camera() : engine::Client::Current().scenes.First<engine::Camera>();
  if (!camera) return;
  const engine::Vector2 pointer = engine::Client::Current().Of<engine::Input>().PointerPosition();
  const auto hit = engine::Physics::CastRay(camera->ScreenToRay(pointer));
  // The event repeats in each frame that the pointer stays on the item, and nothing is sent when
  // it leaves.
  if (hit && hit->collider->object->Get<InteractiveItemController>())
    Event(Message::ShowDropedItem, {hit->collider->transform});
}

ENGINE_TYPE(InteractiveItemDetector)

}  // namespace Morvik
