#pragma once

#include <vector>

#include "engine/objects/Map.h"
#include "ui/pages/UIBase.h"

namespace engine {
class Column;
}

namespace Morvik {

class DataSlot;
class DataSlots;
class ItemSlotDunmarrows;
class ItemSlotsRowDunmarrows;

// Lays the slots of the board out in rows of equal cells, and anew whenever their number changes.
class PanelSlots : public UIBase {
 public:
  Ref<engine::Rectangle> root;  // shared out among the cells
  Ref<engine::Column> verticalLayoutGroup;

  // The view of each slot.
  const engine::Map<Ref<DataSlot>, Ref<ItemSlotDunmarrows>>& Dictionary();
  // That of one slot, or none.
  engine::Transform* PlaceOf(DataSlot* slot);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void UpdateSlots();
  ItemSlotsRowDunmarrows* CreateRow();
  void CreateSlot(ItemSlotsRowDunmarrows* row, DataSlot* slot, int32_t width, int32_t height);

  Link<DataSlots> dataSlots_;
  std::vector<Ref<ItemSlotsRowDunmarrows>> slotsRows_;
  std::vector<Ref<ItemSlotDunmarrows>> slots_;  // in the order of the board
  engine::Map<Ref<DataSlot>, Ref<ItemSlotDunmarrows>> dictionary_;
};

}  // namespace Morvik
