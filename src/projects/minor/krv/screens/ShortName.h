#pragma once

#include <string>

namespace Morvik {
class DataWeapon;
}

namespace Morvik::UI::KRV {

// In the player's language, without what the shop says about the weapon.
std::string ShortName(DataWeapon* weapon);

}  // namespace Morvik::UI::KRV
