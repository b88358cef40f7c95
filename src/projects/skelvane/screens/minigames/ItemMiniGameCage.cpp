/*
 * Adds a mark to the tap handling of the base. Each Initialize switches it on or off, so a cell
 * that is used again doesn't keep its former state.
 */
#include "projects/skelvane/screens/minigames/ItemMiniGameCage.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"

namespace Morvik {

void ItemMiniGameCage::Initialize(const Params& parameters) {
  ItemMiniGameButton::Initialize(parameters);
  filled = parameters.Get<bool>();
  ExtensionMethods::SafeSetGOstate(icon, filled);
}

void ItemMiniGameCage::Describe(engine::Type& type) { type.Field("icon", &ItemMiniGameCage::icon); }
ENGINE_TYPE(ItemMiniGameCage)

}  // namespace Morvik
