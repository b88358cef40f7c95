/*
 * Registers the icon and the name of the weapon panel with the engine's type system, under the
 * names given here.
 */
#include "projects/minor/krv/screens/PanelWeaponKRV.h"

#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik::UI::KRV {

void PanelWeaponKRV::Describe(engine::Type& type) {
  type.Field("weaponIcon", &PanelWeaponKRV::weaponIcon);
  type.Field("weaponName", &PanelWeaponKRV::weaponName);
}
ENGINE_TYPE(PanelWeaponKRV)

}  // namespace Morvik::UI::KRV
