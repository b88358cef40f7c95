#pragma once

#include <string>

#include "core/messages/Message.h"
#include "core/messages/Subscriber.h"
#include "projects/skelvane/screens/frame/ReusedItems.h"
#include "projects/skelvane/screens/workshop/DroppedItem.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTView.h"
#include "world/input/IDroppableObject.h"

namespace engine {
class Button;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataAbilityBase;
class ItemInventory;
class SoundGetter;

// Base of the slots that hold one item: a character's, and the workshop's. An item that is dropped on one
// leaves the other slots of its kind, or swaps with the item that was here.
class InventorySlotBase : public ListItem, public virtual IDroppableObject, public Subscriber {
 public:
  // Marks it as a target during a drag. It must lie above `filledPlace`, or the item in there takes the drop.
  Ref<engine::Rectangle> dropPlace;
  Ref<engine::Rectangle> lockedPlace, emptyPlace, filledPlace;
  Ref<engine::TextGraphic> lockedLevelText;
  std::string lvlKey = "label_lvl";
  Ref<engine::Button> slotButton;
  Ref<UTView> view;
  Ref<SoundGetter> soundOnDrop;

  void Reaction(Message message, const Params& parameters) override;
  std::string Description() override;
  // Null while it is empty.
  virtual DataAbilityBase* Item() = 0;
  // Null empties it.
  virtual void SetItem(DataAbilityBase* newAbility) = 0;
  virtual void UpdateSlotState() = 0;
  virtual void OnClickSlot() = 0;
  // For the drop event of its template.
  void OnDrop();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  virtual bool IsInWorkshop() const = 0;
  // Plays the next step of its idle animation when one has ended.
  virtual void OnIdleEnds(UIAnimationEvent event) = 0;
  // After a pause of at least so many seconds, and less than `spread` more.
  void PlayIdle(UIAnimationEvent event, int32_t pause, int32_t spread);
  // Shows the item inside `filledPlace`.
  void ShowItem(DataAbilityBase* item);
  // Takes the item, which the caller has checked.
  void Accept(ItemInventory* dragged);

 private:
  void OnDropped(const DroppedItem& dropped);
  void Check(engine::Faults& faults);

  ReusedItems<ItemInventory> filledItem_{UIItemType::ItemInventory};
};

}  // namespace Morvik
