/*
 * Shows the request to update above its siblings and opens the store address that fits the
 * platform. Its object stays active when it closes, so AnimationClose makes it invisible and lets
 * clicks through, and AfterShow has to make it take clicks again.
 */
#include "screens/start/WindowNewUpdate.h"

#include "engine/device/Device.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/widgets/Button.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowNewUpdate::WhenCreated() {
  Window::WhenCreated();
  UTExtensions::SafeSetComplete(buttonUrl, this, &WindowNewUpdate::OpenStore);
}

void WindowNewUpdate::OpenStore() {
  auto& device = engine::Client::Current().Of<engine::Device>();
  device.OpenAddress(device.platform == engine::Platform::Android ? playGoogleUrl : iTunesUrl);
}

void WindowNewUpdate::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  transform->SetSiblingIndex(INT32_MAX);  // on top
  if (canvasGroup) canvasGroup->blocksPointer = true;
}

void WindowNewUpdate::AnimationClose() {
  // Doesn't call the base. lastIsClose keeps the end of an animation that wasn't a closing one
  // from hiding the page.
  if (!canvasGroup || !lastIsClose) return;
  canvasGroup->alpha = 0;
  canvasGroup->blocksPointer = false;  // or it would take all clicks unseen
}

void WindowNewUpdate::Describe(engine::Type& type) {
  type.Field("buttonUrl", &WindowNewUpdate::buttonUrl);
  type.Field("playGoogleUrl", &WindowNewUpdate::playGoogleUrl);
  type.Field("iTunesUrl", &WindowNewUpdate::iTunesUrl);
  type.Field("view", &WindowNewUpdate::view);
}
ENGINE_TYPE(WindowNewUpdate)

}  // namespace Morvik
