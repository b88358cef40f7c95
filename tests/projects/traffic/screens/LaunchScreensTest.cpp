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

DataChallengesVelkarro* Challenges() {
  return ExtensionsBase::GetDatas<DataChallengesVelkarro>(ReferenceType::Scenes);
}

DataResource* Soft() {
  return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.soft");
}

void Request(LaunchGame& game, const Params& parameters) {
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, parameters);
  game.client.Run(0.6);
}

TEST(LaunchHud, TheWheelKeepsToItsFinger) {
  LaunchGame game;
  ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.controls")->Set(int64_t{2});
  game.Start();
  game.client.Run(0.5);
  game.client.Picture("launch-wheel");
  MessageRecorder input(StaticType::Input);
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
  EXPECT_EQ(game.client.driver.Text(state), "выкл.");
}

TEST(LaunchHud, TellsTheTaskBeforeAndTheScoreAfterTheFlight) {
  LaunchGame game;
  Request(game, {Page::BattleStartCounter});
  game.client.Run(0.8);
  game.client.Picture("launch-title");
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
  const auto* score = game.client.driver.Find("Battle(Clone)/Score/Amount")->Get<engine::TextGraphic>();
  const engine::Color inFlight = score->color;
  UI::ZINTHAR::ItemContextMessage* label = nullptr;
  while (!label && game.Game()->IsRunning()) {
    game.client.Frame(0.02);
    label = game.client.scenes.First<UI::ZINTHAR::ItemContextMessage>();
  }
  ASSERT_TRUE(label);
  game.client.Run(0.3);
  game.client.Picture("launch-label");
  EXPECT_THAT(label->textMessage->Text(), HasSubstr(" m"));
  EXPECT_NE(score->color, inFlight) << "From now on it counts";
  const std::string shown = game.client.driver.Text("Battle(Clone)/Score/Amount");
  game.Game()->GetBonus(nullptr, BonusType::SetMultiplierIfMax, true, 2.0f);
  EXPECT_THAT(game.client.driver.Text("Battle(Clone)/Score/Caption"), testing::StartsWith("x2 = "));
  EXPECT_NEAR(std::stof(game.client.driver.Text("Battle(Clone)/Score/Caption").substr(5)),
              2 * std::stof(shown), 1);
  EXPECT_EQ(label->textMessage->Text(), shown + " m x2");
}

TEST(LaunchHud, NamesAStrike) {
  LaunchGame game(1);
  game.Start();
  game.client.Run(1);
  game.Game()->SetContext({0, 2, 130});
  for (auto* skittle : game.Game()->CurrentStage()->object->GetAllBelow<SkittleCollisionController>())
    skittle->rig->SetVelocity({5, 3, 9});
  game.client.Run(2);
  game.client.Picture("launch-strike");
  EXPECT_EQ(game.client.scenes.First<UI::ZINTHAR::ItemContextMessage>()->textMessage->Text(),
            "Strike! +20 = 30");
}

TEST(LaunchHud, CountsTheSkittlesAsTheyFall) {
  LaunchGame game(1);
  game.Start();
  game.client.Run(1);
  game.Game()->SetResting(true);
  const auto skittles = game.Game()->CurrentStage()->object->GetAllBelow<SkittleCollisionController>();
  for (size_t fallen = 1; fallen <= 3; fallen++) {
    skittles[skittles.size() - fallen]->rig->SetVelocity({5, 3, 9});
    RunUntil(game.client, "it falls",
             [&] { return game.Score()->ResultCurrent() >= static_cast<float>(fallen); });
    game.client.Frame(0.02);
    const std::string score = game.client.driver.Text("Battle(Clone)/Score/Amount");
    EXPECT_EQ(game.client.driver.Text("Tally/Score"), score);
  }
}

TEST(LaunchHud, CountsTheStars) {
  LaunchGame game;
  game.Start();
  game.Score()->AddTaskType = TasksTypes::pick;
  game.Score()->AdditionalTargetToComplete = 3;
  const auto task = [&] { return game.client.driver.Text("Battle(Clone)/Tasks/Extra/Text"); };
  EXPECT_THAT(task(), testing::Not(HasSubstr("/3")));
  for (const char* count : {"1/3", "2/3", "3/3", "3/3"}) {
    game.Game()->GetAdditionalBonus(nullptr, {});
    EXPECT_THAT(task(), testing::EndsWith(count));
  }
  game.ToHangar();
  game.Start();
  EXPECT_THAT(task(), testing::Not(HasSubstr("/3")));
}

TEST(LaunchHud, SaysToHoldTheButtonOnlyOnTheRamp) {
  LaunchGame game;
  ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, "bools.manualAim")->Set(true);
  game.Start();
  const std::string aim = "Battle(Clone)/Aim/";
  EXPECT_TRUE(game.client.driver.IsActive(aim + "Launch"));
  EXPECT_FALSE(game.client.driver.IsActive(aim + "Hold"));
  game.DriveTo(98);
  EXPECT_TRUE(game.client.driver.IsActive(aim + "Hold"));
  RunUntil(game.client, "the car is off the ramp", [&] { return game.Car()->HasFailed(); });
  game.client.Run(0.1);
  EXPECT_FALSE(game.client.driver.IsActive(aim + "Hold"));
}

