/*
 * Keeps the list of cameras and hands the view from one to the next. Cameras enter through
 * AddCamera, which FindSlots also uses for tagged objects. A key press goes through NextCamera to
 * the switch by index, which settles the wrap, and then to the switch by camera, which turns the
 * old one off before the new one on. Messages only switch the object itself; when it goes off,
 * WhenDisabled returns to the main camera.
 */
#include "world/cameras/CameraSwitcher.h"

#include <algorithm>

#include "core/debug/ColoredDebug.h"
#include "core/helpers/RichColor.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/graphics/Camera.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "world/cameras/SimpleCamera.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik {

using engine::Log;
using engine::Text;

void CameraSwitcher::WhenCreated() {
  // Keeps the topmost object, and so whatever else hangs below it.
  transform->Root()->object->KeepAcrossScenes();
  PlainService::WhenCreated();
}

void CameraSwitcher::WhenStarted() {
  // Nothing here ends these subscriptions when the object goes off, since the Destroy that
  // switches it on has to be heard just then.
  ExtensionsBase::AddSubscriber(StaticType::Input, this);
  ExtensionsBase::AddSubscriber(StaticType::ScenesManager, this);
  FindSlots();
}

void CameraSwitcher::WhenEnabled() { ColoredDebug::Log(object->name + " enable!", this, RichColor::Lime); }

void CameraSwitcher::WhenDisabled() {
  ColoredDebug::Log(object->name + " disable!", this, RichColor::Lime);
  // Without a main camera the current one is still switched off, and none takes its place.
  SwitchCameras(mainCamera_);
}

void CameraSwitcher::Reaction(Message message, const Params& parameters) {
  switch (message) {
    case Message::Button:
      if (parameters.Get<ButtonKey>() != ButtonKey::SwitchCamera) return;
      // Counts the press alone; the release would otherwise step once more.
      if (parameters.Get<ButtonMode>() == ButtonMode::Down) NextCamera(1);
      return;
    case Message::Destroy:
      return object->SetActive(true);
    case Message::LevelLoaded:
      // Comes before the switching off, which turns to the main camera, so that cameras found in
      // the new level are already listed.
      FindSlots();
      return object->SetActive(false);
    case Message::Respawn:
      return object->SetActive(false);
    default:
      return;
  }
}

void CameraSwitcher::FindSlots() {
  for (engine::SceneObject* slot : engine::Client::Current().scenes.FindTagged(slotsTag)) {
    // A camera that is there already keeps its own mask.
    if (!slot->Get<engine::Camera>()) slot->Add<engine::Camera>()->cullingMask = cullingMask;
    // A slot that has its SimpleCamera is passed over, so searching again adds only new ones.
    if (!slot->Get<SimpleCamera>()) AddCamera(slot->Add<SimpleCamera>());
  }
}

int32_t CameraSwitcher::IndexOf(ICamera* camera) const {
  const auto place = std::find(cameras_.begin(), cameras_.end(), Ref<ICamera>(camera));
  return place == cameras_.end() ? -1 : static_cast<int32_t>(place - cameras_.begin());
}

void CameraSwitcher::AddCamera(ICamera* camera) {
  if (IndexOf(camera) < 0) cameras_.push_back(camera);
  // Also done for a camera that is already listed; the main camera added last counts. It is only
  // noted here, not activated.
  if (camera->IsMain()) currentCamera_ = mainCamera_ = camera;
}

void CameraSwitcher::RemoveCamera(ICamera* camera) {
  const Ref<ICamera> leaving = camera;
  std::erase(cameras_, leaving);
  // Left in place, it would be told to deactivate at the next switch, though it has gone from the
  // list.
  if (currentCamera_ == leaving) currentCamera_ = nullptr;
  if (mainCamera_ == leaving) mainCamera_ = nullptr;
}

void CameraSwitcher::NextCamera(int32_t direction) {
  if (!object->IsActive() || cameras_.empty()) return;
  // No current camera, or an unlisted one, gives -1, so a step of 1 begins at the first.
  const int32_t index = IndexOf(currentCamera_);
  Log::Info(Text::Format("Camera current: [{0}] {1}", index, currentCamera_ ? currentCamera_->Name() : ""),
            this);
  SwitchCameras(index + direction);
}

void CameraSwitcher::SwitchCameras(int32_t index) {
  const auto count = static_cast<int32_t>(cameras_.size());
  if (count == 0) return;
  // With four cameras, 4 becomes 0 and -1 becomes 3. Larger steps aren't counted round: 6 becomes
  // 0 as well.
  index = index >= count ? 0 : index < 0 ? count - 1 : index;
  Log::Info(Text::Format("Camera next: [{0}] {1}", index, cameras_[index]->Name()), this);
  SwitchCameras(cameras_[index]);
}

void CameraSwitcher::SwitchCameras(ICamera* camera) {
  if (currentCamera_) {
    Log::Info("Dectivate camera " + currentCamera_->Name(), this);
    // If the same camera is chosen again, it goes off and then on.
    currentCamera_->Activate(false);
  }
  currentCamera_ = camera;
  if (!camera) return;
  Log::Info("Activate camera " + camera->Name(), this);
  camera->Activate(true);
}

void CameraSwitcher::Describe(engine::Type& type) {
  type.Field("slotsTag", &CameraSwitcher::slotsTag);
  type.Field("cullingMask", &CameraSwitcher::cullingMask);
}
ENGINE_TYPE(CameraSwitcher)

}  // namespace Morvik
