/*
 * Shows an upgrade with its present and next grade and asks for the next one when the button is
 * pressed. Initialize stores the player's record and subscribes UpdateItem to both the record and
 * the resources, so a new grade or a changed balance redraws the same way. UpdateItem picks the
 * grade to show, fills the texts and hands two answers to UpdateButton: is there a grade to buy,
 * and can it be paid. OnBuyClick changes nothing here but sends a message.
 */
#include "projects/merge/screens/shop/ItemShopTycoonDunmarrows.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/profile/IProfileCommon.h"
#include "economy/bonuses/DataPermanentBonus.h"
#include "economy/resources/DataResources.h"
#include "engine/graphics/Font.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

namespace {

// Only the first entry of the grade's settings is shown. With no entries the text is empty,
// without a per cent sign.
std::string FirstStat(ReferenceBonusGrade* grade) {
  return grade->settings->list.empty() ? "" : grade->settings->list.front()->ToPercent() + "%";
}

}  // namespace

void ItemShopTycoonDunmarrows::Initialize(const Params& parameters) {
  bonuses_ = parameters.Get<DataPermanentBonus>();
  UTExtensions::SafeSetPress(buyButton, this, &ItemShopTycoonDunmarrows::OnBuyClick);
  bonuses_->OnChangedItem.Add(this, &ItemShopTycoonDunmarrows::UpdateItem);
  dataResources_ = GetDatas<DataResources>(ReferenceType::Resources);
  dataResources_->OnChangedCollection.Add(this, &ItemShopTycoonDunmarrows::UpdateItem);
  // Comes last, since it reads bonuses_ at once.
  UpdateItem();
}

void ItemShopTycoonDunmarrows::WhenDestroyed() {
  // The link is still empty if the item goes before Initialize has run.
  if (bonuses_) bonuses_->OnChangedItem.RemoveAll(this);
  if (dataResources_) dataResources_->OnChangedCollection.RemoveAll(this);
}

void ItemShopTycoonDunmarrows::UpdateItem() {
  ReferenceBonusGrade* current = bonuses_->CurrentGrade();
  ReferenceBonusGrade* next = bonuses_->NextGrade();
  // At the last grade there is no next one, so the current grade supplies the name, level and
  // picture. With neither, the item stays as it is.
  ReferenceBonusGrade* shown = next ? next : current;
  if (!shown) return;
  if (ReferencePrice* price = shown->price) {
    if (engine::Sprite* sprite = price->GetSprite({"slot", "hr"})) unitIcon->SetSprite(sprite);
    ExtensionMethods::SafeSetText(unitPrice, price->GetAmountString(Payer()));
    ExtensionMethods::SafeSetText(unitLevel, std::to_string(price->Level()));
  }
  const std::string level =
      engine::Text::Format(" <size=28>({0} {1})</size>", ExtensionMethods::Translate("c_lv"), shown->level);
  ExtensionMethods::SafeSetText(descriptionText, ExtensionMethods::Translate(shown->Name()) + level);
  if (current) ExtensionMethods::SafeSetText(amountFromText, FirstStat(current));
  ExtensionMethods::SafeSetText(amountToText, FirstStat(shown));
  // A next grade without a price counts as none: the caption becomes c_max_level, and the price,
  // the arrow and the second amount are hidden.
  UpdateButton(next && next->price, next && next->price && next->price->Check(Payer(), 1));
}

void ItemShopTycoonDunmarrows::UpdateButton(bool hasNext, bool canPay) {
  UTExtensions::SafeSetInteractable(buyButton, canPay);
  ExtensionMethods::SafeSetText(buttonBuyText,
                                ExtensionMethods::Translate(hasNext ? "c_level_up" : "c_max_level"));
  ExtensionMethods::SafeSetGOstate(itemPricePlacer, hasNext);
  ExtensionMethods::SafeSetGOstate(arrowPlacer, hasNext);
  ExtensionMethods::SafeSetGOstate(amountToText, hasNext);
  // With just one of the two fonts set, the text keeps the font it has.
  if (enabledFont && disabledFont) buttonBuyText->SetFont(canPay ? enabledFont : disabledFont);
}

void ItemShopTycoonDunmarrows::OnBuyClick() {
  ExtensionsBase::Reaction(StaticType::UI, Message::ItemShopBuy,
                           {ReferenceType::PermatentBonuses, bonuses_->ReferenceId()});
}

void ItemShopTycoonDunmarrows::Describe(engine::Type& type) {
  using Item = ItemShopTycoonDunmarrows;
  type.Field("unitIcon", &Item::unitIcon);
  type.Field("unitPrice", &Item::unitPrice);
  type.Field("unitLevel", &Item::unitLevel);
  type.Field("descriptionText", &Item::descriptionText);
  type.Field("amountFromText", &Item::amountFromText);
  type.Field("amountToText", &Item::amountToText);
  type.Field("buttonBuyText", &Item::buttonBuyText);
  type.Field("arrowPlacer", &Item::arrowPlacer);
  type.Field("itemPricePlacer", &Item::itemPricePlacer);
  type.Field("buyButton", &Item::buyButton);
  type.Field("enabledFont", &Item::enabledFont);
  type.Field("disabledFont", &Item::disabledFont);
}
ENGINE_TYPE(ItemShopTycoonDunmarrows)

}  // namespace Morvik
