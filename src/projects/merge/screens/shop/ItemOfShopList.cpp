/*
 * Switches an item by comparing its vertical extent with the view's in world space; edges that
 * just touch count as overlap.
 */
#include "projects/merge/screens/shop/ItemOfShopList.h"

namespace Morvik {

void ItemOfShopList::SetVisibleInRect(engine::Rectangle* parentRect) {
  constexpr size_t bottom = 0, top = 1;  // corners on the left side
  const auto view = parentRect->WorldCorners();
  const auto own = rectTransform->WorldCorners();
  object->SetActive(view[bottom].y <= own[top].y && view[top].y >= own[bottom].y);
}

}  // namespace Morvik
