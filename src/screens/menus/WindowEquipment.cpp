/*
 * Builds one row for each slot in an ItemsInited message and can dress all slots at random. The
 * rows and the random button work on the same slots, so after a draw the rows need only be told to
 * read them again. The skin selector is subscribed in Init, ahead of its own start.
 */
#include "screens/menus/WindowEquipment.h"

#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/widgets/Button.h"
#include "screens/menus/IItemCustomizationSlot.h"
#include "screens/menus/SkinSelector.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "units/looks/ICustomizationSlot.h"

namespace Morvik {

void WindowEquipment::Init() {
  Window::Init();
  if (randomButton) randomButton->clicked.Add(this, &WindowEquipment::OnRandomClick);
  if (!skinSelector) return;
  // It starts only when the window first opens, long after the skin was announced.
  ExtensionsBase::AddSubscriber(StaticType::UI, skinSelector);
  engine::Log::Info("Add Skin Selector", this);
}

void WindowEquipment::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  // Without a parent for the rows the slots are not taken over either, and the random button has
  // nothing to draw for.
  if (message != Message::ItemsInited || !rowsParent) return;
  slots_ = parameters.Get<std::vector<Ref<ICustomizationSlot>>>();
  ListItem::DestroyAll(rows_);
  for (ICustomizationSlot* slot : slots_) {
    rows_.push_back(ExtensionMethods::Create<IItemCustomizationSlot>(UIItemType::ItemCustomizationSlot,
                                                                     rowsParent, {slot}));
  }
}

void WindowEquipment::OnRandomClick() {
  const auto look = [&] {
    std::vector<ICustomizationItem*> items;
    for (ICustomizationSlot* slot : slots_) items.push_back(slot->CurrentItem());
    return items;
  };
  // Whoever is dressed as before would think that the button does nothing.
  const auto before = look();
  // Draws again only while every slot has the same item as before; one different item is enough to
  // stop. The limit of 10 ends the loop when the slots have nothing else to offer.
  for (int draw = 0; draw < 10 && look() == before; draw++) {
    for (ICustomizationSlot* slot : slots_) slot->Randomize();
  }
  for (IItemCustomizationSlot* row : rows_) {
    if (row) row->UpdateInfo();
  }
}

void WindowEquipment::Describe(engine::Type& type) {
  type.Field("rowsParent", &WindowEquipment::rowsParent);
  type.Field("randomButton", &WindowEquipment::randomButton);
  type.Field("skinSelector", &WindowEquipment::skinSelector);
}
ENGINE_TYPE(WindowEquipment)

}  // namespace Morvik
