/*
 * Joins ListItem with the IItemCustomizationSlot interface, so that whoever holds the row can
 * refresh it through UpdateInfo without knowing this class.
 */
#pragma once

#include <cstdint>

#include "screens/menus/IItemCustomizationSlot.h"
#include "ui/lists/ListItem.h"

namespace engine {
class Button;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ICustomizationSlot;

// Steps through the parts for one region of the hero.
class ItemCustomizationSlot : public ListItem, public virtual IItemCustomizationSlot {
 public:
  Ref<engine::TextGraphic> currentItem;
  Ref<engine::Button> nextButton;
  Ref<engine::Button> previousButton;

  // [slot]
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemCustomizationSlot; }
  void UpdateInfo() override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;

 private:
  void Step(int32_t direction);

  // Empty until Initialize; both the buttons and the name shown go through it.
  Ref<ICustomizationSlot> slot_;
};

}  // namespace Morvik
