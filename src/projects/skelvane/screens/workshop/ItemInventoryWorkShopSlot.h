#pragma once

#include <string>

#include "projects/skelvane/screens/workshop/InventorySlotBase.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"

namespace engine {
class Image;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ColorGetter;
class DataAbilityBase;
class DataWorkshopSlot;
class IDraggableObject;

// A slot of the workshop. An item that is dropped on it is produced there, after a question if
// unfinished work would be lost. A click opens its panel.
class ItemInventoryWorkShopSlot : public InventorySlotBase {
 public:
  Ref<engine::Rectangle> buyPlace;          // until it is built
  Ref<engine::Rectangle> upgradeLabel;      // on an empty slot that has a further grade
  Ref<engine::Rectangle> upgradePlace;      // during an upgrade
  Ref<engine::Image> imageBG, imageBorder;  // coloured by its state
  Ref<ColorGetter> colorLockedBG, colorLockedBorder, colorOpenBG, colorOpenBorder;
  Ref<ColorGetter> colorEmptyBG, colorEmptyBorder, colorFilledBG, colorFilledBorder;
  Ref<ColorGetter> colorUpgradeBG, colorUpgradeBorder;
  Ref<engine::TextGraphic> textProcessingAmount;  // the finished pieces
  Ref<engine::TextGraphic> textProcessingLeft;    // the time until the next one
  Ref<engine::TextGraphic> textUpgradeTimeLeft;
  std::string readyKey = "label_ready";  // once it is full

  // Takes the slot's record and an index.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemInventoryWorkshopSlot; }
  DataWorkshopSlot* Data() const;
  DataAbilityBase* Item() override;
  // Collects the finished pieces first.
  void SetItem(DataAbilityBase* newAbility) override;
  void UpdateSlotState() override;
  void OnClickSlot() override;
  void OnDropObject(IDraggableObject* draggableObject) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  bool IsInWorkshop() const override { return true; }
  void OnIdleEnds(UIAnimationEvent event) override;

 private:
  enum class State { Locked, NotBuilt, Empty, Producing, Upgrading };

  State CurrentState();
  bool CanAccept(ItemInventory* dragged);
  DataAbilityBase* WorkLostFor(DataAbilityBase* item);
  void AskBeforeLosing(DataAbilityBase* unfinished, ItemInventory* dragged);
  void UpdateColors(State state);
  void UpdateTexts();
  Routine Tick();

  Link<DataWorkshopSlot> data_;
};

}  // namespace Morvik
