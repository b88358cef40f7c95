#include "ui/pages/LyingPlace.h"

#include <utility>

#include "engine/device/Screen.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/layout/Rectangle.h"

namespace Morvik {

void LyingPlace::EachFrame() {
  const auto& screen = engine::Client::Current().Of<engine::Screen>();
  const bool isLying = screen.width > screen.height;
  if (std::exchange(isLying_, isLying) == isLying) return;
  auto* area = As<engine::Rectangle>(transform);
  if (isLying) {
    upright_ = {area->AnchoredPosition(), area->SizeDelta(), area->AnchorMin(), area->AnchorMax(),
                area->LocalScale().x};
  }
  Place place = upright_;
  if (isLying) {
    place.position = position;
    place.scale = scale;
    if (size != engine::Vector2()) place.size = size;
    if (anchor != engine::Vector2()) place.anchorMin = place.anchorMax = anchor;
  }
  area->SetAnchors(place.anchorMin, place.anchorMax);
  area->SetAnchoredPosition(place.position);
  area->SetSizeDelta(place.size);
  if (scale != 1) area->SetLocalScale({place.scale, place.scale, 1});  // else an animation may change it
}

void LyingPlace::Describe(engine::Type& type) {
  type.Field("position", &LyingPlace::position);
  type.Field("size", &LyingPlace::size);
  type.Field("anchor", &LyingPlace::anchor);
  type.Field("scale", &LyingPlace::scale);
}
ENGINE_TYPE(LyingPlace)

}  // namespace Morvik
