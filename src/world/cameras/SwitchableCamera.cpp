/*
 * Passes the camera itself to the switcher, which is looked up afresh at each call. Name casts
 * this object to a component, so a subclass must be one too.
 */
#include "world/cameras/SwitchableCamera.h"

#include "core/services/OptionalServices.h"
#include "engine/scene/SceneObject.h"
#include "world/cameras/ICameraSwitcher.h"

namespace Morvik {

std::string SwitchableCamera::Name() { return As<engine::Component>(AsObject())->object->name; }

void SwitchableCamera::RegisterInSwitcher() {
  if (ICameraSwitcher* switcher = OptionalServices::CameraSwitcher()) switcher->AddCamera(this);
}

void SwitchableCamera::UnRegisterInSwitcher() {
  if (ICameraSwitcher* switcher = OptionalServices::CameraSwitcher()) switcher->RemoveCamera(this);
}

}  // namespace Morvik
