/*
 * Offers the unit that can be bought quickly, with its picture, level and price, and sends the
 * order for it. UpdateInfo fills the button at the start and again when the gold or the units
 * change. A click first plays the scale tween, which is given FastBuy to call; that either asks
 * for the purchase by a message or, with no free slot, shows a caption for a while.
 */
#include "projects/merge/board/ButtonFastBuyUnitDunmarrows.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/profile/IProfileCommon.h"
#include "economy/resources/DataResource.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "media/tweens/TweenExtensions.h"
#include "projects/merge/data/board/DataSlots.h"
#include "projects/merge/data/units/DataUnitMerge.h"
#include "projects/merge/data/units/ReferenceSettingsLevelHelper.h"

namespace Morvik {

void ButtonFastBuyUnitDunmarrows::WhenStarted() {
  if (button) button->clicked.Add(this, &ButtonFastBuyUnitDunmarrows::OnFastBuyClick);
  ExtensionMethods::SafeSetGOstate(noSlotsCaptionPanel, false);
  settingsLevelHelper_ = New<ReferenceSettingsLevelHelper>();
  dataUnits_ = GetDatas<DataUnitsMerge>(ReferenceType::Units);
  dataSlots_ = GetDatas<DataSlots>(ReferenceType::Slots);
  dataGold_ = GetData<DataResource>(ReferenceType::Resources, "resources.gold");
  // The price may come within reach or out of it, so a change in gold has to refresh the button.
  if (dataGold_) dataGold_->OnChangedItem.Add(this, &ButtonFastBuyUnitDunmarrows::UpdateInfo);
  // UpdateInfo looks the unit up in this collection, so it isn't called here without one.
  if (!dataUnits_) return;
  dataUnits_->OnChangedCollection.Add(this, &ButtonFastBuyUnitDunmarrows::UpdateInfo);
  UpdateInfo();
}

void ButtonFastBuyUnitDunmarrows::UpdateInfo() {
  // Asked for anew each time, as the helper may name another unit after a change. If it isn't
  // found, the button keeps what it showed.
  currentFastBuyUnit_ = dataUnits_->GetItem<DataUnitMerge>(settingsLevelHelper_->CurrentFastBuyUnitId());
  if (!currentFastBuyUnit_) return;
  ReferenceUnit* unit = currentFastBuyUnit_->Reference();
  ExtensionMethods::SafeSetSprite(iconUnit, unit->GetSprite({"button"}));
  ExtensionMethods::SafeSetText(level, engine::ToText(unit->level));
  IPrice* cost = unit->GetPrice(Payer());
  ExtensionMethods::SafeSetText(price, cost->GetAmountString(Payer()));
  // Can be pressed only while the payer can afford one unit.
  if (button) button->interactable = cost->Check(Payer(), 1);
}

void ButtonFastBuyUnitDunmarrows::OnFastBuyClick() {
  TweenExtensions::TweenScale(button->transform, {this, &ButtonFastBuyUnitDunmarrows::FastBuy});
}

void ButtonFastBuyUnitDunmarrows::FastBuy() {
  // Checked here and not in UpdateInfo: with a full board the button can still be pressed, and the
  // player hears and reads why nothing is bought.
  if (!dataSlots_ || !dataSlots_->GetFree()) {
    PlaySound(soundNoParking);
    return ShowNoSlotCaption();
  }
  // Nothing is paid or placed here; that is left to whoever hears the message. The id is read
  // again at this moment, not taken from the unit shown.
  ExtensionsBase::Reaction(StaticType::UI, Message::ItemShopBuy,
                           {ReferenceType::Units, settingsLevelHelper_->CurrentFastBuyUnitId(), true});
}

void ButtonFastBuyUnitDunmarrows::ShowNoSlotCaption() {
  // Ends a caption still running, whose timer would otherwise hide the new one too early. With a
  // time of 3 seconds and a second click after 2, the caption would vanish 1 second later; so it
  // stays the full 3.
  caption_.Stop();
  Start(OnShowNoSlotCaption(), &caption_);
}

Routine ButtonFastBuyUnitDunmarrows::OnShowNoSlotCaption() {
  ExtensionMethods::SafeSetGOstate(noSlotsCaptionPanel, true);
  co_await Seconds(static_cast<float>(timeToShowNoSlotCaption));
  ExtensionMethods::SafeSetGOstate(noSlotsCaptionPanel, false);
}

void ButtonFastBuyUnitDunmarrows::Describe(engine::Type& type) {
  type.Field("button", &ButtonFastBuyUnitDunmarrows::button);
  type.Field("iconUnit", &ButtonFastBuyUnitDunmarrows::iconUnit);
  type.Field("level", &ButtonFastBuyUnitDunmarrows::level);
  type.Field("price", &ButtonFastBuyUnitDunmarrows::price);
  type.Field("noSlotsCaptionPanel", &ButtonFastBuyUnitDunmarrows::noSlotsCaptionPanel);
  type.Field("timeToShowNoSlotCaption", &ButtonFastBuyUnitDunmarrows::timeToShowNoSlotCaption);
  type.Field("soundNoParking", &ButtonFastBuyUnitDunmarrows::soundNoParking);
}
ENGINE_TYPE(ButtonFastBuyUnitDunmarrows)

}  // namespace Morvik
