/*
 * Checks in each frame whether a screenshot is asked for, by a key or by touches, and if so has
 * the drawing device capture one into a PNG file. The folder is made first, and a failure there is
 * logged and ends the attempt.
 */
#include "core/debug/ScreenshotMaker.h"

#include <algorithm>
#include <filesystem>

#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/drawing/Drawing.h"
#include "engine/files/FileSystem.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"

namespace Morvik {

using engine::Client;

void ScreenshotMaker::EachFrame() {
  if (IsAskedFor()) Take();
}

bool ScreenshotMaker::IsAskedFor() const {
  const auto& input = Client::Current().Of<engine::Input>();
  // Anything but a mobile device uses the key alone; its touches are not looked at.
  if (!Client::Current().Of<engine::Device>().IsMobile()) return input.WasPressed(keyCode);
  // One touch must have begun in this very frame. Without that, fingers resting on the screen
  // would ask for a picture in every frame.
  return std::ssize(input.Touches()) == touchesCount &&
         std::ranges::count(input.Touches(), engine::TouchPhase::Began, &engine::Touch::phase) > 0;
}

void ScreenshotMaker::Take() {
  Client& client = Client::Current();
  const bool isEditor = client.Of<engine::Device>().isEditor;
  // In the editor the pictures go beside the content folder, not into it.
  const std::string root = isEditor ? client.settings.contentFolder + "/.." : client.settings.dataFolder;
  if (root.empty()) return;  // this client keeps nothing
  path = std::filesystem::absolute(root).string() + "/Screenshots/";
  if (engine::FileResult made = engine::FileSystem::MakeFolder(path); !made) {
    return engine::Log::Error(made.Message());
  }
  // The device's clock, which goes on in a paused game: each picture gets a name of its own.
  const std::string file = engine::Text::Format("{0}Screen_{1}.png", path, client.clock.Utc());
  client.Of<engine::Drawing>().Capture(file);
  engine::Log::Info(engine::Text::Format("Screenshot saved: {0}", file));
}

void ScreenshotMaker::Describe(engine::Type& type) {
  type.Field("keyCode", &ScreenshotMaker::keyCode);
  type.Field("touchesCount", &ScreenshotMaker::touchesCount);
}

ENGINE_TYPE(ScreenshotMaker)

}  // namespace Morvik
