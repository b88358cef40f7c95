/*
 * Ties two buttons and a name to one customization slot. Initialize takes the slot, a click moves
 * it one part on or back through Step, and UpdateInfo then reads the name from the slot again, so
 * no copy of the choice is kept here.
 */
#include "screens/menus/ItemCustomizationSlot.h"

#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "units/looks/ICustomizationItem.h"
#include "units/looks/ICustomizationSlot.h"

namespace Morvik {

void ItemCustomizationSlot::WhenCreated() {
  ListItem::WhenCreated();
  if (nextButton) nextButton->clicked.Add(this, [this] { Step(1); });
  if (previousButton) previousButton->clicked.Add(this, [this] { Step(-1); });
}

void ItemCustomizationSlot::Initialize(const Params& parameters) {
  slot_ = parameters.Get<ICustomizationSlot>();
  UpdateInfo();
}

void ItemCustomizationSlot::UpdateInfo() {
  // If the slot has no current item, the text shown before stays.
  if (currentItem && slot_ && slot_->CurrentItem()) currentItem->SetText(slot_->CurrentItem()->Name());
}

void ItemCustomizationSlot::Step(int32_t direction) {
  // Without a slot a click changes nothing.
  if (slot_) slot_->Next(direction);
  UpdateInfo();
}

void ItemCustomizationSlot::Describe(engine::Type& type) {
  type.Field("currentItem", &ItemCustomizationSlot::currentItem);
  type.Field("nextButton", &ItemCustomizationSlot::nextButton);
  type.Field("previousButton", &ItemCustomizationSlot::previousButton);
}
ENGINE_TYPE(ItemCustomizationSlot)

}  // namespace Morvik
