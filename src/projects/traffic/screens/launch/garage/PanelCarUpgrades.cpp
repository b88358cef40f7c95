/*
 * Lets the player try parts on the current car and buy them, with tabs for kits, jets and colours.
 * In each collection the selected id is what is tried on and the current item is what is worn. A
 * press on a row moves the selected id, and the current item too if the part is paid. The panel
 * reads both to fill its buy panel and the preview. DataUnit() keeps it subscribed to the car that
 * is current, and TakeOff puts the selected ids back on the worn parts when the tab changes.
 */
#include "projects/traffic/screens/launch/garage/PanelCarUpgrades.h"

#include "core/helpers/DecimalMark.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "media/sound/SoundGetter.h"
#include "projects/traffic/data/launch/DataUnitVelkarro.h"
#include "projects/traffic/screens/launch/garage/UnitPreviewVelkarro.h"
#include "screens/rewards/ItemPrice.h"
#include "ui/displays/ImageColorSwitcher.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/MessageBoxParams.h"
#include "world/flow/IGameManager.h"

namespace Morvik::UI::ZINTHAR {

namespace {

// What is paid is worn at once.
bool BuyItem(DataItemsVelkarro* items, DataItemVelkarro* item) {
  // Neither pointer may be null. Both callers leave earlier when the part is owned, so false tells
  // them that the payment failed, and then neither the selected id nor the worn part has changed.
  if (item->Bought || !item->Buy(BehaviourBase::Payer())) return false;
  items->SetSelectedRefId(item->ReferenceId());
  items->SetCurrent(item);
  return true;
}

}  // namespace

void ItemUnitUpgradeZinthar::WhenCreated() {
  ItemForSaleZinthar::WhenCreated();
  UTExtensions::SafeSetPress(buttonSelect, this, &ItemUnitUpgradeZinthar::OnSelectClick);
  UTExtensions::SafeSetPress(buttonBuy, this, &ItemUnitUpgradeZinthar::OnBuyClick);
}

// On a closed tab it may have been given the part of another car.
void ItemUnitUpgradeZinthar::WhenEnabled() {
  ItemForSaleZinthar::WhenEnabled();
  UpdateData();
}

void ItemUnitUpgradeZinthar::Initialize(const Params& parameters) {
  ItemForSaleZinthar::Initialize(parameters);
  // Done while data_ and dataSet_ still point to the former part and collection; after the lines
  // below the handlers could no longer be taken off them. A missing part keeps the former one, but
  // the collection and the flag are replaced in any case.
  UpdateSubscription(false);
  dataSet_ = parameters.Get<DataItemsVelkarro>();
  if (auto* item = parameters.Get<DataItemVelkarro>()) data_ = item;
  withGrades_ = parameters.Get<bool>();
  UpdateSubscription(true);
  UpdateData();
}

void ItemUnitUpgradeZinthar::UpdateSubscription(bool state) {
  const auto follow = [&](engine::Event<>& changes) {
    // Removing first leaves a single handler even when this is called with true twice in a row.
    changes.Remove(this, &ItemUnitUpgradeZinthar::UpdateState);
    if (state) changes.Add(this, &ItemUnitUpgradeZinthar::UpdateState);
  };
  if (data_) follow(data_->OnChangedItem);
  if (dataSet_) follow(dataSet_->OnChangedCollection);
}

void ItemUnitUpgradeZinthar::UpdateData() {
  if (!data_) return;
  ReferenceItemVelkarro* reference = data_->Reference();
  ExtensionMethods::SafeSetText(textName, ExtensionMethods::Translate(reference->GetString({"name"})));
  // A kit looks like the car that would wear it.
  auto* cars = withGrades_ ? GetDatas<DataUnitsVelkarro>(ReferenceType::Units) : nullptr;
  // Stays empty on rows without grades and when no car is current, so GetIcon gets no paint to go
  // by.
  const std::vector<std::string> paint =
      cars && cars->Current() ? cars->Current()->Paint() : std::vector<std::string>();
  ExtensionMethods::SafeSetSprite(imageIcon, reference->GetIcon(paint));
  // A part without an icon gets a transparent picture; the object itself stays switched on.
  ExtensionMethods::SafeSetAlpha(imageIcon, reference->GetIcon().empty() ? 0.0f : 1.0f);
  if (itemUpgradePrice) itemUpgradePrice->Initialize({reference->Price()});
  UpdateGrades();
  UpdateState();
}

void ItemUnitUpgradeZinthar::UpdateGrades() {
  // UpdateData, the one caller, has already checked data_. Rows without grades hide both places.
  // With grades, an empty text shows the icon for no grade, and any other text shows the place of
  // the grades.
  const std::string& grade = data_->Reference()->GradeText();
  ExtensionMethods::SafeSetGOstate(rectNoGradeIcon, withGrades_ && grade.empty());
  ExtensionMethods::SafeSetGOstate(rectGradesPlace, withGrades_ && !grade.empty());
  ExtensionMethods::SafeSetText(textGrade, DecimalMark::In(grade));
}

void ItemUnitUpgradeZinthar::UpdateState() {
  // Changes of the part or its collection also lead here and may reach an inactive row, which
  // WhenEnabled draws later.
  if (!object->IsActive() || !data_) return;
  const bool isBought = data_->Bought, isWorn = data_->IsCurrent();
  ExtensionMethods::SafeSetGOstate(rectLockedState, !isBought);
  // Without a collection the row counts as not looked at.
  Show(isBought, dataSet_ && dataSet_->SelectedRefId() == data_->ReferenceId());
  ExtensionMethods::SafeSetGOstate(rectStateActive, isBought && isWorn);
  ExtensionMethods::SafeSetGOstate(rectStateBought, isBought && !isWorn);
  ExtensionMethods::SafeSetGOstate(rectStatePriced, !isBought);
}

void ItemUnitUpgradeZinthar::OnSelectClick() {
  if (!dataSet_ || !data_) return;
  dataSet_->SetSelectedRefId(data_->ReferenceId());
  // An unpaid part is tried on by the selected id alone. The current part remains, and that is
  // what TakeOff goes back to.
  if (data_->Bought) dataSet_->SetCurrent(data_);
  dataSet_->Send();
  ExtensionMethods::SafePlay(soundOnSelect);
}

void ItemUnitUpgradeZinthar::OnBuyClick() {
  if (!data_ || data_->Bought || !dataSet_) return;
  const bool isPaid = BuyItem(dataSet_, data_);
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowWarning, {isPaid ? warningSuccess : warningFail});
  // WindowGarageZinthar answers this by reading its car anew, so its earnings and bonus take in
  // the new part. A failed purchase has changed nothing and isn't announced.
  if (isPaid) ExtensionsBase::Reaction(StaticType::UI, Message::UnitUpgraded);
}

