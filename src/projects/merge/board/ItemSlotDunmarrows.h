#pragma once

#include "ui/lists/ListItem.h"
#include "world/input/IDroppableObject.h"

namespace engine {
class Button;
class Group;
class Image;
class LayoutSize;
}  // namespace engine

namespace Morvik {

class DataSlot;
class ItemUnitDunmarrows;

// A berth of the board, with the view of its unit. A unit that is dropped on an empty one moves there.
class ItemSlotDunmarrows : public ListItem, public virtual IDroppableObject {
 public:
  Ref<engine::LayoutSize> layoutElement;
  Ref<engine::Image> normalSlot;
  Ref<engine::Image> addSlot;  // of a berth that isn't built yet; no slot of the board shows it
  Ref<engine::Transform> unitRoot;
  int32_t soundPutUnitToSlot = 13;
  Ref<engine::Group> canvasGroup;
  Ref<engine::Button> button;
  int32_t canvasLayer = 2;  // the drawing order for its unit

  // Takes the slot, then width, height and drawing order.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemSlot; }
  Morvik::DataSlot* DataSlot() const { return dataSlot_; }
  ItemUnitDunmarrows* Unit() const;
  void MoveTo(engine::Transform* row, int32_t width, int32_t height, int32_t layer);
  void DestroySelf() override;

  // For the pointer events of its template.
  void OnDrop();
  void OnDropObject(IDraggableObject* draggableObject) override;

  static void Describe(engine::Type& type);

 private:
  void OnChangeItem();
  void ShowUnit();

  Ref<Morvik::DataSlot> dataSlot_;
  Ref<ItemUnitDunmarrows> unit_;
};

}  // namespace Morvik
