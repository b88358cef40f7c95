/*
 * Shows one offer as a card and buys it on a press. Initialize may run many times on the same
 * card, so InitShopItem first resets the parts that differ between kinds of offer, and then
 * ShowBonus, ShowAction or ShowTimeWarp fills them in. Paid offers go on through ShowPrice to
 * UpdateButton, which also runs whenever the watched resource changes. A press takes one of two
 * ways: on the crops page BuyBox pays and may open a box at once, elsewhere the offer's own Buy is
 * called.
 */
#include "projects/farm/screens/shop/ItemShop.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "data/references/ReferenceType.h"
#include "data/stats/SettingName.h"
#include "economy/offers/DataAction.h"
#include "economy/resources/DataResource.h"
#include "economy/timers/DataTimeWarp.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "projects/farm/data/bonuses/DataBonusFarm.h"
#include "projects/farm/data/boxes/DataLootBoxesFarm.h"
#include "projects/farm/data/plants/DataPlant.h"
#include "projects/farm/screens/FarmTexts.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::FARM {

namespace {

using engine::Text;

struct OfferColors {
  const char* resourceId;
  engine::Color background;
  engine::Color frame;
  engine::Color header;
};

// Takes channels from 0 to 255 and scales them to 0 to 1, so 51 becomes 0.2. The colour is opaque.
constexpr engine::Color Rgb(float red, float green, float blue) {
  return {red / 255, green / 255, blue / 255, 1};
}

constexpr OfferColors offerColors[] = {
    {"resources.gold", Rgb(255, 178, 42), Rgb(255, 208, 124), Rgb(180, 126, 30)},
    {"resources.seeds", Rgb(51, 176, 93), Rgb(132, 217, 161), Rgb(35, 124, 66)},
    {"resources.gems", Rgb(0, 112, 191), Rgb(117, 198, 255), Rgb(0, 79, 135)},
};

// Changes just the first match and returns the text as it was if there is none. One name key
// yields its relatives this way: "offer_name" becomes "offer_title" or "offer_text".
std::string Replaced(std::string text, std::string_view from, std::string_view to) {
  const size_t place = text.find(from);
  return place == std::string::npos ? text : text.replace(place, from.size(), to);
}

void Place(engine::Graphic* graphic, const engine::Vector2& position, const engine::Vector2& size) {
  if (!graphic) return;
  auto* rect = As<engine::Rectangle>(graphic->transform);
  rect->SetAnchoredPosition(position);
  rect->SetSizeDelta(size);
}

}  // namespace

void ItemShop::WhenCreated() {
  ListItem::WhenCreated();
  // Kept before an offer can move the text: a free box centres the price, and ShowPrice needs the
  // old place to put it back.
  if (price) pricePlace_ = As<engine::Rectangle>(price->transform)->AnchoredPosition();
  UTExtensions::SafeSetPress(button, this, &ItemShop::OnClick);
}

void ItemShop::Initialize(const Params& parameters) {
  data_ = parameters.Get<IShopItemData>();
  page_ = parameters.Get<Page>();
  // Without an offer the card keeps what it showed before, and OnClick does nothing.
  if (data_) InitShopItem();
}

DataLootBoxesFarm* ItemShop::LBoxes() {
  // Looked up at the first use and then kept; as long as the lookup finds nothing, the next call
  // tries again.
  if (!lootBoxes_) lootBoxes_ = GetDatas<DataLootBoxesFarm>(ReferenceType::LootBoxes);
  return lootBoxes_;
}

std::string ItemShop::OfferId() { return data_->Data()->ReferenceId(); }

bool ItemShop::HasId(const char* part) { return OfferId().find(part) != std::string::npos; }

// Showing

