/*
 * Tests the two kinds of prize boxes of the taxi game: the page of nine boxes that cost a key each
 * and give money or parts for a legendary car, and the surprise box with its running strip. The
 * tests set the player's keys and parts directly, open a page by message, press buttons and
 * compare what was paid with what was won, often frame by frame. The rule behind most checks is
 * that price and prize change hands together, before any animation ends. The last test copies the
 * saved files in the middle of spins and starts the game again from each copy.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/profile/IProfileCommon.h"
#include "data/values/DataLong.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "economy/resources/DataResource.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/ScrollView.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"
#include "projects/traffic/screens/boxes/ItemLootboxTraffic.h"
#include "projects/traffic/screens/boxes/ItemRewardInfoTraffic.h"
#include "projects/traffic/screens/boxes/WindowLootBoxProcessingTraffic.h"
#include "projects/traffic/taxi/run/GameControllerTraffic.h"
#include "projects/traffic/taxi/vehicle/VehicleTraffic.h"
#include "screens/pieces/ItemImage.h"
#include "tests/projects/traffic/taxi/TaxiClient.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunLength.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/TestClient.h"
#include "ui/lists/DragSnapper.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {
namespace {

class TaxiBoxesTest : public testing::Test {
 protected:
  Page CurrentPage() { return BehaviourBase::UI()->CurrentPage(); }
  DataLong* Keys() { return ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.keys"); }
  DataResource* Money() {
    return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.money");
  }
  DataResource* Parts() {
    return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.parts");
  }
  // The answer changes once the car is bought, so a test that needs the same car afterwards must
  // keep the pointer.
  DataUnitTraffic* Legendary() {
    return ExtensionsBase::GetDatas<DataUnitsTraffic>(ReferenceType::Units)->NextLegendaryUnit();
  }
  void OpenPage() {
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::LootBoxProcessing, Legendary()});
    client.Run(1);
  }
  std::vector<UI::TRAFFIC::ItemLootboxTraffic*> Boxes() {
    std::vector<UI::TRAFFIC::ItemLootboxTraffic*> boxes;
    for (auto* box : client.scenes.All<UI::TRAFFIC::ItemLootboxTraffic>()) boxes.push_back(box);
    return boxes;
  }
  // Presses it twice. In each frame, whoever has lost a key has its prize.
  void OpenBox(UI::TRAFFIC::ItemLootboxTraffic* box) {
    const int64_t keys = Keys()->Value();
    // A prize is either money or parts, so the sum rises whichever it is.
    const double wealth = Money()->Value() + Parts()->Value();
    box->TweenOpenBtn();
    for (int32_t frame = 0; frame < 150; frame++) {
      // The second press comes one frame after the first and must not cost another key. The 150
      // frames make three seconds.
      if (frame == 1) box->TweenOpenBtn();
      client.Frame(0.02);
      const bool isPaid = Keys()->Value() < keys;
      // Without a key, isPaid stays false and the sum must not rise either. A failed ASSERT leaves
      // only this method; the test that called it goes on.
      ASSERT_EQ(isPaid, Money()->Value() + Parts()->Value() > wealth);
    }
    EXPECT_EQ(Keys()->Value(), std::max<int64_t>(keys - 1, 0));
  }

  TaxiClient client;
};

TEST_F(TaxiBoxesTest, AWonRunWithTwoKeysLeadsToTheBoxes) {
  Keys()->Set(int64_t{2});
  client.Picture("taxi-keys");
  client.driver.Click("Touch");
  client.Run(1);
  auto* game = client.scenes.First<GameControllerTraffic>();
  // Reports the end of the run to the game, so that nobody has to drive it.
  game->OnEndMove(game->CurrentTransform()->object->Get<VehicleTraffic>(), true);
  client.Run(3);
  client.driver.Click("Result(Clone)/Window/Next");
  client.Run(4);
  ASSERT_EQ(CurrentPage(), Page::LootBoxProcessing);
  client.Picture("taxi-boxes");

  ASSERT_EQ(Boxes().size(), 9);
  OpenBox(Boxes()[0]);
  client.Picture("taxi-box-opened");
  OpenBox(Boxes()[4]);
  EXPECT_EQ(Keys()->Value(), 0);
  // The two keys went into boxes 0 and 4, so this press must change nothing.
  OpenBox(Boxes()[8]);  // without a key
  client.Picture("taxi-boxes-no-key");
  client.Run(5);

  client.driver.Click("LootBoxes(Clone)/Window/Foot/Free");
  // Two clicks without a frame between them must count as one advert and bring two keys, not four.
  client.driver.Click("LootBoxes(Clone)/Window/Foot/Free");
  client.Run(1);
  EXPECT_EQ(Keys()->Value(), 2) << "for one advert";
  OpenBox(Boxes()[8]);
  OpenBox(Boxes()[7]);
  client.driver.Click("LootBoxes(Clone)/Window/Foot/Free");
  client.Run(1);
  EXPECT_EQ(Keys()->Value(), 0) << "the next advert comes later";
  // MatchesRegex compares the whole text, so the wait must be between two and four minutes and
  // nothing may follow the full stop.
  EXPECT_THAT(client.driver.Text("Warning(Clone)/Window/Message"),
              testing::MatchesRegex("Ready again in [23]m [0-9]+s\\."));
}

TEST_F(TaxiBoxesTest, WhoDoesNotWaitForAPartCanLeaveAfterATap) {
  OpenPage();
  const std::string back = "LootBoxes(Clone)/Window/Foot/Back", free = "LootBoxes(Clone)/Window/Foot/Free";
  client.driver.Click(free);
  client.Run(1);  // from now on its clock counts
  for (UI::TRAFFIC::ItemLootboxTraffic* box : Boxes()) {
    const double parts = Parts()->Value();
    // One key for each try, whatever the advert or the box before has left.
    Keys()->Set(int64_t{1});
    box->TweenOpenBtn();
    client.Run(0.5);
    // This box held money. The prize is granted long before its flight ends, so half a second is
    // enough to tell.
    if (Parts()->Value() == parts) continue;
    EXPECT_FALSE(client.driver.IsActive(back));
    EXPECT_FALSE(client.driver.IsActive(free)) << "he would wait for it";
    // The tap ends the wait for the part, and both buttons must come back within a tenth of a
    // second.
    client.driver.Click("LootBoxes(Clone)/Window/Plate");
    client.Run(0.1);
    EXPECT_TRUE(client.driver.IsActive(back));
    EXPECT_TRUE(client.driver.IsActive(free));
    client.Picture("taxi-boxes-wait");
    return;
  }
  FAIL() << "no box holds a part";
}

TEST_F(TaxiBoxesTest, AllBoxesHoldWhatTheListPromises) {
  Keys()->Set(int64_t{9});
  Parts()->Set(2.0);
  OpenPage();
  // All nine are pressed in the same frame, so their prizes are on the way together.
  for (auto* box : Boxes()) box->TweenOpenBtn();
  client.Run(0.5);
  client.Picture("taxi-boxes-flight");
  client.Run(7);
  EXPECT_EQ(Keys()->Value(), 0);
  // He had two parts, so the nine boxes hold two more between them.
  EXPECT_EQ(Parts()->Value(), 4);
  EXPECT_GE(Money()->Value(), 580);
  EXPECT_LE(Money()->Value(), 820);
  client.Picture("taxi-boxes-all");
  for (const ItemImage* part : client.scenes.All<ItemImage>())
    EXPECT_EQ(part->label->Text(), "") << part->transform->Parent()->object->name;

  // Kept before the exit, which spends the parts on this car; afterwards Legendary() would no
  // longer give it.
  DataUnitTraffic* car = Legendary();
  client.driver.Click("LootBoxes(Clone)/Window/Foot/Exit");
  client.Run(1);
  EXPECT_TRUE(car->Bought);
  EXPECT_EQ(Parts()->Value(), 0);
  EXPECT_EQ(CurrentPage(), Page::UnitFreeUpgrade);
  client.Picture("taxi-legendary");
  client.driver.Click("NewCar(Clone)/Window/Select");
  client.Run(1);
  EXPECT_EQ(CurrentPage(), Page::Base);
}

TEST_F(TaxiBoxesTest, APartThatIsLeftOverCountsForTheNextCar) {
  const std::string message = "LootBoxes(Clone)/Window/Message";
  // The first pass buys a car and leaves another to collect for; the second buys the last one, and
  // the message changes with it.
  for (const bool hasNext : {true, false}) {
    Keys()->Set(int64_t{9});
    // One part short of the price. If the price is 4, he starts with 3, the boxes add 2, the car
    // takes 4 and 1 is left.
    Parts()->Set(Legendary()->Reference()->Price()->Amount() - 1);
    OpenPage();
    for (auto* box : Boxes()) box->TweenOpenBtn();
    client.Run(7);
    client.Picture(hasNext ? "taxi-boxes-spare" : "taxi-boxes-last");
    EXPECT_THAT(client.driver.Text(message),
                hasNext ? testing::HasSubstr("a part for the next") : testing::HasSubstr("every part"));
    client.driver.Click("LootBoxes(Clone)/Window/Foot/Exit");
    client.Run(1);
    EXPECT_EQ(Parts()->Value(), 1);
    client.driver.Click("NewCar(Clone)/Window/Select");
    client.Run(1);
  }
}

// The same player in front of the surprise box. Its OpenPage hides the one of the base class and
// asks for the box and a way to pay instead of a legendary car.
class SurpriseTest : public TaxiBoxesTest {
 protected:
  DataLootBoxUniversal* Box() {
    return ExtensionsBase::GetData<DataLootBoxUniversal>(ReferenceType::LootBoxes, "lootboxes.main");
  }
  void OpenPage(PriceBase price, bool withAdverts = false) {
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                             {Page::LootBoxProcessing, Box(), withAdverts, price});
    client.Run(0.5);
  }
  // What the player has, without his keys.
  double Wealth() {
    double wealth = Money()->Value();
    for (DataUnitTraffic* car :
         ExtensionsBase::GetDatas<DataUnitsTraffic>(ReferenceType::Units)->ItemsOf<DataUnitTraffic>())
      wealth += car->Bought ? 1000 : 0;
    return wealth;
  }
  // Leaves out items whose object is switched off.
  template <class T>
  std::vector<T*> Shown() {
    std::vector<T*> shown;
    for (auto* item : client.scenes.All<T>()) {
      if (item->object->IsActive()) shown.push_back(item);
    }
    return shown;
  }
};

TEST_F(SurpriseTest, ThePrizeIsGrantedBeforeTheStripRuns) {
  Keys()->Set(int64_t{3});
  OpenPage(PriceBase::Keys);
  client.Picture("taxi-surprise");
  const double wealth = Wealth();
  client.driver.Click("Surprise(Clone)/Box/Open");
  for (int32_t frame = 0; frame < 60; frame++) {
    client.Frame(0.02);
    // In each frame of the first 1.2 seconds, either the three keys are still there and nothing is
    // won, or they are gone and the prize is granted. A half-finished trade fails at once.
    ASSERT_EQ(Keys()->Value() == 0, Wealth() > wealth);
  }
  EXPECT_EQ(Keys()->Value(), 0);
  EXPECT_EQ(Box()->Got(), 1);
  EXPECT_GE(Shown<UI::TRAFFIC::ItemRewardInfoTraffic>().size(), 41);
  auto* snapper = client.scenes.First<UI::SKELVANE::WindowLootBoxProcessingTraffic>()->dragSnaper.Get();
  // About 0.146, for a strip of 41 items.
  EXPECT_NEAR(snapper->speed, 6.0f / 41, 0.001f);
  client.Run(2);
  // The strip must have moved visibly by now, while the prize has long been granted.
  EXPECT_GT(snapper->scrollRect->HorizontalPosition(), 0.05f);
  client.Picture("taxi-surprise-strip");
  client.Run(12);
  client.Picture("taxi-surprise-won");
  client.driver.Click("Surprise(Clone)/Won/Buttons/Ok");
  client.Run(0.5);
  EXPECT_EQ(CurrentPage(), Page::Base);
}

TEST_F(SurpriseTest, WithoutItsKeysTheBoxStaysShut) {
  Keys()->Set(int64_t{2});
  OpenPage(PriceBase::Keys);
  const double wealth = Wealth();
  MessageRecorder messages(StaticType::UI);
  // Both must exist before the click, because that is when the errors are reported.
  engine::ExpectedError error("Can't open! Price type: Keys"), nothing("WindowLootboxProcessing gotten null");
  client.driver.Click("Surprise(Clone)/Box/Open");
  client.Run(1);
  EXPECT_EQ(messages.Count(Message::Warning), 1);
  EXPECT_EQ(Keys()->Value(), 2);
  EXPECT_EQ(Wealth(), wealth);
  client.Picture("taxi-surprise-warning");
  client.driver.Click("Warning(Clone)/Window/Accept");
  client.Run(0.5);
  // One more key makes the price of three, and the same page must then open the box without being
  // requested again.
  Keys()->Set(int64_t{3});
  client.driver.Click("Surprise(Clone)/Box/Open");
  client.Run(1);
  EXPECT_GT(Wealth(), wealth);
}

TEST_F(SurpriseTest, AdvertsBringTwoMoreSpinsAndACarCanBeDrivenAtOnce) {
  // A car that is owned can't be won again.
  auto* money = New<ReferenceRewardRandom>(ReferenceType::Resources, "resources.money", 1);
  // The van is as good as certain in the first spin. Once it is owned, the money is all that is
  // left for the next two.
  money->SetProbability(1e-6f);
  Box()->Reference()->rewards->items = {New<ReferenceRewardRandom>(ReferenceType::Units, "units.van", 1),
                                        money};
  OpenPage(PriceBase::None, true);
  client.driver.Click("Surprise(Clone)/Box/Open");
  client.Run(14);
  client.Picture("taxi-surprise-car");
  client.driver.Click("Surprise(Clone)/Won/Buttons/Select");
  client.Run(0.5);
  auto* cars = ExtensionsBase::GetDatas<DataUnitsTraffic>(ReferenceType::Units);
  EXPECT_EQ(cars->Current(), cars->GetByModel("Van"));
  for (int32_t spin = 2; spin <= 3; spin++) {
    client.driver.Click("Surprise(Clone)/Won/Buttons/More");
    client.Run(14);
    // With the first spin that makes three, after which the button for more must be gone.
    EXPECT_EQ(Box()->Got(), spin);
  }
  EXPECT_FALSE(client.driver.IsActive("Surprise(Clone)/Won/Buttons/More"));
}

TEST_F(SurpriseTest, ThoseThatWereFoundAreOpenedInARowAndNoneIsAddedToThem) {
  // Gives him two boxes that he hasn't opened yet. Leaving the shop for the base page then brings
  // up the box page by itself.
  for (int32_t found = 0; found < 2; found++) Box()->Reward(nullptr, BehaviourBase::Payer(), 1);
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Shop});
  client.Run(1);
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Base});
  client.Run(1);
  ASSERT_EQ(CurrentPage(), Page::LootBoxProcessing);
  // Open is clicked for the first box only; Ok on its prize leads straight to the second.
  client.driver.Click("Surprise(Clone)/Box/Open");
  for (int32_t opened = 1; opened <= 2; opened++) {
    client.Run(14);
    EXPECT_EQ(Box()->Got(), opened);
    client.driver.Click("Surprise(Clone)/Won/Buttons/Ok");
  }
  client.Run(2);
  EXPECT_EQ(CurrentPage(), Page::Base);  // the second one had asked for the page, too
  EXPECT_EQ(Box()->Got(), 2);
}

// A kill leaves what is in the files at that moment.
TEST(SurpriseLoss, AKillDuringASpinLeavesTheKeysOrTheirPrize) {
  // These look the data up at each call, because the test runs one client after another and a
  // pointer from an earlier one would no longer hold.
  const auto box = [] {
    return ExtensionsBase::GetData<DataLootBoxUniversal>(ReferenceType::LootBoxes, "lootboxes.main");
  };
  const auto keys = [] { return ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.keys"); };
  const auto cars = [] { return ExtensionsBase::GetDatas<DataUnitsTraffic>(ReferenceType::Units); };
  const auto wealth = [&] {
    double sum = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.money")->Value();
    for (DataUnitTraffic* car : cars()->ItemsOf<DataUnitTraffic>()) sum += car->Bought ? 10'000 : 0;
    return sum;
  };
  const engine::TemporaryFolder folder;
  const std::string home = folder.Path() + "/home";
  const int32_t kills = engine::RunLength(4, 100);
  std::vector<double> wealthAfter;  // so many boxes
  {
    TaxiClient client(home);
    // Enough for one box at three keys in each round.
    keys()->Set(int64_t{3 * kills});
    cars()->Send();  // saves
    // The index is the number of boxes opened, so entry 0 is what he had before the first.
    wealthAfter = {wealth()};
    for (int32_t kill = 0; kill < kills; kill++) {
      ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                               {Page::LootBoxProcessing, box(), PriceBase::Keys});
      client.Run(0.5);
      client.driver.Click("Surprise(Clone)/Box/Open");
      // Spreads the moments over the spin: with 4 kills they are 0.3, 3.3, 6.3 and 9.3 seconds
      // after the click.
      client.Run(0.3 + kill * 12.0 / kills);
      // The copy holds what a kill at this moment would leave, while the client itself plays on.
      std::filesystem::copy(home, folder.Path() + "/" + std::to_string(kill),
                            std::filesystem::copy_options::recursive);
      wealthAfter.push_back(wealth());
      ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Base});
      client.Run(0.5);
    }
  }
  for (int32_t kill = 0; kill < kills; kill++) {
    SCOPED_TRACE(kill);
    TestClient client({.project = "taxi", .dataFolder = folder.Path() + "/" + std::to_string(kill)});
    client.Run(1.5);
    // The files may or may not contain the spin that was cut off, so the saved count decides what
    // to compare with. It also serves as an index, hence the check below.
    const auto opened = static_cast<size_t>(box()->Got());
    ASSERT_LT(opened, wealthAfter.size());
    // With 4 kills and 2 boxes opened, 6 of the 12 keys must be left, along with what he had after
    // exactly two boxes. Keys without their prize, or a prize without its price, would break one
    // of the two.
    EXPECT_EQ(keys()->Value(), 3 * (kills - box()->Got()));
    EXPECT_EQ(wealth(), wealthAfter[opened]);
  }
}

}  // namespace
}  // namespace Morvik
