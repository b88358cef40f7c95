/*
 * Fills the page that follows an upgrade with the unit's name, icon and one earning row. It
 * receives only the kind of unit, so the record that EarningLine needs is looked up by the kind's
 * id.
 */
#include "projects/merge/screens/gains/WindowUnitFreeUpgradeWowDunmarrow.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/merge/data/units/DataUnitMerge.h"
#include "projects/merge/screens/pieces/EarningLine.h"
#include "projects/merge/screens/shop/ShopWallet.h"
#include "ui/lists/ListItem.h"

namespace Morvik {

void WindowUnitFreeUpgradeWowDunmarrow::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  ShopWallet::Show();
  auto* unit = parameters.Get<ReferenceUnit>();
  // The wallet is already shown at this point; without a kind, the rest keeps what it had.
  if (!unit) return;
  ExtensionMethods::SafeSetText(txtNewUnitName, ExtensionMethods::Translate(unit->Name()));
  ExtensionMethods::SafeSetSprite(imgNewUnitIcon, unit->GetSprite({"slot", "hr"}));
  // Old rows go first, or a second upgrade would add its row below that of the first.
  ListItem::DestroyAll(charDescriptors_);
  auto* record = GetData<DataUnitMerge>(ReferenceType::Units, unit->Id());
  if (!record) return;
  charDescriptors_.push_back(
      ExtensionMethods::Create(UIItemType::ItemEarningViewC, cntCharacterPlacer, EarningLine(record)));
}

void WindowUnitFreeUpgradeWowDunmarrow::Describe(engine::Type& type) {
  type.Field("txtNewUnitName", &WindowUnitFreeUpgradeWowDunmarrow::txtNewUnitName);
  type.Field("imgNewUnitIcon", &WindowUnitFreeUpgradeWowDunmarrow::imgNewUnitIcon);
  type.Field("cntCharacterPlacer", &WindowUnitFreeUpgradeWowDunmarrow::cntCharacterPlacer);
}
ENGINE_TYPE(WindowUnitFreeUpgradeWowDunmarrow)

}  // namespace Morvik
