/*
 * Puts the shop's selection of resources, filterShops, on the player's panel; without the resource
 * references or a panel it does nothing.
 */
#include "projects/merge/screens/shop/ShopWallet.h"

#include "core/services/ExtensionsBase.h"
#include "economy/resources/ReferenceResources.h"
#include "projects/merge/hud/PanelPlayer.h"

namespace Morvik {

void ShopWallet::Show() {
  auto* resources = ExtensionsBase::GetRefs<ReferenceResources>(ReferenceType::Resources);
  PanelPlayer* panel = PanelPlayer::Instance();
  if (resources && panel) panel->Set(resources->filterShops);
}

}  // namespace Morvik
