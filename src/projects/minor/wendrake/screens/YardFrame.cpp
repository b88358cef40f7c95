/*
 * Fits a camera's viewport to this rectangle in each frame, so it follows a moved layout or a
 * resized screen. The corners are rounded to pixels and then divided by the screen's size.
 */
#include "projects/minor/wendrake/screens/YardFrame.h"

#include "engine/device/Screen.h"
#include "engine/graphics/Camera.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/layout/Rectangle.h"

namespace Morvik::WENDRAKE {

void YardFrame::EachFrame() {
  engine::Client& client = engine::Client::Current();
  // Searches again in each frame until the camera is found, so its object may appear later than
  // this one.
  if (!camera_) {
    engine::SceneObject* found = client.scenes.Find(view);
    if (found) camera_ = found->Get<engine::Camera>();
  }
  if (!camera_) return;
  const auto corners = As<engine::Rectangle>(transform)->WorldCorners();
  // On whole pixels: with an edge amid a pixel, that one is cleared, and nothing is drawn there.
  auto whole = [](const engine::Vector3& corner) {
    return engine::Vector2{engine::Maths::Round(corner.x), engine::Maths::Round(corner.y)};
  };
  // The size comes from two rounded corners, so the far edge is whole too: 10.4 to 50.6 gives 10
  // and 41, on a screen 100 wide 0.1 and 0.41.
  const engine::Vector2 screen = client.Of<engine::Screen>().Size(), from = whole(corners[0]),
                        size = whole(corners[2]) - from;
  camera_->viewport = {from.x / screen.x, from.y / screen.y, size.x / screen.x, size.y / screen.y};
}

void YardFrame::Describe(engine::Type& type) { type.Field("view", &YardFrame::view); }
ENGINE_TYPE(YardFrame)

}  // namespace Morvik::WENDRAKE
