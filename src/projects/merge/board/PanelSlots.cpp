/*
 * Keeps one view for each slot of the board and spreads the views over rows that fill the root
 * rectangle. A change in the collection leads to UpdateSlots, which drops surplus views, works out
 * a new grid, moves the surviving views into fresh rows and creates the ones still lacking. The
 * other classes reach a view through Dictionary or PlaceOf.
 */
#include "projects/merge/board/PanelSlots.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/layout/Column.h"
#include "projects/merge/board/ItemSlotDunmarrows.h"
#include "projects/merge/board/ItemSlotsRowDunmarrows.h"
#include "projects/merge/data/board/DataSlots.h"

namespace Morvik {

void PanelSlots::WhenStarted() {
  dataSlots_ = GetDatas<DataSlots>(ReferenceType::Slots);
  if (!dataSlots_) return;
  dataSlots_->OnChangedCollection.Add(this, &PanelSlots::UpdateSlots);
  UpdateSlots();
}

void PanelSlots::UpdateSlots() {
  const auto count = static_cast<int32_t>(dataSlots_->Items().size());
  // Only the number of slots matters here: a change inside a slot leaves the grid as it is.
  if (std::ssize(slots_) == count) return;
  while (std::ssize(slots_) > count) {
    slots_.back()->DestroySelf();
    slots_.pop_back();
  }
  // The old rows still hold the views, so they are set aside and destroyed only after the views
  // have moved out. The emptied list also lets CreateRow count its layers from the start again.
  std::vector<Ref<ItemSlotsRowDunmarrows>> oldRows = std::exchange(slotsRows_, {});

  // A board that can still grow keeps room for one more.
  const int32_t cells = count + (count < dataSlots_->Reference()->maxSlots ? 1 : 0);
  const auto side = static_cast<int32_t>(std::ceil(std::sqrt(static_cast<float>(cells))));
  // Four slots out of fifteen give 5 cells, side 3 and (5 + 2) / 3 = 2 columns, so three rows of
  // two. A full board of 15 gives side 4 and 4 columns.
  const int32_t rows = std::max(side, 1), columns = (cells + rows - 1) / rows;
  const float spacing = verticalLayoutGroup->Spacing();
  const auto share = [spacing](float length, int32_t parts) {
    // Parts have one gap fewer than their number: a length of 320 with spacing 10 and 3 parts
    // gives (320 - 20) / 3 = 100. Fractions are cut off, so the cells don't outgrow the length.
    return static_cast<int32_t>((length - spacing * static_cast<float>(parts - 1)) /
                                static_cast<float>(parts));
  };
  int32_t width = share(root->Width(), columns), height = share(root->Height(), rows);
  constexpr int32_t fewestOblong = 6;
  if (count < fewestOblong) width = height = std::min(width, height);

  // Berths that were there before move with all that is on them, or their crates would fall once more.
  const std::vector<Ref<DataSlot>> slots = dataSlots_->ItemsOf<DataSlot>();
  ItemSlotsRowDunmarrows* row = nullptr;
  for (int32_t i = 0; i < count; i++) {
    if (i % columns == 0) row = CreateRow();
    if (!row) return;
    // Views leave the list only at its end, so view i still belongs to slot i as long as the board
    // shrinks from its end too.
    if (i < std::ssize(slots_)) {
      slots_[i]->MoveTo(row->transform, width, height, row->CanvasLayer());
    } else {
      CreateSlot(row, slots[i], width, height);
    }
  }
  ListItem::DestroyAll(oldRows);
}

ItemSlotsRowDunmarrows* PanelSlots::CreateRow() {
  constexpr int32_t firstLayer = 2;
  // Taken before the row is added, so the first row gets layer 2, the second 3.
  const auto layer = static_cast<int32_t>(slotsRows_.size()) + firstLayer;
  slotsRows_.push_back(
      ExtensionMethods::Create<ItemSlotsRowDunmarrows>(UIItemType::ItemSlotsRow, root, {layer}));
  return slotsRows_.back();
}

void PanelSlots::CreateSlot(ItemSlotsRowDunmarrows* row, DataSlot* slot, int32_t width, int32_t height) {
  slots_.push_back(ExtensionMethods::Create<ItemSlotDunmarrows>(UIItemType::ItemSlot, row->transform,
                                                                {slot, width, height, row->CanvasLayer()}));
}

const engine::Map<Ref<DataSlot>, Ref<ItemSlotDunmarrows>>& PanelSlots::Dictionary() {
  // Filled anew on each call, so views created since the last one are found as well.
  for (ItemSlotDunmarrows* slot : slots_) {
    if (slot) dictionary_.set(slot->DataSlot(), slot);
  }
  return dictionary_;
}

engine::Transform* PanelSlots::PlaceOf(DataSlot* slot) {
  const Ref<ItemSlotDunmarrows>* view = slot ? Dictionary().find(slot) : nullptr;
  return view && *view ? (*view)->transform : nullptr;
}

void PanelSlots::Describe(engine::Type& type) {
  type.Field("root", &PanelSlots::root);
  type.Field("verticalLayoutGroup", &PanelSlots::verticalLayoutGroup);
}
ENGINE_TYPE(PanelSlots)

}  // namespace Morvik
