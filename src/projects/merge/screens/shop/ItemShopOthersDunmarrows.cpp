/*
 * Shows one grade of a permanent bonus as owned, for sale or locked, by comparing its level with
 * the grade the player has. Changes of the bonus and of the resources both lead to UpdateItem, so
 * several items of the same bonus move on together when one is bought. A click either sends a
 * purchase request or, if the price can't be paid, calls the function for the exchange window that
 * the creator passed in.
 */
#include "projects/merge/screens/shop/ItemShopOthersDunmarrows.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/profile/IProfileCommon.h"
#include "economy/bonuses/DataPermanentBonus.h"
#include "economy/resources/DataResources.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "screens/rewards/ItemPriceView.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

// Needs three parameters: the callback for the exchange window, the grade shown and the player's
// bonus record. Texts and icon belong to the grade and are set once; only what depends on the
// player's state is left to UpdateItem.
void ItemShopOthersDunmarrows::Initialize(const Params& parameters) {
  openExchangeWindow_ = parameters.Get<OpenExchangeWindowFromShop>();
  referenceGrade_ = parameters.Get<ReferenceBonusGrade>();
  bonusData_ = parameters.Get<DataPermanentBonus>();
  object->name = engine::Text::Format("ItemShopOthers[{0}]", referenceGrade_->Id());
  ExtensionMethods::SafeSetSprite(unitIcon, referenceGrade_->Icon());
  ExtensionMethods::SafeSetText(unitName, ExtensionMethods::Translate(referenceGrade_->Name()));
  ExtensionMethods::SafeSetText(
      unitLevel,
      engine::Text::Format("({0}{1})", ExtensionMethods::Translate("c_lv"), referenceGrade_->level));
  ExtensionMethods::SafeSetText(descriptionText, ExtensionMethods::Translate(referenceGrade_->Description()));
  ExtensionMethods::SafeSetText(ownedText, ExtensionMethods::Translate("lbl_owned"));
  UTExtensions::SafeSetPress(buttonBuy, this, &ItemShopOthersDunmarrows::OnBuyClick);

  bonusData_->OnChangedItem.Add(this, &ItemShopOthersDunmarrows::UpdateItem);
  dataResources_ = GetDatas<DataResources>(ReferenceType::Resources);
  // Resources decide whether the price can be paid, so the button has to follow them as well as
  // the grade.
  dataResources_->OnChangedCollection.Add(this, &ItemShopOthersDunmarrows::UpdateItem);
  UpdateItem();
}

// Both sources are left here; each link is tested, as it is empty before Initialize.
void ItemShopOthersDunmarrows::WhenDestroyed() {
  if (bonusData_) bonusData_->OnChangedItem.RemoveAll(this);
  if (dataResources_) dataResources_->OnChangedCollection.RemoveAll(this);
}

void ItemShopOthersDunmarrows::UpdateItem() {
  // Exactly one of the three states holds. For a player at grade 2 next is 3: level 3 shows the
  // button, level 4 the lock and level 2 the owned mark.
  const int64_t next = bonusData_->Grade() + 1;
  const int64_t own = referenceGrade_->level;
  ExtensionMethods::SafeSetGOstate(buttonBuy, own == next);
  ExtensionMethods::SafeSetGOstate(imageLock, own > next);
  ExtensionMethods::SafeSetGOstate(imageOwned, own < next);
  if (own == next) ShowPrice();
}

// Called only for the next grade, so items that are locked or owned don't create a price view.
// Once made, the view is reused and just given the price again.
void ItemShopOthersDunmarrows::ShowPrice() {
  ReferencePrice* price = referenceGrade_->price;
  if (!price) return;
  if (buttonBuyItem_) {
    buttonBuyItem_->UpdateItem(price);
  } else {
    buttonBuyItem_ = ExtensionMethods::Create<ItemPriceView>(UIItemType::ItemPriceOthersView,
                                                             buttonContextPlacer, {price, Payer()});
  }
  buttonBuy->interactable = price->Check(Payer(), 1);
}

void ItemShopOthersDunmarrows::OnBuyClick() {
  // The second of two quick clicks would buy the grade after it.
  if (referenceGrade_->level != bonusData_->Grade() + 1) return;
  // Tested at the click itself, and only for the grade that is next, so an owned or locked item
  // never opens the exchange window.
  if (!referenceGrade_->price->Check(Payer(), 1)) return openExchangeWindow_.call();
  // The request names the bonus and not the grade, which is why the level had to be compared
  // first.
  ExtensionsBase::Reaction(StaticType::UI, Message::ItemShopBuy,
                           {ReferenceType::PermatentBonuses, bonusData_->ReferenceId()});
}

// The callback, records and price view come from Initialize and later calls, so they aren't
// registered.
void ItemShopOthersDunmarrows::Describe(engine::Type& type) {
  using Item = ItemShopOthersDunmarrows;
  type.Field("unitName", &Item::unitName);
  type.Field("unitLevel", &Item::unitLevel);
  type.Field("descriptionText", &Item::descriptionText);
  type.Field("ownedText", &Item::ownedText);
  type.Field("unitIcon", &Item::unitIcon);
  type.Field("buttonBuy", &Item::buttonBuy);
  type.Field("buttonContextPlacer", &Item::buttonContextPlacer);
  type.Field("imageLock", &Item::imageLock);
  type.Field("imageOwned", &Item::imageOwned);
}
ENGINE_TYPE(ItemShopOthersDunmarrows)

}  // namespace Morvik
