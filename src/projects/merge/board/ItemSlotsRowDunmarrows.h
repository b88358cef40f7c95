#pragma once

#include "ui/lists/ListItem.h"

namespace engine {
class Canvas;
}

namespace Morvik {

// A row of berths. It has a drawing order of its own, so that the ships of lower rows stand before the
// others.
class ItemSlotsRowDunmarrows : public ListItem {
 public:
  Ref<engine::Canvas> canvas;

  // Takes the drawing order.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemSlotsRow; }
  int32_t CanvasLayer() const;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