void ItemUnitUpgradeZinthar::Describe(engine::Type& type) {
  type.Field("rectStatePriced", &ItemUnitUpgradeZinthar::rectStatePriced);
  type.Field("rectStateBought", &ItemUnitUpgradeZinthar::rectStateBought);
  type.Field("rectStateActive", &ItemUnitUpgradeZinthar::rectStateActive);
  type.Field("rectNoGradeIcon", &ItemUnitUpgradeZinthar::rectNoGradeIcon);
  type.Field("rectGradesPlace", &ItemUnitUpgradeZinthar::rectGradesPlace);
  type.Field("textGrade", &ItemUnitUpgradeZinthar::textGrade);
  type.Field("imageIcon", &ItemUnitUpgradeZinthar::imageIcon);
  type.Field("itemUpgradePrice", &ItemUnitUpgradeZinthar::itemUpgradePrice);
  type.Field("textName", &ItemUnitUpgradeZinthar::textName);
  type.Field("rectLockedState", &ItemUnitUpgradeZinthar::rectLockedState);
  type.Field("buttonBuy", &ItemUnitUpgradeZinthar::buttonBuy);
  type.Field("buttonSelect", &ItemUnitUpgradeZinthar::buttonSelect);
  type.Field("soundOnBuy", &ItemUnitUpgradeZinthar::soundOnBuy);
  type.Field("soundOnFail", &ItemUnitUpgradeZinthar::soundOnFail);
  type.Field("soundOnSelect", &ItemUnitUpgradeZinthar::soundOnSelect);
  type.Field("warningSuccess", &ItemUnitUpgradeZinthar::warningSuccess);
  type.Field("warningFail", &ItemUnitUpgradeZinthar::warningFail);
}
ENGINE_TYPE(ItemUnitUpgradeZinthar)

std::string PanelCarUpgrades::Description() { return "[PanelCarUpgrades] -> " + object->name; }

void PanelCarUpgrades::WhenCreated() {
  UTExtensions::SafeSetPress(buttonBuy, this, &PanelCarUpgrades::OnBuyClick);
  // Done once at creation and not each time the panel opens, so Reaction itself checks that the
  // panel is active.
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
}

void PanelCarUpgrades::WhenDestroyed() {
  if (data_) data_->OnChangedItem.RemoveAll(this);
}

Morvik::TRAFFIC::UnitPreviewVelkarro* PanelCarUpgrades::Preview() {
  auto* manager = OptionalServices::GameManager();
  // Null without a game manager; the callers test for it and then do without the preview.
  return manager ? As<Morvik::TRAFFIC::UnitPreviewVelkarro>(manager->UnitPreview()) : nullptr;
}

