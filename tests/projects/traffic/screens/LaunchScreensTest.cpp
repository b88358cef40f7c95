/*
 * Plays the launch game from its menu through the flight to the result, the garage and the store,
 * and checks what the player sees, pays and keeps. Most tests build a LaunchGame, set money or
 * score straight in the data or the game controller, press buttons by their path and read texts,
 * pages and recorded messages. Several deliberately press twice or at awkward moments, so the
 * lengths of the pauses between clicks are part of what is tested. The last two tests leave the
 * game aside and check the list of challenges on its own.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataBool.h"
#include "data/values/DataLong.h"
#include "economy/resources/DataResource.h"
#include "economy/tutorials/DataTutorials.h"
#include "engine/device/Input.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider3D.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "projects/traffic/BonusType.h"
#include "projects/traffic/data/launch/DataChallengeVelkarro.h"
#include "projects/traffic/data/launch/DataUnitVelkarro.h"
#include "projects/traffic/launch/driver/RagdollController.h"
#include "projects/traffic/launch/props/SkittleCollisionController.h"
#include "projects/traffic/launch/run/GameControllerVelkarro.h"
#include "projects/traffic/launch/run/ScoreText.h"
#include "projects/traffic/launch/run/StatisticDataVelkarro.h"
#include "projects/traffic/launch/stages/StageLogic.h"
#include "projects/traffic/launch/vehicle/VehicleVelkarro.h"
#include "projects/traffic/screens/launch/garage/ItemUnitZinthar.h"
#include "projects/traffic/screens/launch/garage/PanelCarUpgrades.h"
#include "projects/traffic/screens/launch/garage/UnitPreviewVelkarro.h"
#include "projects/traffic/screens/launch/run/ItemContextMessage.h"
#include "tests/projects/traffic/launch/LaunchGame.h"
#include "tests/support/RunUntil.h"
#include "tests/support/ServiceRecorders.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"
#include "world/input/Axis.h"
#include "world/input/IInput.h"
#include "world/rules/GamePhase.h"

namespace Morvik {
namespace {

using testing::HasSubstr;

// Looked up on each call, so a test that ends one game and starts another gets the purse of the
// one now running.
DataResource* Soft() {
  return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.soft");
}

// The 0.6 seconds let the new page come in and begin to take clicks before the caller goes on.
void Request(LaunchGame& game, const Params& parameters) {
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, parameters);
  game.client.Run(0.6);
}

TEST(LaunchHud, TheWheelKeepsToItsFinger) {
  LaunchGame game;
  // The kind of controls is chosen before the start, so that the run comes up with the wheel on
  // the screen.
  ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.controls")->Set(int64_t{2});
  game.Start();
  game.client.Run(0.5);
  game.client.Picture("launch-wheel");
  MessageRecorder input(StaticType::Input);
  // Gives the last horizontal value sent since the previous call and forgets the rest. It also
  // gives 0 when nothing was sent, so a value above 0 proves that the wheel is still reporting.
  const auto steering = [&] {
    float value = 0;
    for (const auto& entry : input.Entries()) {
      if (entry.message == Message::Axis && entry.parameters.Get<Axis>() == Axis::Horizontal)
        value = entry.parameters.Get<float>();
    }
    input.Clear();
    return value;
  };
  engine::Driver& driver = game.client.driver;
  // Finger 1 holds the pedal and the default finger turns the wheel. Lifting the first must leave
  // the steering at 0.333, which fails if the wheel listens to any finger that goes up.
  driver.Press("Battle(Clone)/Wheel/Pedals/Gas", 1);
  driver.Press("Battle(Clone)/Wheel/Wheel");
  driver.MoveBy({100, 0});
  driver.Frame();
  driver.Frame();
  EXPECT_NEAR(steering(), 0.333f, 0.001f);
  driver.Release(1);  // which has come first
  driver.Frame();
  EXPECT_NEAR(steering(), 0.333f, 0.001f);
  driver.Release();
  // The wheel turns back gradually: after 4 frames it still steers a little, and after 3 more the
  // last value sent is 0.
  for (int32_t i = 0; i < 4; i++) driver.Frame();
  EXPECT_GT(steering(), 0);
  for (int32_t i = 0; i < 3; i++) driver.Frame();
  EXPECT_EQ(steering(), 0);
}

TEST(LaunchSettings, SpeakTheLanguageThatIsChosenThere) {
  LaunchGame game;
  Request(game, {Page::Settings});
  const std::string state = "Settings(Clone)/Window/Both/Right/Manual/Text";
  EXPECT_EQ(game.client.driver.Text(state), "off");
  game.client.driver.Click("Settings(Clone)/Window/Both/Left/Language/Next");
  game.client.Run(0.5);
  // The page stays open while the language changes, so texts already on the screen have to be
  // translated on the spot.
  EXPECT_EQ(game.client.driver.Text(state), "выкл.");
}

TEST(LaunchHud, TellsTheTaskBeforeAndTheScoreAfterTheFlight) {
  LaunchGame game;
  Request(game, {Page::BattleStartCounter});
  game.client.Run(0.8);
  game.client.Picture("launch-title");
  // The number and its unit are joined by a no-break space, so the expected text has to contain
  // that character and not a plain one.
  EXPECT_EQ(game.client.driver.Text("FlyOver(Clone)/Bottom/Text"), "Fly over the pink line: 75\u00a0m");
  while (game.messages.Count(Message::ToBattle) == 0) game.client.Frame(0.02);
  game.client.Run(0.3);
  EXPECT_FALSE(game.client.driver.IsActive("FlyOver(Clone)"));
  ASSERT_TRUE(game.DriveTo(104));
  game.Throw(25);
  for (const char* name : {"launch-flight1", "launch-flight2", "launch-flight3", "launch-flight4"}) {
    game.client.Run(0.35);
    game.client.Picture(name);
  }
  UI::ZINTHAR::ItemContextMessage* label = nullptr;
  // The label comes at a moment the test can't know, so single frames are played until it is
  // there. The end of the run stops the loop as well, and the ASSERT then reports the missing
  // label.
  while (!label && game.Game()->IsRunning()) {
    game.client.Frame(0.02);
    label = game.client.scenes.First<UI::ZINTHAR::ItemContextMessage>();
  }
  ASSERT_TRUE(label);
  game.client.Run(0.3);
  game.client.Picture("launch-label");
  EXPECT_EQ(label->textMessage->Text(), game.client.driver.Text("Battle(Clone)/Score/Amount") + " m");
  float longestStep = 0;
  // 100 frames of 0.02 watch the label for 2 seconds. The largest move within one frame is kept,
  // since a jump would be lost in an average.
  for (int32_t frame = 0; frame < 100; frame++) {
    const engine::Vector2 before = label->rectTransform->AnchoredPosition();
    game.client.Frame(0.02);
    longestStep = std::max(longestStep, before.DistanceTo(label->rectTransform->AnchoredPosition()));
  }
  EXPECT_LT(longestStep, 15) << "It glides over the sliding driver";
}

TEST(LaunchHud, WhoAimsByHandCanLaunchEvenIfHeTurnsThatOffInAPause) {
  LaunchGame game;
  auto* manual = ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, "bools.manualAim");
  manual->Set(true);
  game.Start();
  game.DriveTo(20);
  const std::string button = "Battle(Clone)/Aim/Launch";
  // The button is still held when the pause opens and is let go there, so the press begun in the
  // run ends outside it.
  game.client.driver.Press(button);
  game.client.Run(0.2);
  Request(game, {Page::FastMenu, Page::GameMode});
  game.client.driver.Release();
  // Turning the setting off in the pause must not take the button away from the run already begun,
  // or the car could no longer be launched. It counts from the next start, where the button is
  // gone.
  manual->Set(false);
  Request(game, {Page::GameMode});
  game.client.driver.Click(button);
  game.client.Run(0.2);
  EXPECT_EQ(game.messages.Last(Message::GamePhase).Get<GamePhase>(), GamePhase::Fly);
  game.ToHangar();
  game.Start();
  EXPECT_FALSE(game.client.driver.IsActive(button));
}

TEST(LaunchHud, ADoubleClickOnThePauseLeavesAWayBack) {
  LaunchGame game;
  game.Start();
  game.client.Run(0.5);
  game.client.driver.Click("Battle(Clone)/Pause");
  // The second click comes before any frame has passed. Resume must still lead to the run, so the
  // pause may not remember itself as the page to go back to.
  game.client.driver.Click("Battle(Clone)/Pause");
  game.client.Run(1);
  game.client.driver.Click("Pause(Clone)/Window/Resume");
  game.client.Run(1);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::GameMode);
}

TEST(LaunchResult, OnlyAWatchedAdvertMultipliesThePay) {
  LaunchGame game;
  auto* adverts = ServiceRecorder::Add<AdsRecorder>();
  game.Start();
  // 50 points and a multiplier raised by 1 to 2 make a pay of 100. The advert then doubles that to
  // 200.
  game.Game()->GetBonus(nullptr, BonusType::AddPoints, true, 50.0f);
  game.Game()->GetBonus(nullptr, BonusType::IncreaseMultiplier, true, 1.0f);
  game.Game()->OnResultPage();
  const std::string window = "Result(Clone)/Window/";
  // The amount is read after a wait, as it counts up to its final value.
  const auto pay = [&](double wait) {
    game.client.Run(wait);
    return game.client.driver.Text(window + "Score/Pay/Amount");
  };
  EXPECT_EQ(pay(1.5), "100");
  game.client.Picture("launch-result");
  for (bool isWatched : {false, true}) {
    game.client.driver.Click(window + "Buttons/Extra");
    game.client.Run(0.3);
    adverts->Finish(isWatched);
    EXPECT_EQ(pay(2), isWatched ? "200" : "100");
    // An advert that was broken off brings a warning, which has to be accepted before the button
    // below it can be tried again.
    if (!isWatched) game.client.driver.Click("Warning(Clone)/Window/Accept");
    game.client.Run(0.5);
  }
  // The count runs to its end once, however often the pay changes afterwards.
  EXPECT_EQ(game.messages.Count(Message::CounterComplete), 1);
  // A visit to the settings and back must not reset the result: distance, multiplier and the
  // doubled pay are the same when it shows again.
  game.client.driver.Click(window + "Gear");
  game.client.Run(0.6);
  game.client.driver.Click("Settings(Clone)/Window/Close");
  game.client.Run(0.6);
  EXPECT_EQ(game.client.driver.Text(window + "Score/Points/Caption"), "Distance x2");
  EXPECT_EQ(game.client.driver.Text(window + "Score/Points/Amount"), "100 m");
  EXPECT_EQ(pay(1), "200");
  game.client.driver.Click(window + "Buttons/Accept");
  game.client.Run(0.5);
  EXPECT_EQ(Soft()->Value(), 200);
  EXPECT_TRUE(game.messages.Last(Message::ToHangar).Get<bool>());
  // 100 metres are more than the 75 of the first task, so the next challenge is the current one.
  EXPECT_EQ(ExtensionsBase::GetDatas<DataChallengesVelkarro>(ReferenceType::Scenes)->Current(), 1);
}

TEST(LaunchResult, ADefeatInTheTutorialPaysWhatItShows) {
  LaunchGame game;
  // A main tutorial with a single step is put into the references, and the data is initialized
  // from them before the start, so the run takes place with an unfinished tutorial.
  auto* reference = New<ReferenceTutorial>();
  reference->SetId(DataTutorials::mainId);
  reference->steps->items.push_back(New<ReferenceTutorialStep>());
  ExtensionsBase::GetRefs<ReferenceTutorials>(ReferenceType::Tutorials)->Save({reference});
  ExtensionsBase::GetDatas<DataTutorials>(ReferenceType::Tutorials)->Initialization();
  game.Start();
  // 10 points stay below the target of 75, which makes the run a defeat.
  game.Game()->GetBonus(nullptr, BonusType::AddPoints, true, 10.0f);
  game.Game()->OnResultPage();
  const auto shown = [&] {
    game.client.Run(1.5);
    // The text is read as a number, so the purse can be compared with what the page showed instead
    // of with a fixed amount.
    return std::stod(game.client.driver.Text("Result(Clone)/Window/Score/Pay/Amount"));
  };
  const double pay = shown();
  game.client.driver.Click("Result(Clone)/Window/Buttons/Extra");
  const double extra = shown();
  EXPECT_GT(extra, pay);
  game.client.driver.Click("Result(Clone)/Window/Buttons/Again");
  game.client.Run(0.5);
  EXPECT_EQ(Soft()->Value(), extra);
}

TEST(LaunchResult, IsKeptWhenTheGameIsClosedThere) {
  const engine::TemporaryFolder folder;
  {
    // The first game lives in its own block so that it is gone before the second opens the same
    // folder. It is ended on the result page, without a button pressed there.
    LaunchGame game(0, 1, folder.Path());
    game.Start();
    game.Game()->GetBonus(nullptr, BonusType::AddPoints, true, 100.0f);
    game.Game()->OnResultPage();
    game.client.Kill();
  }
  LaunchGame game(0, 1, folder.Path());
  // Both the pay of 100 and the step to the next stage have to be in the records by the time the
  // result is shown, not only when it is left.
  EXPECT_EQ(Soft()->Value(), 100);
  EXPECT_EQ(game.Game()->CurrentStage()->object->name, "stages.skittles.first");
}

TEST(LaunchResult, ClosesToTheMenu) {
  LaunchGame game;
  for (const bool byKey : {true, false}) {
    SCOPED_TRACE(byKey);
    const double money = Soft()->Value();
    game.Start();
    game.Game()->OnResultPage();
    game.client.Run(1);
    byKey ? game.client.driver.Press(engine::Key::Escape)
          : game.client.driver.Click("Result(Clone)/Window/Close");
    game.client.Run(1.5);
    EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Base);
    // No points were scored, yet something is paid for the attempt. The amount is compared with
    // the purse at the start of the round, since the second round begins with the pay of the
    // first.
    EXPECT_GT(Soft()->Value(), money);
  }
}

TEST(LaunchMenu, OpensOnceTheCarIsInItsPlace) {
  const engine::TemporaryFolder folder;
  { LaunchGame consent(0, 1, folder.Path()); }
  // The game before only leaves its records in the folder. This client then starts on them without
  // the helper, so the test can look at the very moment the menu opens and find the car already
  // there.
  TestClient client({.project = "launch", .dataFolder = folder.Path()});
  RunUntil(client, "the menu is open", [] { return BehaviourBase::UI()->CurrentPage() == Page::Base; });
  EXPECT_TRUE(client.scenes.First<GameControllerVelkarro>()->currentUnit);
}

TEST(LaunchMenu, ShowsTheTargetOfTheNextTask) {
  LaunchGame game;
  EXPECT_EQ(game.client.driver.Text("Task/Target/Amount"), "0 m/75 m");
  game.Start();
  // 100 points pass the 75 metres, so the menu must turn to the next task. That one counts things
  // and not metres, and its target is written without a unit.
  game.Game()->GetBonus(nullptr, BonusType::AddPoints, true, 100.0f);
  game.Game()->OnResultPage();
  game.client.Run(1);
  game.client.driver.Click("Result(Clone)/Window/Buttons/Accept");
  game.client.Run(2);
  EXPECT_EQ(game.client.driver.Text("Task/Target/Amount"), "0/3");
  // A score is shown in whole numbers, so 1.2 becomes 1.
  EXPECT_EQ(ScoreText(1.2f, "unit_point"), "1 pt");
  EXPECT_EQ(ScoreText(1, "unit_metre"), "1 m");
}

// From the result as well as from the pause.
TEST(LaunchResult, TryAgainBeginsTheNextAttempt) {
  LaunchGame game;
  game.Start();
  // There is one start for both rounds: the second drives the attempt that Again began in the
  // first, which shows that it can really be played.
  for (const char* button : {"Result(Clone)/Window/Buttons/Again", "Pause(Clone)/Window/Row/Again"}) {
    SCOPED_TRACE(button);
    game.DriveTo(30);
    if (std::string(button).starts_with("Result")) {
      game.Game()->OnResultPage();
    } else {
      Request(game, {Page::FastMenu, Page::GameMode});
    }
    game.client.Run(1);
    game.client.driver.Click(button);
    game.client.Run(1.5);
    EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::GameMode);
    EXPECT_TRUE(game.Car()->InputOn);
    // The car was driven to 30 before, so a place below 10 means it was put back at the start.
    EXPECT_LT(game.Car()->transform->Position().z, 10);
  }
}

// Whatever is pressed while the car is on its way back to the start, the last choice counts.
TEST(LaunchPages, LeadOnHoweverQuicklyASecondButtonFollows) {
  const std::string pause = "Pause(Clone)/Window/Row/", result = "Result(Clone)/Window/";
  // In each pair the first button sends the car back and the second is pressed while that is still
  // going on. With six delays for each of the three pairs, 18 games are played, each from a fresh
  // start.
  const std::pair<std::string, std::string> cases[] = {
      {pause + "Again", "Pause(Clone)/Window/Hangar"},
      {"Pause(Clone)/Window/Hangar", "Pause(Clone)/Window/Resume"},
      {result + "Buttons/Again", result + "Gear"},
  };
  for (const auto& [first, second] : cases) {
    for (const double seconds : {0.0, 0.05, 0.3, 0.4, 0.5, 0.6}) {
      SCOPED_TRACE(first + ", " + second + " after " + std::to_string(seconds));
      LaunchGame game;
      game.Start();
      game.DriveTo(30);
      if (first.starts_with("Result")) {
        game.Game()->OnResultPage();
      } else {
        Request(game, {Page::FastMenu, Page::GameMode});
      }
      game.client.Run(1);
      game.client.driver.Click(first);
      game.client.Run(seconds);
      // After a longer delay the page may have closed and taken the second button with it; then
      // there is nothing to press and the first choice stands.
      if (game.client.driver.IsActive(second)) game.client.driver.Click(second);
      game.client.Run(3);
      // The gear of the result leads to the settings, from which no run can go on, so they are
      // closed first.
      if (BehaviourBase::UI()->CurrentPage() == Page::Settings) {
        game.client.driver.Click("Settings(Clone)/Window/Close");
        game.client.Run(3);
      }
      const auto isAt = [](Page page) { return BehaviourBase::UI()->CurrentPage() == page; };
      // Menu and run are both good ends, depending on which button was taken last. What matters is
      // that the player is not stuck on some page between them.
      RunUntil(
          game.client, "the way leads on", [&] { return isAt(Page::Base) || isAt(Page::GameMode); }, 5);
      if (isAt(Page::Base)) game.Start();
      EXPECT_TRUE(game.Car()->InputOn);
      EXPECT_LT(game.Car()->transform->Position().z, 10);
    }
  }
}

// Sets up known bonuses and one known price, so that the tests can expect exact numbers on the
// cards. The game is a member and therefore already running when the constructor's body looks up
// the car.
class LaunchGarage : public testing::Test {
 protected:
  LaunchGarage() {
    // Each worn part adds 0.5, which with a base of 1 makes the x2.5 on the card: 1 + 3 * 0.5. The
    // kit for sale adds 1 in place of the worn kit's 0.5 and brings x3.
    for (DataItemsVelkarro* items : {Car()->Jets.Get(), Car()->Kits.Get(), Car()->Colors.Get()})
      items->Current()->Reference()->additionalBonus = 0.5;
    Kit()->Reference()->additionalBonus = 1;
    Kit()->Reference()->SetPrice(
        New<ReferencePriceResource>(ReferenceType::Resources, "resources.soft", 1000));
  }
  static DataUnitVelkarro* Car() {
    return ExtensionsBase::GetDatas<DataUnitsVelkarro>(ReferenceType::Units)->Current();
  }
  // The first kit still for sale. Once it is bought the same call looks past it, so a test that
  // buys it keeps its own Ref beforehand.
  static DataItemVelkarro* Kit() { return Car()->Kits->AvailableToBuy().front(); }
  std::string Model() { return game.client.scenes.First<TRAFFIC::UnitPreviewVelkarro>()->Unit()->name; }
  // The row of that name on the page of the parts.
  UI::ZINTHAR::ItemUnitUpgradeZinthar* Row(const std::string& name) {
    // Rows that are out of use are skipped, and the rest are matched by the text they show. A
    // missing row throws, so the test fails with the name it looked for and callers need no check
    // for null.
    for (auto* row : game.client.scenes.All<UI::ZINTHAR::ItemUnitUpgradeZinthar>()) {
      if (row->object->IsActive() && row->textName->Text() == name) return row;
    }
    throw std::runtime_error("There is no " + name);
  }
  void Press(engine::Button* button) {
    // Fires the button's signal directly, so it works for a row wherever it is in the list.
    button->clicked();
    game.client.Run(0.5);
  }

  LaunchGame game;
};

TEST_F(LaunchGarage, AKitIsTriedOnBoughtAndWorn) {
  const Ref<DataItemVelkarro> kit = Kit();
  Request(game, {Page::Shop});
  game.client.Picture("launch-garage");
  EXPECT_THAT(game.client.driver.Text("Card/Earning/Text"), HasSubstr("x2.5"));
  game.client.driver.Click("Card/Buttons/Parts");
  game.client.Run(0.6);
  Press(Row("Racer")->buttonSelect);
  game.client.Picture("launch-trying-on");
  // Trying on changes the model in the preview but not the kit that counts as current.
  EXPECT_EQ(Model(), "BoltRacer");
  EXPECT_FALSE(kit->IsCurrent());
  // Leaving the page takes the kit off again. The card then tells what it would add: x3 against
  // x2.5 is 0.5 more.
  Request(game, {Page::Shop});
  EXPECT_THAT(game.client.driver.Text("Card/Earning/More/Amount"), HasSubstr("0.5"));
  EXPECT_EQ(Model(), "Bolt");

  Soft()->Set(1500.0);
  Request(game, {Page::UnitUpgrade, Page::Shop});
  Press(Row("Racer")->buttonBuy);
  // 1500 less the price of 1000. The purchase also puts the kit on, with no second click.
  EXPECT_EQ(Soft()->Value(), 500);
  EXPECT_EQ(game.messages.Count(Message::UnitUpgraded), 1);
  EXPECT_TRUE(kit->IsCurrent());
  EXPECT_THAT(game.client.driver.Text("Upgrades(Clone)/Hint"), HasSubstr("x3"));
  Request(game, {Page::Shop});
  EXPECT_THAT(game.client.driver.Text("Card/Earning/Text"), HasSubstr("x3"));
  // The better kit is now worn, so there is nothing more to promise.
  EXPECT_FALSE(game.client.driver.IsActive("Card/Earning/More"));
}

TEST_F(LaunchGarage, EachCarAndKitHasAPictureInEachColour) {
  auto* cars = ExtensionsBase::GetDatas<DataUnitsVelkarro>(ReferenceType::Units);
  for (DataUnitVelkarro* car : cars->ItemsOf<DataUnitVelkarro>()) {
    for (DataItemVelkarro* colour : car->Colors->ItemsOf<DataItemVelkarro>()) {
      // Paint() follows the current colour, so the colour is set before the pictures of the car
      // and of each of its kits are asked for.
      car->Colors->SetCurrent(colour);
      EXPECT_NE(car->Reference()->GetSprite(car->Paint()), nullptr) << colour->ReferenceId();
      for (DataItemVelkarro* kit : car->Kits->ItemsOf<DataItemVelkarro>())
        EXPECT_NE(kit->Reference()->GetSprite(car->Paint()), nullptr) << colour->ReferenceId();
    }
  }
}

TEST_F(LaunchGarage, ItsPartsLeadToTheStoreAndBack) {
  Request(game, {Page::UnitUpgrade, Page::Shop});
  // The store has to remember that it was opened from the parts, and closing it must return there
  // and not to the garage or the menu.
  game.client.driver.Click("Upgrades(Clone)/Money/Plus");
  game.client.Run(0.6);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Store);
  game.client.driver.Click("Store(Clone)/Window/Close");
  game.client.Run(0.6);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::UnitUpgrade);
}

TEST_F(LaunchGarage, ComparesWhatAnotherCarPaysWithTheOneThatIsDriven) {
  const std::string driven = "Card/Earning/Driven";
  Request(game, {Page::Shop});
  // On the player's own car there is nothing to compare, so the line is hidden until another car
  // is shown.
  EXPECT_FALSE(game.client.driver.IsActive(driven));
  game.client.driver.Click("Garage(Clone)/Next");
  game.client.Run(0.5);
  EXPECT_THAT(game.client.driver.Text(driven), HasSubstr("x2.5"));
  // The language changes while the garage is open. The next car's text must follow it, down to the
  // decimal comma in x2,5.
  ExtensionMethods::Localization()->SetSystemLanguage(DeviceLanguage::Russian);
  game.client.driver.Click("Garage(Clone)/Next");
  game.client.Run(0.5);
  EXPECT_THAT(game.client.driver.Text(driven), HasSubstr("x2,5"));
}

// The rows of the tabs that are closed are used again too.
TEST_F(LaunchGarage, ANewCarWearsItsOwnParts) {
  DataItemsVelkarro* jets = Car()->Jets;
  auto* jet = As<DataItemVelkarro>(jets->Items()[1].Get());
  jet->Bought = true;
  jets->SetCurrent(jet);
  // Opens the tab of the jets and tells whether the row of that name is marked as worn. The page
  // is left at the end, so the second look fills the rows again and can't keep a mark from the
  // first car.
  const auto look = [&] {
    Request(game, {Page::UnitUpgrade, Page::Base});
    game.client.driver.Click("Frame/Tabs/Jets");
    game.client.Run(0.5);
    const bool isWorn = Row("Jet +0.5")->rectStateActive->object->IsActive();
    Request(game, {Page::Base});
    return isWorn;
  };
  EXPECT_TRUE(look());
  auto* cars = ExtensionsBase::GetDatas<DataUnitsVelkarro>(ReferenceType::Units);
  auto* other = As<DataUnitVelkarro>(cars->Items()[1].Get());
  other->SetBought(true);
  cars->SetCurrent(other);
  // The jet was bought and put on for the first car. The other car has its own parts, so the same
  // row must not be marked there.
  EXPECT_FALSE(look());
}

TEST_F(LaunchGarage, ItsListMarksTheCarThatIsShown) {
  Request(game, {Page::Shop});
  const auto color = [&] {
    return game.client.scenes.First<UI::ZINTHAR::ItemUnitListZinthar>()->object->Get<engine::Image>()->color;
  };
  // The first row stands for the car on show, so its colour here is that of the mark. One car
  // further it has to lose it.
  const engine::Color marked = color();
  game.client.driver.Click("Garage(Clone)/Next");
  game.client.Run(0.5);
  EXPECT_NE(color(), marked);
}

TEST_F(LaunchGarage, ItsListNamesTheCarsInTheLanguageThatIsChosenMeanwhile) {
  Request(game, {Page::Shop});
  Request(game, {Page::Settings});
  game.client.driver.Click("Settings(Clone)/Window/Both/Left/Language/Next");
  game.client.Run(0.5);
  // The list was already filled in the old language, so opening the garage again has to write the
  // names anew and not reuse the rows as they are.
  Request(game, {Page::Shop});
  EXPECT_EQ(game.client.driver.Text("Cars/ItemUnitListInfo(Clone)/Name"), "Молния");
}

TEST_F(LaunchGarage, ADoubleClickOnBuyTellsOnlyOfThePurchase) {
  Soft()->Set(1500.0);
  Request(game, {Page::UnitUpgrade, Page::Shop});
  Press(Row("Racer")->buttonSelect);
  game.client.Run(0.2);
  // Two clicks without a frame between them. After the purchase 500 coins are left, less than the
  // price of 1000, so a second click that counted would add a message about the missing money to
  // the one about the purchase.
  game.client.driver.Click("Frame/Buy/Button");
  game.client.driver.Click("Frame/Buy/Button");
  game.client.Run(0.5);
  EXPECT_EQ(Soft()->Value(), 500);
  EXPECT_EQ(game.messages.Count(Message::ShowWarning), 1);
}

TEST_F(LaunchGarage, ADoubleClickOnTuningBuysNothingThatWasTriedOn) {
  Soft()->Set(1500.0);
  Request(game, {Page::UnitUpgrade, Page::Shop});
  Press(Row("Racer")->buttonSelect);
  // Going back to the garage drops the kit that was tried on. A second click on the button for the
  // parts falls on Buy, which stands there 0.4 seconds later, and must find nothing to sell. The
  // 1500 coins would pay for the kit, so lack of money can't hide a purchase.
  Request(game, {Page::Shop});
  game.client.driver.Click("Card/Buttons/Parts");
  game.client.Run(0.4);
  game.client.driver.Click("Frame/Buy/Button");
  game.client.Run(0.5);
  EXPECT_EQ(Soft()->Value(), 1500);
}

TEST(LaunchStore, SaysThatThePlayerIsTooPoor) {
  LaunchGame game;
  Soft()->Set(0.0);
  Request(game, {Page::Store});
  game.client.driver.Click("Priced/Buy");
  game.client.Run(0.6);
  game.client.Picture("launch-poor");
  EXPECT_EQ(game.client.driver.Text("Warning(Clone)/Window/Message"), "Not enough money");
}

TEST(LaunchStore, ADoubleClickOnTheThanksBuysNothing) {
  LaunchGame game;
  Soft()->Set(1000.0);
  Request(game, {Page::Store});
  game.client.driver.Click("Free/Watch");
  game.client.Run(1);
  game.client.driver.Click("Purchase(Clone)/Window/Accept");
  // After 0.4 seconds the store is the current page again, but a click this soon may still be the
  // second half of a double click on Accept.
  game.client.Run(0.4);
  ASSERT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Store);
  game.client.driver.Click("Priced/Buy");
  game.client.Run(0.5);
  // The free offer has added 150 to the 1000, and the early click has taken nothing. The same
  // click half a second later is meant and costs 800, which leaves 350.
  EXPECT_EQ(Soft()->Value(), 1150);
  game.client.driver.Click("Priced/Buy");
  game.client.Run(0.5);
  EXPECT_EQ(Soft()->Value(), 350);
}

TEST_F(LaunchGarage, AnotherTabDropsWhatIsOnlyTriedOn) {
  Request(game, {Page::UnitUpgrade, Page::Shop});
  Press(Row("Racer")->buttonSelect);
  // SelectedRefId is what is being looked at, and Current what is really worn. They differ while a
  // kit is tried on, and changing the tab has to bring them together again, in the preview as
  // well.
  EXPECT_EQ(Car()->Kits->SelectedRefId(), Kit()->ReferenceId());
  game.client.driver.Click("Frame/Tabs/Colors");
  game.client.Run(0.5);
  EXPECT_EQ(Car()->Kits->SelectedRefId(), Car()->Kits->Current()->ReferenceId());
  EXPECT_EQ(Model(), "Bolt");
  game.client.Picture("launch-colours");
}

TEST(Challenges, GrowWithEachPassAndRepeatTheirEnd) {
  TestClient client;
  // Makes a list of the given length with the ids stages.0, stages.1 and so on, in that order.
  const auto list = [](int32_t count) {
    auto* references = New<ReferenceChallengesVelkarro>();
    for (int32_t i = 0; i < count; i++) {
      auto* challenge = New<ReferenceChallengeVelkarro>();
      challenge->SetId("stages." + std::to_string(i));
      challenge->order = i;
      references->items.push_back(challenge);
    }
    return references;
  };
  struct Case {
    int32_t count;
    int64_t passed;
    const char* next;
    int64_t target;
  };
  // Past the end the last ten are repeated: with 30 in the list, 30 passed leads to stages.20 and
  // 35 to stages.25, each with a target of 55 instead of 50. A list of 4 is shorter than ten and
  // repeats as a whole, so 5 passed leads to stages.1. After 600 the target is 100, twice the
  // first, so it doesn't go on growing by 5 with each repeat.
  for (const Case& test :
       {Case{30, 0, "stages.0", 50}, Case{30, 29, "stages.29", 50}, Case{30, 30, "stages.20", 55},
        Case{30, 35, "stages.25", 55}, Case{30, 600, "stages.20", 100}, Case{4, 5, "stages.1", 55}}) {
    SCOPED_TRACE(test.passed);
    const Ref<ReferenceChallengesVelkarro> references = list(test.count);
    const Ref<DataChallengesVelkarro> challenges = New<DataChallengesVelkarro>();
    challenges->SetReference(references);
    challenges->Initialization();
    challenges->SetCurrent(test.passed);
    // The level is started before it is read, so the target compared is the one a run would be
    // played with.
    challenges->StartLevel();
    EXPECT_EQ(challenges->CurrentLevel()->ReferenceId(), test.next);
    EXPECT_EQ(challenges->CurrentLevel()->Target, test.target);
  }
}

TEST(Challenges, AWonOneCountsOnceInACopyOfTheRecords) {
  TestClient client;
  const Ref<DataChallengesVelkarro> challenges = New<DataChallengesVelkarro>();
  challenges->SetCurrent(4);
  // The challenge is passed but the list has not moved on yet, as when the game ends on the result
  // page. Loading these records makes the step from 4 to 5 and clears the mark, so that the same
  // win isn't counted again at the next load.
  challenges->SetPassed(true);
  challenges->Load(challenges->Serialize());
  EXPECT_EQ(challenges->Current(), 5);
  EXPECT_FALSE(challenges->IsPassed());
}

}  // namespace
}  // namespace Morvik
