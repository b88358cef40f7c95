#include "ui/lists/ListItem.h"

#include "engine/objects/Type.h"

namespace Morvik {

// Not by `rectTransform`: below a parent that was never shown, an item is initialised before its creation.
void ListItem::PlaceInColumn(int32_t index) {
  auto* own = As<engine::Rectangle>(transform);
  own->SetAnchoredPosition({0, -own->SizeDelta().y * static_cast<float>(index)});
}

void ListItem::PlaceInRow(int32_t index) {
  constexpr float gap = 12;
  auto* own = As<engine::Rectangle>(transform);
  own->SetAnchoredPosition({(own->SizeDelta().x + gap) * static_cast<float>(index), 0});
}

int32_t ListItem::InstanceId() {
  struct Issued {
    int32_t last = 0;
  };
  if (instanceId_ == 0) instanceId_ = ++engine::Client::Current().Of<Issued>().last;
  return instanceId_;
}

ENGINE_TYPE(ListItem)

}  // namespace Morvik
