/*
 * Lets the first finger on the screen turn the object sideways, and falls back to the steady spin
 * of its base when there is none.
 */
#include "combat/scenery/ObjectRotationByInput.h"

#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/maths/Vector2.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void ObjectRotationByInput::WhenStarted() {
  const engine::Vector2 screen = engine::Client::Current().Of<engine::Screen>().Size();
  // On a screen of 1080 by 1920 pixels this covers y from 960 to 1920. It is measured once, at the
  // start.
  rectInput = {0, screen.y / 2, screen.x, screen.y / 2};
}

void ObjectRotationByInput::EachFrame() {
  engine::Client& client = engine::Client::Current();
  const auto& touches = client.Of<engine::Input>().Touches();
  if (touches.empty()) return ObjectRotation::EachFrame();
  // A finger outside the area still stops the spin, but turns nothing. At speed 5, 10 pixels in a
  // frame of 0.02 seconds turn it by 1 degree.
  if (rectInput.Contains(touches[0].position))
    transform->Turn({0, rotationSpeed * client.clock.Delta() * touches[0].delta.x, 0});
}

void ObjectRotationByInput::Describe(engine::Type& type) {
  type.Field("rotationSpeed", &ObjectRotationByInput::rotationSpeed);
}
ENGINE_TYPE(ObjectRotationByInput)

}  // namespace Morvik
