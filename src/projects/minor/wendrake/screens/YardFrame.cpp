#include "projects/minor/wendrake/screens/YardFrame.h"

#include "engine/device/Screen.h"
#include "engine/graphics/Camera.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/layout/Rectangle.h"

namespace Morvik::WENDRAKE {

void YardFrame::EachFrame() {
  engine::Client& client = engine::Client::Current();
  if (!camera_) {
    engine::SceneObject* found = client.scenes.Find(view);
    if (found) camera_ = found->Get<engine::Camera>();
  }
  if (!camera_) return;
  const auto corners = As<engine::Rectangle>(transform)->WorldCorners();
  const engine::Vector2 screen = client.Of<engine::Screen>().Size(), from = corners[0].XY(),
                        size = corners[2].XY() - from;
  camera_->viewport = {from.x / screen.x, from.y / screen.y, size.x / screen.x, size.y / screen.y};
}

void YardFrame::Describe(engine::Type& type) { type.Field("view", &YardFrame::view); }
ENGINE_TYPE(YardFrame)

}  // namespace Morvik::WENDRAKE
