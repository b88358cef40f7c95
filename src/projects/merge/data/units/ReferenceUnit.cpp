/*
 * Builds the kinds of units from their records and derives from level and id what a record leaves
 * out. The constructor gives the prices their currencies and categories; after reading, Keys
 * completes icons, stats and prices and gives the parts their ids. Kinds refer to one another by
 * level, and such links are resolved on first use through the collection. Its map by level is
 * filled on demand and dropped by Save.
 */
#include "projects/merge/data/units/ReferenceUnit.h"

#include <cmath>
#include "engine/objects/Type.h"

#include "core/debug/DebugTools.h"
#include "core/services/ExtensionsBase.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "screens/checks/ContentNames.h"

namespace Morvik {

using engine::Text;

namespace {

// The constructor and CompletePrices both use these constants, so prices that were read agree with
// the defaults.
constexpr const char* category = "shop_ships";
constexpr const char* discountId = "permanentBonuses.unitsDiscount";
constexpr const char* levelUpTimer = "resources.timeUnitLevelUpAds";
constexpr int64_t levelUpCooldown = 300;  // seconds

std::string IconOf(int64_t level) { return "UI/Icons/Units/unit_" + std::to_string(level); }

ReferenceUnit* UnitOfLevel(int64_t level) {
  auto* units = ExtensionsBase::GetRefs<ReferenceUnits>(ReferenceType::Units);
  return units ? units->OfLevel(level) : nullptr;
}

}  // namespace

// These are defaults. Reading may replace them, which is why CompletePrices sets several of them
// again.
ReferenceUnit::ReferenceUnit() {
  price->SetResourceId("resources.gold");
  price->SetCategory(category);
  price->SetDiscountId(discountId);
  priceInGems->SetResourceId("resources.gems");
  priceInGems->SetCategory(category);
  priceLevelUpInGems->SetResourceId("resources.gems");
  priceLevelUpInGems->SetCategory(category);
  priceLevelUpInGems->SetAmount(3);
  for (ReferencePriceAds* advert : {priceAds.Get(), priceLevelUpAds.Get()}) {
    advert->SetResourceId("resources.ads");
    advert->SetCategory(category);
    advert->SetAmount(-1);
  }
  priceLevelUpAds->Requirement()->SetTimeResource(levelUpTimer);
  priceLevelUpAds->Requirement()->SetSeconds(levelUpCooldown);
}

IPrice* ReferenceUnit::GetPrice(IPayer* payer) {
  // Decided anew on each call. DataUnitMerge::Buy charges whichever price comes back, so the
  // currency changes as soon as the requirement is met.
  if (requirementGoldPrice->Check(payer)) return price;
  return priceInGems;
}

ReferenceUnit* ReferenceUnit::NextUnit() {
  // Only a found unit is kept. At the end of the chain each call searches again and logs again.
  if (!nextUnit_) nextUnit_ = UnitOfLevel(level + 1);
  if (!nextUnit_) DebugTools::Warning(DebugSubject::DEV1, "Next level not found: {0}: {1}", Id(), level + 1);
  return nextUnit_;
}

ReferenceUnit* ReferenceUnit::LevelUpUnit() {
  // With levelOnUpgrade at 0 and no unit of level 0, this gives null, and DataUnitMerge::LevelUp
  // then refuses without charging.
  if (!levelUpUnit_) levelUpUnit_ = UnitOfLevel(levelOnUpgrade);
  if (!levelUpUnit_)
    DebugTools::Warning(DebugSubject::DEV1, "LevelUpUnit level not found: {0}: {1}", Id(), levelOnUpgrade);
  return levelUpUnit_;
}

// The stored form. What it leaves out follows from the level.

void ReferenceUnit::Keys(RecordKeys& keys) {
  // The base comes first, because everything derived below needs the id and level of the record.
  Reference::Keys(keys);
  if (!keys.IsReading()) return;

  name = Id() + ".name";
  // Level 2 without a stored value upgrades to 3. Level 1 stays at 0, which means no upgrade, and
  // a stored value other than 0 is kept.
  if (levelOnUpgrade == 0 && level >= 2) levelOnUpgrade = level + 1;
  CompleteIcons();
  CompleteSettings();
  CompletePrices();
  requirement->SetId(Id() + ".requirement");
  requirementGoldPrice->SetId(Id() + ".requirementGoldPrice");
  requirementAdsPriceUnit->SetId(Id() + ".requirementAdsPriceUnit");
}

void ReferenceUnit::CompleteIcons() {
  // Set from the level whatever the record says, as the other paths are built on it: level 7 gives
  // "UI/Icons/Units/unit_7".
  icon = IconOf(level);
  const auto complete = [this](std::string& path, const char* ending) {
    // A path that lacks the number of the level is taken as empty or left from another unit. At
    // level 3, "unit_2_slot" gives way to the path ending in "unit_3_slot".
    if (path.find(std::to_string(level)) == std::string::npos) path = icon + ending;
  };
  complete(iconSlot, "_slot");
  complete(iconAction, "_track");
  complete(iconHidden, "_hidden");
  complete(iconButton, "_button");
  complete(iconBack, "_back");
  if (!spriteFromAtlas.IsSet())
    spriteFromAtlas = SpriteFromAtlas("UI/Icons/Units/Units_All", icon.substr(icon.rfind('/') + 1));
}

void ReferenceUnit::CompleteSettings() {
  const auto stage = static_cast<float>(level);
  // Without both stats, the pair is made from the level by a formula.
  if (settings->Count() < 2) {
    const float speed = 1 + stage / 10;
    // This is the gold a second, about 2.1 times more with each level. At level 3 speed is 1.3 and
    // this rounds to 19; the stat stores 19 / 1.3, about 14.6, so that Earning times Speed comes
    // back to 19.
    const float earning = engine::Maths::Round(4.3f * std::pow(2.105f, stage - 1));
    settings->Save({New<Setting>(SettingName::Speed, New<Clamper>(speed)),
                    New<Setting>(SettingName::Earning, New<Clamper>(earning / speed))});
    return;
  }
  settings->Get(SettingName::Speed)->max = 6;
  Clamper* earning = settings->Get(SettingName::Earning);
  // The ceiling is 50 / level times the current value: at level 5, a value of 20 may rise to 200.
  // The test keeps level 0 from dividing by zero.
  if (level > 0) earning->max = earning->current * 50 / stage;
}

void ReferenceUnit::CompletePrices() {
  // An upgrade advert without an id is replaced by a copy of the unit's own advert price. The copy
  // is another object, so the timer and the wait that the constructor set have to be set again.
  // This must come before the ids are given out below, or the id would no longer be empty.
  if (priceLevelUpAds->id.empty()) {
    priceLevelUpAds = priceAds->Clone();
    priceLevelUpAds->Requirement()->SetTimeResource(levelUpTimer);
    priceLevelUpAds->Requirement()->SetSeconds(levelUpCooldown);
  }
  // Without a resource the upgrade couldn't be charged in gems, so both the currency and the
  // default amount of 3 are restored.
  if (priceLevelUpInGems->ResourceId().empty()) {
    priceLevelUpInGems->SetResourceType(ReferenceType::Resources);
    priceLevelUpInGems->SetResourceId("resources.gems");
    priceLevelUpInGems->SetAmount(3);
  }
  price->SetDiscountId(discountId);
  // Points the gold price at the player's record of this same unit, whose PriceDependenceValue is
  // the number bought. Check reports a price that depends on anything else.
  price->SetDependenceReferenceType(ReferenceType::Units);
  price->SetDependenceReferenceId(Id());
  priceAds->SetAmount(-1);
  priceLevelUpAds->SetAmount(-1);

  // The ids of the prices grow from that of the unit, so "units.ship007" has
  // "units.ship007.price".
  const auto complete = [this](ReferencePrice* one, const char* ending) {
    one->SetId(Id() + ending);
    one->SetCategory(category);
  };
  complete(price, ".price");
  complete(priceAds, ".priceAds");
  complete(priceLevelUpAds, ".priceLevelUpAds");
  complete(priceInGems, ".priceInGems");
  complete(priceLevelUpInGems, ".priceLevelUpInGems");
  rewardOnCreate->SetId(Id() + ".rewardOnCreate");
}

// Content

void ReferenceUnit::Check(engine::Faults& faults) {
  if (price->dependenceReferenceType != ReferenceType::Units || price->dependenceReferenceId != Id())
    faults.push_back("The price of a unit depends on how many of that unit were bought");
  for (const SettingName stat : {SettingName::Speed, SettingName::Earning}) {
    if (!settings->Contains(stat)) faults.push_back("A unit needs the stat " + engine::ToText(stat));
  }
  // The placement matters only for a unit that can be upgraded by advert.
  if (levelOnUpgrade > 0) ContentNames::CheckPlacement(priceLevelUpAds->placementId, faults);
}

void ReferenceUnit::Describe(engine::Type& type) {
  type.Stored("iconSlot", &ReferenceUnit::iconSlot);
  type.Stored("iconAction", &ReferenceUnit::iconAction);
  type.Stored("iconHidden", &ReferenceUnit::iconHidden);
  type.Stored("iconButton", &ReferenceUnit::iconButton);
  type.Stored("iconBack", &ReferenceUnit::iconBack);
  type.Stored("settings", &ReferenceUnit::settings);
  type.Stored("level", &ReferenceUnit::level);
  type.Stored("levelOnUpgrade", &ReferenceUnit::levelOnUpgrade);
  type.Stored("price", &ReferenceUnit::price);
  type.Stored("priceAds", &ReferenceUnit::priceAds);
  type.Field("priceLevelUpAds", &ReferenceUnit::priceLevelUpAds);
  type.Stored("priceInGems", &ReferenceUnit::priceInGems);
  type.Stored("priceLevelUpInGems", &ReferenceUnit::priceLevelUpInGems);
  type.Stored("rewardOnCreate", &ReferenceUnit::rewardOnCreate);
  type.Field("itemType", &ReferenceUnit::itemType);
  type.Stored("requirement", &ReferenceUnit::requirement);
  type.Stored("requirementGoldPrice", &ReferenceUnit::requirementGoldPrice);
  type.Stored("requirementAdsPriceUnit", &ReferenceUnit::requirementAdsPriceUnit);
  type.Rule<&ReferenceUnit::Check>();
}
ENGINE_TYPE(ReferenceUnit)

// The chain

const engine::Map<int64_t, Ref<ReferenceUnit>>& ReferenceUnits::ItemsByLevel() {
  if (itemsByLevel_.empty()) {
    for (ReferenceUnit* unit : items) itemsByLevel_.set(unit->level, unit);
  }
  return itemsByLevel_;
}

ReferenceUnit* ReferenceUnits::OfLevel(int64_t level) {
  const Ref<ReferenceUnit>* unit = ItemsByLevel().find(level);
  return unit ? unit->Get() : nullptr;
}

void ReferenceUnits::Save(const References& list) {
  ReferenceCollectionOf::Save(list);
  // Cleared after the base has saved the list, so the next lookup builds the map from the new
  // units and doesn't return old ones.
  itemsByLevel_.clear();
}

engine::Dictionary* ReferenceUnits::NewItem() {
  engine::Dictionary* item = ReferenceCollectionOf::NewItem();
  // The base supplies the item to continue from; the new unit is one level above it.
  const int64_t level = item->Get<int64_t>("level") + 1;
  // Pads the number to three digits: level 7 gives "units.ship007" and level 12 "units.ship012".
  const std::string id = Text::Format("units.ship0{0}{1}", level < 10 ? "0" : "", level);
  item->Set("level", level);
  item->Set("id", id);
  item->Set("name", id + ".name");
  item->Set("icon", IconOf(level) + "_slot");
  item->Set("iconSlot", IconOf(level) + "_slot");
  item->Set("iconAction", IconOf(level) + "_track");
  item->Set("iconHidden", IconOf(level) + "_hidden");
  // iconBack isn't set here. CompleteIcons derives it on reading if its path lacks the level.
  item->Set("iconButton", IconOf(level) + "_button");
  return item;
}
ENGINE_TYPE(ReferenceUnits)

}  // namespace Morvik
