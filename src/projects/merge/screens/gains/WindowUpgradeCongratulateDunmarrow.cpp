/*
 * Takes the current grade from the bonus it is given and shows that grade's description and icon.
 */
#include "projects/merge/screens/gains/WindowUpgradeCongratulateDunmarrow.h"

#include "core/helpers/ExtensionMethods.h"
#include "economy/bonuses/DataPermanentBonus.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void WindowUpgradeCongratulateDunmarrow::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  auto* bonus = parameters.Get<DataPermanentBonus>();
  ReferenceBonusGrade* grade = bonus ? bonus->CurrentGrade() : nullptr;
  // Without a bonus, or with one that has no current grade, the text and icon stay unchanged.
  if (!grade) return;
  // The description is used as it comes, without the Translate call that unit names go through.
  ExtensionMethods::SafeSetText(txtUpgradeDescription, grade->Description());
  ExtensionMethods::SafeSetSprite(imgUpgradeIcon, grade->Icon());
}

void WindowUpgradeCongratulateDunmarrow::Describe(engine::Type& type) {
  type.Field("txtUpgradeDescription", &WindowUpgradeCongratulateDunmarrow::txtUpgradeDescription);
  type.Field("imgUpgradeIcon", &WindowUpgradeCongratulateDunmarrow::imgUpgradeIcon);
}
ENGINE_TYPE(WindowUpgradeCongratulateDunmarrow)

}  // namespace Morvik