TEST(LaunchHud, WhoAimsByHandCanLaunchEvenIfHeTurnsThatOffInAPause) {
  LaunchGame game;
  auto* manual = ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, "bools.manualAim");
  manual->Set(true);
  game.Start();
  game.DriveTo(20);
  const std::string button = "Battle(Clone)/Aim/Launch";
  game.client.driver.Press(button);
  game.client.Run(0.2);
  Request(game, {Page::FastMenu, Page::GameMode});
  game.client.driver.Release();
  manual->Set(false);
  Request(game, {Page::GameMode});
  game.client.driver.Click(button);
  game.client.Run(0.2);
  EXPECT_EQ(game.messages.Last(Message::GamePhase).Get<GamePhase>(), GamePhase::Fly);
  game.ToHangar();
  game.Start();
  EXPECT_FALSE(game.client.driver.IsActive(button));
}

TEST(LaunchHud, ShowsOnlyControlsThatWork) {
  LaunchGame game;
  engine::Driver& driver = game.client.driver;
  const auto pedals = [&] { return driver.Get<engine::Group>("Battle(Clone)/Pedals")->alpha; };
  game.Start();
  game.client.Of<engine::Input>().Press(engine::Key::W);
  game.DriveTo(104);
  EXPECT_EQ(pedals(), 1);
  driver.Press("Battle(Clone)/Aim/Launch");
  game.client.Run(0.2);
  EXPECT_EQ(pedals(), 0);
  Request(game, {Page::FastMenu, Page::GameMode});
  driver.Release();
  Request(game, {Page::GameMode});
  EXPECT_EQ(pedals(), 1);
  driver.Click("Battle(Clone)/Aim/Launch");
  game.client.Run(0.2);
  const std::string hint = "Battle(Clone)/FlyStick/Hint/";
  EXPECT_TRUE(driver.IsActive(hint + "Again")) << "Who still holds W doesn't know why it does nothing";
  EXPECT_FALSE(driver.IsActive(hint + "Text"));
  game.client.Of<engine::Input>().Release(engine::Key::W);
  game.client.Run(0.4);
  EXPECT_TRUE(driver.IsActive(hint + "Text"));
  EXPECT_FALSE(driver.IsActive(hint + "Again"));
}

TEST(LaunchHud, SaysHowToDriveUntilTheCarMoves) {
  LaunchGame game;
  game.Start();
  game.client.Run(1);
  EXPECT_TRUE(game.client.driver.IsActive("Battle(Clone)/DriveOff"));
  game.DriveTo(20);
  EXPECT_FALSE(game.client.driver.IsActive("Battle(Clone)/DriveOff"));
}

TEST(LaunchHud, LeavesAnOldHandWithoutHints) {
  for (const int32_t passed : {7, 8}) {
    LaunchGame game(passed);
    game.Start();
    game.client.Run(0.2);
    const auto* hint = game.client.driver.Find("Battle(Clone)/DriveOff")->Get<engine::Group>();
    EXPECT_EQ(hint->alpha, passed < 8 ? 1 : 0);
  }
}

TEST(LaunchHud, SaysHowToBackUpWhenTheCarIsStuck) {
  LaunchGame game;
  const auto isShown = [&] { return game.client.driver.IsActive("Battle(Clone)/Stuck"); };
  game.Start();
  game.client.Run(5);
  EXPECT_FALSE(isShown()) << "he hasn't driven off yet";
  ASSERT_TRUE(game.DriveTo(40));
  game.Car()->rigidbody->SetKinematic(true);
  game.client.Run(1);
  EXPECT_FALSE(isShown());
  game.client.Run(2);
  EXPECT_TRUE(isShown());
  Request(game, {Page::FastMenu, Page::GameMode});
  Request(game, {Page::GameMode});
  EXPECT_TRUE(isShown()) << "after a pause";
  game.Car()->rigidbody->SetKinematic(false);
  ASSERT_TRUE(game.DriveTo(100));
  EXPECT_FALSE(isShown());
  game.Car()->rigidbody->SetKinematic(true);
  game.client.Run(7);
  EXPECT_TRUE(isShown()) << "on the ramp";
}

