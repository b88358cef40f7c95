/*
 * Plays Custom1 on the item's view when Initialize gets false. With true it does nothing, since
 * the authored look already fits.
 */
#include "projects/skelvane/screens/minigames/ItemMiniGameCageUpgrade.h"

#include "engine/objects/Type.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemMiniGameCageUpgrade::Initialize(const Params& parameters) {
  if (!parameters.Get<bool>()) UTExtensions::SafeAnimate(view, UIAnimationEvent::Custom1);
}

void ItemMiniGameCageUpgrade::Describe(engine::Type&) {}
ENGINE_TYPE(ItemMiniGameCageUpgrade)

}  // namespace Morvik