DataUnitVelkarro* PanelCarUpgrades::DataUnit() {
  auto* cars = ExtensionsBase::GetDatas<DataUnitsVelkarro>(ReferenceType::Units);
  DataUnitVelkarro* current = cars ? cars->Current() : nullptr;
  // The subscription moves along with the current car: the handler leaves the former car before
  // data_ is overwritten, and an unchanged car isn't subscribed to twice. With no current car
  // data_ becomes null. Calling this is therefore more than a lookup, and data_ is up to date only
  // after it.
  if (current != data_) {
    if (data_) data_->OnChangedItem.RemoveAll(this);
    if (current) current->OnChangedItem.Add(this, &PanelCarUpgrades::UpdateStates);
  }
  data_ = current;
  return current;
}

DataItemsVelkarro* PanelCarUpgrades::getCurDataSet() {
  DataUnitVelkarro* car = DataUnit();
  if (!car) return nullptr;
  // Any id other than those of styles and colours gives the kits, and so does the empty id that
  // stands before the first ShowTab.
  return curTabID_ == tabStylesID ? car->Jets : curTabID_ == tabColorsID ? car->Colors : car->Kits;
}

void PanelCarUpgrades::WhenEnabled() {
  UpdateData();
  // Comes after UpdateData, whose UpdatePreview may have put on a part that is only tried; the car
  // is now shown with its current kit and jet. DataUnit() has to be called before data_ is read,
  // as it refreshes it.
  if (DataUnit() && Preview()) Preview()->SetCompletely(data_->ReferenceId());
}

// What isn't paid stays in the garage.
void PanelCarUpgrades::WhenDisabled() {
  // Reads data_ and not DataUnit(), which could subscribe to another car while the panel is
  // closing.
  if (data_ && Preview()) Preview()->SetCompletely(data_->ReferenceId());
}

void PanelCarUpgrades::UpdateData() {
  DataUnitVelkarro* car = DataUnit();
  if (!car) return;
  // Kits are the one collection whose rows show grades and take the paint of the car for their
  // icon.
  UpdateItems(car->Kits, itemsGrade_, rectUpgradeItems, true);
  UpdateItems(car->Jets, itemsStyle_, rectStyleItems, false);
  UpdateItems(car->Colors, itemsColor_, rectColorItems, false);
  UpdateStates();
}

void PanelCarUpgrades::UpdateItems(DataItemsVelkarro* dataList, Rows& rows, engine::Rectangle* parent,
                                   bool withGrades) {
  const auto items = dataList->ItemsOf<DataItemVelkarro>();
  // Rows are used again when the car changes. If the last car had 5 kits and this one has 3, rows
  // 0 to 2 get the new kits and rows 3 and 4 are hidden. If it has 6, a place is added and its row
  // is created below.
  if (rows.size() < items.size()) rows.resize(items.size());
  for (size_t i = 0; i < rows.size(); i++) {
    // A row is switched on before Initialize, because its UpdateState does nothing on an inactive
    // object.
    ExtensionMethods::SafeSetGOstate(rows[i], i < items.size());
    if (i >= items.size()) continue;
    const Params parameters = {items[i], dataList, withGrades};
    if (rows[i]) {
      rows[i]->Initialize(parameters);
    } else {
      rows[i] =
          ExtensionMethods::Create<ItemUnitUpgradeZinthar>(UIItemType::ItemUnitUpgrade, parent, parameters);
    }
  }
}

void PanelCarUpgrades::UpdateStates() {
  // Also called for changes of the car, which may come while the panel is closed; WhenEnabled
  // catches up on them.
  if (!object->IsActive()) return;
  UpdateBuyPanel();
  UpdateEarning();
  UpdatePreview();
}

void PanelCarUpgrades::UpdateBuyPanel() {
  DataItemsVelkarro* items = getCurDataSet();
  DataItemVelkarro* browsed = items ? items->GetItem(items->SelectedRefId()) : nullptr;
  // Nothing selected, or a part already owned, leaves nothing to sell, so the panel is hidden and
  // its price isn't touched.
  const bool isForSale = browsed && !browsed->Bought;
  ExtensionMethods::SafeSetGOstate(rectBuyPanel, isForSale);
  if (isForSale && upgradePrice) upgradePrice->Initialize({browsed->Reference()->Price()});
}

void PanelCarUpgrades::UpdateEarning() {
  DataUnitVelkarro* car = DataUnit();
  if (!car) return;
  ExtensionMethods::SafeSetText(textEarning,
                                engine::Text::Format(ExtensionMethods::Translate(stringEarningKey),
                                                     DecimalMark::In(engine::ToText(car->Coeff()))));
}

