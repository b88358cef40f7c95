#pragma once

#include <string>
#include <vector>

#include "engine/maths/Color.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UTView.h"
#include "world/input/DraggableObjectType.h"
#include "world/input/IDraggableObject.h"
#include "world/input/IDroppableObject.h"

namespace engine {
class Button;
class Group;
class Image;
class Rectangle;
class Sprite;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataAbilityBase;
class InventorySlotBase;
class SoundGetter;

// One of the player's items, which he can drag: in a storage list, as a blueprint in the workshop, or linked,
// as the copy inside a slot.
class ItemInventory : public ListItem, public virtual IDraggableObject, public virtual IDroppableObject {
 public:
  Ref<engine::Image> icon;
  Ref<engine::Image> iconFiller;  // over a blueprint, filled by its cards
  Ref<engine::Image> itemBG;      // a blueprint that isn't opened yet has the first sprite and colour
  Ref<engine::Sprite> blueprintBack, commonBack;
  engine::Color blueprintColorBG = engine::Color::White();
  engine::Color commonColorBG{0, 0, 1, 1};
  Ref<engine::Rectangle> amountPlace, blueprintPlace;
  Ref<engine::TextGraphic> textAmount, textBlueprintsAmount, blueprintName;
  Ref<engine::Rectangle> lockPlace;    // on a blueprint that isn't opened yet, and can't be dragged
  Ref<engine::Rectangle> enoughPlace;  // when the player has all cards for the next grade
  Ref<engine::Button> button;
  Ref<UTView> view;
  Ref<engine::Rectangle> descriptor;
  Ref<engine::TextGraphic> descriptionHeader, descriptionText;
  float descriptionsTxtTimeCoef = 0.1f;  // seconds for each character
  Ref<engine::Group> alpha;
  float dragAlpha = 0.3f;
  Ref<SoundGetter> startDragSound, dropSound;
  // What the player is told when he drags a blueprint that isn't opened yet.
  std::string requireCaptionKey = "caption_buy_require", requireMessageKey = "message_buy_require";
  std::string requireButtonLabelKey = "caption_ok";

  // The items that a side can produce and pack. Those that are only found in a match aren't drawn.
  static std::vector<Ref<DataAbilityBase>> ItemsOfTeam(int64_t team);
  // "4/10", or "Max" at the last grade.
  static std::string CardsText(DataAbilityBase* item);
  // How much of the next grade's cards the player has; 1 at the last grade.
  static float CardsShare(DataAbilityBase* item);

  // Takes the record, an index, whether it is linked and whether it is a blueprint.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemInventory; }
  void UpdateItem(DataAbilityBase* data, bool isLink, bool isBlueprint);
  DataAbilityBase* Data() const;
  bool IsLink() const { return isLink_; }
  bool IsBlueprint() const { return isBlueprint_; }
  // The slot that shows it, of a character or of the workshop.
  InventorySlotBase* Slot() const;
  void SetSlot(InventorySlotBase* slot);

  // For the pointer events of its template.
  void OnStartDrag();
  void OnEndDrag();
  void OnDrop();

  std::string Icon() override { return iconPath_; }
  engine::Sprite* Sprite() override;
  DraggableObjectType Type() override { return DraggableObjectType::Item; }
  void OnStartDragObject() override;
  void OnEndDragObject() override;
  // Only the item in a workshop slot takes a drop.
  void OnDropObject(IDraggableObject* draggableObject) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDisabled() override;

 private:
  bool IsUnopenedBlueprint() const;
  void UpdateItemState();
  void OnClickButtonAbility();
  void OnPressed();
  Routine ShowDescriptor();
  void HideDescriptor();

  Ref<DataAbilityBase> data_;
  std::string iconPath_;
  bool isLink_ = false, isBlueprint_ = false;
  Link<InventorySlotBase> slot_;
  Routine describing_;
};

}  // namespace Morvik