TEST(LaunchHud, ADoubleClickOnThePauseLeavesAWayBack) {
  LaunchGame game;
  game.Start();
  game.client.Run(0.5);
  game.client.driver.Click("Battle(Clone)/Pause");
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
  game.Game()->GetBonus(nullptr, BonusType::AddPoints, true, 50.0f);
  game.Game()->GetBonus(nullptr, BonusType::IncreaseMultiplier, true, 1.0f);
  game.Game()->OnResultPage();
  const std::string window = "Result(Clone)/Window/";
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
    if (!isWatched) game.client.driver.Click("Warning(Clone)/Window/Accept");
    game.client.Run(0.5);
  }
  EXPECT_EQ(game.messages.Count(Message::CounterComplete), 1);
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
  EXPECT_EQ(ExtensionsBase::GetDatas<DataChallengesVelkarro>(ReferenceType::Scenes)->Current(), 1);
}

// 99 % of the target are enough.
TEST(LaunchResult, WhoeverHasPassedHasReachedTheTarget) {
  LaunchGame game(3);
  game.Start();
  game.Game()->GetBonus(nullptr, BonusType::AddPoints, true, 109.0f);
  EXPECT_EQ(game.client.driver.Text("Battle(Clone)/Score/Amount"), "110") << "The run says so, too";
  game.Game()->OnResultPage();
  game.client.Run(1);
  EXPECT_TRUE(game.client.driver.IsActive("Result(Clone)/Window/Buttons/Accept"));
  EXPECT_EQ(game.client.driver.Text("Result(Clone)/Window/Score/Points/Amount"), "110 m");
}

TEST(LaunchResult, SaysWhatWentWrong) {
  LaunchGame game;
  const auto advice = [&](float distance) {
    game.Start();
    game.DriveTo(distance);
    game.Game()->OnResultPage();
    game.client.Run(1);
    const std::string text = game.client.driver.Text("Result(Clone)/Window/Advice");
    game.client.driver.Click("Result(Clone)/Window/Close");
    game.client.Run(1.5);
    return text;
  };
  EXPECT_THAT(advice(20), HasSubstr("left the track"));
  EXPECT_THAT(advice(98), HasSubstr("hold the launch button"));
  const auto adviceAfterFlight = [&](float from, float nitro, float degrees, float hand = 0) {
    game.Start();
    game.DriveTo(from);
    game.Car()->SetNitro(nitro);
    game.Throw(degrees);
    game.client.Run(0.1);  // what he holds from before doesn't count
    BehaviourBase::InputController()->SetExternalAxis(Axis::Horizontal, hand);
    EXPECT_TRUE(game.RunToResult());
    BehaviourBase::InputController()->SetExternalAxis(Axis::Horizontal, 0);
    game.client.Run(1);
    const std::string text = game.client.driver.Text("Result(Clone)/Window/Advice");
    game.client.driver.Click("Result(Clone)/Window/Close");
    game.client.Run(1.5);
    return text;
  };
  EXPECT_THAT(adviceAfterFlight(98, 3, 88), HasSubstr("Too high"));
  EXPECT_THAT(adviceAfterFlight(98, 3, 45, -1), HasSubstr("Too far left"));
  EXPECT_THAT(adviceAfterFlight(98, 3, 45, 1), HasSubstr("Too far right"));
  auto* manual = ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, "bools.manualAim");
  manual->Set(true);
  EXPECT_THAT(adviceAfterFlight(40, 0, 60), HasSubstr("Launch on the ramp"));
  manual->Set(false);
  game.Start();
  game.DriveTo(98);
  game.Car()->rigidbody->SetVelocity({0, 0, 3});
  game.client.Frame(0.02);
  game.Throw(45);
  ASSERT_TRUE(game.RunToResult());
  game.client.Run(1);
  EXPECT_THAT(game.client.driver.Text("Result(Clone)/Window/Advice"), HasSubstr("too slow"));
}

// As the introduction of each stage does.
TEST(LaunchResult, TellsWhoeverAimedTooHighWhereToAimOnThatStage) {
  constexpr const char* aims[] = {"farthest",  "pink line:", "on the pink line or above",
                                  "farthest",  "on the pad", "on the pink line or above",
                                  "low angle", "red middle"};
  for (int32_t challenge = 0; challenge < static_cast<int32_t>(std::size(aims)); challenge++) {
    LaunchGame game(challenge);
    StageLogic* stage = game.Game()->CurrentStage();
    SCOPED_TRACE(stage->object->name);
    const auto area = stage->landing->Bounds();
    const engine::Vector3 middle = area.Center();
    EXPECT_EQ(stage->MissAdvice({middle.x, 0, area.min.z - 5}), "launch_advice_short");
    game.Start();
    game.Score()->Result()->max = 1000;
    ASSERT_TRUE(game.DriveTo(104));
    game.Throw(88);
    game.Driver()->rigidbody->SetPosition({0, 8, area.min.z - 5});
    game.Driver()->rigidbody->SetVelocity({});
    ASSERT_TRUE(game.RunToResult());
    game.client.Run(1);
    EXPECT_THAT(game.client.driver.Text("Result(Clone)/Window/Advice"),
                testing::AllOf(testing::AnyOf(HasSubstr("Too high"), HasSubstr("Too short")),
                               HasSubstr(aims[challenge])));
  }
}

