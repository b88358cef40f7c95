/*
 * Swaps the transform's placement with the one in its own fields when the screen turns between
 * upright and wide. The fields then hold the placement just left, so the next turn brings it back.
 */
#include "projects/samples/arena/UprightPlace.h"

#include <utility>

#include "engine/device/Screen.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/layout/Rectangle.h"

namespace Morvik::Samples {

void UprightPlace::EachFrame() {
  const auto& screen = engine::Client::Current().Of<engine::Screen>();
  // Without this return each frame would swap again. A square screen counts as wide.
  if (isUpright_ == (screen.height > screen.width)) return;
  isUpright_ = !isUpright_;
  if (auto* rectangle = As<engine::Rectangle>(transform)) {
    const engine::Vector2 next = std::exchange(anchor, rectangle->AnchorMin());
    // Only one anchor is stored and used for both corners, so the rectangle is pinned to a point.
    rectangle->SetAnchors(next, next);
    rectangle->SetAnchoredPosition3D(std::exchange(position, rectangle->AnchoredPosition3D()));
  } else {
    transform->SetLocalPosition(std::exchange(position, transform->LocalPosition()));
  }
  transform->SetLocalRotation(std::exchange(rotation, transform->LocalRotation()));
}

void UprightPlace::Describe(engine::Type& type) {
  type.Field("position", &UprightPlace::position);
  type.Field("rotation", &UprightPlace::rotation);
  type.Field("anchor", &UprightPlace::anchor);
}
ENGINE_TYPE(UprightPlace)

}  // namespace Morvik::Samples
