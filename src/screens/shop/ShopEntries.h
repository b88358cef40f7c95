#pragma once

#include <cstdint>
#include <string>

namespace Morvik {

class IShopEntity;

// What the windows of a shooter's shop all ask about its entries.
class ShopEntries {
 public:
  // Stands for an empty slot, in the stack and in the catalogue.
  static constexpr int32_t nothing = -1;
  static int32_t IdOf(IShopEntity* entry);
  // The resource path of an entry's or a weapon's picture.
  static std::string Picture(const std::string& icon) { return "Textures/ShopItems/" + icon; }
  static std::string Picture(IShopEntity* entry);
};

}  // namespace Morvik