TEST(LaunchResult, TellsWhoLaunchedBehindTheRampThatItWasTooLate) {
  LaunchGame game;
  game.Start();
  game.DriveTo(98);
  RunUntil(game.client, "the car is off the ramp", [&] { return game.Car()->HasFailed(); });
  game.client.Run(0.8);  // it has almost stopped
  game.Throw(45);
  ASSERT_TRUE(game.RunToResult());
  game.client.Run(1);
  EXPECT_THAT(game.client.driver.Text("Result(Clone)/Window/Advice"), HasSubstr("Too late"));
}

// Speed where it was lacking at any angle, otherwise a better aim. And where no throw is far enough, what
// multiplies it.
TEST(LaunchResult, AdvisesWhatWouldHaveHelpedTheFlight) {
  struct Case {
    int32_t challenge;
    float target, nitro, degrees;
    std::vector<const char*> advices;  // of one flight after the other
  };
  const char *aim = "pink mark", *nitro = "nitro";
  for (const Case& test :
       {Case{0, 140, 1, 40, {nitro, nitro}}, Case{0, 108, 1, 60, {aim, aim}},
        Case{2, 32, 1, 75, {nitro, nitro}}, Case{2, 20, 1, 15, {aim, aim}},
        Case{3, 220, 1, 60, {"over the burning ring", "island", "over the burning ring"}}}) {
    LaunchGame game(test.challenge);
    for (const char* advice : test.advices) {
      SCOPED_TRACE(testing::Message() << "challenge " << test.challenge << ", " << test.target << " m");
      game.Start();
      game.Score()->Result()->max = test.target;
      game.DriveTo(104);
      game.Car()->SetNitro(test.nitro);
      game.Throw(test.degrees);
      ASSERT_TRUE(game.RunToResult());
      game.client.Run(1);
      EXPECT_THAT(game.client.driver.Text("Result(Clone)/Window/Advice"), HasSubstr(advice));
      game.client.driver.Click("Result(Clone)/Window/Close");
      game.client.Run(1.5);
    }
  }
}

// He comes down on the lane, but behind them.
TEST(LaunchResult, SaysThatAFastCarThrewHimOverTheSkittles) {
  LaunchGame game(1);
  auto* cars = ExtensionsBase::GetDatas<DataUnitsVelkarro>(ReferenceType::Units);
  DataUnitVelkarro* fast = cars->ItemsOf<DataUnitVelkarro>().at(2);
  fast->SetBought(true);
  cars->SetCurrent(fast);
  game.Start();
  ASSERT_TRUE(game.DriveTo(102));
  game.Throw(0);
  ASSERT_TRUE(game.RunToResult());
  game.client.Run(1);
  EXPECT_THAT(game.client.driver.Text("Result(Clone)/Window/Advice"), HasSubstr("steer him down"));
}

TEST(LaunchResult, AdvisesNothingThatThePlayerDidAlready) {
  LaunchGame game(6);  // on the ice
  const auto advice = [&](float speed, float nitro, float degrees) {
    game.Start();
    game.Score()->Result()->max = 1000;
    game.DriveTo(98);
    game.Car()->SetNitro(nitro);
    game.Car()->rigidbody->SetVelocity(game.Car()->rigidbody->Velocity().Normalized() * (speed / 3.6f));
    game.client.Run(0.2);  // slowly, until the gauge shows it
    game.Throw(degrees);
    EXPECT_TRUE(game.RunToResult());
    game.client.Run(1);
    const std::string text = game.client.driver.Text("Result(Clone)/Window/Advice");
    game.client.driver.Click("Result(Clone)/Window/Close");
    game.client.Run(1.5);
    return text;
  };
  EXPECT_THAT(advice(60, 3, 5), HasSubstr("too slow")) << "he has scraped along a rail";
  for (int32_t i = 0; i < 2; i++) EXPECT_THAT(advice(90, 3, 5), HasSubstr("snowmen"));
  EXPECT_THAT(advice(90, 0, 60), HasSubstr("low angle"));
  EXPECT_THAT(advice(90, 0, 5), HasSubstr("nitro")) << "the one that he hasn't read yet";
}

// From behind, it looks as if he had flown through it.
TEST(LaunchResult, TellsWhoHasFlownOverTheBurningRing) {
  for (const auto& [degrees, isOver] : {std::pair{70.0f, true}, {55.0f, true}, {30.0f, false}}) {
    SCOPED_TRACE(degrees);
    LaunchGame game(3);
    game.Start();
    game.Score()->Result()->max = 1000;
    game.DriveTo(104);
    game.Throw(degrees);
    EXPECT_TRUE(game.RunToResult());
    game.client.Run(1);
    const std::string advice = game.client.driver.Text("Result(Clone)/Window/Advice");
    EXPECT_EQ(advice.find("flew over the burning ring") != std::string::npos, isOver) << advice;
  }
}

