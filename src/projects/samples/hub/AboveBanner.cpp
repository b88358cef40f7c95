/*
 * Shifts its rectangle once, at creation, and only on a mobile device.
 */
#include "projects/samples/hub/AboveBanner.h"

#include "engine/device/Device.h"
#include "engine/objects/Type.h"
#include "engine/ui/layout/Rectangle.h"

namespace Morvik {

void AboveBanner::WhenCreated() {
  constexpr float bannerHeight = 130;
  auto* rectangle = As<engine::Rectangle>(transform);
  if (!rectangle || !engine::Client::Current().Of<engine::Device>().IsMobile()) return;
  // Added to the place given in the scene: a y of 20 becomes 150.
  rectangle->SetAnchoredPosition(rectangle->AnchoredPosition() + engine::Vector2{0, bannerHeight});
}

ENGINE_TYPE(AboveBanner)

}  // namespace Morvik