void PanelCarUpgrades::UpdatePreview() {
  auto* preview = Preview();
  DataUnitVelkarro* car = DataUnit();
  if (!preview || !car) return;
  // Has to come first, as SetKit takes the colour and the jet from the car set here. Only the car
  // is noted; its model isn't replaced.
  preview->Set(car->ReferenceId());
  const auto browsed = [](DataItemsVelkarro* items) { return items->GetItem(items->SelectedRefId()); };
  // Only the tab in view puts its part on. On the kit tab the model is new, and SetKit dresses it
  // in the current colour and jet. With nothing selected the part is null, and the setters then
  // leave the model as it is.
  if (curTabID_ == tabUpgradeId) preview->SetKit(browsed(car->Kits));
  if (curTabID_ == tabStylesID) preview->SetJet(browsed(car->Jets));
  if (curTabID_ == tabColorsID) preview->SetColor(browsed(car->Colors));
}

void PanelCarUpgrades::TakeOff() {
  DataUnitVelkarro* car = DataUnit();
  if (!car) return;
  for (DataItemsVelkarro* items : {car->Kits.Get(), car->Jets.Get(), car->Colors.Get()}) {
    // The selected id goes back to the worn part, or to none. For example, with jet A worn and jet
    // B tried on, the id returns from B to A. The event then makes the rows redraw, as they mark
    // the selected part by that id.
    DataItemVelkarro* worn = items->Current();
    items->SetSelectedRefId(worn ? worn->ReferenceId() : "");
    items->OnChangedCollection();
  }
  // Once after the loop, so the preview drops what was tried on from all three collections
  // together.
  if (Preview()) Preview()->SetCompletely(car->ReferenceId());
}

void PanelCarUpgrades::Reaction(Message message, const Params& parameters) {
  if (message != Message::ShowTab || !object->IsActive()) return;
  const std::string tab = parameters.Get<std::string>();
  // The same tab again keeps what is tried on. The first message differs from the empty id, so it
  // takes things off as well.
  if (tab != curTabID_) TakeOff();
  curTabID_ = tab;
  // Needs the new curTabID_, by which the buy panel and the preview choose their collection.
  UpdateStates();
}

void PanelCarUpgrades::OnBuyClick() {
  DataItemsVelkarro* items = getCurDataSet();
  DataItemVelkarro* item = items ? items->GetItem(items->SelectedRefId()) : nullptr;
  // With nothing selected there is a sound but no warning, since no payment was tried.
  if (!item) return ExtensionMethods::SafePlay(soundOnFail);
  if (item->Bought) return;  // by the first of two clicks
  const bool isPaid = BuyItem(items, item);
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowWarning, {isPaid ? warningSuccess : warningFail});
  ExtensionMethods::SafePlay(isPaid ? soundOnBuy : soundOnFail);
  // The part is owned now, so this hides the buy panel and shows the new earnings.
  if (isPaid) UpdateStates();
}

void PanelCarUpgrades::OnFailGoShop() {
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {pageOnFailAcceptBuy, pageOnFailReturn});
}

void PanelCarUpgrades::Describe(engine::Type& type) {
  type.Field("buttonBuy", &PanelCarUpgrades::buttonBuy);
  type.Field("upgradePrice", &PanelCarUpgrades::upgradePrice);
  type.Field("rectBuyPanel", &PanelCarUpgrades::rectBuyPanel);
  type.Field("textEarning", &PanelCarUpgrades::textEarning);
  type.Field("stringEarningKey", &PanelCarUpgrades::stringEarningKey);
  type.Field("rectUpgradeItems", &PanelCarUpgrades::rectUpgradeItems);
  type.Field("tabUpgradeId", &PanelCarUpgrades::tabUpgradeId);
  type.Field("rectStyleItems", &PanelCarUpgrades::rectStyleItems);
  type.Field("tabStylesID", &PanelCarUpgrades::tabStylesID);
  type.Field("rectColorItems", &PanelCarUpgrades::rectColorItems);
  type.Field("tabColorsID", &PanelCarUpgrades::tabColorsID);
  type.Field("warningSuccess", &PanelCarUpgrades::warningSuccess);
  type.Field("warningFail", &PanelCarUpgrades::warningFail);
  type.Field("pageOnFailAcceptBuy", &PanelCarUpgrades::pageOnFailAcceptBuy);
  type.Field("pageOnFailReturn", &PanelCarUpgrades::pageOnFailReturn);
  type.Field("soundOnBuy", &PanelCarUpgrades::soundOnBuy);
  type.Field("soundOnFail", &PanelCarUpgrades::soundOnFail);
  type.Method("OnFailGoShop", &PanelCarUpgrades::OnFailGoShop);
}
ENGINE_TYPE(PanelCarUpgrades)

}  // namespace Morvik::UI::ZINTHAR
