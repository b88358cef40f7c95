#pragma once

#include <cstdint>
#include <string>

namespace Morvik {

class IEntitiesContainer;
class IProfile;
class IShopEntity;
class IStackController;

// What the windows of a shooter's shop all ask for. Each service is none in a game without it.
class ShopServices {
 public:
  static IEntitiesContainer* Catalogue();
  static IProfile* Profile();
  static IStackController* Stack();

  // Stands for an empty slot, in the stack and in the catalogue.
  static constexpr int32_t nothing = -1;
  static int32_t IdOf(IShopEntity* entry);
  // The resource path of an entry's or a weapon's picture.
  static std::string Picture(const std::string& icon) { return "Textures/ShopItems/" + icon; }
  static std::string Picture(IShopEntity* entry);
};

}  // namespace Morvik