TEST(LaunchResult, DoesntAdviseToDoubleWhatIsDoubled) {
  LaunchGame game(3);  // with the island
  for (int32_t i = 0; i < 3; i++) {
    game.Start();
    game.Score()->Result()->max = 1000;
    game.DriveTo(98);
    game.Throw(30);
    game.Game()->GetBonus(nullptr, BonusType::SetMultiplierIfMax, true, 2.0f);
    ASSERT_TRUE(game.RunToResult());
    game.client.Run(1);
    EXPECT_THAT(game.client.driver.Text("Result(Clone)/Window/Advice"), HasSubstr("nitro"));
    game.client.driver.Click("Result(Clone)/Window/Close");
    game.client.Run(1.5);
  }
}

// They double the distance too, and the island would double it once more.
TEST(LaunchResult, AdvisesTheIslandAfterBothBurningRings) {
  LaunchGame game(3);
  game.Start();
  game.Score()->Result()->max = 1000;
  game.DriveTo(98);
  game.Throw(30);
  for (int32_t ring = 0; ring < 2; ring++)
    game.Game()->GetBonus(nullptr, BonusType::IncreaseMultiplier, true, 0.5f);
  ASSERT_TRUE(game.RunToResult());
  game.client.Run(1);
  EXPECT_THAT(game.client.driver.Text("Result(Clone)/Window/Advice"), HasSubstr("island"));
}

TEST(LaunchResult, ADefeatInTheTutorialPaysWhatItShows) {
  LaunchGame game;
  auto* reference = New<ReferenceTutorial>();
  reference->SetId(DataTutorials::mainId);
  reference->steps->items.push_back(New<ReferenceTutorialStep>());
  ExtensionsBase::GetRefs<ReferenceTutorials>(ReferenceType::Tutorials)->Save({reference});
  ExtensionsBase::GetDatas<DataTutorials>(ReferenceType::Tutorials)->Initialization();
  game.Start();
  game.Game()->GetBonus(nullptr, BonusType::AddPoints, true, 10.0f);
  game.Game()->OnResultPage();
  const auto shown = [&] {
    game.client.Run(1.5);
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
    LaunchGame game(0, 1, folder.Path());
    game.Start();
    game.Game()->GetBonus(nullptr, BonusType::AddPoints, true, 100.0f);
    game.Game()->OnResultPage();
    game.client.Kill();
  }
  LaunchGame game(0, 1, folder.Path());
  EXPECT_EQ(Soft()->Value(), 100);
  EXPECT_EQ(game.Game()->CurrentStage()->object->name, "stages.skittles.first");
}

// Seconds before it opens
TEST(LaunchResult, IsKeptWhenTheGameIsClosedWhileTheDriverTumbles) {
  const engine::TemporaryFolder folder;
  for (const bool isKilled : {true, false}) {
    SCOPED_TRACE(isKilled);
    LaunchGame game(0, 1, folder.Path());
    const double before = Soft()->Value();
    const int64_t passed = Challenges()->Current();
    game.Start();
    ASSERT_TRUE(game.DriveTo(104));
    game.Throw(30);
    game.Game()->GetBonus(nullptr, BonusType::AddPoints, true, 1000.0f);
    EXPECT_TRUE(game.Game()->IsRunning());
    if (isKilled) {
      game.client.Kill();
      LaunchGame next(0, 1, folder.Path());
      EXPECT_EQ(Soft()->Value(), before + 100);
      EXPECT_EQ(Challenges()->Current(), passed + 1);
    } else {
      Challenges()->PrematureRestarted = true;
      game.ToHangar();
      EXPECT_EQ(Soft()->Value(), before + 100);
      EXPECT_EQ(Challenges()->Current(), passed + 1);
      EXPECT_EQ(game.Game()->CurrentStage()->object->name, Challenges()->CurrentLevel()->ReferenceId());
      game.client.Run(3);
      game.ToHangar();
      EXPECT_EQ(Soft()->Value(), before + 100);  // only once
    }
  }
}

TEST(LaunchHud, CountsTheScoreUpWhileTheDriverLiesStill) {
  LaunchGame game;
  game.Start();
  ASSERT_TRUE(game.DriveTo(104));
  game.Throw(30);
  EXPECT_FALSE(game.client.driver.IsActive("Battle(Clone)/Tally"));
  RunUntil(
      game.client, "he lies still", [&] { return game.client.driver.IsActive("Battle(Clone)/Tally"); }, 30);
  EXPECT_FALSE(game.client.driver.IsActive("Tally/Verdict"));
  game.Game()->GetBonus(nullptr, BonusType::SetMultiplierIfMax, true, 2.0f);
  RunUntil(game.client, "it is judged", [&] { return game.client.driver.IsActive("Tally/Verdict"); });
  EXPECT_EQ(game.client.driver.Text("Tally/Verdict"), "🏁 Target reached!");
  EXPECT_TRUE(game.Game()->IsRunning());
  const std::string score = game.client.driver.Text("Battle(Clone)/Score/Amount");
  const std::string multiplied = game.client.driver.Text("Battle(Clone)/Score/Caption");
  EXPECT_THAT(multiplied, testing::StartsWith("x2 = "));
  EXPECT_TRUE(game.RunToResult());
  EXPECT_EQ(game.client.driver.Text("Battle(Clone)/Score/Amount"), score) << "It fades away with its numbers";
  EXPECT_EQ(game.client.driver.Text("Battle(Clone)/Score/Caption"), multiplied);
}

