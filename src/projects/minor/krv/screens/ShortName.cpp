/*
 * Translates a weapon's name and cuts it before the first space followed by an opening angle
 * bracket; without these it stays whole.
 */
#include "projects/minor/krv/screens/ShortName.h"

#include "combat/weapons/DataWeapon.h"
#include "core/helpers/ExtensionMethods.h"

namespace Morvik::UI::KRV {

std::string ShortName(DataWeapon* weapon) {
  const std::string name = ExtensionMethods::Translate(weapon->Reference()->GetString({"name"}));
  return name.substr(0, name.find(" <"));
}

}  // namespace Morvik::UI::KRV
