/*
 * Plays the shop screens through a running game: a Harbour starts the client, gold and grades are
 * written straight into the game's data, a page is requested and buttons are clicked by their path
 * in the scene. The results are then read back from the data, the scene's objects and the current
 * page. The data is reached through static calls, so each test builds its Harbour before it
 * touches gold, gems or bonuses. Time passes only when a test calls Run, directly or through Open,
 * so the waits between clicks are part of what is tested.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "economy/bonuses/DataPermanentBonus.h"
#include "economy/resources/DataResource.h"
#include "engine/objects/Text.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/ScrollView.h"
#include "projects/merge/data/units/DataUnitMerge.h"
#include "projects/merge/screens/shop/ItemShopBoostDunmarrows.h"
#include "projects/merge/screens/shop/ItemShopOthersDunmarrows.h"
#include "projects/merge/screens/shop/ItemShopUnitDunmarrows.h"
#include "tests/projects/merge/Harbour.h"
#include "tests/support/MessageRecorder.h"
#include "ui/lists/ListItem.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"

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

// The first value in the request is the page. A second value of 1 after Page::Shop brings up the
// upgrades tab, which spares a test the click on Tabs/Others. The run of 0.6 gives the window time
// to come up before anything in it is clicked.
void Open(Harbour& harbour, const Params& request) {
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, request);
  harbour.Run(0.6);
}

// Sets the balance outright instead of adding to it, so a test knows the exact sum whatever the
// game starts with. Rows of an open page may have been built for the old balance, which is why the
// tests set gold before they open a page.
void SetGold(double amount) {
  ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gold")->Set(amount);
}

// The levels of the upgrades in the shop, from the top.
std::vector<std::string> Offers(Harbour& harbour) {
  // The objects are named after their grades, so "ItemShopOthers[3]" becomes "3" once both ends
  // are cut off. The order is that of the children under Rows, which is what the tests compare.
  std::vector<std::string> levels;
  for (engine::Transform* item :
       harbour.Hand().Find("Shop(Clone)/Window/Lists/Others/Rows")->transform->Children()) {
    // Children without this component are passed over, so other objects among the rows don't
    // disturb the comparison.
    if (auto* offer = item->object->Get<ItemShopOthersDunmarrows>())
      levels.push_back(
          engine::Text::Replace(engine::Text::Replace(offer->object->name, "ItemShopOthers[", ""), "]", ""));
  }
  return levels;
}

}  // namespace

// With grade 2 reached, grades 3, 4 and 5 are still for sale and come first, and the owned 1 and 2
// follow. Grade 0 gets no row. After 3 is bought and the page is opened anew, 3 has moved to the
// end of the owned ones.
TEST(MergeShop, WhatCanBeBoughtStandsOnTop) {
  Harbour harbour({.files = {{"Catalogue/PermanentBonuses.json", upgrades}}});
  ExtensionsBase::GetData<DataPermanentBonus>(ReferenceType::PermatentBonuses,
                                              "permanentBonuses.trackEarning")
      ->SetGrade(2);
  // Exactly the price of one grade, so a single purchase has to bring the balance to 0.
  SetGold(10);
  Open(harbour, {Page::Shop, 1});
  EXPECT_THAT(Offers(harbour), ElementsAre("3", "4", "5", "1", "2"));
  harbour.Hand().Click("ItemShopOthers[3]/Buy");
  harbour.Run(0.2);
  EXPECT_EQ(harbour.Gold(), 0);
  // The congratulation waits for the main page.
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Shop);
  // Closing the shop leads to the main page, and that is where the waiting congratulation takes
  // over, so the next page seen is Congratulation.
  harbour.Hand().Click("Shop(Clone)/Window/Close");
  harbour.Run(0.6);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Congratulation);
  Open(harbour, {Page::Shop, 1});
  EXPECT_THAT(Offers(harbour), ElementsAre("4", "5", "1", "2", "3"));
}

// Leaves the list scrolled to its end, goes to the other tab and back, and then buys the first
// upgrade. The game's own catalogue is in use here, so the row's name holds a full grade id
// instead of the short ones of the test catalogue.
TEST(MergeShop, UpgradesStartAtTheTopAgain) {
  Harbour harbour;
  SetGold(1e6);
  Open(harbour, {Page::Shop, 1});
  // Position 0 is the bottom of the list and 1 the top, so the first upgrade is now far from where
  // it has to be clicked.
  harbour.Hand().Get<engine::ScrollView>("Shop(Clone)/Window/Lists/Others")->SetVerticalPosition(0);
  harbour.Run(0.1);
  harbour.Hand().Click("Shop(Clone)/Window/Tabs/Units");
  harbour.Run(0.5);
  harbour.Hand().Click("Shop(Clone)/Window/Tabs/Others");
  harbour.Run(0.5);
  // The click stands for a check of the scroll position: the grade can only become 1 if the first
  // row is back where the pointer reaches it.
  harbour.Hand().Click("ItemShopOthers[permanentBonuses.trackEarning.1]/Buy");
  harbour.Run(0.2);
  EXPECT_EQ(ExtensionsBase::GetData<DataPermanentBonus>(ReferenceType::PermatentBonuses,
                                                        "permanentBonuses.trackEarning")
                ->Grade(),
            1);
}

// The row for the same ship is read before and after an earning upgrade is bought in the other
// tab. The figure has to go from 84 to 92 without the shop being closed, so coming back to the tab
// must bring the rows up to date.
TEST(MergeShop, ListsWhatShipsEarnWithTheUpgradesThatThePlayerHas) {
  Harbour harbour;
  SetGold(800);
  // Looks the row up anew on each call, as the fifth one found, and doesn't hold on to a pointer
  // while tabs change. Each text gets a space after it, hence the space at the end of the expected
  // lines.
  const auto tug = [&] {
    std::string line;
    ItemShopUnitDunmarrows* row = harbour.Client().scenes.All<ItemShopUnitDunmarrows>()[4];
    for (auto* text : row->charactersPlacer->object->GetAllBelow<engine::TextGraphic>())
      line += text->Text() + " ";
    return line;
  };
  Open(harbour, {Page::Shop});
  EXPECT_EQ(tug(), "Earns 84/s ");
  harbour.Hand().Click("Shop(Clone)/Window/Tabs/Others");
  harbour.Run(0.5);
  harbour.Hand().Click("ItemShopOthers[permanentBonuses.trackEarning.1]/Buy");
  harbour.Run(0.5);
  harbour.Hand().Click("Shop(Clone)/Window/Tabs/Units");
  harbour.Run(0.5);
  EXPECT_EQ(tug(), "Earns 92/s ");
}

// Both clicks come with no time between them, and the 100 gold would pay for ten grades, so it
// isn't a lack of money that stops the second. One purchase leaves 100 - 10 = 90.
TEST(MergeShop, TwoClicksOnAGradeBuyThatOne) {
  Harbour harbour({.files = {{"Catalogue/PermanentBonuses.json", upgrades}}});
  auto* bonus = ExtensionsBase::GetData<DataPermanentBonus>(ReferenceType::PermatentBonuses,
                                                            "permanentBonuses.trackEarning");
  bonus->SetGrade(2);
  SetGold(100);
  Open(harbour, {Page::Shop, 1});
  harbour.Hand().Click("ItemShopOthers[3]/Buy");
  harbour.Hand().Click("ItemShopOthers[3]/Buy");
  // No other offer may take its place under the pointer.
  harbour.Run(10);
  // Grade 3 is owned by now but still heads the list. The rows keep their order while the page
  // stays open and are sorted again when it is next opened.
  EXPECT_THAT(Offers(harbour), ElementsAre("3", "4", "5", "1", "2"));
  EXPECT_EQ(bonus->Grade(), 3);
  EXPECT_EQ(harbour.Gold(), 90);
}

// Three purchases in one visit must lead to one congratulation. Accepting it has to end on the
// main page: if the earlier two were queued as well, another congratulation would be up instead.
TEST(MergeShop, PraisesTheLastUpgradeOnly) {
  Harbour harbour({.files = {{"Catalogue/PermanentBonuses.json", upgrades}}});
  ExtensionsBase::GetData<DataPermanentBonus>(ReferenceType::PermatentBonuses,
                                              "permanentBonuses.trackEarning")
      ->SetGrade(2);
  SetGold(100);
  Open(harbour, {Page::Shop, 1});
  for (const char* level : {"3", "4", "5"}) {
    harbour.Hand().Click(std::string("ItemShopOthers[") + level + "]/Buy");
    // Long enough for a row to take a click again after the purchase before it. All three grades
    // are paid for, 100 - 3 * 10 = 70.
    harbour.Run(2.2);
  }
  EXPECT_EQ(harbour.Gold(), 70);
  harbour.Hand().Click("Shop(Clone)/Window/Close");
  harbour.Run(0.6);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Congratulation);
  EXPECT_EQ(harbour.Hand().Text("Upgraded(Clone)/Window/Title"), "Your new upgrade");
  harbour.Hand().Click("Upgraded(Clone)/Window/Accept");
  harbour.Run(2);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Main);
}

// Three of the four berths are taken, so the first purchase fits and the second doesn't. The
// refused one must cost nothing and say why, with a count of 4/4 that goes away by itself while
// the shop stays open.
TEST(MergeShop, SellsAShipWhileThereIsAFreeBerth) {
  Harbour harbour;
  for (int32_t place = 0; place < 3; place++) harbour.Put(place, 1);
  SetGold(1'000);
  Open(harbour, {Page::Shop});
  harbour.Hand().Click("Rows/ItemShopUnit(Clone)/Buy");
  harbour.Run(0.3);
  EXPECT_EQ(harbour.Slot(3)->BoxType, UnitBoxType::Shop);
  EXPECT_TRUE(harbour.Hand().IsActive("Warning(Clone)/Strip")) << "the pier can't be seen";
  // Read after the first purchase, so the later comparison doesn't depend on what a ship costs.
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

// Only the ship of level 1 has been on the pier. With a billion in gold the price can't be what
// turns the second offer off, so the unknown ship has to be both nameless and out of reach.
TEST(MergeShop, SellsOnlyShipsThatThePlayerHasHad) {
  Harbour harbour;
  harbour.Put(0, 1);
  SetGold(1e9);
  Open(harbour, {Page::Shop});
  harbour.Client().Picture("merge-shop");
  std::vector<std::pair<std::string, bool>> offers;
  for (ItemShopUnitDunmarrows* offer : harbour.Client().scenes.All<ItemShopUnitDunmarrows>())
    offers.emplace_back(offer->unitName->Text(), offer->buttonBuy->interactable);
  ASSERT_GE(offers.size(), 2u);
  EXPECT_EQ(offers[0], std::pair(std::string("Raft"), true));
  EXPECT_EQ(offers[1], std::pair(std::string("??????"), false));
}

// Rows outside the view are switched off, yet must not move, or the others would slide into the
// gap. Both are checked with the list at its middle, its bottom and its top, in an order that
// makes rows go off and come on again.
TEST(MergeShop, OnlyWhatIsInViewIsOnAndAllKeepsItsPlace) {
  Harbour harbour;
  Open(harbour, {Page::Shop});
  auto* scroller = harbour.Hand().Get<engine::ScrollView>("Shop(Clone)/Window/Lists/Units");
  const std::vector<engine::Transform*> offers = scroller->content->Children();
  std::vector<float> places;
  for (engine::Transform* offer : offers) places.push_back(offer->LocalPosition().y);
  // The distance from one row to the next. It serves as the tolerance at the edges of the view.
  const float step = places[0] - places[1];
  const float height = scroller->content->Height(), view = 1080;
  // A list more than twice as high as the view has hidden rows at each of the three positions. At
  // 0.5 more than 540 are cut off at either end.
  ASSERT_GT(height, 2 * view);
  for (const float position : {0.5f, 0.0f, 1.0f}) {
    scroller->SetVerticalPosition(position);
    harbour.Run(0.1);
    // The upper edge of the view in the content's own coordinates, where y falls downwards. At
    // position 1 it lies half a row above the middle of the first row. With a height of 3000,
    // position 0.5 puts it (3000 - 1080) * 0.5 = 960 lower.
    const float top = places[0] + step / 2 - (height - view) * (1 - position);
    for (size_t i = 0; i < offers.size(); i++) {
      EXPECT_EQ(offers[i]->LocalPosition().y, places[i]);
      const float below = top - places[i];
      // How far a row's middle is below the upper edge decides. Rows up to one step beyond either
      // edge are neither clearly in nor clearly out, and the test leaves their state open.
      const bool isClearlyIn = below > 0 && below < view, isClearlyOut = below < -step || below > view + step;
      if (isClearlyIn || isClearlyOut) {
        EXPECT_EQ(offers[i]->object->IsActive(), isClearlyIn) << i << " at " << position;
      }
    }
  }
}

// After the purchase that it follows, and whatever is chosen.
TEST(MergeShop, TheFreeUpgradeReturnsToTheShop) {
  Harbour harbour;
  harbour.Put(0, 1);
  harbour.Put(1, 2);
  SetGold(1e6);
  Open(harbour, {Page::Shop});
  // Calls the button's handler directly, so the second row needn't be under the pointer.
  harbour.Client().scenes.All<ItemShopUnitDunmarrows>()[1]->buttonBuy->clicked();
  harbour.Run(0.4);
  harbour.Hand().Click("FreeUpgrade(Clone)/Window/Advert");  // a slow second tap on the purchase
  harbour.Run(0.4);
  // The tap just before came too soon after the window opened and must not have started the
  // advert. The same click after another 0.4 has to work.
  ASSERT_EQ(BehaviourBase::UI()->CurrentPage(), Page::UnitFreeUpgrade);
  harbour.Client().Picture("merge-free-upgrade");
  harbour.Hand().Click("FreeUpgrade(Clone)/Window/Advert");
  harbour.Run(0.6);
  ASSERT_EQ(BehaviourBase::UI()->CurrentPage(), Page::UnitFreeUpgradeWow);
  harbour.Client().Picture("merge-free-upgrade-done");
  // Taken before the window is accepted, so that a purchase by the stray tap on the shop behind it
  // would show as missing gold.
  const double gold = harbour.Gold();
  harbour.Hand().Click("FreeUpgradeWow(Clone)/Window/Accept");
  harbour.Run(0.4);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Shop);
  harbour.Hand().Click("Rows/ItemShopUnit(Clone)/Buy");  // a second tap
  harbour.Run(0.4);
  EXPECT_EQ(harbour.Gold(), gold);
}

// Gathers the texts of five pages in English, changes the language in the running game and gathers
// them again. The English words must be gone as well as the Russian ones present, so a text that
// stays untranslated on one page is caught.
TEST(MergeShop, FollowsTheLanguage) {
  Harbour harbour;
  // A ship the player has had is needed, since otherwise its row would show question marks instead
  // of the name.
  harbour.Put(0, 1);
  const auto texts = [&] {
    std::string all;
    for (const Page page : {Page::Shop, Page::TycoonBooster, Page::SpeedBoost, Page::Quests, Page::Career}) {
      Open(harbour, {page});
      for (const auto* text : harbour.Client().scenes.All<engine::TextGraphic>()) all += text->Text() + "\n";
    }
    return all;
  };
  const std::string english = texts();
  for (const char* shown : {"Raft", "Earns", "Fair trade", "Night watch", "Free", "Merge ships"})
    EXPECT_THAT(english, testing::HasSubstr(shown));
  ExtensionMethods::Localization()->SetSystemLanguage(DeviceLanguage::Russian);
  const std::string russian = texts();
  for (const char* shown : {"Raft", "Earns", "Fair trade", "Night watch", "Free", "Merge ships"})
    EXPECT_THAT(russian, testing::Not(testing::HasSubstr(shown)));
  for (const char* shown :
       {"Плот", "Приносит", "Торговля", "Ночная вахта", "Бесплатно", "Объедините корабли"})
    EXPECT_THAT(russian, testing::HasSubstr(shown));
}

// The lock and the button go separately. At step 30 the lock is shown, at 32 it is gone but the
// tab still can't be clicked, and the message that step 33 is complete turns the button on while
// the shop is open.
TEST(MergeShop, TheGuideOpensTheUpgrades) {
  const auto isLockShown = [](Harbour& harbour) {
    return harbour.Hand().IsActive("Shop(Clone)/Window/Tabs/Others/Lock");
  };
  {
    // This Harbour lives in a block of its own, so it is gone before the next one starts at
    // another step.
    Harbour harbour({.step = 30});
    Open(harbour, {Page::Shop});
    EXPECT_TRUE(isLockShown(harbour));
  }
  Harbour harbour({.step = 32});
  Open(harbour, {Page::Shop});
  EXPECT_FALSE(isLockShown(harbour)) << "while the guide tells of them";
  EXPECT_FALSE(harbour.Hand().Get<engine::Button>("Shop(Clone)/Window/Tabs/Others")->interactable);
  ExtensionsBase::Reaction(StaticType::UI, Message::TutorialStepComplete, {int64_t{33}});
  EXPECT_TRUE(harbour.Hand().Get<engine::Button>("Shop(Clone)/Window/Tabs/Others")->interactable);
}

// The percentages come from the middle number of the setting: 0 in the grade held and 0.05 in the
// next give "0%" and "5%". The 10 gold pay for that grade, and as it is the last one, nothing is
// left to show under To.
TEST(MergeShop, TheShipyardRaisesAnUpgradeGradeByGrade) {
  Harbour harbour({.files = {{"Catalogue/PermanentBonuses.json", upgrades}}});
  SetGold(10);
  Open(harbour, {Page::TycoonBooster});
  EXPECT_EQ(harbour.Hand().Text("Shipyard(Clone)/Window/Upgrades/ItemShopTycoon(Clone)/Change/From"), "0%");
  EXPECT_EQ(harbour.Hand().Text("Shipyard(Clone)/Window/Upgrades/ItemShopTycoon(Clone)/Change/To"), "5%");
  harbour.Hand().Click("Shipyard(Clone)/Window/Upgrades/ItemShopTycoon(Clone)/Buy");
  harbour.Run(0.3);
  EXPECT_TRUE(harbour.Hand().IsActive("Warning(Clone)/Strip")) << "the row tells of the next grade only";
  EXPECT_EQ(harbour.Hand().Text("Shipyard(Clone)/Window/Upgrades/ItemShopTycoon(Clone)/Change/From"), "5%");
  EXPECT_FALSE(harbour.Hand().IsActive("Shipyard(Clone)/Window/Upgrades/ItemShopTycoon(Clone)/Change/To"));
}

// Two clicks 0.4 apart count as one purchase, but a pair that follows 0.4 later buys again. The
// prices are 2'500 and then 22'000. After the first purchase 27'500 are left, enough for the next
// grade, so only the wait can hold back the second click.
TEST(MergeShop, TheShipyardSellsOneGradeForADoubleClick) {
  Harbour harbour;
  SetGold(30'000);
  Open(harbour, {Page::TycoonBooster});
  const std::string buy = "Shipyard(Clone)/Window/Upgrades/ItemShopTycoon(Clone)/Buy";
  for (const double left : {27'500, 5'500}) {
    harbour.Hand().Click(buy);
    harbour.Run(0.4);
    harbour.Hand().Click(buy);
    harbour.Run(0.4);
    EXPECT_EQ(harbour.Gold(), left);
  }
}

// And only once, for two quick clicks.
TEST(MergeShop, ATimeWarpPaysAtOnce) {
  // The two clicks cost 30 gems together, from 90 to 60, and pay for 300 seconds of what the ship
  // on the pier earns. The gold is compared within 1, and it must be there before the
  // congratulation is accepted.
  Harbour harbour;
  harbour.Put(0, 3);
  auto* gems = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gems");
  gems->Set(90);
  Open(harbour, {Page::BoostShop});
  const auto* dearest = harbour.Client().scenes.All<ItemShopBoostDunmarrows>().back()->buyButton.Get();
  EXPECT_FALSE(dearest->interactable) << "for 90 gems";
  const double before = harbour.Gold();
  harbour.Hand().Click("BoostShop(Clone)/Window/Warps/ItemShopBoost(Clone)/Buy");
  harbour.Hand().Click("BoostShop(Clone)/Window/Warps/ItemShopBoost(Clone)/Buy");
  harbour.Run(0.6);
  EXPECT_EQ(gems->Value(), 60);
  EXPECT_NEAR(harbour.Gold() - before, harbour.Slots()->EarningPerSecond() * 300, 1);
  harbour.Hand().Click("Congratulation(Clone)/Window/Accept");
  harbour.Run(0.6);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::BoostShop);
}

// The same click is made with an empty pier and with a ship on it. The 35 gems cover the price of
// 30 both times, so only the missing earnings can explain why the first click takes nothing.
TEST(MergeShop, SellsNoTimeWarpWhenNoShipWouldEarn) {
  Harbour harbour;
  auto* gems = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gems");
  gems->Set(35);
  const std::string buy = "BoostShop(Clone)/Window/Warps/ItemShopBoost(Clone)/Buy";
  Open(harbour, {Page::BoostShop});
  harbour.Hand().Click(buy);
  harbour.Run(0.6);
  EXPECT_EQ(gems->Value(), 35);
  Open(harbour, {Page::Main});
  harbour.Put(0, 3);
  Open(harbour, {Page::BoostShop});
  harbour.Hand().Click(buy);
  harbour.Run(0.6);
  EXPECT_EQ(gems->Value(), 5);
}

// Items that no window of the game shows.
TEST(MergeShop, OffersAGradeWhereAGameWantsThat) {
  // The two layouts are supplied here under the names of the item types that are created below.
  // Without them there would be nothing to build these items from.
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
  // A second item is made after the gold has changed, so this says how an item starts out, not
  // whether one already on screen would follow the balance.
  item = ExtensionMethods::Create<ListItem>(UIItemType::ItemBoostShop, place, {bonus->NextGrade()});
  EXPECT_TRUE(item->object->GetBelow<engine::Button>()->interactable);
}

}  // namespace Morvik
