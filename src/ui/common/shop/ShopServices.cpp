/*
 * Looks up the shop's services by StaticType at each call, and casts them to the interfaces its
 * windows use. It also reads ids and pictures from shop entries.
 */
#include "ui/common/shop/ShopServices.h"

#include "combat/weapons/IStackController.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/profile/IProfile.h"
#include "data/references/IEntity.h"
#include "economy/offers/IShopEntity.h"
#include "world/flow/IEntitiesContainer.h"

namespace Morvik {

IEntitiesContainer* ShopServices::Catalogue() {
  return As<IEntitiesContainer>(ExtensionsBase::Instance(StaticType::Entities));
}

IProfile* ShopServices::Profile() { return As<IProfile>(ExtensionsBase::Instance(StaticType::Profile)); }

IStackController* ShopServices::Stack() {
  return As<IStackController>(ExtensionsBase::Instance(StaticType::StackController));
}

int32_t ShopServices::IdOf(IShopEntity* entry) {
  auto* entity = As<IEntity>(entry);
  // An entry that isn't an IEntity gives -1, like an empty slot.
  return entity ? entity->ID() : nothing;
}

std::string ShopServices::Picture(IShopEntity* entry) {
  auto* entity = As<IEntity>(entry);
  // An icon "axe" gives "Textures/ShopItems/axe"; without an entity the path is empty.
  return entity ? Picture(entity->Icon()) : "";
}

}  // namespace Morvik