TEST(LaunchHud, WhoeverHasReadTheVerdictNeedntWaitForTheResult) {
  LaunchGame game;
  game.Start();
  ASSERT_TRUE(game.DriveTo(104));
  game.Throw(30);
  RunUntil(game.client, "he lies still", [&] { return game.Score()->IsResting(); });
  game.client.driver.Click("Battle(Clone)/Tally/Skip");
  EXPECT_TRUE(game.Game()->IsRunning()) << "his score is still being counted";
  RunUntil(game.client, "it is judged",
           [&] { return game.client.driver.IsActive("Battle(Clone)/Tally/Verdict"); });
  game.client.Run(0.2);
  ASSERT_TRUE(game.Game()->IsRunning());
  game.client.driver.Click("Battle(Clone)/Tally/Skip");
  EXPECT_FALSE(game.Game()->IsRunning());
  game.client.Run(6);
  EXPECT_EQ(game.Results(), 1);
}

TEST(LaunchHud, CountsEachAttemptFromNothing) {
  LaunchGame game;
  const auto firstShown = [&] {
    game.Start();
    game.DriveTo(104);
    game.Throw(5);
    RunUntil(
        game.client, "he lies still", [&] { return game.client.driver.IsActive("Battle(Clone)/Tally"); }, 30);
    const std::string score = game.client.driver.Text("Tally/Score");
    EXPECT_TRUE(game.RunToResult());
    game.client.Run(1);
    game.client.driver.Click("Result(Clone)/Window/Close");
    game.client.Run(1.5);
    return std::stof(score);
  };
  EXPECT_LT(firstShown(), 10);
  EXPECT_LT(firstShown(), 10);
}

TEST(LaunchHud, TheStickLeansAsTheKeysSay) {
  LaunchGame game;
  game.Start();
  ASSERT_TRUE(game.DriveTo(104));
  game.Throw(30);
  const auto* knob = game.client.driver.Get<engine::Rectangle>("FlyStick/Base/Knob");
  EXPECT_EQ(knob->AnchoredPosition(), engine::Vector2());
  game.client.Of<engine::Input>().Press(engine::Key::W);
  game.client.Run(0.3);
  EXPECT_GT(knob->AnchoredPosition().y, 50);
  game.client.Of<engine::Input>().Release(engine::Key::W);
  game.client.Run(0.5);
  EXPECT_EQ(knob->AnchoredPosition(), engine::Vector2());
}

TEST(LaunchHud, ADriverWhoSlidesOnIsNotCountedAnew) {
  LaunchGame game;
  game.Start();
  ASSERT_TRUE(game.DriveTo(104));
  game.Throw(30);
  RunUntil(
      game.client, "it is judged", [&] { return game.client.driver.IsActive("Tally/Verdict"); }, 30);
  game.Driver()->rigidbody->SetVelocity({0, 0, 6});
  for (int32_t i = 0; i < 40; i++) {
    game.client.Frame(0.02);
    EXPECT_TRUE(game.client.driver.IsActive("Tally/Verdict"));
  }
}

TEST(LaunchHud, SaysThatAMissDoesNotCount) {
  LaunchGame game;
  game.Start();
  game.DriveTo(98);
  game.Car()->rigidbody->SetVelocity({0, 0, 3});
  game.client.Frame(0.02);
  game.Throw(45);  // he falls onto the ramp
  game.client.Run(0.1);
  const auto* stick = game.client.driver.Find("Battle(Clone)/FlyStick")->Get<engine::Group>();
  EXPECT_EQ(stick->alpha, 1);
  EXPECT_TRUE(game.client.driver.IsActive("FlyStick/Hint"));
  RunUntil(
      game.client, "he lies still", [&] { return game.client.driver.IsActive("Battle(Clone)/Tally"); }, 30);
  EXPECT_TRUE(game.client.driver.IsActive("Tally/Verdict")) << "It explains why the distance is gone";
  EXPECT_EQ(game.client.driver.Text("Tally/Verdict"), "Off the blue mats!");
  EXPECT_EQ(game.client.driver.Text("Tally/Score"), "0 m");
  EXPECT_EQ(game.client.driver.Text("Battle(Clone)/Score/Amount"), "0");
  EXPECT_LT(stick->alpha, 1) << "It does nothing now";
  EXPECT_FALSE(game.client.driver.IsActive("FlyStick/Hint"));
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
    EXPECT_GT(Soft()->Value(), money);
  }
}

