/*
 * Registers a character item's two texts and its icon by name, and fills in none of them itself.
 */
#include "projects/skelvane/screens/characters/ItemCharacterViewSkelvane.h"

#include "engine/objects/NotImplemented.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

// Throws whatever the index, so code that places items in a row by Move must not be given this
// one.
void ItemCharacterViewSkelvane::Move(int32_t) {
  throw engine::NotImplemented("ItemCharacterViewSkelvane::Move");
}

void ItemCharacterViewSkelvane::Describe(engine::Type& type) {
  type.Field("nameText", &ItemCharacterViewSkelvane::nameText);
  type.Field("recruitsAmountText", &ItemCharacterViewSkelvane::recruitsAmountText);
  type.Field("icon", &ItemCharacterViewSkelvane::icon);
}
ENGINE_TYPE(ItemCharacterViewSkelvane)

}  // namespace Morvik