void ItemShop::InitShopItem() {
  const std::string currency = data_->Price() ? data_->Price()->ResourceId() : "";
  const std::string key = ExtensionMethods::Translate(Replaced(data_->Name(), "name", "text"));
  const bool isSingleBox = HasId("lootBox.single");

  ExtensionMethods::SafeSetSprite(icon, data_->Icon());
  // Offers for gems have a header on either page. On the crops page the others have one too,
  // except the single box, which shows the cat instead.
  const bool hasHeader = currency == "resources.gems" || (page_ == Page::Crops && !isSingleBox);
  ExtensionMethods::SafeSetGOstate(header, hasHeader);
  ShowPicture(hasHeader);
  ExtensionMethods::SafeSetText(title, ExtensionMethods::Translate(Replaced(data_->Name(), "name", "title")));

  const bool isTimeWarp = data_->IsTimeWarp();
  const engine::Color numberColor = isTimeWarp ? engine::Color{1, 0, 0, 1} : engine::Color{1, 1, 1, 1};
  // A time warp gets a red 7, placed higher, and other offers a white 3. The block below shows
  // textCenter1 for just two ids, so the values set for the rest don't matter.
  ExtensionMethods::SafeSetText(textCenter2, isTimeWarp ? "7" : "3");
  ExtensionMethods::SafeSetAnchoredPosition(textCenter1, {-20, isTimeWarp ? 170.0f : 115.0f, 0});
  ExtensionMethods::SafeSetColor(textCenter1, numberColor);
  ExtensionMethods::SafeSetColor(textCenter2, numberColor);
  ExtensionMethods::SafeSetGOstate(textCenter1,
                                   OfferId() == "timeWarps.7days" || OfferId() == "pBonus.profits.permanent");

  // A reused card may still carry the state of its last offer. A bonus can have hidden the button,
  // for example, and neither ShowAction nor ShowTimeWarp would bring it back.
  ExtensionMethods::SafeSetGOstate(automationIcon, false);
  ExtensionMethods::SafeSetGOstate(iconBoxesCount, false);
  ExtensionMethods::SafeSetGOstate(button, true);
  ExtensionMethods::SafeSetGOstate(textBloxker, false);
  if (data_->IsBonus()) ShowBonus(key);
  if (data_->IsAction()) ShowAction(key);
  if (isTimeWarp) ShowTimeWarp(key);
  ShowColors(currency);

  // The old resource is let go before the new one is stored, or a reused card would still be
  // updated by a currency it no longer shows, and added twice to one it keeps.
  if (watched_) watched_->OnChangedItem.Remove(this, &ItemShop::UpdateButton);
  watched_ = data_->Resource();
  if (watched_) watched_->OnChangedItem.Add(this, &ItemShop::UpdateButton);
}

void ItemShop::ShowPicture(bool hasHeader) {
  const bool isAutomation = HasId("pBonus.automation.");
  const bool isSingleBox = HasId("lootBox.single");
  ExtensionMethods::SafeSetGOstate(cat, isSingleBox);
  ExtensionMethods::SafeSetGOstate(shadowIcon, isAutomation);
  // The picture sits lowest under a header, at 25, to leave it room. The shadow gets the same
  // place and size as the icon wherever it can be seen, so the two stay aligned.
  if (hasHeader) {
    Place(icon, {0, 25}, {280, 280});
    Place(shadowIcon, {0, 25}, {280, 280});
  } else if (isAutomation) {
    Place(icon, {0, 70}, {280, 280});
    Place(shadowIcon, {0, 70}, {280, 280});
  } else {
    Place(icon, {0, 55}, isSingleBox ? engine::Vector2{320, 260} : engine::Vector2{320, 320});
  }
}