TEST(LaunchMenu, OpensOnceTheCarIsInItsPlace) {
  const engine::TemporaryFolder folder;
  { LaunchGame consent(0, 1, folder.Path()); }
  TestClient client({.project = "launch", .dataFolder = folder.Path()});
  RunUntil(client, "the menu is open", [] { return BehaviourBase::UI()->CurrentPage() == Page::Base; });
  EXPECT_TRUE(client.scenes.First<GameControllerVelkarro>()->currentUnit);
}

TEST(LaunchMenu, ShowsTheBestAttemptAndThenTheTargetOfTheNextTask) {
  const engine::TemporaryFolder folder;
  {
    LaunchGame before(0, 1, folder.Path());
    for (float metres : {70.0f, 40.0f}) {
      before.Start();
      before.Game()->GetBonus(nullptr, BonusType::AddPoints, true, metres);
      before.Game()->OnResultPage();
      before.ToHangar();
      EXPECT_EQ(before.client.driver.Text("Task/Target/Amount"), "70 m/75 m");
    }
  }
  LaunchGame game(0, 1, folder.Path());
  EXPECT_EQ(game.client.driver.Text("Task/Target/Amount"), "70 m/75 m");
  game.Start();
  game.Game()->GetBonus(nullptr, BonusType::AddPoints, true, 100.0f);
  game.Game()->OnResultPage();
  game.client.Run(1);
  game.client.driver.Click("Result(Clone)/Window/Buttons/Accept");
  game.client.Run(2);
  EXPECT_EQ(game.client.driver.Text("Task/Target/Amount"), "0/3");
  EXPECT_EQ(ScoreText(1.2f, "unit_point"), "1 pt");
  EXPECT_EQ(ScoreText(1, "unit_metre"), "1 m");
}

// From the result as well as from the pause.
TEST(LaunchResult, TryAgainBeginsTheNextAttempt) {
  LaunchGame game;
  game.Start();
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
    EXPECT_LT(game.Car()->transform->Position().z, 10);
  }
}

// Whatever is pressed while the car is on its way back to the start, the last choice counts.
TEST(LaunchPages, LeadOnHoweverQuicklyASecondButtonFollows) {
  const std::string pause = "Pause(Clone)/Window/Row/", result = "Result(Clone)/Window/";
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
      if (game.client.driver.IsActive(second)) game.client.driver.Click(second);
      game.client.Run(3);
      if (BehaviourBase::UI()->CurrentPage() == Page::Settings) {
        game.client.driver.Click("Settings(Clone)/Window/Close");
        game.client.Run(3);
      }
      const auto isAt = [](Page page) { return BehaviourBase::UI()->CurrentPage() == page; };
      RunUntil(
          game.client, "the way leads on", [&] { return isAt(Page::Base) || isAt(Page::GameMode); }, 5);
      if (isAt(Page::Base)) game.Start();
      EXPECT_TRUE(game.Car()->InputOn);
      EXPECT_LT(game.Car()->transform->Position().z, 10);
    }
  }
}

