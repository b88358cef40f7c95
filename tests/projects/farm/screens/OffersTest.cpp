/*
 * Drives a running farm client through its shop, crops, chain, calendar and quest windows, and
 * checks the texts, balances and pages that come out. Tests start either from the FarmShop fixture
 * or from a FarmClient of their own, where the tutorial or the empty plots matter. The usual path
 * is to set a balance, open a page, find a card by its title, press it, let some time pass and
 * then read the data behind client.farm. Balances are mostly set to exact amounts, so that what is
 * left tells the price that was paid.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/values/Clamper.h"
#include "data/profile/IProfileCommon.h"
#include "data/values/DataLong.h"
#include "economy/bonuses/DataTimeBonus.h"
#include "economy/rewards/claims/DataRewardCounter.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/graphics/TextLayout.h"
#include "engine/objects/Text.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundSource.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/ScrollView.h"
#include "engine/ui/widgets/Toggle.h"
#include "projects/farm/data/PopupType.h"
#include "projects/farm/data/bonuses/DataBonusesFarm.h"
#include "projects/farm/data/boxes/DataLootBoxesFarm.h"
#include "projects/farm/data/quests/DataQuestsFarm.h"
#include "projects/farm/screens/crops/ItemCropsLevel.h"
#include "projects/farm/screens/crops/WindowCrops.h"
#include "projects/farm/screens/hud/ItemPopup.h"
#include "projects/farm/screens/hud/WindowTopRight.h"
#include "projects/farm/screens/quests/ItemQuest.h"
#include "projects/farm/screens/shop/ItemShop.h"
#include "tests/projects/farm/FarmClient.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"

namespace Morvik {

using testing::ElementsAre;

namespace {

// The card of an offer in the shop's current tab.
FARM::ItemShop* CardOf(FarmClient& client, const std::string& title) {
  // Titles are compared as they are shown, so the lookup depends on the language of the client.
  // The first match wins, and null comes back if the current page shows no such card.
  for (FARM::ItemShop* card : client.scenes.All<FARM::ItemShop>()) {
    if (card->title->Text() == title) return card;
  }
  return nullptr;
}

// Calls the handlers of the button directly, without aiming at a place on the screen as
// driver.Click does. The wait afterwards is long enough that a following press counts as a new one
// and not as a double tap.
void Press(FarmClient& client, engine::Button* button) {
  button->clicked();
  client.driver.Wait(0.4);
}

// A farm with a carrot plot, whose helpers and fertilizers the shop then sells.
class FarmShop : public testing::Test {
 protected:
  FarmShop() {
    client.SkipTutorial();
    client.Plant(0, "plants.carrot");
  }

  // GoogleTest builds the fixture anew for each test, so no balance or purchase is carried over
  // through this client.
  FarmClient client;
};

}  // namespace

TEST_F(FarmShop, LaysOutItsTabsFromRightToLeft) {
  // The last parameter picks the tab: further down, 1 shows the offers for gold, 3 the helpers and
  // 4 the offers for gems.
  client.Open({Page::Shop, Page::Base, 2});
  std::vector<float> places;
  for (const char* tab : {"Helpers", "Seeds", "Gold", "Home"}) {
    places.push_back(
        client.driver.Get<engine::Rectangle>(std::string("Shop(Clone)/Window/Body/Tabs/Others/") + tab)
            ->AnchoredPosition()
            .x);
  }
  // The order is that of the names in the loop. The first tab lies at 0 and the others have
  // falling negative places, so each lies further left than the one before.
  EXPECT_THAT(places, ElementsAre(0, -187, -421, -608));
}

TEST_F(FarmShop, OpensWithoutTheClickOfATab) {
  // Sent directly instead of through client.Open, so that the loop can look at the frames that
  // follow one by one.
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Shop});
  for (int32_t frame = 0; frame < 10; frame++) {
    // The sources are collected again in each round, since one may appear while the page opens.
    // The clip is only read of a source that is playing.
    for (engine::SoundSource* source : client.scenes.All<engine::SoundSource>())
      EXPECT_FALSE(source->IsPlaying() && source->Clip()->name == "Click");
    client.driver.Frame();
  }
}

TEST_F(FarmShop, ShowsEachTabFromItsFirstOfferOn) {
  // Found before the shop is first opened and still used after it was closed and opened again, so
  // the same list has to live through all of this.
  auto* list = client.driver.Get<engine::ScrollView>("Shop(Clone)/Window/Body/List");
  auto scrollToEnd = [&] {
    list->SetHorizontalPosition(1);
    client.driver.Wait(0.1);
    // Proves that the list is longer than its view and did move. Without this the checks for 0
    // below would also hold for a list that can't scroll.
    EXPECT_GT(list->HorizontalPosition(), 0.9f);
  };
  client.Open({Page::Shop, Page::Base, 1});
  scrollToEnd();
  client.driver.Get<engine::Toggle>("Shop(Clone)/Window/Body/Tabs/Others/Seeds")->SetValue(true);
  client.driver.Wait(0.1);
  EXPECT_NEAR(list->HorizontalPosition(), 0, 0.001);
  scrollToEnd();
  // The list is at its end again when the shop closes, so the place 0 below must come from opening
  // it.
  client.Open({Page::Base});
  client.Open({Page::Shop, Page::Base, 1});
  EXPECT_NEAR(list->HorizontalPosition(), 0, 0.001);
}

// The counter of the gems leads to the shop before the tabs are there, which lead from the gems to the
// helper.
TEST(FarmHelpers, AreOfferedUntilTheShopHasTabs) {
  FarmClient client;
  client.PlantPlots(1);
  client.Resource("resources.experience")->Set(100);  // the second level brings the counter
  // Goes back to the base first, so that both calls take the same way through the counter of the
  // gems.
  const auto open = [&] {
    client.Open({Page::Base});
    client.driver.Click("Resources(Clone)/More/Gems");
    client.driver.Wait(0.5);
    EXPECT_EQ(client.CurrentPage(), Page::Shop);
  };
  open();
  EXPECT_TRUE(CardOf(client, "Helper"));
  // The only change between the two calls: the same click now has to end at the tab of the gems
  // instead of the helper.
  client.SkipTutorial();
  open();
  EXPECT_TRUE(client.driver.IsActive("Shop(Clone)/Window/Body/List/Tabs/Gems"));
}

TEST(FarmHelpers, SaysWhenNoHelperCanBeHired) {
  FarmClient client;
  client.SkipTutorial();
  client.Open({Page::Shop, Page::Base, 3});
  EXPECT_TRUE(client.driver.IsActive("Shop(Clone)/Window/Body/Nothing"));
  // The shop is left and opened again, so that its list is made with the carrot in the plot.
  client.Open({Page::Base});
  client.Plant(0, "plants.carrot");
  client.Open({Page::Shop, Page::Base, 3});
  EXPECT_FALSE(client.driver.IsActive("Shop(Clone)/Window/Body/Nothing"));
  EXPECT_TRUE(CardOf(client, "Helper"));
}

// A third line would lie under the price.
TEST_F(FarmShop, DescribesEveryOfferInTwoLines) {
  client.Open({Page::Shop});
  // Any card will do, as its text field only serves as a measure: each description is put into it
  // and laid out with the real font and width.
  engine::TextGraphic* text = client.scenes.First<FARM::ItemShop>()->text;
  for (DeviceLanguage language : {DeviceLanguage::English, DeviceLanguage::Russian}) {
    // Has to come before the translations below, which are made for the language that is set at
    // that moment.
    ExtensionMethods::Localization()->SetSystemLanguage(language);
    for (DataPlant* plant : client.farm->Plants()->ItemsOf<DataPlant>()) {
      const std::string name = ExtensionMethods::Translate(plant->Reference()->name);
      for (const char* key : {"stuff_automation_text", "stuff_slotProfits_text", "stuff_slotCompost_text",
                              "stuff_slotDiscount_text", "stuff_slotDelivery_text"}) {
        // These texts name a plant, so each is tried with every plant: one long name is enough to
        // need a third line.
        text->SetText(engine::Text::Format(ExtensionMethods::Translate(key), name, 20));
        EXPECT_LE(text->Layout().Lines().size(), 2) << text->Text();
      }
    }
    const std::string times = ExtensionMethods::GetLocatizedInclination(3, "count", true);
    for (const char* key : {"stuff_profits_text", "stuff_seeds_text", "stuff_seedsPercent_text",
                            "stuff_seedsProfits_text", "stuff_acceleration_text"}) {
      // One list of arguments serves all of these texts, which speak of a number of times instead
      // of a plant.
      text->SetText(engine::Text::Format(ExtensionMethods::Translate(key), times, 3, 3, 20, 3));
      EXPECT_LE(text->Layout().Lines().size(), 2) << text->Text();
    }
  }
}

TEST_F(FarmShop, SellsAnUpgradeOnceForItsPrice) {
  for (DataBonusFarm* bonus : client.farm->Bonuses()->ItemsOf<DataBonusFarm>()) {
    // Only the bigger harvest is left for gold.
    if (bonus->Reference()->SlotAttachment()) bonus->Reference()->slotGroup = 8;
  }
  // Runs after the groups were changed and before the shop opens, so that the cards are made from
  // the new groups.
  client.farm->Bonuses()->GenerateGrades(false);
  // The price is 5e10, shown as 50.0b, so 6e10 pays for it once and leaves 1e10.
  client.farm->Gold()->Set(6e10);
  client.Open({Page::Shop, Page::Base, 1});
  FARM::ItemShop* card = CardOf(client, "Bigger harvest");
  ASSERT_TRUE(card);
  EXPECT_EQ(card->price->Text(), "50.0b");
  const double income = client.Plot(0)->IncomeValue();
  // Made only now, so that popups from before the purchase are not counted.
  MessageRecorder messages(StaticType::UI);
  Press(client, card->button);
  EXPECT_DOUBLE_EQ(client.farm->Gold()->Value(), 1e10);
  EXPECT_DOUBLE_EQ(client.Plot(0)->IncomeValue(), 2 * income);
  EXPECT_EQ(client.Resource("resources.shopGold")->Value(), 1);
  EXPECT_EQ(messages.Count(Message::NewPopup), 1);
  // The card is looked up again instead of using the old pointer, as the purchase may have changed
  // the list.
  EXPECT_FALSE(CardOf(client, "Bigger harvest")->button->interactable);
}

// The next offer is then under the finger, and may cost far more.
TEST_F(FarmShop, SellsOneUpgradeForADoubleTap) {
  client.farm->Seeds()->Set(94.0);
  client.Open({Page::Shop});
  FARM::ItemShop* card = CardOf(client, "Quick growth");
  ASSERT_TRUE(card);
  // A path for the driver, made of the names of the list and the card. It names a place in the
  // list, so later taps hit whatever offer stands there by then.
  const std::string buy = card->transform->Parent()->object->name + "/" + card->object->name + "/Buy";
  client.driver.Click(buy);
  // The taps come at 0, 0.2 and 0.45 seconds, and only the first one buys: 94 seeds less the price
  // of 5 are 89. The tap after the longer wait, at 0.85 seconds, buys again.
  for (const double wait : {0.2, 0.25}) {
    client.driver.Wait(wait);
    client.driver.Click(buy);
  }
  EXPECT_EQ(client.farm->Seeds()->Value(), 89);
  client.driver.Wait(0.4);
  client.driver.Click(buy);
  client.driver.Wait(0.5);
  EXPECT_LT(client.farm->Seeds()->Value(), 89);
}

TEST_F(FarmShop, AsksBeforeItTakesGems) {
  client.farm->Gems()->Set(1000);
  client.Open({Page::Shop, Page::Base, 4});
  auto* crown = As<DataBonusFarm>(client.farm->Bonuses()->Find("pBonus.profits.permanent"));
  EXPECT_EQ(CardOf(client, "Golden crown")->text->Text(), "Income 1X → 3X\nfor ever");
  Press(client, CardOf(client, "Golden crown")->button);
  ASSERT_EQ(client.CurrentPage(), Page::PurchaseConfirm);
  client.Picture("farm-purchase");
  // Closing the question must lead back to the shop without a purchase, so the grade stays 0.
  client.driver.Click("PurchaseConfirm(Clone)/Window/Close");
  client.driver.Wait(0.5);
  EXPECT_EQ(client.CurrentPage(), Page::Shop);
  EXPECT_EQ(crown->Grade(), 0);

  Press(client, CardOf(client, "Golden crown")->button);
  client.driver.Click("PurchaseConfirm(Clone)/Window/Buy");
  client.driver.Wait(0.5);
  EXPECT_EQ(client.CurrentPage(), Page::Shop);
  EXPECT_EQ(crown->Grade(), 1);
  // 1000 gems less one price of 550. The sum also shows that the purchase that was called off took
  // nothing.
  EXPECT_EQ(client.farm->Gems()->Value(), 450);
  EXPECT_DOUBLE_EQ(client.farm->Plants()->IncomeProfitGlobalMod(), 3);
  // The card now starts from the income that was just bought, 3X, and names the next grade.
  EXPECT_EQ(CardOf(client, "Golden crown")->text->Text(), "Income 3X → 6X\nfor ever");
}

TEST_F(FarmShop, SellsTheSeedsThatTheMarketWouldGiveNow) {
  client.farm->Gems()->Set(1000);
  const double before = client.farm->Seeds()->Value();
  client.farm->AddGold(1e8);
  client.Open({Page::Shop, Page::Base, 4});
  FARM::ItemShop* bag = CardOf(client, "Bag of chestnuts");
  ASSERT_TRUE(bag);
  Press(client, bag->button);
  client.driver.Click("PurchaseConfirm(Clone)/Window/Buy");
  client.driver.Wait(0.5);
  // Guards the next check: with less than one seed the bag would add 0, and the sum would be right
  // without any sale.
  EXPECT_GT(client.farm->CalculateSeeds(), 1);
  // Only whole seeds are sold: 7.9 would give 7. The value is read after the purchase, so buying
  // the bag must not change what the market would give.
  EXPECT_EQ(client.farm->Seeds()->Value(), before + std::floor(client.farm->CalculateSeeds()));
}

TEST(FarmCrops, CountBoxesOnceTheyCanBeOpened) {
  FarmClient client;
  client.SkipTutorial();
  const auto* menu = client.scenes.First<WindowTopRight>(true);
  client.farm->LootBoxes()->AddLootBoxes(3);
  // Eight plots are one too few, although three boxes are waiting. The plot with index 8 below is
  // the ninth.
  client.PlantPlots(8);
  EXPECT_FALSE(menu->cropsNotification->object->IsActiveSelf());
  client.Plant(8, "plants.peacock");
  EXPECT_TRUE(menu->cropsNotification->object->IsActiveSelf());
}

TEST(FarmCrops, AreAnnouncedWithWhatABoxTakes) {
  FarmClient client;
  client.SkipTutorial();
  const auto announce = [&] {
    ExtensionsBase::Reaction(StaticType::UI, Message::NewPopup, {PopupType::Box});
    return client.scenes.First<ItemPopup>()->text->Text();
  };
  EXPECT_THAT(announce(), testing::HasSubstr("all nine plots"));
  client.driver.Wait(0.5);
  client.Picture("farm-box");
  // The waits give the first popup time to go, so that the second call reads the new text and not
  // the old one.
  client.driver.Wait(4);
  client.PlantPlots(9);
  client.driver.Wait(4);
  EXPECT_THAT(announce(), testing::HasSubstr("press the leaf"));
}

TEST(FarmWindows, CloseWithEscapeDuringTheGuide) {
  FarmClient client;
  // The tutorial is not skipped here, so the guide is still running while each of these pages is
  // opened and closed.
  for (const Page page :
       {Page::Market,     Page::Crops,     Page::Shop,         Page::Quests,      Page::Chain,
        Page::DailyBonus, Page::SeedsInfo, Page::BonusSun,     Page::BonusCloud,  Page::SunResult,
        Page::IdleResult, Page::Silo,      Page::SiloReceived, Page::SiloCollect, Page::Settings,
        Page::Language,   Page::Stat,      Page::RateUs,       Page::AdsError,    Page::Plant}) {
    client.Open({page});
    client.driver.Wait(0.5);
    client.driver.Press(engine::Key::Escape);
    client.driver.Wait(0.5);
    EXPECT_EQ(client.CurrentPage(), Page::Base) << engine::ToText(page);
  }
}

TEST(FarmCrops, OfferNoGoldenBoxWithoutAMissingPart) {
  FarmClient client;
  client.SkipTutorial();
  client.PlantPlots(9);
  // More than the box costs, so that the button can't be locked for want of gems when it is
  // checked again.
  client.farm->Gems()->Set(1000.0);
  client.Open({Page::Crops});
  EXPECT_TRUE(CardOf(client, "Golden box")->button->interactable);
  for (DataPlant* plant : client.farm->Plants()->ItemsOf<DataPlant>()) plant->UpgradeNTimes(1000);
  // The plants were upgraded without a message to the window, so the page is opened again to show
  // the new state.
  client.Open({Page::Base});
  client.Open({Page::Crops});
  EXPECT_FALSE(CardOf(client, "Golden box")->button->interactable);
  EXPECT_EQ(CardOf(client, "Golden box")->text->Text(), "You have all parts");
}

TEST(FarmCrops, CountACropAsSoonAsABoxOpensIt) {
  FarmClient client;
  client.SkipTutorial();
  client.PlantPlots(9);
  client.Open({Page::Crops});
  const auto found = [&] { return client.scenes.First<ItemCropsLevel>()->value->Text(); };
  ASSERT_EQ(found(), "9/22");
  auto* corn = client.farm->Plants()->GetItem<DataPlant>("plants.corn");
  // Four parts open the corn, which makes it the tenth crop after the nine that are planted.
  corn->UpgradeNTimes(4);
  // The window stays open this time, so this event is what tells it to count again.
  ExtensionsBase::Event(StaticType::UI, Message::PartFound, {corn, false});
  client.driver.Wait(0.1);
  EXPECT_EQ(found(), "10/22");
}

// A player wonders what to do with a part of a plant that he has.
TEST(FarmCrops, TellWhatAPartIsFor) {
  FarmClient client;
  client.SkipTutorial();
  client.PlantPlots(9);
  client.Open({Page::Crops});
  auto* window = client.scenes.First<WindowCrops>();
  auto* corn = client.farm->Plants()->GetItem<DataPlant>("plants.corn");
  // The parts add up over the calls. In all the corn has 1, 4, 5 and 8 parts: the fourth unlocks
  // it, the fifth begins a medal and the eighth completes it.
  const auto textAfter = [&](int64_t parts) {
    corn->UpgradeNTimes(parts);
    ExtensionsBase::Event(StaticType::UI, Message::PartFound, {corn, false});
    return window->textUnlock->Text();
  };
  EXPECT_EQ(textAfter(1), "Corn: a new part!");
  EXPECT_EQ(textAfter(3), "Corn unlocked!");
  EXPECT_EQ(textAfter(1), "Corn: part of a medal!");
  EXPECT_EQ(textAfter(3), "Corn: a new medal!");
}

TEST(FarmCrops, OpensABoxOnlyWhenItIsPaid) {
  FarmClient client;
  client.SkipTutorial();
  client.PlantPlots(9);
  client.Open({Page::Crops});
  DataLootBoxesFarm* boxes = client.farm->LootBoxes();
  FARM::ItemShop* card = CardOf(client, "Wooden box");
  ASSERT_TRUE(card);
  // One gold short of the price, so neither the count of boxes nor the overlay may change.
  client.farm->Gold()->Set(999.0);
  MessageRecorder messages(StaticType::UI);
  // Calls the card itself and not its button, so the card has to refuse on its own, whatever state
  // the button is in.
  card->OnClick();
  EXPECT_EQ(boxes->Bought(), 0);
  EXPECT_EQ(messages.Count(Message::OpenBox), 0);

  client.farm->Gold()->Set(1000.0);
  card->OnClick();
  EXPECT_EQ(client.farm->Gold()->Value(), 0);
  EXPECT_EQ(boxes->Bought(), 1);
  // The first box cost 1000 and the next one costs three times as much.
  EXPECT_EQ(boxes->CurrentPrice(), 3000);
  EXPECT_EQ(messages.Count(Message::OpenBox), 1);

  // The overlay takes no tap in its first second.
  client.driver.Wait(0.5);
  // This tap comes after half a second and must be ignored. The one after two more seconds closes
  // the overlay.
  client.driver.Click("Crops(Clone)/Opening/Stage");
  client.driver.Wait(0.2);
  EXPECT_TRUE(client.driver.IsActive("Crops(Clone)/Opening"));
  client.driver.Wait(2);
  EXPECT_NE(client.driver.Text("Crops(Clone)/Opening/Text"), "");
  client.driver.Click("Crops(Clone)/Opening/Stage");
  client.driver.Wait(0.2);
  EXPECT_FALSE(client.driver.IsActive("Crops(Clone)/Opening"));

  // Who leaves meanwhile finds the crops when he comes back.
  client.farm->Gold()->Set(3000.0);
  // The gold now matches the raised price of 3000 exactly, so this opens a second box, which is
  // then left with Escape.
  card->OnClick();
  ASSERT_TRUE(client.driver.IsActive("Crops(Clone)/Opening"));
  client.driver.Press(engine::Key::Escape);
  client.driver.Wait(0.5);
  ASSERT_EQ(client.CurrentPage(), Page::Base);
  client.Open({Page::Crops});
  EXPECT_FALSE(client.driver.IsActive("Crops(Clone)/Opening"));
}

TEST(FarmChain, PaysAllStepsTogether) {
  FarmClient client;
  client.SkipTutorial();
  client.Open({Page::Chain});
  for (int32_t advert = 0; advert < 2; advert++) {
    // Each of the first two steps is an advert that must be watched to its end before the counter
    // goes up.
    client.driver.Click("Chain(Clone)/Window/Body/Next");
    client.driver.Wait(0.3);
    client.ads->Finish(true);
    client.driver.Wait(0.1);
  }
  DataRewardCounter* chain = client.farm->Chain();
  EXPECT_EQ(chain->Counter(), 2);
  // Six hours pass before the last step is ready, which needs no advert.
  client.Pass(21600);
  client.driver.Wait(0.2);
  ASSERT_TRUE(client.farm->ChainAdsRewardReady());
  const int64_t boxes = client.farm->LootBoxes()->Owned();
  client.farm->Gold()->Set(100.0);
  MessageRecorder messages(StaticType::UI);
  client.driver.Click("Chain(Clone)/Window/Body/Next");
  client.driver.Wait(0.3);
  EXPECT_EQ(client.farm->LootBoxes()->Owned(), boxes + 1);
  EXPECT_EQ(client.farm->Gold()->Value(), 200);
  // One popup for the box and one for the gold. The recorder was made after the adverts, so theirs
  // would not count.
  EXPECT_EQ(messages.Count(Message::NewPopup), 2);
  EXPECT_EQ(chain->Counter(), 0);

  // An advert that is broken off climbs nothing.
  client.driver.Click("Chain(Clone)/Window/Body/Next");
  client.driver.Wait(0.3);
  client.ads->Finish(false);
  EXPECT_EQ(client.CurrentPage(), Page::AdsError);
  EXPECT_EQ(chain->Counter(), 0);
}

// In the middle of a month: a new one begins with its first gift again.
TEST(FarmCalendar, GivesOneGiftADay) {
  // This time falls on the fourteenth of a month in UTC, so the day that is added below stays
  // within the same month.
  FarmClient client({.prepare = [](engine::Client& fresh) { fresh.clock.SetUtc(1'700'000'000); }});
  client.SkipTutorial();
  client.Open({Page::DailyBonus});
  const int64_t boxes = client.farm->LootBoxes()->Owned();
  client.driver.Click("Daily(Clone)/Window/Foot/Claim");
  client.driver.Wait(0.3);
  EXPECT_EQ(client.farm->LootBoxes()->Owned(), boxes + 1);
  EXPECT_EQ(client.driver.Text("Daily(Clone)/Window/Foot/Claim/Caption"), "Tomorrow");
  client.Pass(86400);
  // The page is closed and opened again so that it shows the new day, whose gift is five gems
  // instead of a box.
  client.Open({Page::Base});
  client.Open({Page::DailyBonus});
  const double gems = client.farm->Gems()->Value();
  client.driver.Click("Daily(Clone)/Window/Foot/Claim");
  client.driver.Wait(0.3);
  EXPECT_EQ(client.farm->Gems()->Value(), gems + 5);
}

TEST(FarmOffers, TheSunIsOfferedWhenSomethingGrows) {
  FarmClient client;
  client.SkipTutorial();
  // The order matters, as both rounds share one client: the plot is still empty in the first and
  // planted in the second.
  for (const bool grows : {false, true}) {
    if (grows) client.Plant(0, "plants.carrot");
    client.Open({Page::BonusSun});
    client.driver.Click("BonusSun(Clone)/Window/Watch");
    client.driver.Wait(0.3);
    EXPECT_EQ(client.ads->IsShowing(), grows);
    client.Open({Page::Base});
  }
}

TEST(FarmQuests, ShowTheirProgressAndCallTheRainbow) {
  FarmClient client;
  client.SkipTutorial();
  DataQuestsFarm* quests = client.farm->Quests();
  auto* gold = quests->GetItem<DataQuestFarm>("quests.gold");
  client.farm->GoldTotal()->Set(500.0);
  // The quest starts while the total is at 500, and its progress counts from there.
  quests->ActivateQuest(gold, 0, BehaviourBase::Payer());
  gold->amount = 1000;
  // The target is written to the quest and to its first grade, so that both agree. With a total of
  // 1250 the bar shows (1250 - 500) / (1500 - 500), which is 75%.
  gold->TargetAmount = gold->Reference()->grades->items.front()->amount = 1500;
  client.farm->GoldTotal()->Set(1250.0);
  client.Open({Page::Quests});
  ItemQuest* item = nullptr;
  for (ItemQuest* one : client.scenes.All<ItemQuest>()) {
    if (!item && one->text->Text().find("gold") != std::string::npos) item = one;
  }
  ASSERT_TRUE(item);
  EXPECT_EQ(item->barValue->Text(), "75%");

  auto* marks = ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.rainbow");
  // One mark short of the nine that call the rainbow; the reward of the quest brings the last one.
  marks->Set(int64_t{8});
  client.farm->GoldTotal()->Set(1500.0);
  // A little more than a second, so that the window has refreshed and the finished quest can be
  // claimed.
  client.driver.Wait(1.1);
  const double gems = client.farm->Gems()->Value();
  Press(client, item->buttonAction);
  EXPECT_THAT(item->time->Text(), testing::StartsWith("29m"));  // at once, and not only with the next second
  EXPECT_GT(client.farm->Gems()->Value(), gems);
  EXPECT_EQ(marks->Value(), 9);

  // The marks stay until the rainbow is paid.
  client.farm->Gems()->Set(4.0);
  // Four gems are one too few, so this click must leave the marks alone. The same click with five
  // gems takes them.
  client.driver.Click("Quests(Clone)/Window/Rainbow/Start");
  client.driver.Wait(0.3);
  EXPECT_EQ(marks->Value(), 9);
  client.farm->Gems()->Set(5.0);
  client.driver.Click("Quests(Clone)/Window/Rainbow/Start");
  client.driver.Wait(0.3);
  EXPECT_EQ(marks->Value(), 0);
  auto* rainbow = ExtensionsBase::GetData<DataTimeBonus>(ReferenceType::TimeBonuses, "timeBonuses.rainbow");
  EXPECT_GT(rainbow->Left()->current, 0);

  // The farm earns three times as much, for as long as it lasts.
  const double income = client.Plot(0)->IncomeValueGlobalMod();
  // One second more than what is left, so that the bonus is surely over when the income is read
  // again.
  client.Pass(rainbow->Left()->current + 1);
  client.driver.Wait(1.1);
  EXPECT_DOUBLE_EQ(client.Plot(0)->IncomeValueGlobalMod(), income / 3);
}

}  // namespace Morvik
