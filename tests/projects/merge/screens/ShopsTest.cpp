#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "economy/bonuses/DataPermanentBonus.h"
#include "economy/resources/DataResource.h"
#include "engine/objects/Text.h"
#include "engine/ui/widgets/Button.h"
#include "projects/merge/data/units/DataUnitMerge.h"
#include "projects/merge/screens/shop/ItemShopOthersDunmarrows.h"
#include "tests/projects/merge/Harbour.h"
#include "tests/support/MessageRecorder.h"
#include "ui/lists/ListItem.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {

using testing::ElementsAre;

namespace {

// One upgrade in the shop with five grades, and one in the shipyard.
constexpr const char* upgrades = R"({
  "class": "ReferencePermanentBonuses",
  "items": [
    {"id": "permanentBonuses.trackEarning", "grades": {"items": [
      {"id": "0", "level": 0}, {"id": "1", "level": 1}, {"id": "2", "level": 2},
      {"id": "3", "level": 3, "price": {"resource": ["Resources", "resources.gold"], "amount": 10, "category": "x"}},
      {"id": "4", "level": 4, "price": {"resource": ["Resources", "resources.gold"], "amount": 10, "category": "x"}},
      {"id": "5", "level": 5, "price": {"resource": ["Resources", "resources.gold"], "amount": 10, "category": "x"}}
    ]}},
    {"id": "permanentBonuses.unitsDiscount", "place": "None", "grades": {"items": [{"id": "none", "level": 0}]}},
    {"id": "permanentBonuses.offlineTime", "place": "Boosts", "grades": {"items": [
      {"id": "a", "level": 0, "settings": {"list": [{"settingName": "Reduction", "value": [0, 0, 1]}]}},
      {"id": "b", "level": 1, "price": {"resource": ["Resources", "resources.gold"], "amount": 10, "category": "x"},
       "settings": {"list": [{"settingName": "Reduction", "value": [0, 0.05, 1]}]}}
    ]}}
  ]
})";

void Open(Harbour& harbour, const Params& request) {
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, request);
  harbour.Run(0.5);
}

void SetGold(double amount) {
  ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gold")->Set(amount);
}

// The levels of the upgrades in the shop, from the top.
std::vector<std::string> Offers(Harbour& harbour) {
  std::vector<std::string> levels;
  for (engine::Transform* item :
       harbour.Hand().Find("Shop(Clone)/Window/Lists/Others/Rows")->transform->Children()) {
    if (auto* offer = item->object->Get<ItemShopOthersDunmarrows>())
      levels.push_back(
          engine::Text::Replace(engine::Text::Replace(offer->object->name, "ItemShopOthers[", ""), "]", ""));
  }
  return levels;
}

}  // namespace

TEST(MergeShop, WhatCanBeBoughtStandsOnTop) {
  Harbour harbour({.files = {{"Catalogue/PermanentBonuses.json", upgrades}}});
  ExtensionsBase::GetData<DataPermanentBonus>(ReferenceType::PermatentBonuses,
                                              "permanentBonuses.trackEarning")
      ->SetGrade(2);
  SetGold(10);
  Open(harbour, {Page::Shop, 1});
  EXPECT_THAT(Offers(harbour), ElementsAre("3", "4", "5", "1", "2"));
  harbour.Hand().Click("ItemShopOthers[3]/Buy");
  harbour.Run(0.2);
  EXPECT_EQ(harbour.Gold(), 0);
  EXPECT_THAT(Offers(harbour), ElementsAre("4", "5", "1", "2", "3"));
  // The congratulation waits for the main page.
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Shop);
  harbour.Hand().Click("Shop(Clone)/Window/Close");
  harbour.Run(0.6);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Congratulation);
}

