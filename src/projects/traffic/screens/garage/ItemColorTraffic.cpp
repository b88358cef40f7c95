/*
 * Fills a cell with one colour of a car and lets a click buy that colour and put it on. Initialize
 * passes its two parameters to UpdateData, which keeps the colour, moves the subscription to the
 * money that pays for it, and sets the pictures and the price. A later change of that money runs
 * UpdateButtonState alone, so the rest of the cell waits for the next UpdateData. Without a colour
 * the cell shows its texts and clicks do nothing.
 */
#include "projects/traffic/screens/garage/ItemColorTraffic.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "media/sound/SoundGetter.h"
#include "projects/traffic/data/cars/DataColorTraffic.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::TRAFFIC {

void ItemColorTraffic::WhenStarted() {
  UTExtensions::SafeSetPress(button, this, &ItemColorTraffic::OnButtonClick);
}

void ItemColorTraffic::Initialize(const Params& parameters) {
  UpdateData(parameters.Get<DataColorTraffic>(), parameters.Get<bool>());
}

void ItemColorTraffic::UpdateData(DataColorTraffic* color, bool isLeft) {
  dataColor_ = color;
  // Needs dataColor_ to be set already, and comes before the return for a missing colour, so that
  // a cell which loses its colour also lets go of the money it followed.
  FollowMoney();
  ExtensionMethods::SafeSetGOstate(images, color);
  ExtensionMethods::SafeSetGOstate(texts, !color);
  if (!color) return;
  ExtensionMethods::SafeSetColor(imageBG, color->Reference()->Color());
  ExtensionMethods::SafeSetSprite(imageBG, isLeft ? spriteLeftBGSprite : spriteRightBGSprite);
  ExtensionMethods::SafeSetSprite(imageBorder, isLeft ? spriteLeftBorderSprite : spriteRightBorderSprite);
  ExtensionMethods::SafeSetText(priceAmount, color->Reference()->Price()->GetAmountString(Payer()));
  ExtensionMethods::SafeSetGOstate(ads, !color->Bought);
  ExtensionMethods::SafeSetGOstate(priceAmount, !color->Bought);
  ExtensionMethods::SafeSetGOstate(priceIcon, !color->Bought);
  ExtensionMethods::SafeSetGOstate(current, color->IsCurrent());
  UpdateButtonState();
}

void ItemColorTraffic::FollowMoney() {
  IPrice* price = dataColor_ ? dataColor_->Reference()->Price() : nullptr;
  auto* money = price ? GetData<Data>(price->ResourceType(), price->ResourceId()) : nullptr;
  // Colours paid for with the same money share one subscription. Without this test each refill
  // would take the handler off and add it again.
  if (money == money_) return;
  if (money_) money_->OnChangedItem.Remove(this, &ItemColorTraffic::UpdateButtonState);
  money_ = money;
  if (money_) money_->OnChangedItem.Add(this, &ItemColorTraffic::UpdateButtonState);
}

void ItemColorTraffic::UpdateButtonState() {
  if (!dataColor_) return;
  const bool isPayable = dataColor_->Reference()->Price()->Check(Payer(), 1);
  // A bought colour can be pressed whatever the player holds, since putting it on costs nothing.
  // The tint below looks at the money alone, which does no harm as the amount is hidden once the
  // colour is bought.
  UTExtensions::SafeSetInteractable(button, dataColor_->Bought || isPayable);
  ExtensionMethods::SafeSetColor(priceAmount, isPayable ? engine::Color::White() : tooDear);
}

void ItemColorTraffic::OnButtonClick() {
  if (!dataColor_) return;
  // The car may have changed its colours while it was bought.
  const Ref<DataColorTraffic> color = dataColor_;
  if (!color->Bought && color->Buy(Payer())) ExtensionMethods::SafePlay(soundOnBuy);
  auto* colors = As<DataColorsTraffic>(color->DataCollection());
  // Bought is read afresh, so this applies a colour owned before the click as well as one bought
  // just now. If it is still not bought, the car keeps its paint.
  if (color->Bought && colors) colors->SetCurrent(color);
}

void ItemColorTraffic::Describe(engine::Type& type) {
  type.Field("imageBG", &ItemColorTraffic::imageBG);
  type.Field("priceIcon", &ItemColorTraffic::priceIcon);
  type.Field("priceAmount", &ItemColorTraffic::priceAmount);
  type.Field("imageBorder", &ItemColorTraffic::imageBorder);
  type.Field("spriteLeftBGSprite", &ItemColorTraffic::spriteLeftBGSprite);
  type.Field("spriteLeftBorderSprite", &ItemColorTraffic::spriteLeftBorderSprite);
  type.Field("spriteRightBGSprite", &ItemColorTraffic::spriteRightBGSprite);
  type.Field("spriteRightBorderSprite", &ItemColorTraffic::spriteRightBorderSprite);
  type.Field("images", &ItemColorTraffic::images);
  type.Field("texts", &ItemColorTraffic::texts);
  type.Field("button", &ItemColorTraffic::button);
  type.Field("tooDear", &ItemColorTraffic::tooDear);
  type.Field("ads", &ItemColorTraffic::ads);
  type.Field("current", &ItemColorTraffic::current);
  type.Field("soundOnBuy", &ItemColorTraffic::soundOnBuy);
}
ENGINE_TYPE(ItemColorTraffic)

}  // namespace Morvik::UI::TRAFFIC
