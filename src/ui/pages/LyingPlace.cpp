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
  if (isLying) upright_ = {area->AnchoredPosition(), area->SizeDelta(), area->LocalScale().x};
  const Place place =
      isLying ? Place{position, size == engine::Vector2() ? upright_.size : size, scale} : upright_;
  area->SetAnchoredPosition(place.position);
  area->SetSizeDelta(place.size);
  area->SetLocalScale({place.scale, place.scale, 1});
}

void LyingPlace::Describe(engine::Type& type) {
  type.Field("position", &LyingPlace::position);
  type.Field("size", &LyingPlace::size);
  type.Field("scale", &LyingPlace::scale);
}
ENGINE_TYPE(LyingPlace)

}  // namespace Morvik
