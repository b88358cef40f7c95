/*
 * Drives the farm's screens as a player would and compares texts, positions and visibility with
 * what the farm's data say. Input comes from clicks on named scene objects, from opening pages and
 * from UI messages; results are read by the path of an object or from the window classes. Toasts,
 * banners and the guide move or appear with a delay, so many checks follow a wait, and the length
 * of that wait is often part of what is tested. Paths, texts and positions are written out here,
 * so changing them in the game means changing them here too.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <functional>

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "economy/bonuses/DataTimeBonus.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/device/Screen.h"
#include "engine/objects/Text.h"
#include "engine/tweens/Tweens.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "projects/farm/board/WindowBackground.h"
#include "projects/farm/board/WindowBotLeft.h"
#include "projects/farm/data/PopupType.h"
#include "projects/farm/data/bonuses/DataBonusesFarm.h"
#include "projects/farm/data/plots/GardenMode.h"
#include "projects/farm/data/silos/DataSilos.h"
#include "projects/farm/screens/hud/ItemPopup.h"
#include "projects/farm/screens/hud/WindowPopups.h"
#include "projects/farm/screens/hud/WindowTopRight.h"
#include "tests/projects/farm/FarmClient.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"

namespace Morvik {

using testing::Each;
using testing::ElementsAre;
using testing::Gt;
using testing::IsEmpty;

namespace {

void Toast(const Params& popup) { ExtensionsBase::Reaction(StaticType::UI, Message::NewPopup, popup); }

// Gives the x of each toast in the order of Items, oldest first, so a test sees both the lanes in
// use and who is still there.
std::vector<float> Lanes(WindowPopups* popups) {
  std::vector<float> lanes;
  for (ItemPopup* popup : popups->Items()) lanes.push_back(popup->Rect()->AnchoredPosition().x);
  return lanes;
}

}  // namespace

// Three lanes. The fourth toast pushes the first one out, and after a pause all begins anew.
TEST(FarmHud, ShowsToastsInThreeLanes) {
  FarmClient client;
  auto* popups = client.scenes.First<WindowPopups>(true);
  RunUntil(client, "no toast is left", [&] { return popups->Items().empty(); });
  for (PopupType type : {PopupType::Box, PopupType::Permanent, PopupType::TimeWarp}) Toast({type});
  EXPECT_THAT(Lanes(popups), ElementsAre(-350, -1020, -1690));
  client.driver.Wait(0.6);
  client.Picture("farm-toasts");
  // The oldest toast leaves the front of the list, and the new one joins at the end in the lane
  // set free: -350 goes from first to last place, while the other two stay where they are.
  Toast({PopupType::Gold, 1500.0});
  EXPECT_EQ(popups->Items().back()->text->Text(), "1.50k gold");
  client.driver.Wait(0.5);
  EXPECT_THAT(Lanes(popups), ElementsAre(-1020, -1690, -350));
  client.driver.Wait(4);
  EXPECT_THAT(Lanes(popups), IsEmpty());
  Toast({PopupType::Purchase, std::string("resources.seeds")});
  EXPECT_THAT(Lanes(popups), ElementsAre(-350));
  EXPECT_EQ(popups->Items().back()->text->Text(), "Bought for chestnuts");
}

// They would hide the gold that the next purchase needs.
TEST(FarmHud, ShowsToastsBesideTheGoldOfAnUprightScreen) {
  // The size is set before the client starts, so the screen is upright from its first frame.
  FarmClient client({.prepare = [](engine::Client& fresh) {
    fresh.Of<engine::Screen>().width = 540;
    fresh.Of<engine::Screen>().height = 960;
  }});
  Toast({PopupType::Purchase, std::string("resources.gold")});
  client.driver.Wait(0.6);
  const Ref<ItemPopup> toast = client.scenes.First<WindowPopups>(true)->Items().back();
  const auto* gold = client.driver.Get<engine::Rectangle>("Resources(Clone)/Row/Gold");
  // Corner 0 gives the left edge and corner 2 the right one, so the toast has to begin beyond the
  // end of the gold.
  EXPECT_GT(toast->Rect()->WorldCorners()[0].x, gold->WorldCorners()[2].x);
}

TEST(FarmHud, ShowsItsNumbersInTheNewLanguage) {
  FarmClient client;
  constexpr const char* price = "Slot_2/Signs/Empty/Price";
  constexpr const char* income = "Resources(Clone)/Row/Gold/Income/Amount";
  EXPECT_THAT(client.driver.Text(income), testing::EndsWith("/s"));
  EXPECT_EQ(client.driver.Text(price), "1.50k");
  // The button goes through its modes, and the loop stops at Max because that label is a word and
  // has to be translated.
  auto* corner = client.scenes.First<WindowBotLeft>(true);
  while (corner->pcmModeButtonText->Text() != "Max") corner->OnChangePCMMode();
  ExtensionMethods::Localization()->SetSystemLanguage(DeviceLanguage::Russian);
  // These texts are already on screen when the language changes, and must be written anew although
  // their values stay the same. The letter expected here is Cyrillic; it looks like a Latin c but
  // is another character.
  EXPECT_THAT(client.driver.Text(income), testing::EndsWith("/с"));
  EXPECT_EQ(client.driver.Text(price), "1,50k");
  EXPECT_EQ(corner->pcmModeButtonText->Text(), "Макс");
}

TEST(FarmHud, ShowsTheDoublePayOfTheSun) {
  FarmClient client;
  client.Plant(0, "plants.carrot");
  client.Plot(0)->AddSeeds(3, nullptr, true);
  client.Plot(0)->SetAutomation(true);
  const auto income = [&] { return client.driver.Text("Resources(Clone)/Row/Gold/Income/Amount"); };
  for (const auto& [factor, page, shown] :
       {std::tuple{1.0, Page::Base, "6/s"}, {2.0, Page::Sun, "12/s"}, {0.5, Page::SunResult, "6/s"}}) {
    // Each factor multiplies what is already in force: 6 * 1 = 6, then 6 * 2 = 12, and 12 * 0.5 =
    // 6 takes the doubling back.
    client.farm->Slots()->MultiplyCurrentIncomeTemporarily(factor);
    client.Open({page});
    EXPECT_EQ(income(), shown);
  }
}

TEST(FarmHud, CongratulatesOnANewLevel) {
  FarmClient client;
  client.SkipTutorial();
  DataResource* gems = client.Resource("resources.gems");
  const auto* banner = client.scenes.First<WindowPopups>(true);
  // The experience, the level, and the gems for all that were left behind.
  const std::tuple<double, const char*, int32_t> levels[] = {
      {100, "Level 2", 5}, {700, "Level 4", 10}, {1300, "Level 5", 10}, {4600, "Level 8", 30}};
  for (const auto& [experience, title, reward] : levels) {
    const double before = gems->Value();
    // Experience is set as a total, not added, and may skip levels. From Level 2 at 100 it goes to
    // Level 4 at 700, and one banner shows the sum of 10 gems for levels 3 and 4.
    client.Resource("resources.experience")->Set(experience);
    RunUntil(client, "the banner of the level", [&] { return banner->textLevelUp->Text() == title; });
    EXPECT_EQ(banner->valueLevelUp->Text(), "+" + std::to_string(reward));
    EXPECT_EQ(gems->Value(), before + reward);
  }
  client.driver.Wait(0.6);
  client.Picture("farm-level-up");
}

// The first text comes after two seconds, and each further one a little after its goal.
TEST(FarmHud, TellsWhatToDoNext) {
  FarmClient client;
  const auto text = [&] { return client.driver.Text("Tutorial(Clone)/Plate/Text"); };
  RunUntil(
      client, "the first task", [&] { return !text().empty(); }, 3);
  const std::string first = text();
  client.Picture("farm-first-screen");
  client.Plant(0, "plants.carrot");
  client.driver.Wait(1.3);
  // The goal is reached and the step already stands at 1, yet the old text stays for a moment:
  // after 1.3 seconds it is still there, after 1.9 it has changed.
  EXPECT_EQ(text(), first);
  EXPECT_EQ(client.farm->Tutorial()->Step(), 1);
  client.driver.Wait(0.6);
  EXPECT_NE(text(), first);
}

// On a lying screen it stands beside the lowest plot.
TEST(FarmHud, TheGuideCoversNeitherGoldNorPrices) {
  FarmClient client;
  client.PlantPlots(9);
  client.farm->Tutorial()->SetStep(15);
  RunUntil(
      client, "the task", [&] { return client.driver.IsActive("Tutorial(Clone)"); }, 5);
  for (const auto& [page, sign] :
       {std::pair{Page::Base, "Slot_8/Signs/Normal/Progress"}, {Page::Plant, "Slot_8/Signs/Seeds/Plate"}}) {
    client.Open({page});
    client.driver.Wait(0.5);
    const auto panel = client.driver.Get<engine::Rectangle>("Tutorial(Clone)")->WorldCorners();
    const auto covered = client.driver.Get<engine::Rectangle>(sign)->WorldCorners();
    // Only the horizontal extent is compared. The panel must end left of the sign or begin right
    // of it, even where their heights would keep them apart.
    EXPECT_TRUE(panel[2].x < covered[0].x || covered[2].x < panel[0].x) << sign;
  }
}

// Whoever comes back to the board meanwhile isn't told again what he has just done.
TEST(FarmHud, RepeatsNoTaskThatIsDone) {
  FarmClient client;
  const auto isShown = [&] { return client.driver.IsActive("Tutorial(Clone)"); };
  RunUntil(client, "the first task", isShown, 3);
  client.Plant(0, "plants.carrot");
  // These 0.3 seconds fall into the pause between a goal and the next text. Coming back to the
  // board in that pause must not bring up the panel with the old task.
  client.driver.Wait(0.3);
  client.Open({Page::Base});
  EXPECT_FALSE(isShown());
  RunUntil(client, "the second task", isShown, 3);
}

// The market may open before the guide has come to it.
TEST(FarmHud, TellsHowToHarvestAtAnyStep) {
  FarmClient client;
  const auto text = [&] { return client.driver.Text("Tutorial(Clone)/Plate/Text"); };
  RunUntil(
      client, "the first task", [&] { return !text().empty(); }, 3);
  const std::string first = text();
  // The guide is still at its first step, but the harvest page brings its own text; leaving it
  // puts the text of the current step back.
  client.Open({Page::Harvest});
  EXPECT_EQ(text(), ExtensionMethods::Translate("farm_step_16"));
  client.Open({Page::Base});
  EXPECT_EQ(text(), first);
}

// From the first plot to the market, the panel tells each step as soon as it has begun.
TEST(FarmHud, GuidesThroughTheFirstSeason) {
  FarmClient client;
  client.farm->Gold()->Set(0.0);
  client.ads->isAvailable = false;
  // Both helpers return an action instead of doing it, so the table is built first and its goals
  // are reached one by one. The amount and the page are captured by value, since the parameters
  // are gone by the time the action runs.
  const auto earn = [&](double gold) { return [&client, gold] { client.farm->AddGold(gold); }; };
  const auto open = [&](Page page) { return [&client, page] { client.Open({page}); }; };
  // How a player reaches the goal of each step; on the way he goes where its text is shown.
  const std::vector<std::pair<Page, std::function<void()>>> steps = {
      {Page::Base, [&] { client.PlantPlots(1); }},
      {Page::Base, earn(25)},
      {Page::Base, open(Page::Plant)},
      {Page::Plant, [&] { client.Plot(0)->AddSeeds(2, BehaviourBase::Payer(), true); }},
      {Page::Plant, open(Page::Base)},
      {Page::Base, earn(100)},
      {Page::Base, [&] { client.Plant(1, "plants.tomato"); }},
      {Page::Base, earn(500)},
      {Page::Base, open(Page::Shop)},
      {Page::Shop,
       [&] {
         As<DataBonusFarm>(client.farm->Bonuses()->Find("pBonus.automation.0"))->Buy(BehaviourBase::Payer());
       }},
      {Page::Base, open(Page::BonusCloud)},
      {Page::Base, earn(20'000)},
      {Page::Base, open(Page::BonusSun)},
      {Page::Base, earn(260'000)},
      {Page::Base,
       [&] {
         client.Plant(2, "plants.sunflower");
         client.Plant(3, "plants.hen");
         client.Plant(4, "plants.mushroom");
         client.Plant(5, "plants.sheep");
       }},
      {Page::Base, open(Page::Harvest)},
      {Page::Harvest, [] { ExtensionsBase::Event(StaticType::UI, Message::AllSlotsHarvested); }},
      {Page::Harvest, [] { ExtensionsBase::Event(StaticType::UI, Message::NextSeason); }}};
  for (size_t step = 0; step < steps.size(); step++) {
    const auto& [page, act] = steps[step];
    // Going by way of the board makes the page open anew. For the harvest this happens even if it
    // is already open, so both of its steps start from a fresh opening.
    if (client.CurrentPage() != page || page == Page::Harvest) {
      client.Open({Page::Base});
      client.Open({page});
    }
    ReferenceTutorialStep* told = client.farm->Tutorial()->CurrentStep();
    ASSERT_TRUE(told);
    // The order of a step is its row in the table, counted from 0, so a step added to the guide
    // needs a row at the same place.
    EXPECT_EQ(told->order, static_cast<int64_t>(step));
    const std::string text =
        engine::Text::Format(ExtensionMethods::Translate(told->Id()),
                             ExtensionMethods::ToFormatNumberFarm(static_cast<double>(told->count), 3));
    RunUntil(
        client, text.c_str(),
        [&] {
          return client.driver.IsActive("Tutorial(Clone)") &&
                 client.driver.Text("Tutorial(Clone)/Plate/Text") == text;
        },
        4);
    // Later steps build on the plots and the gold of earlier ones, so going on after a failure
    // would only bring more of them.
    if (HasFailure()) return;
    act();
    client.driver.Wait(0.3);
  }
  EXPECT_FALSE(client.farm->Tutorial()->CurrentStep());
}

TEST(FarmHud, AsksForNoGoldForPlotsThatArePlanted) {
  FarmClient client;
  client.PlantPlots(5);
  client.farm->Gold()->Set(0.0);
  DataTutorial* tutorial = client.farm->Tutorial();
  // Moves the guide up to a step by hand, gives it 4 seconds and tells whether it has gone further
  // by itself. Steps are only counted up, so the calls must come in rising order. With five plots
  // planted and no gold, step 14 is where it stops.
  const auto passes = [&](int64_t step) {
    while (tutorial->Step() < step) tutorial->IncrementStep();
    client.driver.Wait(4);
    return tutorial->Step() > step;
  };
  EXPECT_TRUE(passes(11)) << "the fourth plot";
  EXPECT_TRUE(passes(13)) << "the fifth plot";
  EXPECT_FALSE(passes(14)) << "the sixth plot is still empty";
}

// Away for two hours, with a silo that keeps half an hour.
TEST(FarmHud, CollectsWhatTheSiloHasKept) {
  FarmClient client;
  client.SkipTutorial();
  client.PlantPlots(1);
  client.Plot(0)->SetAutomation(true);
  DataSilos* silos = client.farm->Silos();
  silos->SetSiloReceived(true);
  client.driver.Wait(1.2);
  // The period is in minutes. Four times as long away still fills the silo only once, as the
  // profit below shows.
  const double kept = static_cast<double>(silos->CurrentSilo()->Reference()->period) * 60;
  client.Pass(kept * 4);
  client.driver.Wait(1.2);
  const double profit = silos->IdleProfit();
  EXPECT_DOUBLE_EQ(profit, kept * client.farm->Slots()->EarningPerSecond());
  // On a slow device the gold is there before the farm is.
  engine::SceneObject* late =
      client.Make(R"({"template": "UI/Parts/Base/Background"})", BehaviourBase::UI()->Root());
  client.driver.Frame();
  // This background is made when the profit is already there, so its icon has to follow from the
  // present state and not from a later change.
  EXPECT_TRUE(late->Get<WindowBackground>()->siloMoneyIcon->object->IsActiveSelf());
  engine::Scenes::DestroyNow(late);

  client.Open({Page::SiloCollect, client.driver.Get<engine::Button>("Silo")});
  client.Picture("farm-silo-collect");
  // Without an advert, the page that says so stays, and so does the gold.
  client.ads->isAvailable = false;
  client.driver.Click("SiloCollect(Clone)/Window/Double");
  client.driver.Wait(0.5);
  EXPECT_EQ(client.CurrentPage(), Page::AdsError);
  client.Picture("farm-ads-error");
  EXPECT_EQ(silos->IdleProfit(), profit);

  client.ads->isAvailable = true;
  client.Open({Page::SiloCollect, client.driver.Get<engine::Button>("Silo")});
  const double gold = client.farm->Gold()->Value();
  client.driver.Click("SiloCollect(Clone)/Window/Double");
  client.driver.Wait(0.2);
  // The advert ends with success, which pays the store twice and empties it.
  client.ads->Finish(true);
  EXPECT_DOUBLE_EQ(client.farm->Gold()->Value(), gold + 2 * profit);
  EXPECT_EQ(silos->IdleProfit(), 0);
  // Twenty coins fly, and none of them stays.
  client.driver.Wait(0.1);
  // The coins are numbered from 0, so Silo_19 is the twentieth.
  EXPECT_EQ(client.driver.Find("Silo")->transform->FindAllBelow("Silo_19").size(), 1u);
  client.driver.Wait(6);
  EXPECT_EQ(client.driver.Find("Resources(Clone)/Row/Gold/Landing")->transform->ChildCount(), 1);
}

// The sun hurries all that moves, and tells at its end what was earned.
TEST(FarmHud, HurriesInTheSun) {
  FarmClient client;
  client.SkipTutorial();
  client.PlantPlots(2);
  client.driver.Wait(5);
  const double waiting = client.Plot(0)->IncomeReady();
  ASSERT_GT(waiting, 0);
  const auto& tweens = client.Of<engine::Tweens>();
  client.Open({Page::BonusSun});
  client.Picture("farm-sun-offer");
  // The second click is no second advert.
  client.driver.Click("BonusSun(Clone)/Window/Watch");
  client.driver.Click("BonusSun(Clone)/Window/Watch");
  RunUntil(client, "the advert", [&] { return client.ads->IsShowing(); });
  client.ads->Finish(true);
  client.driver.Wait(0.2);
  // Had the second click asked for an advert too, it could be showing now that the first has
  // ended.
  EXPECT_FALSE(client.ads->IsShowing());
  EXPECT_EQ(tweens.TimeScale(), 3);
  EXPECT_EQ(client.Resource("resources.sunActivated")->Value(), 1);
  client.driver.Wait(0.5);
  client.Picture("farm-sun");
  EXPECT_THAT(client.driver.Text("Sun(Clone)/Time/Left"), testing::ContainsRegex("[0-9]"));
  // What waits is doubled, and paid so.
  EXPECT_DOUBLE_EQ(client.Plot(0)->IncomeReady(), 2 * waiting);
  const double gold = client.farm->Gold()->Value();
  client.Plot(0)->CollectReadyIncome();
  EXPECT_DOUBLE_EQ(client.farm->Gold()->Value(), gold + 2 * waiting);
  // Brings the sun's earnings to exactly 1500, the 1.50k that the last page must show. The 1e9 set
  // further down is not earned and must not appear there.
  client.farm->AddGold(1500 - client.farm->SunProfits());
  const double left = client.Plot(1)->IncomeReady();

  // The third plot could be paid.
  MessageRecorder messages(StaticType::UI);
  // With this much gold, the click on the empty plot can only be turned down because of the sun.
  client.farm->Gold()->Set(1e9);
  client.Open({Page::Base});
  client.driver.Click("Slot_2/Touch");
  EXPECT_EQ(messages.Last(Message::NewPopup).Get<PopupType>(), PopupType::Sunny);
  // There is time to read it, and the new level.
  const auto* popups = client.scenes.First<WindowPopups>(true);
  client.Resource("resources.experience")->Set(700);
  client.driver.Wait(2);
  EXPECT_FALSE(popups->Items().empty());
  EXPECT_LT(popups->viewLevelUp->Rect()->AnchoredPosition().y, 0);

  client.Pass(client.farm->BonusSun()->Left()->current + 1);
  RunUntil(client, "the sun has set", [&] { return client.CurrentPage() == Page::SunResult; });
  EXPECT_EQ(tweens.TimeScale(), 1);
  EXPECT_FALSE(client.driver.IsActive("Sun(Clone)/Time"));
  // What still waits in the plot was doubled by the sun, and goes back to half when it sets.
  EXPECT_DOUBLE_EQ(client.Plot(1)->IncomeReady(), left / 2);
  client.driver.Wait(2.4);
  // The amount counts up: after 2.4 seconds it is still on its way, after 2.6 it has arrived.
  EXPECT_NE(client.driver.Text("SunResult(Clone)/Window/Gold/Amount"), "1.50k");
  client.driver.Wait(0.2);
  EXPECT_EQ(client.driver.Text("SunResult(Clone)/Window/Gold/Amount"), "1.50k");
  client.Picture("farm-sun-result");
}

// The present shakes to be noticed, and leaves with the others nevertheless.
TEST(FarmHud, MakesRoomForTheSeeds) {
  FarmClient client;
  client.SkipTutorial();
  client.PlantPlots(2);
  auto* menu = client.scenes.First<WindowTopRight>(true);
  const auto places = [&] {
    std::vector<float> places;
    for (engine::Button* button : {menu->btnChain.Get(), menu->btnShop.Get(), menu->btnSettings.Get()})
      places.push_back(As<engine::Rectangle>(button->transform)->AnchoredPosition().x);
    return places;
  };
  client.driver.Wait(1);
  // The places of the chain, shop and settings buttons at rest. They are compared exactly, here
  // and after the return, so a button left in the middle of a shake would show.
  EXPECT_THAT(places(), ElementsAre(-148, -20, -20));
  ExtensionsBase::Reaction(StaticType::UI, Message::GardenModeChanged, {GardenMode::AddPlants});
  client.driver.Wait(1);
  EXPECT_THAT(places(), Each(Gt(100)));
  ExtensionsBase::Reaction(StaticType::UI, Message::GardenModeChanged, {GardenMode::Income});
  client.driver.Wait(1);
  EXPECT_THAT(places(), ElementsAre(-148, -20, -20));
}

TEST(FarmHud, CountsTheHoursOfPlay) {
  FarmClient client;
  client.SkipTutorial();
  client.Resource("resources.time")->Set(35'990);
  client.Open({Page::Stat});
  // 35990 seconds are 599.8 minutes, cut to 599. At 36000, which is ten hours, the row changes
  // both its number and its name.
  EXPECT_EQ(client.driver.Text("Stat(Clone)/Window/Rows/Row1/Value"), "599");
  EXPECT_EQ(client.driver.Text("Stat(Clone)/Window/Rows/Row1/Name"), "Minutes played");
  client.Open({Page::Base});
  client.Resource("resources.time")->Set(36'000);
  client.Open({Page::Stat});
  EXPECT_EQ(client.driver.Text("Stat(Clone)/Window/Rows/Row1/Value"), "10");
  EXPECT_EQ(client.driver.Text("Stat(Clone)/Window/Rows/Row1/Name"), "Hours played");
  client.Picture("farm-statistics");
}

}  // namespace Morvik