TEST(MergeShop, SellsAShipWhileThereIsAFreeBerth) {
  Harbour harbour;
  for (int32_t place = 0; place < 3; place++) harbour.Put(place, 2);
  SetGold(1'000);
  Open(harbour, {Page::Shop});
  harbour.Hand().Click("Rows/ItemShopUnit(Clone)/Buy");
  harbour.Run(0.3);
  EXPECT_EQ(harbour.Slot(3)->BoxType, UnitBoxType::Shop);
  const double left = harbour.Gold();
  EXPECT_LT(left, 1'000);
  harbour.Hand().Click("Rows/ItemShopUnit(Clone)/Buy");
  harbour.Run(0.3);
  EXPECT_EQ(harbour.Hand().Text("Caption(Clone)/Box/Count"), "4/4");
  EXPECT_EQ(harbour.Gold(), left);
  harbour.Run(2);
  EXPECT_FALSE(harbour.Hand().IsActive("Caption(Clone)/Box"));
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Shop);
}

TEST(MergeShop, TheGuideOpensTheUpgrades) {
  Harbour harbour({.step = 32});
  Open(harbour, {Page::Shop});
  EXPECT_FALSE(harbour.Hand().Get<engine::Button>("Shop(Clone)/Window/Tabs/Others")->interactable);
  ExtensionsBase::Reaction(StaticType::UI, Message::TutorialStepComplete, {int64_t{33}});
  EXPECT_TRUE(harbour.Hand().Get<engine::Button>("Shop(Clone)/Window/Tabs/Others")->interactable);
}

TEST(MergeShop, TheShipyardRaisesAnUpgradeGradeByGrade) {
  Harbour harbour({.files = {{"Catalogue/PermanentBonuses.json", upgrades}}});
  SetGold(10);
  Open(harbour, {Page::TycoonBooster});
  EXPECT_EQ(harbour.Hand().Text("Shipyard(Clone)/Window/Upgrades/ItemShopTycoon(Clone)/Change/From"), "0%");
  EXPECT_EQ(harbour.Hand().Text("Shipyard(Clone)/Window/Upgrades/ItemShopTycoon(Clone)/Change/To"), "5%");
  harbour.Hand().Click("Shipyard(Clone)/Window/Upgrades/ItemShopTycoon(Clone)/Buy");
  harbour.Run(0.3);
  EXPECT_EQ(harbour.Hand().Text("Shipyard(Clone)/Window/Upgrades/ItemShopTycoon(Clone)/Change/From"), "5%");
  EXPECT_FALSE(harbour.Hand().IsActive("Shipyard(Clone)/Window/Upgrades/ItemShopTycoon(Clone)/Change/To"));
}

TEST(MergeShop, ATimeWarpPaysAtOnce) {
  Harbour harbour;
  harbour.Put(0, 3);
  ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gems")->Set(10);
  Open(harbour, {Page::BoostShop});
  const double before = harbour.Gold();
  harbour.Hand().Click("BoostShop(Clone)/Window/Warps/ItemShopBoost(Clone)/Buy");
  harbour.Run(0.6);
  EXPECT_NEAR(harbour.Gold() - before, harbour.Slots()->EarningPerSecond() * 14'400, 1);
  harbour.Hand().Click("Congratulation(Clone)/Window/Accept");
  harbour.Run(0.6);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::BoostShop);
}

// Items that no window of the game shows.
TEST(MergeShop, OffersAGradeWhereAGameWantsThat) {
  Harbour harbour({.files = {{"UI/Items/ItemType/ItemBoostShop.json", R"({
                                "Rectangle": {"size": [400, 200]},
                                "ItemBoostShopDunmarrows": {"buttonBuy": "Buy", "buttonContextPlacer": "Buy", "descriptionText": "Text"},
                                "children": {"Buy": {"template": "UI/Widgets/Button"}, "Text": {"template": "UI/Widgets/Text"}}
                              })"},
                             {"UI/Items/ItemType/ItemSpecButton.json", R"({
                                "Rectangle": {"size": [100, 100]}, "Image": {}, "Button": {},
                                "ItemSpecButtonDunmarrows": {"backImage": ".", "button": "."}
                              })"}}});
  auto* bonus = ExtensionsBase::GetData<DataPermanentBonus>(ReferenceType::PermatentBonuses,
                                                            "permanentBonuses.trackEarning");
  engine::Transform* place = harbour.Hand().Find("Base(Clone)")->transform;
  EXPECT_TRUE(ExtensionMethods::Create<IUIItem>(UIItemType::ItemSpecButton, place));
  SetGold(0);
  auto* item = ExtensionMethods::Create<ListItem>(UIItemType::ItemBoostShop, place, {bonus->NextGrade()});
  EXPECT_FALSE(item->object->GetBelow<engine::Button>()->interactable);
  SetGold(1e6);
  item = ExtensionMethods::Create<ListItem>(UIItemType::ItemBoostShop, place, {bonus->NextGrade()});
  EXPECT_TRUE(item->object->GetBelow<engine::Button>()->interactable);
}

}  // namespace Morvik
