/*
 * Gives list items their shared view: one set in the data is kept, otherwise the one on the item's
 * object is taken at creation.
 */
#include "screens/wallet/ItemSkelvane.h"

#include "engine/objects/NotImplemented.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/layout/Rectangle.h"

namespace Morvik {

void ItemSkelvane::WhenCreated() {
  ListItem::WhenCreated();
  if (!view) view = object->Get<UTView>();
}

// Falls back to the item's own rectangle when there is no view.
engine::Rectangle* ItemSkelvane::Rect() { return view ? view->Rect() : rectTransform.Get(); }

// An item class that doesn't override this raises an error as soon as its type is asked for.
UIItemType ItemSkelvane::ItemType() { throw engine::NotImplemented("ItemType"); }

void ItemSkelvane::SetIndex(int32_t index) {
  SetID(index);
  if (view) view->index = index;
}

void ItemSkelvane::Describe(engine::Type& type) { type.Field("view", &ItemSkelvane::view); }
ENGINE_TYPE(ItemSkelvane)

}  // namespace Morvik
