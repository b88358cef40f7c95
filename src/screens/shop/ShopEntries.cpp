#include "screens/shop/ShopEntries.h"

#include "data/references/IEntity.h"
#include "economy/offers/IShopEntity.h"
#include "engine/objects/Cast.h"

namespace Morvik {

int32_t ShopEntries::IdOf(IShopEntity* entry) {
  auto* entity = As<IEntity>(entry);
  return entity ? entity->ID() : nothing;
}

std::string ShopEntries::Picture(IShopEntity* entry) {
  auto* entity = As<IEntity>(entry);
  return entity ? Picture(entity->Icon()) : "";
}

}  // namespace Morvik
