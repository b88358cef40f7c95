#include "ui/pages/ShapedPlace.h"

#include <utility>

#include "engine/device/Screen.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/layout/Rectangle.h"

namespace Morvik {

void ShapedPlace::EachFrame() {
  const auto& screen = engine::Client::Current().Of<engine::Screen>();
  const bool isThere = IsFor(screen.width > screen.height);
  if (std::exchange(isThere_, isThere) == isThere) return;
  auto* area = As<engine::Rectangle>(transform);
  if (isThere) {
    usual_ = {area->AnchoredPosition(), area->SizeDelta(), area->AnchorMin(), area->AnchorMax(),
              area->LocalScale().x};
  }
  Place place = usual_;
  if (isThere) {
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

void ShapedPlace::Describe(engine::Type& type) {
  type.Field("position", &ShapedPlace::position);
  type.Field("size", &ShapedPlace::size);
  type.Field("anchor", &ShapedPlace::anchor);
  type.Field("scale", &ShapedPlace::scale);
}
ENGINE_TYPE(ShapedPlace)

}  // namespace Morvik
