#include "projects/merge/screens/gains/WindowUnitFreeUpgradeWowDunmarrow.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/values/Clamper.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/merge/data/units/ReferenceUnit.h"
#include "ui/lists/ListItem.h"

namespace Morvik {

void WindowUnitFreeUpgradeWowDunmarrow::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  auto* unit = parameters.Get<ReferenceUnit>();
  if (!unit) return;
  ExtensionMethods::SafeSetText(txtNewUnitName, ExtensionMethods::Translate(unit->Name()));
  ExtensionMethods::SafeSetSprite(imgNewUnitIcon, unit->GetSprite({"slot", "hr"}));
  ListItem::DestroyAll(charDescriptors_);
  const float earning = (*unit->settings)[SettingName::Earning]->current;
  charDescriptors_.push_back(
      ExtensionMethods::Create(UIItemType::ItemEarningViewC, cntCharacterPlacer,
                               {ExtensionMethods::Translate("character_earning"), earning}));
}

void WindowUnitFreeUpgradeWowDunmarrow::Describe(engine::Type& type) {
  type.Field("txtNewUnitName", &WindowUnitFreeUpgradeWowDunmarrow::txtNewUnitName);
  type.Field("imgNewUnitIcon", &WindowUnitFreeUpgradeWowDunmarrow::imgNewUnitIcon);
  type.Field("cntCharacterPlacer", &WindowUnitFreeUpgradeWowDunmarrow::cntCharacterPlacer);
}
ENGINE_TYPE(WindowUnitFreeUpgradeWowDunmarrow)

}  // namespace Morvik
