/*
 * Keeps a list of skins and the details of one skin in step. The start fills both parts and only
 * then subscribes to UI messages; from there Reaction redraws the list when the language changes
 * and passes a clicked skin to the details.
 */
#include "projects/hero/screens/skins/LayoutInventory.h"

#include "engine/objects/Type.h"
#include "projects/hero/data/skins/DataUnitHero.h"
#include "projects/hero/screens/HeroScreens.h"
#include "projects/hero/screens/skins/ItemUnitInfo.h"
#include "projects/hero/screens/skins/ItemUnitListInfo.h"

namespace Morvik {

void LayoutInventory::WhenStarted() {
  unitListInfo->Initialize({});
  if (DataUnitsHero* units = HeroScreens::Units()) unitInfo->UpdateItem(units->Current());
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
}

// ItemClick is also sent for things other than skins, such as tower grades, so a click without a
// DataUnitHero leaves the details as they were.
void LayoutInventory::Reaction(Message message, const Params& parameters) {
  if (message == Message::TranslateAll) unitListInfo->UpdateData();
  if (message != Message::ItemClick) return;
  if (auto* skin = parameters.Get<DataUnitHero>()) unitInfo->UpdateItem(skin);
}

void LayoutInventory::Describe(engine::Type& type) {
  type.Field("unitInfo", &LayoutInventory::unitInfo);
  type.Field("unitListInfo", &LayoutInventory::unitListInfo);
}
ENGINE_TYPE(LayoutInventory)
ENGINE_TYPE(LayoutLandscapeInventory)
ENGINE_TYPE(LayoutPortraitInventory)

}  // namespace Morvik
