/*
 * Draws the rows of the garage: one with a car's name, picture and stats, and one for a car in the
 * list that can be browsed, bought or picked. Both keep the car given to Initialize and redraw
 * from it. The list row also listens to that car and to the shared collection of cars, whose
 * selected id tells which car is looked at and whose current car is the one in use. A press
 * changes the collection, and UpdateState turns the outcome into what is seen.
 */
#include "projects/traffic/screens/launch/garage/ItemUnitZinthar.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/profile/IProfileCommon.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "media/sound/SoundGetter.h"
#include "projects/traffic/data/launch/DataUnitVelkarro.h"
#include "screens/pieces/ItemCharacterView.h"
#include "screens/rewards/ItemPrice.h"
#include "ui/displays/ImageColorSwitcher.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/MessageBoxParams.h"

namespace Morvik::UI::ZINTHAR {

// Two flags give four cases: an unpaid thing that is looked at gets stateSelectedLocked, and the
// same row gets stateSelected once it is paid. Both are Selected by default, so these two look
// alike until one of the fields is set otherwise.
void ItemForSaleZinthar::Show(bool isBought, bool isBrowsed) {
  const ObjectState state = isBought    ? (isBrowsed ? stateSelected : stateBought)
                            : isBrowsed ? stateSelectedLocked
                                        : stateLocked;
  for (ImageColorSwitcher* switcher : imageColorSwitchers) {
    if (switcher) switcher->SetState(state);
  }
}

void ItemForSaleZinthar::Describe(engine::Type& type) {
  type.Field("imageColorSwitchers", &ItemForSaleZinthar::imageColorSwitchers);
  type.Field("stateBought", &ItemForSaleZinthar::stateBought);
  type.Field("stateLocked", &ItemForSaleZinthar::stateLocked);
  type.Field("stateSelected", &ItemForSaleZinthar::stateSelected);
  type.Field("stateSelectedLocked", &ItemForSaleZinthar::stateSelectedLocked);
}
ENGINE_TYPE(ItemForSaleZinthar)

void ItemUnitZinthar::Initialize(const Params& parameters) {
  UTItem::Initialize(parameters);
  // Parameters without a car leave the former one in place.
  if (auto* car = parameters.Get<DataUnitVelkarro>()) dataUnit_ = car;
  UpdateData();
}

void ItemUnitZinthar::UpdateData() {
  if (!dataUnit_) return;
  ReferenceUnitVelkarro* reference = dataUnit_->Reference();
  ExtensionMethods::SafeSetText(textCaption, ExtensionMethods::Translate(reference->GetString({"name"})));
  ExtensionMethods::SafeSetSprite(imageIcon, reference->GetIcon(dataUnit_->Paint()));
  const auto& stats = dataUnit_->Settings()->List();
  // Rows are kept for the next car. With 4 rows and a car of 3 stats, rows 0 to 2 are filled again
  // and row 3 is hidden; with 5 stats a fifth, empty place is added here and the loop creates its
  // row.
  if (itemsCharacter.size() < stats.size()) itemsCharacter.resize(stats.size());
  for (size_t i = 0; i < itemsCharacter.size(); i++) {
    Ref<ItemCharacterView>& row = itemsCharacter[i];
    if (i < stats.size() && row) row->Initialize({stats[i]});
    if (i < stats.size() && !row)
      row = ExtensionMethods::Create<ItemCharacterView>(UIItemType::ItemCharacterView, charactersPlace,
                                                        {stats[i]});
    ExtensionMethods::SafeSetGOstate(row, i < stats.size());
  }
}

void ItemUnitZinthar::Describe(engine::Type& type) {
  type.Field("textCaption", &ItemUnitZinthar::textCaption);
  type.Field("imageIcon", &ItemUnitZinthar::imageIcon);
  type.Field("charactersPlace", &ItemUnitZinthar::charactersPlace);
  type.Field("itemsCharacter", &ItemUnitZinthar::itemsCharacter);
}
ENGINE_TYPE(ItemUnitZinthar)

void ItemUnitListZinthar::WhenCreated() {
  ItemForSaleZinthar::WhenCreated();
  UTExtensions::SafeSetPress(buttonSelect, this, &ItemUnitListZinthar::OnSelect);
  UTExtensions::SafeSetPress(buttonBuy, this, &ItemUnitListZinthar::OnBuyClick);
}

// Looked up on first need and then kept. A lookup that finds nothing is tried again at the next
// call, so the callers test the result each time.
DataUnitsVelkarro* ItemUnitListZinthar::DataUnits() {
  if (!dataUnits_) dataUnits_ = GetDatas<DataUnitsVelkarro>(ReferenceType::Units);
  return dataUnits_;
}

void ItemUnitListZinthar::Unsubscribe() {
  // The kept link is used, not DataUnits(), which would look the collection up just to leave it.
  if (dataUnits_) dataUnits_->OnChangedCollection.RemoveAll(this);
  if (dataUnit_) dataUnit_->OnChangedItem.RemoveAll(this);
}

void ItemUnitListZinthar::Initialize(const Params& parameters) {
  ItemForSaleZinthar::Initialize(parameters);
  // Has to come before dataUnit_ is replaced, or the row would go on listening to the former car.
  // It also keeps a second Initialize with the same car from adding the handlers twice.
  Unsubscribe();
  if (auto* car = parameters.Get<DataUnitVelkarro>()) dataUnit_ = car;
  UpdateData();
  if (!dataUnit_ || !DataUnits()) return;
  DataUnits()->OnChangedCollection.Add(this, &ItemUnitListZinthar::UpdateState);
  dataUnit_->OnChangedItem.Add(this, &ItemUnitListZinthar::UpdateState);
}

// The language may have changed since the garage was last open.
void ItemUnitListZinthar::WhenEnabled() {
  ItemForSaleZinthar::WhenEnabled();
  UpdateData();
}

void ItemUnitListZinthar::UpdateData() {
  if (!dataUnit_) return;
  ReferenceUnitVelkarro* reference = dataUnit_->Reference();
  ExtensionMethods::SafeSetText(textCarName, ExtensionMethods::Translate(reference->GetString({"name"})));
  ExtensionMethods::SafeSetSprite(imageIcon, reference->GetIcon(dataUnit_->Paint()));
  if (priceUnit) priceUnit->Initialize({reference->Price()});
  UpdateState();
}

void ItemUnitListZinthar::UpdateState() {
  // An inactive row is left as it is; WhenEnabled draws it through UpdateData.
  if (!object->IsActive() || !dataUnit_ || !DataUnits()) return;
  const bool isBought = dataUnit_->Bought, isCurrent = dataUnit_->IsCurrent();
  ExtensionMethods::SafeSetGOstate(rectNamePlace, isBought);
  ExtensionMethods::SafeSetGOstate(rectPricePlace, !isBought);
  Show(isBought, DataUnits()->SelectedRefId() == dataUnit_->ReferenceId());
  // Exactly one of the three holds: unpaid is priced, paid and current is active, paid but not
  // current is bought. Being looked at plays no part here and goes to Show alone.
  ExtensionMethods::SafeSetGOstate(rectStateActive, isBought && isCurrent);
  ExtensionMethods::SafeSetGOstate(rectStateBought, isBought && !isCurrent);
  ExtensionMethods::SafeSetGOstate(rectStatePriced, !isBought);
}

void ItemUnitListZinthar::OnSelect() {
  if (!dataUnit_ || !DataUnits()) return;
  DataUnits()->SetSelectedRefId(dataUnit_->ReferenceId());
  // An unpaid car is looked at through the selected id, but the current car stays what it was.
  if (dataUnit_->Bought) DataUnits()->SetCurrent(dataUnit_);
  ExtensionMethods::SafePlay(soundOnSelect);
  DataUnits()->Send();
}

void ItemUnitListZinthar::OnBuyClick() {
  // A second click after a paid one ends here, without another payment or warning.
  if (!dataUnit_ || dataUnit_->Bought || !DataUnits()) return;
  const bool isPaid = dataUnit_->Buy(dataUnit_->Reference()->Price(), Payer());
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowWarning, {isPaid ? warningSuccess : warningFail});
  if (!isPaid) return;
  DataUnits()->SetCurrent(dataUnit_);
  DataUnits()->Send();
  UpdateState();
}

