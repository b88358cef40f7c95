#include "screens/shop/WindowGuns.h"

#include "core/helpers/ExtensionMethods.h"
#include "economy/offers/ItemShopType.h"
#include "economy/offers/WeaponSlot.h"
#include "engine/objects/Type.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

void WindowGuns::WhenStarted() {
  Window::WhenStarted();
  if (IsPlaying()) CreateSelectors();
}

void WindowGuns::CreateSelectors() {
  ListItem::DestroyAll(selectors_);
  engine::Transform* parent = selectorsParent ? selectorsParent->transform : transform;
  for (int32_t number = 0; number < slotsCount; number++) {
    selectors_.push_back(ExtensionMethods::Create(UIItemType::ItemWindowSelectItem, parent,
                                                  {number, ItemShopType::ItemPrimary, WeaponSlot::Primary,
                                                   true, true, true, scroller, contentContainer}));
  }
}

void WindowGuns::Describe(engine::Type& type) {
  type.Field("selectorsParent", &WindowGuns::selectorsParent);
  type.Field("slotsCount", &WindowGuns::slotsCount);
  type.Field("scroller", &WindowGuns::scroller);
  type.Field("contentContainer", &WindowGuns::contentContainer);
  type.Method("CloseWindow", &WindowGuns::CloseWindow);
}
ENGINE_TYPE(WindowGuns)

}  // namespace Morvik