void ItemShop::ShowBonus(const std::string& key) {
  DataBonusFarm* bonus = data_->Bonus();
  ReferenceBonusGrade* grade = data_->Grade();
  // Grades are bought in order: with grade 2 owned, the card of level 3 has the button, and the
  // card of level 4 has textBloxker in its place.
  const bool isNext = grade->level == bonus->Grade() + 1;
  ExtensionMethods::SafeSetGOstate(button, isNext);
  ExtensionMethods::SafeSetGOstate(textBloxker, !isNext);
  if (HasId("pBonus.automation.")) {
    ExtensionMethods::SafeSetGOstate(automationIcon, true);
    ExtensionMethods::SafeSetSprite(shadowIcon, Replaced(data_->Icon(), "icon", "shadow"));
  }

  const auto number = [&](SettingName name) { return grade->settings->Get(name)->current; };
  const float count = number(SettingName::Count);
  std::string description = key;
  // The setting is written as its text needs it: a count of 3 reads "3X" for slot profits, 0.25
  // reads 25 for a slot discount, and other plot bonuses show the bare number. A bonus without a
  // plant leaves the name blank. In the last branch an Accelerate of -0.2 turns into 20.
  if (bonus->Reference()->SlotAttachment()) {
    DataPlant* plant = data_->Plant();
    const std::string name = plant ? ExtensionMethods::Translate(plant->Reference()->name) : "";
    description = HasId("slot.profits.")    ? Text::Format(key, name, engine::ToText(count) + "X")
                  : HasId("slot.discount.") ? Text::Format(key, name, engine::Maths::Round(count * 100))
                                            : Text::Format(key, name, count);
  } else if (OfferId() == "pBonus.seeds.profits") {
    description = Text::Format(
        key, ExtensionMethods::GetLocatizedInclination(engine::Maths::ToInt32(count), "count", true));
  } else {
    // The crown's factor before and after it (the second crown doubles, where the first triples), the time
    // saved and what a chestnut gains.
    description = Text::Format(key, count, number(SettingName::Mass), number(SettingName::Earning) + 1,
                               engine::Maths::Round(-100 * number(SettingName::Accelerate)), ChestnutGain());
  }
  ExtensionMethods::SafeSetText(text, description);
  ShowPrice();
}

void ItemShop::ShowAction(const std::string& key) {
  ExtensionMethods::SafeSetText(
      text, IsCollectionComplete() ? ExtensionMethods::Translate("stuff_boxGolden_complete") : key);
  const std::string id = OfferId();
  const bool isFree = id == "actions.lootBox.free";
  if (id == "actions.lootBox.common" || isFree) {
    // For the free box this is the number of boxes already owned; for the common pack, the number
    // that its reward would give now.
    const double boxes = isFree ? static_cast<double>(LBoxes()->Owned())
                                : data_->Action()->Reference()->Reward()->GetAmount(Payer(), 1);
    ExtensionMethods::SafeSetText(textBoxesCount, engine::ToText(boxes));
    ExtensionMethods::SafeSetGOstate(iconBoxesCount, true);
  }
  // ShowPrice reads the cost and would move the price beside the currency icon. The free box skips
  // it, so it has to enable the button and set the text and its place here.
  if (!isFree) return ShowPrice();
  UTExtensions::SafeSetInteractable(button, true);
  ExtensionMethods::SafeSetText(price, ExtensionMethods::Translate("stuff_free"));
  ExtensionMethods::SafeSetAnchoredPosition(price, {0, 5, 0});
  ExtensionMethods::SafeSetGOstate(iconPrice, false);
}

void ItemShop::ShowTimeWarp(const std::string& key) {
  const std::string time = FarmTexts::Duration(data_->TimeWarp()->Reference()->reward->seconds, 1);
  ExtensionMethods::SafeSetText(text, Text::Format(key, time));
  ShowPrice();
}

void ItemShop::ShowPrice() {
  ReferencePriceResource* cost = data_->Price();
  ExtensionMethods::SafeSetText(price, ExtensionMethods::ToFormatNumberFarm(cost->GetAmount(Payer(), 1), 3));
  // Place and icon are set again each time, because a free box shown earlier on this card will
  // have changed both.
  ExtensionMethods::SafeSetAnchoredPosition(price, {pricePlace_.x, pricePlace_.y, 0});
  ExtensionMethods::SafeSetGOstate(iconPrice, true);
  ExtensionMethods::SafeSetSprite(iconPrice, cost->Icon());
  UpdateButton();
}

void ItemShop::UpdateButton() {
  // Money alone isn't enough: a golden box stays locked once its collection is complete, however
  // much the player has.
  UTExtensions::SafeSetInteractable(button, data_->EnoughMoney() && !IsCollectionComplete());
}

