/*
 * Switches its object's camera component on and off, adding one at the first call if needed, and
 * logs when the behaviour itself is disabled.
 */
#include "world/cameras/SimpleCamera.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/graphics/Camera.h"
#include "engine/objects/Type.h"

namespace Morvik {

engine::Camera* SimpleCamera::Camera() { return ExtensionMethods::GetOrAdd<engine::Camera>(object); }

void SimpleCamera::Activate(bool on) { Camera()->SetEnabled(on); }

void SimpleCamera::WhenDisabled() { engine::Log::Info("Camera " + object->name + " disabled!", this); }

ENGINE_TYPE(SimpleCamera)

}  // namespace Morvik
