/*
 * Plays the garage side of the taxi game through a running client and checks which page follows
 * which, what is paid and which car ends up as the current one. The tests put progress, money and
 * keys straight into the shared data that ExtensionsBase hands out, then act as the player by
 * requests, clicks and keys. Win() is the way into whatever follows a run: it starts a level, ends
 * it at once and can leave the result by a chosen button. Pages answer over several frames, so a
 * result is usually read after client.Run has let some time pass.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <set>
#include <utility>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/levels/DataLevels.h"
#include "data/values/DataLong.h"
#include "economy/resources/DataResource.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/device/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/ScrollPages.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"
#include "projects/traffic/screens/garage/ItemGridTraffic.h"
#include "projects/traffic/screens/garage/ItemUnitTraffic.h"
#include "projects/traffic/screens/garage/ItemUnitUpgradeTraffic.h"
#include "projects/traffic/screens/garage/UnitPreview.h"
#include "projects/traffic/taxi/run/GameControllerTraffic.h"
#include "projects/traffic/taxi/vehicle/VehicleTraffic.h"
#include "screens/hud/BattleResult.h"
#include "tests/projects/traffic/taxi/TaxiClient.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/ServiceRecorders.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/TestClient.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/pages/WindowRequestType.h"

namespace Morvik {
namespace {

// GoogleTest builds a new fixture for each test, and with it a new TaxiClient, so money, cars and
// levels changed by one test don't reach the next. A test that needs two clients one after the
// other can't use it, as GarageLoss shows.
class GarageTest : public testing::Test {
 protected:
  Page CurrentPage() { return BehaviourBase::UI()->CurrentPage(); }
  DataUnitsTraffic* Cars() { return ExtensionsBase::GetDatas<DataUnitsTraffic>(ReferenceType::Units); }
  // The line belongs to whichever car is current at the moment of the call, so the same index
  // means another car's stat once the current car changes. An index past the last line throws from
  // at().
  DataSettingTraffic* Line(size_t index) {
    return Cars()->Current()->SettingsGrades->ItemsOf<DataSettingTraffic>().at(index);
  }
  DataResource* Money() {
    return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.money");
  }
  // Rows that are inactive are passed over, so the answer is the row on the open page. It is null
  // when no active row shows the line; callers use the result directly and therefore have to open
  // the upgrade page first.
  UI::TRAFFIC::ItemUnitUpgradeTraffic* Shown(DataSettingTraffic* line) {
    for (auto* item : client.scenes.All<UI::TRAFFIC::ItemUnitUpgradeTraffic>()) {
      if (item->object->IsActive() && item->Shows(line)) return item;
    }
    return nullptr;
  }
  // Until the workshop has the next one.
  void WaitForAdvert() {
    ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.time.workshop")->Set(0.0);
  }
  void Request(const Params& parameters) {
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, parameters);
    client.Run(1);
  }

  // Levels are counted from zero here, so index 4 is the fifth level.
  void WinFifthLevel() { Win(4, "Next"); }
  // And leaves the result by that button.
  void Win(int64_t level, const std::string& button) {
    // The pause before the click gives the result time to come up, and the longer one after it
    // lets the loading cover go, so that the caller can look at the page that follows.
    Win(level);
    client.Run(3);
    client.Picture("taxi-result");
    client.driver.Click("Result(Clone)/Window/" + button);
    client.Run(4);
  }
  void Win(int64_t level) {
    // The level is chosen before the menu is asked for, and the touch there starts the run with
    // it.
    ExtensionsBase::GetDatas<DataLevels>(ReferenceType::Scenes)->SetLevel(level);
    ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar, {Page::Base});
    client.Run(3);
    client.driver.Click("Touch");
    client.Run(1);
    auto* game = client.scenes.First<GameControllerTraffic>();
    // The run is ended by hand as a victory instead of being driven. Nothing is awaited
    // afterwards, so a caller of this overload can still act while the result is only opening.
    game->OnEndMove(game->CurrentTransform()->object->Get<VehicleTraffic>(), true);
  }

  TaxiClient client;
};

// Whoever turns his phone while the window springs up finds it as large as before.
TEST_F(GarageTest, TheWindowStandsBesideTheCarOnAScreenThatLies) {
  auto& screen = client.Of<engine::Screen>();
  // Corners 0 and 2 lie diagonally opposite, so the difference of their x is the width as it is
  // seen, with the scale of the spring included.
  const auto width = [&](const std::string& path) {
    const auto corners = client.driver.Get<engine::Rectangle>(path)->WorldCorners();
    return corners[2].x - corners[0].x;
  };
  const std::string window = "Garage(Clone)/Window";
  std::swap(screen.width, screen.height);
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Shop});
  client.Run(1);
  // The position is taken as the middle of the window, so half the width leads to its left edge,
  // and the colour columns must stay to the left of that.
  const float left = client.driver.Position(window).x - width(window) / 2;
  EXPECT_GT(left, 900);
  for (engine::Transform* column : client.driver.Find("Garage(Clone)/Colors")->transform->Children())
    EXPECT_LT(client.driver.Position("Colors/" + column->object->name).x, left);
  std::swap(screen.width, screen.height);
  client.Run(0.1);
  // Back upright, the window has to span about 48 to 1032: the middle at 540, less and plus half
  // of 984.
  EXPECT_NEAR(width(window), 984, 1);
  EXPECT_NEAR(client.driver.Position(window).x, 540, 1);
}

TEST_F(GarageTest, AWonFifthLevelLeadsThroughTheUpgradesBackToTheMenu) {
  // A new car would come first.
  for (DataUnitTraffic* car : Cars()->ItemsOf<DataUnitTraffic>()) car->SetBought(true);
  WinFifthLevel();
  ASSERT_EQ(CurrentPage(), Page::Upgrade);
  client.Picture("taxi-upgrade");

  // One grade for money, and the next stat for an advert, as there is none left.
  Money()->Set(500.0);
  // The first grade costs 450, so 500 coins leave 50. That is too little for the second stat,
  // which is why its Upgrade() has to refuse below.
  client.driver.Click("Upgrade(Clone)/Window/Lines/ItemUnitUpgrade(Clone)/Price/Buy");
  client.Run(0.5);
  EXPECT_EQ(Line(0)->Grade, 1);
  EXPECT_EQ(Money()->Value(), 50);
  EXPECT_TRUE(Shown(Line(0))->Upgraded());
  EXPECT_FALSE(Shown(Line(1))->Upgrade());
  // The offer is told the page to return to, then the car and the line that the advert pays for.
  // The second page is what brings the player back to the upgrades after watching.
  Request({Page::ADSOffer, Page::Upgrade, Cars()->Current(), Line(1)});
  ASSERT_EQ(CurrentPage(), Page::ADSOffer);
  client.Picture("taxi-offer");
  client.driver.Click("ADSOffer(Clone)/Window/Watch");
  client.Run(1);
  ASSERT_EQ(CurrentPage(), Page::Upgrade);
  EXPECT_EQ(Line(1)->Grade, 1);
  EXPECT_TRUE(Shown(Line(0))->Upgraded());
  EXPECT_TRUE(Shown(Line(1))->Upgraded());
  client.Picture("taxi-upgraded");

  client.driver.Click("Upgrade(Clone)/Window/Back");
  client.Run(1);
  EXPECT_EQ(CurrentPage(), Page::Base);
  client.Picture("taxi-after-upgrade");
}

TEST_F(GarageTest, WithoutAnAdvertDoublingLeadsToTheMenuWithAWarning) {
  // The recorder has to stand in for the adverts before the run, since Win() itself already clicks
  // the button that asks for one.
  ServiceRecorder::Add<AdsRecorder>()->isAvailable = false;
  Win(0, "Double");
  ASSERT_TRUE(client.driver.IsActive("Warning(Clone)/Window")) << "he is told why, until he has read it";
  client.Picture("taxi-no-advert");
  client.driver.Click("Warning(Clone)/Window/Accept");
  client.Run(1);
  EXPECT_EQ(CurrentPage(), Page::Base);
  EXPECT_FALSE(client.driver.IsActive("Loading(Clone)"));
}

TEST_F(GarageTest, TheRatingIsAskedForAfterTheUpgrades) {
  // With every car owned no new one can come in between, so the upgrades follow the result
  // directly. After level index 4 the same way out led to the menu; after 24 it leads to the
  // rating.
  for (DataUnitTraffic* car : Cars()->ItemsOf<DataUnitTraffic>()) car->SetBought(true);
  Win(24, "Next");
  ASSERT_EQ(CurrentPage(), Page::Upgrade);
  client.driver.Click("Upgrade(Clone)/Window/Back");
  client.Run(1);
  EXPECT_EQ(CurrentPage(), Page::RateUs);
}

TEST_F(GarageTest, ANewCarAndItsColourAreDriven) {
  // Owning and driving are two steps on this page: Buy sets Bought but leaves the current car
  // alone, and Select makes the new one current and goes to the menu.
  DataUnitTraffic* car = Cars()->NextUsualUnit();
  Request({Page::UnitFreeUpgrade, car});
  client.Picture("taxi-new-car");
  client.driver.Click("NewCar(Clone)/Window/Buy");
  client.Run(0.5);
  EXPECT_TRUE(car->Bought);
  EXPECT_NE(Cars()->Current(), car);
  client.driver.Click("NewCar(Clone)/Window/Select");
  client.Run(1);
  EXPECT_EQ(Cars()->Current(), car);
  EXPECT_EQ(CurrentPage(), Page::Base);

  // The colour is picked before the purchase, because the list of what can still be bought may
  // begin with another one afterwards.
  const Ref<DataColorTraffic> color = car->Colors->AvailableToBuy().front();
  Money()->Set(1000.0);
  Request({Page::NewColor, car});
  client.Picture("taxi-new-color");
  client.driver.Click("NewColor(Clone)/Window/Buy");
  client.Run(1);
  EXPECT_EQ(car->Colors->Current(), color);
  // The expected balance is worked out from the colour's own price, so the check holds whichever
  // colour happens to be first in the list.
  EXPECT_EQ(Money()->Value(), 1000 - color->Reference()->Price()->Amount());
  EXPECT_EQ(CurrentPage(), Page::Base);
}

TEST_F(GarageTest, AWonRunThatUnlocksACarOffersIt) {
  DataUnitTraffic* car = Cars()->NextUsualUnit();
  // One hundredth short of full, so that the progress of a single won run unlocks the car.
  // Unlocking doesn't give it to the player yet: Bought stays false until he takes the offer, and
  // skipping leads on to the menu.
  car->Progress = 0.99;
  WinFifthLevel();
  ASSERT_EQ(CurrentPage(), Page::UnitFreeUpgrade);
  EXPECT_TRUE(car->Unlocked());
  EXPECT_FALSE(car->Bought);
  client.Picture("taxi-won-car");
  client.driver.Click("NewCar(Clone)/Window/Skip");
  client.Run(1);
  EXPECT_EQ(CurrentPage(), Page::Base);
}

TEST_F(GarageTest, TwoKeysOpenTheBoxesAfterANewCarToo) {
  Cars()->NextUsualUnit()->Progress = 0.99;
  // Two keys are waiting behind the new car. Skipping the car must go on to the boxes, where the
  // test before, without these keys, ended in the menu.
  ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.keys")->Set(int64_t{2});
  WinFifthLevel();
  ASSERT_EQ(CurrentPage(), Page::UnitFreeUpgrade);
  client.driver.Click("NewCar(Clone)/Window/Skip");
  client.Run(1);
  EXPECT_EQ(CurrentPage(), Page::LootBoxProcessing);
  EXPECT_TRUE(client.driver.IsActive("LootBoxes(Clone)"));
}

TEST_F(GarageTest, TheGarageThatWasAskedForOpensAfterANewCar) {
  Cars()->NextUsualUnit()->Progress = 0.99;
  // The button pressed on the result is remembered while the new car is shown, so Skip opens the
  // garage and not the menu.
  Win(4, "Garage");
  ASSERT_EQ(CurrentPage(), Page::UnitFreeUpgrade);
  client.driver.Click("NewCar(Clone)/Window/Skip");
  client.Run(1);
  EXPECT_EQ(CurrentPage(), Page::Shop);
}

TEST_F(GarageTest, TheGarageThatWasAskedForComesBeforeTheBoxes) {
  // Here both the garage and the boxes have a claim to the next page. The player's own choice goes
  // first, and the boxes wait until he closes the garage; leaving them by Escape then ends in the
  // menu.
  ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.keys")->Set(int64_t{2});
  Win(1, "Garage");
  ASSERT_EQ(CurrentPage(), Page::Shop);
  client.driver.Click("Garage(Clone)/Window/Close");
  client.Run(1);
  ASSERT_EQ(CurrentPage(), Page::LootBoxProcessing);
  client.driver.Press(engine::Key::Escape);
  client.Run(1);
  EXPECT_EQ(CurrentPage(), Page::Base);
}

TEST_F(GarageTest, TheNameOfTheNextStageIsGoneBeforeThePageBehindIt) {
  Win(1);
  client.Run(3);
  client.driver.Click("Result(Clone)/Window/Garage");
  // An empty part gives the alpha of the whole cover, and "/Text" that of the name on it.
  const auto alpha = [&](const std::string& part) {
    return client.driver.Find("Loading(Clone)" + part)->Get<engine::Group>()->alpha;
  };
  bool wasShown = false;
  // 200 frames of 0.02 cover 4 seconds, enough for the cover to come and go. Small frames are
  // needed here, as one long Run would step over the moment in question.
  for (int32_t frame = 0; frame < 200; frame++) {
    client.Frame(0.02);
    wasShown |= alpha("") == 1 && alpha("/Text") == 1;
    // The flag wasShown keeps the first fade out of the check, when the cover is also below 0.9
    // but still on its way in. Once both parts have been fully visible, a cover below 0.9 is
    // leaving, and from then on the text must be at 0.
    const bool isRising = wasShown && client.driver.IsActive("Loading(Clone)") && alpha("") < 0.9f;
    EXPECT_TRUE(!isRising || alpha("/Text") == 0);
  }
  // Without this the loop would pass even if the cover had not appeared at all.
  EXPECT_TRUE(wasShown);
}

TEST_F(GarageTest, TheOfferLeadsBackToWhereItWasAskedFor) {
  // With an empty purse a click on a price opens the offer of an advert instead of buying. The
  // offer is opened from two pages, and Back has to find the right one each time.
  Money()->Set(0.0);
  const auto leaveOffer = [&](const std::string& price) {
    client.driver.Click(price);
    client.Run(1);
    // An EXPECT rather than an ASSERT, because ASSERT macros return without a value and don't
    // compile in a lambda that returns a page.
    EXPECT_EQ(CurrentPage(), Page::ADSOffer);
    client.driver.Click("ADSOffer(Clone)/Window/Back");
    client.Run(1);
    return CurrentPage();
  };
  Request({Page::Upgrade, Cars()->Current()});
  EXPECT_EQ(leaveOffer("Upgrade(Clone)/Window/Lines/ItemUnitUpgrade(Clone)/Price/Buy"), Page::Upgrade);
  Request({Page::Shop});
  EXPECT_EQ(leaveOffer("Garage(Clone)/Window/Car/Owned/Stat1/Price"), Page::Shop);
}

TEST_F(GarageTest, WhoDoesNotWaitForTheBarsGetsTheCarAsWell) {
  for (DataUnitTraffic* car : Cars()->ItemsOf<DataUnitTraffic>()) {
    // With the cars of this rarity owned, the next usual unit is one further along in the list.
    if (car->Rare() == 1) car->SetBought(true);
  }
  DataUnitTraffic* car = Cars()->NextUsualUnit();
  // The car's reference counts levels from one while SetLevel counts from zero: a car with level
  // 10 would need index 9.
  Win(car->Reference()->level - 1);
  // A tenth of a second is enough to reach the result page but leaves its bars still moving.
  // Escape at that point must not cost the player the car that the bars would have shown.
  client.Run(0.1);
  ASSERT_EQ(CurrentPage(), Page::Result);
  client.driver.Press(engine::Key::Escape);
  client.Run(4);
  EXPECT_EQ(CurrentPage(), Page::UnitFreeUpgrade);
  EXPECT_TRUE(car->Unlocked());
}

// The price counts the cars that he has, whichever way they came.
TEST_F(GarageTest, ACarThatWasAPresentDoesNotRaiseThePriceOfTheNextOne) {
  client.driver.Click("Main(Clone)/Garage");
  client.Run(1);
  const auto price = [this] { return client.driver.Text("Garage(Clone)/Window/Buttons/Random/Caption"); };
  const std::string first = price();
  // If the caption were empty, every comparison below would hold without saying anything about the
  // price.
  EXPECT_NE(first, "");
  for (DataUnitTraffic* car : Cars()->ItemsOf<DataUnitTraffic>()) {
    // Cars that are owned already, legendary ones and those that come another way than by buying
    // are left out; the others are given one by one for adverts.
    if (car->Bought || car->IsLegendary() || car->Reference()->page != PageUnlock::Buy) continue;
    // The price is read before each present, so from the second round on it shows the effect of
    // the one given before.
    EXPECT_EQ(price(), first) << "before " << car->ReferenceId();
    car->BuyByADS();
    client.Run(0.1);
  }
}

TEST_F(GarageTest, TheOnlyCarWithinReachIsBoughtDrivenAndKept) {
  // Owning every other car of the buying page leaves Wagon as the one possible outcome of the
  // random purchase, so the test can name the car it expects.
  DataUnitTraffic* car = Cars()->GetByModel("Wagon");
  for (DataUnitTraffic* other : Cars()->ItemsOf<DataUnitTraffic>()) {
    if (other != car && other->Reference()->page == PageUnlock::Buy) other->SetBought(true);
  }
  // The first price plus 10, so exactly 10 coins have to be left when the purchase is done.
  Money()->Set(Cars()->PriceByRare().front().second->Amount() + 10);
  client.driver.Click("Main(Clone)/Garage");
  client.Run(1);
  ASSERT_EQ(CurrentPage(), Page::Shop);
  client.Picture("taxi-garage");

  // A look at a locked car doesn't make it the player's.
  const Ref<DataUnitTraffic> locked = Cars()->GetByModel("Limo");
  ExtensionsBase::Reaction(StaticType::UI, Message::ItemClick, {locked});
  client.Run(0.5);
  EXPECT_EQ(Cars()->Current(), locked);
  client.Picture("taxi-garage-locked");

  client.driver.Click("Garage(Clone)/Window/Buttons/Random");
  client.Run(1);
  EXPECT_TRUE(car->Bought);
  EXPECT_EQ(Money()->Value(), 10);
  client.Picture("taxi-garage-bought");
  // Limo is made the shown car once more before closing. The garage must then fall back on the car
  // just bought, not keep one that isn't the player's.
  ExtensionsBase::Reaction(StaticType::UI, Message::ItemClick, {locked});
  client.driver.Click("Garage(Clone)/Window/Close");
  client.Run(1);
  EXPECT_EQ(CurrentPage(), Page::Base);
  EXPECT_EQ(Cars()->Current(), car);

  // The records go through a copy as on a restart. The copy gets its reference and Initialization
  // first, since Load fills in cars that must exist by then.
  const Ref<engine::Dictionary> stored = Cars()->Serialize();
  const Ref<DataUnitsTraffic> restarted = New<DataUnitsTraffic>();
  restarted->SetReference(Cars()->Reference());
  restarted->Initialization();
  restarted->Load(stored);
  EXPECT_EQ(restarted->Current()->ReferenceId(), car->ReferenceId());
  EXPECT_TRUE(restarted->Current()->Bought);
}

TEST_F(GarageTest, TheResultLeadsToTheGarageAndThatToTheMenu) {
  Win(0, "Garage");
  ASSERT_EQ(CurrentPage(), Page::Shop);
  client.Picture("taxi-garage-after-run");
  client.driver.Click("Garage(Clone)/Window/Close");
  client.Run(1);
  EXPECT_EQ(CurrentPage(), Page::Base);
  client.Picture("taxi-menu-after-garage");
}

TEST_F(GarageTest, ClosedDuringTheDrawTheGarageSellsNothingAndWorksAgain) {
  // Rich enough for any draw here, so that nothing bought can only mean that the closing stopped
  // it.
  Money()->Set(100000.0);
  Request({Page::Shop});
  client.Picture("taxi-garage-new");
  const auto owned = [this] {
    return std::ranges::count_if(Cars()->ItemsOf<DataUnitTraffic>(),
                                 [](const auto& car) { return car->Bought; });
  };
  client.driver.Click("Garage(Clone)/Window/Buttons/Random");
  client.Run(1);
  // One second into the draw the garage is closed, and 5 more pass so that a purchase still under
  // way would have time to show. The player has to keep his one car and the whole 100000.
  client.driver.Click("Garage(Clone)/Window/Close");
  client.Run(5);
  EXPECT_EQ(owned(), 1);
  EXPECT_EQ(Money()->Value(), 100000);

  Request({Page::Shop});
  client.Run(0.5);
  client.driver.Click("Garage(Clone)/Window/Buttons/Random");
  // With several cars to draw from, the draw runs longer than in the test with one candidate,
  // where a second was enough. This time it is left to finish, and the second car must be paid for
  // and be current.
  client.Run(6);
  EXPECT_EQ(owned(), 2);
  EXPECT_LT(Money()->Value(), 100000);
  EXPECT_TRUE(Cars()->Current()->Bought);
}

TEST_F(GarageTest, CarsAreLookedAtPaintedAndUpgradedByClicks) {
  Money()->Set(1000.0);
  Request({Page::Shop});
  client.Run(0.5);
  const std::string window = "Garage(Clone)/";
  const auto* next = client.driver.Get<engine::Button>(window + "Window/Buttons/Next");
  EXPECT_FALSE(next->interactable) << "he has only one car";
  client.driver.Click("[ItemUnit] units.van");
  client.Run(0.5);
  // A click on a card shows the car and makes it current even though the player doesn't own Van.
  // The check mark moves with it.
  EXPECT_EQ(Cars()->Current(), Cars()->GetByModel("Van"));
  EXPECT_TRUE(client.driver.IsActive("[ItemUnit] units.van/Check"));
  EXPECT_FALSE(client.driver.IsActive("[ItemUnit] units.sedan/Check"));
  client.driver.Click("[ItemUnit] units.sedan");
  client.Run(0.5);
  DataUnitTraffic* taxi = Cars()->GetByModel("Sedan");
  ASSERT_EQ(Cars()->Current(), taxi);

  client.driver.Click(window + "Colors/Right/ItemColor(Clone)/Swatch");
  client.Run(0.5);
  EXPECT_EQ(taxi->Colors->Current()->ReferenceId(), "colors.white");
  // The card has to be repainted as well, so its sprite is compared with the one the car's
  // reference gives for the new colour.
  EXPECT_EQ(client.driver.Get<engine::Image>("[ItemUnit] units.sedan/Icon")->Sprite(),
            taxi->Reference()->GetSprite({"colors.white"}));
  // The colour costs 250 and the first grade 450: 1000 goes to 750, then to 300.
  EXPECT_EQ(Money()->Value(), 750);
  client.driver.Click(window + "Window/Car/Owned/Stat1/Price");
  client.Run(0.5);
  EXPECT_EQ(Line(0)->Grade, 1);
  EXPECT_EQ(Money()->Value(), 300);
  client.Picture("taxi-garage-painted");
}

TEST(GarageLoss, WhoLeavesWhileHeLooksAtAnotherCarFindsHisOwnAgain) {
  const engine::TemporaryFolder folder;
  // The first pass leaves the records in the folder and the second reads them. Each client ends
  // with its pass, so two of them don't share the folder at the same time.
  for (const bool isBack : {false, true}) {
    TaxiClient client(folder.Path());
    auto* cars = ExtensionsBase::GetDatas<DataUnitsTraffic>(ReferenceType::Units);
    DataUnitTraffic* own = cars->GetByModel("Van");
    if (isBack) {
      EXPECT_EQ(cars->Current(), own);
      continue;
    }
    own->SetBought(true);
    cars->SetCurrent(own);
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Shop});
    client.Run(1);
    // Limo is only being looked at, as it was not bought, and the game is ended at that very
    // moment. The next start must come up with Van, the car set before the garage was opened.
    cars->SetCurrent(cars->GetByModel("Limo"));
    client.Kill();
  }
}

TEST_F(GarageTest, ADoubleClickBuysOneGrade) {
  Money()->Set(100000.0);
  Request({Page::Shop});
  // Both a second click in the same frame and one shortly after it are tried. The money would pay
  // for two grades, so a rise by just one comes from the second click being ignored.
  for (double pause : {0.0, 0.15}) {
    const int64_t grade = Line(0)->Grade;
    client.driver.Click("Garage(Clone)/Window/Car/Owned/Stat1/Price");
    client.Run(pause);
    client.driver.Click("Garage(Clone)/Window/Car/Owned/Stat1/Price");
    client.Run(1);
    EXPECT_EQ(Line(0)->Grade, grade + 1) << pause;
  }
}

TEST_F(GarageTest, ADoubleClickOnAFreeGradeDoesNotPayForTheNextOne) {
  // At grade 1 the second stat offers its next grade for an advert, which takes it to 2. The Price
  // button stands in the same row, so a hasty second click can land on it.
  Line(1)->LevelUp();
  Money()->Set(1000.0);
  Request({Page::Shop});
  const std::string stat = "Garage(Clone)/Window/Car/Owned/Stat2/";
  client.driver.Click(stat + "Advert");
  client.Run(0.4);
  ASSERT_EQ(Line(1)->Grade, 2);
  // Only 0.4 seconds after the first click, so it must count for nothing. The same click half a
  // second later is taken and costs 900, which leaves 100 of 1000.
  client.driver.Click(stat + "Price");
  client.Run(0.5);
  EXPECT_EQ(Money()->Value(), 1000);
  client.driver.Click(stat + "Price");
  client.Run(0.5);
  EXPECT_EQ(Money()->Value(), 100);
}

TEST_F(GarageTest, ADoubleClickOnTheOfferBringsOneGrade) {
  Request({Page::ADSOffer, Page::Upgrade, Cars()->Current(), Line(1)});
  // No frame passes between the two clicks, so both reach the button before the page can change.
  client.driver.Click("ADSOffer(Clone)/Window/Watch");
  client.driver.Click("ADSOffer(Clone)/Window/Watch");
  client.Run(1);
  EXPECT_EQ(Line(1)->Grade, 1);
}

TEST_F(GarageTest, AnUnlockedCarComesForOneAdvert) {
  DataUnitTraffic* car = Cars()->GetByModel("Van");
  // Full progress unlocks the car without giving it to the player, and one advert is then all it
  // takes to own it.
  car->IncrementProgress(1.0);
  Request({Page::Shop});
  client.driver.Click("[ItemUnit] units.van");
  client.Run(0.5);
  client.Picture("taxi-garage-unlocked");
  client.driver.Click("Garage(Clone)/Window/Car/Unlocked/Watch");
  client.Run(0.5);
  EXPECT_TRUE(car->Bought);
  client.Picture("taxi-garage-van");
  Request({Page::Base});
  EXPECT_EQ(Cars()->Current(), car);
}

TEST_F(GarageTest, AnAdvertCarComesWithItsLastAdvert) {
  Request({Page::Shop});
  DataUnitTraffic* car = Cars()->GetByModel("Limo");
  UI::TRAFFIC::ItemUnitTraffic* card = nullptr;
  for (auto* item : client.scenes.All<UI::TRAFFIC::ItemUnitTraffic>()) {
    if (item->DataUnit() == car) card = item;
  }
  ASSERT_TRUE(card);
  // The labels count down the adverts still needed. Each round begins with the car not yet owned,
  // and the advert watched at X1 is the fourth and brings it.
  for (const char* left : {"X4", "X3", "X2", "X1"}) {
    EXPECT_FALSE(car->Bought);
    EXPECT_EQ(card->adsCount->Text(), left);
    card->buttonAds->clicked();
    card->buttonAds->clicked();  // too soon for another one
    client.Run(0.5);
    // The wait is cut to zero here and not between the two clicks above. If the second click
    // counted too, the label would go from X4 to X2 and the next round would fail.
    WaitForAdvert();
  }
  EXPECT_TRUE(car->Bought);
  client.scenes.First<engine::ScrollPages>()->SetPage(1);
  client.Run(0.5);
  client.Picture("taxi-garage-adverts");
  Request({Page::Base});
  EXPECT_EQ(Cars()->Current(), car);
}

TEST_F(GarageTest, TheCardOfAnUnlockedAdvertCarAsksForOneAdvertToo) {
  Request({Page::Shop});
  DataUnitTraffic* car = Cars()->GetByModel("Limo");
  // The same car asks for four adverts while it is locked. Unlocked by progress, it must show X1
  // and come with the first one.
  car->IncrementProgress(1.0);
  const auto cards = client.scenes.All<UI::TRAFFIC::ItemUnitTraffic>();
  auto* card = *std::ranges::find(cards, car, [](auto* item) { return item->DataUnit(); });
  EXPECT_EQ(card->adsCount->Text(), "X1");
  card->buttonAds->clicked();
  client.Run(0.5);
  EXPECT_TRUE(car->Bought);
}

TEST_F(GarageTest, TheSurpriseOfAPageNeverBringsACarOfAnother) {
  Money()->Set(100000.0);
  Request({Page::Shop});
  // Cards are grouped by their parent, which is the page they stand on. The map is ordered by
  // address, so its order says nothing about the order of the pages; the legendary page is looked
  // for by a car it holds.
  std::map<engine::Transform*, std::set<std::string>> pages;
  for (auto* card : client.scenes.All<UI::TRAFFIC::ItemUnitTraffic>())
    pages[card->transform->Parent()].insert(card->DataUnit()->ReferenceId());
  EXPECT_EQ(pages.size(), 3u);
  EXPECT_EQ(client.driver.Find("Garage(Clone)/Window/Marks")->transform->ChildCount(), 3);
  const auto legendary =
      std::ranges::find_if(pages, [](auto& page) { return page.second.contains("units.comet"); });
  // The set keeps the ids sorted, so ElementsAre can list them in alphabetical order.
  EXPECT_THAT(legendary->second, testing::ElementsAre("units.comet", "units.vintage"));
  EXPECT_EQ(legendary->first->object->Get<ItemGridTraffic>()->title->Text(), "Cars for spare parts");

  client.scenes.First<engine::ScrollPages>()->SetPage(2);
  client.Run(0.5);
  client.Picture("taxi-garage-legendary");
  const std::string button = "Garage(Clone)/Window/Buttons/Random";
  EXPECT_FALSE(client.driver.IsActive(button)) << "their parts come from boxes";

  // The game ended before the boxes could turn the parts into the car.
  ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.parts")->Set(4.0);
  // The garage is left and opened again so that it takes notice of the parts. Now the button is
  // there, and it must bring Vintage, while Comet on the same page stays locked.
  Request({Page::Base});
  Request({Page::Shop});
  client.scenes.First<engine::ScrollPages>()->SetPage(2);
  client.Run(0.5);
  client.driver.Click(button);
  client.Run(6);
  EXPECT_TRUE(Cars()->GetByModel("Vintage")->Bought) << "they are its parts";
  EXPECT_FALSE(Cars()->GetByModel("Comet")->Bought);
}

// What follows a win: the page, and whether it comes on top of the others.
TEST_F(GarageTest, AWinIsPaidOnceAndChoosesTheNextPage) {
  // Each case gives the level index, the keys in hand and whether a grade can still be bought,
  // then the page and the window type expected in the message. Two keys go before the upgrades;
  // with one key and no grade left, a new colour is shown.
  struct Case {
    int64_t level, keys;
    bool canUpgrade;
    Page next;
    WindowRequestType type;
  };
  auto* keys = ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.keys");
  auto* levels = ExtensionsBase::GetDatas<DataLevels>(ReferenceType::Scenes);
  for (DataUnitTraffic* car : Cars()->ItemsOf<DataUnitTraffic>()) {
    // The cars of the lower rarities are owned, so that a new car doesn't push itself before the
    // page under test.
    if (car->Rare() < 2) car->SetBought(true);
  }
  for (const Case& test : {Case{8, 1, true, Page::Upgrade, WindowRequestType::None},
                           Case{4, 1, false, Page::NewColor, WindowRequestType::OnlyShow},
                           Case{4, 2, true, Page::LootBoxProcessing, WindowRequestType::None}}) {
    SCOPED_TRACE(test.level);
    // Grade 3 on the three stats leaves nothing to upgrade, and grade 0 leaves room.
    for (size_t i = 0; i < 3; i++) Line(i)->Grade = test.canUpgrade ? 0 : 3;
    keys->Set(test.keys);
    levels->SetLevel(test.level);
    // The reward belongs to the current level, so it is set after SetLevel. From an empty purse a
    // balance of 10 means it was paid once; paid twice it would be 20.
    levels->CurrentLevel()->Reference()->Reward()->amount = 10;
    Money()->Set(0.0);
    // A recorder for each round keeps the messages of earlier cases out. Win() sends a ToHangar of
    // its own to reach the menu, so the last one is read, which comes from leaving the result.
    MessageRecorder messages(StaticType::UI);
    Win(test.level, "Next");
    const Params toHangar = messages.Last(Message::ToHangar);
    EXPECT_EQ(toHangar.Get<BattleResult>(), BattleResult::Victory);
    EXPECT_EQ(toHangar.Get<Page>(), test.next);
    EXPECT_EQ(toHangar.Get<WindowRequestType>(), test.type);
    EXPECT_FALSE(toHangar.Get<bool>(0));
    EXPECT_TRUE(toHangar.Get<DataUnitTraffic>());
    EXPECT_EQ(CurrentPage(), test.next);
    EXPECT_EQ(Money()->Value(), 10);
    EXPECT_EQ(levels->Current(), test.level + 1);
    EXPECT_FALSE(client.driver.IsActive("Result(Clone)"));
    EXPECT_FALSE(client.driver.IsActive("Loading(Clone)"));
    // Back to the menu, so that the next case doesn't start on the page that this one opened.
    Request({Page::Base});
  }
}

TEST_F(GarageTest, AClickOnAMarkTurnsToItsPage) {
  Request({Page::Shop});
  const engine::Transform* marks = client.driver.Find("Garage(Clone)/Window/Marks")->transform;
  for (const int32_t page : {2, 0, 1}) {
    // The mark gets a name of its own so that the path leads to this one alone. It is renamed
    // after the click, or the next round would find two marks called Wanted.
    marks->Child(page)->object->name = "Wanted";
    client.driver.Click("Garage(Clone)/Window/Marks/Wanted");
    client.Run(0.5);
    marks->Child(page)->object->name = "Seen";
    EXPECT_EQ(client.scenes.First<engine::ScrollPages>()->Page(), page);
  }
}

// After the last one of the player's comes the first car of the page, whose ever it is.
TEST_F(GarageTest, TheNextCarIsOneOfThePage) {
  // From Sedan the clicks go to Wagon, back to Sedan and to Wagon again. Hatch is owned as well
  // but doesn't turn up between them.
  for (const char* model : {"Hatch", "Wagon"}) Cars()->GetByModel(model)->SetBought(true);
  Cars()->SetCurrent(Cars()->GetByModel("Sedan"));
  Request({Page::Shop});
  for (const char* model : {"Wagon", "Sedan", "Wagon"}) {
    client.driver.Click("Garage(Clone)/Window/Buttons/Next");
    client.Run(1);
    EXPECT_EQ(Cars()->Current(), Cars()->GetByModel(model));
  }
}

TEST_F(GarageTest, AGradeRisesOnlyAfterAWatchedAdvert) {
  auto* adverts = ServiceRecorder::Add<AdsRecorder>();
  Request({Page::ADSOffer, Page::Upgrade, Cars()->Current(), Line(1)});
  // The recorder holds the advert open until Finish says how it ended. Until then the grade must
  // stay at 0 and the button must show its waiting cover.
  for (bool isWatched : {false, true}) {
    client.driver.Click("ADSOffer(Clone)/Window/Watch");
    client.Run(0.5);
    EXPECT_EQ(Line(1)->Grade, 0);
    EXPECT_TRUE(client.driver.IsActive("ADSOffer(Clone)/Window/Watch/Wait/Cover"));
    adverts->Finish(isWatched);
    client.Run(0.5);
    // The bool counts as a number here: 0 after an advert broken off, 1 after one watched to the
    // end.
    EXPECT_EQ(Line(1)->Grade, isWatched);
    if (isWatched) continue;
    client.Picture("taxi-warning");
    EXPECT_TRUE(client.driver.IsActive("Showroom/Stage"));
    client.driver.Click("Warning(Clone)/Window/Accept");
    client.Run(0.5);
    // The first attempt has used up the advert, so the wait is cleared for the second one.
    WaitForAdvert();
  }
}

TEST_F(GarageTest, AGradeWithoutAPriceSaysThatItIsAPresent) {
  Line(1)->Grade = 1;
  // The advert spent on the first stat makes the next one unavailable for a while. The click on
  // the second stat therefore can't raise its grade 1 and has to explain itself in a warning.
  Request({Page::ADSOffer, Page::Upgrade, Cars()->Current(), Line(0)});
  client.driver.Click("ADSOffer(Clone)/Window/Watch");
  client.Run(1);
  Request({Page::Shop});
  client.Run(1);
  client.Picture("taxi-garage-present");
  client.driver.Click("Garage(Clone)/Window/Car/Owned/Stat2/Advert");
  client.Run(1);
  client.Picture("taxi-garage-present-wait");
  EXPECT_EQ(Line(1)->Grade, 1);
  EXPECT_THAT(client.driver.Text("Warning(Clone)/Window/Message"), testing::HasSubstr("costs no coins"));
}

TEST_F(GarageTest, ThePreviewHoldsOneCar) {
  auto* preview = client.scenes.First<TRAFFIC::UnitPreview>();
  preview->Set(Cars()->NextUsualUnit());
  // Set takes a unit or an id, and the second call has to replace the car of the first. The
  // children are counted after a short Run, which gives the removed car time to go.
  preview->Set("units.sedan");
  client.Run(0.1);
  EXPECT_EQ(preview->root->ChildCount(), 1);
  EXPECT_EQ(preview->Unit()->name, "Sedan");
  preview->Clear();
  client.Run(0.1);
  EXPECT_EQ(preview->root->ChildCount(), 0);
}

}  // namespace
}  // namespace Morvik
