#pragma once

#include <string>

#include "projects/skelvane/screens/workshop/InventorySlotBase.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"

namespace Morvik {

class DataAbilityBase;
class DataInventorySlot;
class DataUnitSkelvane;
class IDraggableObject;

// A slot for an item that a character takes into a match.
class ItemInventorySlot : public InventorySlotBase {
 public:
  // What the player is told of a locked slot. {0} in the message is the level that unlocks it.
  std::string requireCaptionKey = "caption_inventory_slot", requireLevelKey = "label_require_slot";
  std::string requireButtonLabel = "caption_ok";

  // Takes the slot's record, the character and an index.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemInventorySlot; }
  DataAbilityBase* Item() override;
  void SetItem(DataAbilityBase* newAbility) override;
  // An item that is used up leaves the slot.
  void UpdateSlotState() override;
  void OnClickSlot() override;
  void OnDropObject(IDraggableObject* draggableObject) override;

  static void Describe(engine::Type& type);

 protected:
  bool IsInWorkshop() const override { return false; }
  void OnIdleEnds(UIAnimationEvent event) override;

 private:
  bool IsUnlocked();
  void WarnLocked();

  Link<DataInventorySlot> slot_;
  Link<DataUnitSkelvane> unit_;
};

// A slot that ignores clicks.
class ItemInventoryStorageSlot : public ItemInventorySlot {
 public:
  UIItemType ItemType() override { return UIItemType::ItemInventoryStorageSlot; }
  void OnClickSlot() override {}
};

}  // namespace Morvik
