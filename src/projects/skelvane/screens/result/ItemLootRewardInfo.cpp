/*
 * Shows one loot box by its icon and cost, with a mark that can be switched on. A box given while
 * the item is disabled is remembered but not drawn, and a later UpdateData without an argument
 * draws it. Each redraw takes the mark off, so SetToggle(true) has to come after UpdateData.
 */
#include "projects/skelvane/screens/result/ItemLootRewardInfo.h"

#include "core/helpers/ExtensionMethods.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "media/tweens/TweenExtensions.h"
#include "media/tweens/TweenMode.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

void ItemLootRewardInfo::Initialize(const Params& parameters) {
  UpdateData(parameters.Get<DataLootBoxUniversal>());
}

void ItemLootRewardInfo::UpdateData(DataLootBoxUniversal* box) {
  if (box) dataLootBox_ = box;
  if (!IsEnabled() || !dataLootBox_) return;
  ExtensionMethods::SafeSetSprite(icon, dataLootBox_->Reference()->GetIcon());
  ExtensionMethods::SafeSetText(score, engine::ToText(Cost()));
  SetToggle(false);
}

void ItemLootRewardInfo::SetToggle(bool on) {
  ExtensionMethods::SafeSetGOstate(toggle, on);
  // The scale animation runs only when the mark is switched on; switching it off just hides it.
  if (toggle && on) TweenExtensions::TweenScale(toggle, {}, 1.3f, 0.2f, TweenMode::PingPong, 1, false);
}

double ItemLootRewardInfo::Cost() const { return dataLootBox_ ? dataLootBox_->Reference()->cost : 0; }

void ItemLootRewardInfo::Describe(engine::Type& type) {
  type.Field("icon", &ItemLootRewardInfo::icon);
  type.Field("score", &ItemLootRewardInfo::score);
  type.Field("toggle", &ItemLootRewardInfo::toggle);
}
ENGINE_TYPE(ItemLootRewardInfo)

}  // namespace Morvik