void ItemUnitListZinthar::Describe(engine::Type& type) {
  type.Field("textCarName", &ItemUnitListZinthar::textCarName);
  type.Field("priceUnit", &ItemUnitListZinthar::priceUnit);
  type.Field("imageIcon", &ItemUnitListZinthar::imageIcon);
  type.Field("rectStatePriced", &ItemUnitListZinthar::rectStatePriced);
  type.Field("rectStateBought", &ItemUnitListZinthar::rectStateBought);
  type.Field("rectStateActive", &ItemUnitListZinthar::rectStateActive);
  type.Field("rectNamePlace", &ItemUnitListZinthar::rectNamePlace);
  type.Field("rectPricePlace", &ItemUnitListZinthar::rectPricePlace);
  type.Field("buttonBuy", &ItemUnitListZinthar::buttonBuy);
  type.Field("buttonSelect", &ItemUnitListZinthar::buttonSelect);
  type.Field("soundOnSelect", &ItemUnitListZinthar::soundOnSelect);
  type.Field("warningSuccess", &ItemUnitListZinthar::warningSuccess);
  type.Field("warningFail", &ItemUnitListZinthar::warningFail);
}
ENGINE_TYPE(ItemUnitListZinthar)

}  // namespace Morvik::UI::ZINTHAR
