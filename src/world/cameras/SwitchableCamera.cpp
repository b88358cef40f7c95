#include "world/cameras/SwitchableCamera.h"

#include "core/services/ExtensionsBase.h"
#include "engine/scene/SceneObject.h"
#include "world/cameras/ICameraSwitcher.h"

namespace Morvik {

namespace {

ICameraSwitcher* Switcher() {
  return As<ICameraSwitcher>(ExtensionsBase::Instance(StaticType::CameraSwitcher));
}

}  // namespace

std::string SwitchableCamera::Name() { return As<engine::Component>(AsObject())->object->name; }

void SwitchableCamera::RegisterInSwitcher() {
  if (ICameraSwitcher* switcher = Switcher()) switcher->AddCamera(this);
}

void SwitchableCamera::UnRegisterInSwitcher() {
  if (ICameraSwitcher* switcher = Switcher()) switcher->RemoveCamera(this);
}

}  // namespace Morvik