float ItemShop::ChestnutGain() {
  // A missing grade counts as 0, so where there is no grade below, the whole weight is the gain.
  // Otherwise it is the difference: 15 at this grade and 10 at the one below give 5.
  const auto percent = [](ReferenceBonusGrade* grade) {
    return grade ? grade->settings->Get(SettingName::Weight)->current : 0;
  };
  return percent(data_->Grade()) -
         percent(data_->Bonus()->Reference()->grades->OfLevel(data_->Grade()->level - 1));
}

bool ItemShop::IsCollectionComplete() {
  // Stays null for offers other than the golden box, which makes the answer false for them without
  // a look at the collection.
  auto* golden =
      HasId("lootBox.golden") ? LBoxes()->GetItem<DataLootBoxFarm>(DataLootBoxFarm::goldenId) : nullptr;
  return golden && !golden->HasMissingParts();
}

void ItemShop::ShowColors(const std::string& resourceId) {
  // White stays for a currency that has no row in the table.
  OfferColors colors{"", {1, 1, 1, 1}, {1, 1, 1, 1}, {1, 1, 1, 1}};
  for (const OfferColors& row : offerColors) {
    if (resourceId == row.resourceId) colors = row;
  }
  ExtensionMethods::SafeSetColor(background, colors.background);
  ExtensionMethods::SafeSetColor(frame, colors.frame);
  ExtensionMethods::SafeSetColor(header, colors.header);
}

// Buying

void ItemShop::OnClick() {
  if (!data_) return;
  const Ref<IShopItemData> offer = data_;  // the purchase may give this card another one
  if (page_ == Page::Crops) {
    BuyBox();
  } else {
    offer->Buy(Payer(), false);
  }
  PlaySound(soundClick);
}

void ItemShop::BuyBox() {
  // Copied before the purchase, as buying may give this card another offer and OfferId would then
  // name the wrong one.
  const std::string id = OfferId();
  // The free box is one the player already has, so nothing is paid for it here.
  if (id == "actions.lootBox.free") return OpenBox(DataLootBoxFarm::commonId);
  if (!data_->Buy(Payer(), true)) return;
  const bool isGolden = id == "actions.lootBox.golden";
  // Just the golden and the single box go on to be opened; other offers, such as the common pack,
  // are done once they are paid.
  if (!isGolden && id != "actions.lootBox.single") return;
  LBoxes()->OneBought(isGolden);
  OpenBox(isGolden ? DataLootBoxFarm::goldenId : DataLootBoxFarm::commonId);
}

void ItemShop::OpenBox(const char* boxId) {
  // If the collection has no box with this id, nothing happens.
  if (auto* box = LBoxes()->GetItem<DataLootBoxFarm>(boxId)) box->Buy(Payer(), false, {});
}

void ItemShop::Describe(engine::Type& type) {
  type.Field("button", &ItemShop::button);
  type.Field("text", &ItemShop::text);
  type.Field("price", &ItemShop::price);
  type.Field("title", &ItemShop::title);
  type.Field("textCenter1", &ItemShop::textCenter1);
  type.Field("textCenter2", &ItemShop::textCenter2);
  type.Field("textBoxesCount", &ItemShop::textBoxesCount);
  type.Field("textBloxker", &ItemShop::textBloxker);
  type.Field("background", &ItemShop::background);
  type.Field("frame", &ItemShop::frame);
  type.Field("header", &ItemShop::header);
  type.Field("icon", &ItemShop::icon);
  type.Field("cat", &ItemShop::cat);
  type.Field("iconPrice", &ItemShop::iconPrice);
  type.Field("iconBoxesCount", &ItemShop::iconBoxesCount);
  type.Field("automationIcon", &ItemShop::automationIcon);
  type.Field("shadowIcon", &ItemShop::shadowIcon);
  type.Field("soundClick", &ItemShop::soundClick);
}
ENGINE_TYPE(ItemShop)

}  // namespace Morvik::FARM