class LaunchGarage : public testing::Test {
 protected:
  LaunchGarage() {
    for (DataItemsVelkarro* items : {Car()->Jets.Get(), Car()->Kits.Get(), Car()->Colors.Get()})
      items->Current()->Reference()->additionalBonus = 0.5;
    Kit()->Reference()->additionalBonus = 1;
    Kit()->Reference()->SetPrice(
        New<ReferencePriceResource>(ReferenceType::Resources, "resources.soft", 1000));
  }
  static DataUnitVelkarro* Car() {
    return ExtensionsBase::GetDatas<DataUnitsVelkarro>(ReferenceType::Units)->Current();
  }
  static DataItemVelkarro* Kit() { return Car()->Kits->AvailableToBuy().front(); }
  std::string Model() { return game.client.scenes.First<TRAFFIC::UnitPreviewVelkarro>()->Unit()->name; }
  // The row of that name on the page of the parts.
  UI::ZINTHAR::ItemUnitUpgradeZinthar* Row(const std::string& name) {
    for (auto* row : game.client.scenes.All<UI::ZINTHAR::ItemUnitUpgradeZinthar>()) {
      if (row->object->IsActive() && row->textName->Text() == name) return row;
    }
    throw std::runtime_error("There is no " + name);
  }
  void Press(engine::Button* button) {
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
  EXPECT_EQ(Model(), "BoltRacer");
  EXPECT_FALSE(kit->IsCurrent());
  Request(game, {Page::Shop});
  EXPECT_THAT(game.client.driver.Text("Card/Earning/More/Amount"), HasSubstr("0.5"));
  EXPECT_EQ(Model(), "Bolt");

  Soft()->Set(1500.0);
  Request(game, {Page::UnitUpgrade, Page::Shop});
  Press(Row("Racer")->buttonBuy);
  EXPECT_EQ(Soft()->Value(), 500);
  EXPECT_EQ(game.messages.Count(Message::UnitUpgraded), 1);
  EXPECT_TRUE(kit->IsCurrent());
  EXPECT_THAT(game.client.driver.Text("Upgrades(Clone)/Hint"), HasSubstr("x3"));
  Request(game, {Page::Shop});
  EXPECT_THAT(game.client.driver.Text("Card/Earning/Text"), HasSubstr("x3"));
  EXPECT_FALSE(game.client.driver.IsActive("Card/Earning/More"));
}

TEST_F(LaunchGarage, EachCarAndKitHasAPictureInEachColour) {
  auto* cars = ExtensionsBase::GetDatas<DataUnitsVelkarro>(ReferenceType::Units);
  for (DataUnitVelkarro* car : cars->ItemsOf<DataUnitVelkarro>()) {
    for (DataItemVelkarro* colour : car->Colors->ItemsOf<DataItemVelkarro>()) {
      car->Colors->SetCurrent(colour);
      EXPECT_NE(car->Reference()->GetSprite(car->Paint()), nullptr) << colour->ReferenceId();
      for (DataItemVelkarro* kit : car->Kits->ItemsOf<DataItemVelkarro>())
        EXPECT_NE(kit->Reference()->GetSprite(car->Paint()), nullptr) << colour->ReferenceId();
    }
  }
}

TEST_F(LaunchGarage, ItsPartsLeadToTheStoreAndBack) {
  Request(game, {Page::UnitUpgrade, Page::Shop});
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
  EXPECT_FALSE(game.client.driver.IsActive(driven));
  game.client.driver.Click("Garage(Clone)/Next");
  game.client.Run(0.5);
  EXPECT_THAT(game.client.driver.Text(driven), HasSubstr("x2.5"));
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
  EXPECT_FALSE(look());
}

TEST_F(LaunchGarage, ItsListMarksTheCarThatIsShown) {
  Request(game, {Page::Shop});
  const auto color = [&] {
    return game.client.scenes.First<UI::ZINTHAR::ItemUnitListZinthar>()->object->Get<engine::Image>()->color;
  };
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
  Request(game, {Page::Shop});
  EXPECT_EQ(game.client.driver.Text("Cars/ItemUnitListInfo(Clone)/Name"), "Молния");
}

TEST_F(LaunchGarage, ADoubleClickOnBuyTellsOnlyOfThePurchase) {
  Soft()->Set(1500.0);
  Request(game, {Page::UnitUpgrade, Page::Shop});
  Press(Row("Racer")->buttonSelect);
  game.client.driver.Click("Frame/Buy/Button");
  game.client.driver.Click("Frame/Buy/Button");
  game.client.Run(0.5);
  EXPECT_EQ(Soft()->Value(), 500);
  EXPECT_EQ(game.messages.Count(Message::ShowWarning), 1);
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

TEST_F(LaunchGarage, AnotherTabDropsWhatIsOnlyTriedOn) {
  Request(game, {Page::UnitUpgrade, Page::Shop});
  Press(Row("Racer")->buttonSelect);
  EXPECT_EQ(Car()->Kits->SelectedRefId(), Kit()->ReferenceId());
  game.client.driver.Click("Frame/Tabs/Colors");
  game.client.Run(0.5);
  EXPECT_EQ(Car()->Kits->SelectedRefId(), Car()->Kits->Current()->ReferenceId());
  EXPECT_EQ(Model(), "Bolt");
  game.client.Picture("launch-colours");
}

TEST(Challenges, GrowWithEachPassAndRepeatTheirEnd) {
  TestClient client;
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
  for (const Case& test :
       {Case{30, 0, "stages.0", 50}, Case{30, 29, "stages.29", 50}, Case{30, 30, "stages.20", 55},
        Case{30, 35, "stages.25", 55}, Case{30, 600, "stages.20", 100}, Case{4, 5, "stages.1", 55}}) {
    SCOPED_TRACE(test.passed);
    const Ref<ReferenceChallengesVelkarro> references = list(test.count);
    const Ref<DataChallengesVelkarro> challenges = New<DataChallengesVelkarro>();
    challenges->SetReference(references);
    challenges->Initialization();
    challenges->SetCurrent(test.passed);
    challenges->StartLevel();
    EXPECT_EQ(challenges->CurrentLevel()->ReferenceId(), test.next);
    EXPECT_EQ(challenges->CurrentLevel()->Target, test.target);
  }
}

TEST(Challenges, AWonOneCountsOnceInACopyOfTheRecords) {
  TestClient client;
  const Ref<DataChallengesVelkarro> challenges = New<DataChallengesVelkarro>();
  challenges->SetCurrent(4);
  challenges->SetPassed(true);
  challenges->Load(challenges->Serialize());
  EXPECT_EQ(challenges->Current(), 5);
  EXPECT_FALSE(challenges->IsPassed());
}

}  // namespace
}  // namespace Morvik
