#pragma once

#include <string>
#include <vector>

#include "core/messages/Message.h"
#include "data/references/ReferenceGetter.h"
#include "projects/skelvane/screens/frame/ReusedItems.h"
#include "projects/skelvane/screens/frame/TopmostEscape.h"
#include "projects/skelvane/screens/frame/WindowSkelvane.h"
#include "ui/lists/UIItemType.h"
#include "world/input/IDroppableObject.h"

namespace engine {
class Button;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataAction;
class DataString;
class DataWorkshopSlots;
class IDraggableObject;
class ItemInventory;
class ItemInventoryGift;
class ItemInventoryWorkShopSlot;
class SoundGetter;

// The workshop: its slots, the blueprints of the chosen side, and a gift.
class WindowWorkshopSkelvane : public WindowSkelvane, public virtual IDroppableObject {
 public:
  Ref<engine::Rectangle> workshopSlotsPlace, blueprintsPlace;
  Ref<engine::TextGraphic> blueprintsCaption;  // says whose they are
  Ref<engine::Rectangle> dropPlace;  // stops the production of an item; its drop event calls OnInventoryDrop
  Ref<SoundGetter> soundOnDrop;
  Ref<engine::Button> toStoreButton;  // collects all finished pieces
  Ref<ItemInventoryGift> itemGift;
  std::vector<ReferenceGetter> giftsData;  // the actions from which the gift is drawn
  ReferenceGetter stringsLastGiftId;       // remembers it between sessions

  void Reaction(Message message, const Params& parameters) override;
  // Opens the panel of the blueprint after this one, or before it.
  void CallNextBlueprint(const std::string& blueprintId, bool reverce);
  void OnInventoryDrop();
  void OnDropObject(IDraggableObject* draggableObject) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;
  void AfterShow(const Params& parameters) override;

 private:
  DataWorkshopSlots* Workshop();
  void UpdateStorageItems();
  void UpdateWorkshopSlots();
  void UpdateStoreButton();
  Routine WatchProduction();
  void OnStoreClick();
  DataString* LastGiftId();
  DataAction* ChooseGift();
  void UpdateGiftItem();
  void OnGiftPanelHidden();

  Link<DataWorkshopSlots> workshop_;
  ReusedItems<ItemInventoryWorkShopSlot> slots_{UIItemType::ItemInventoryWorkshopSlot};
  ReusedItems<ItemInventory> blueprints_{UIItemType::ItemInventory};
  bool isUpdatingSlots_ = false;
  Routine watching_;
  Link<DataAction> gift_;
  bool lastState_ = false;  // the gift was ready when it was last shown
  TopmostEscape escape_;
};

}  // namespace Morvik
