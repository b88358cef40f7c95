/*
 * Drives the hub and the pages around it in a running game, by clicks on named objects, key
 * presses and messages, and reads the results from labels, sliders, scene objects and records.
 * Many tests open the settings first and the hub again afterwards, because the hub takes up new
 * stars or a new screen width when it is shown. Time passes only through Run, RunUntil and the
 * frames of the hand, so the waits between the steps belong to the tests: they let pages open,
 * blocks rise and draws finish. Currencies are set with Give, which replaces the old amount.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "economy/offers/ReferenceActionADS.h"
#include "economy/resources/DataResource.h"
#include "engine/animation/Animator.h"
#include "engine/content/Resources.h"
#include "engine/device/Screen.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/ScrollView.h"
#include "engine/ui/widgets/Slider.h"
#include "projects/hero/data/seasons/DataSeason.h"
#include "projects/hero/data/skins/DataUnitHero.h"
#include "projects/hero/data/stages/DataStageHero.h"
#include "projects/hero/data/towers/DataTowerHero.h"
#include "projects/hero/screens/hub/ObjectToObjectMover.h"
#include "projects/hero/screens/hub/WindowMainMenuFenwhistle.h"
#include "projects/hero/screens/skins/ItemLevelSkin.h"
#include "projects/hero/screens/skins/ItemLevelSkinInfo.h"
#include "projects/hero/screens/skins/WindowLevelSkins.h"
#include "projects/hero/screens/towers/ItemTower.h"
#include "projects/hero/world/CameraControllerHero.h"
#include "projects/hero/world/LevelControllerHero.h"
#include "projects/hero/world/Tower.h"
#include "projects/hero/world/TowerLevel.h"
#include "projects/hero/world/UnitFakeHero.h"
#include "tests/projects/hero/HeroGame.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunUntil.h"
#include "tests/support/ServiceRecorders.h"
#include "ui/pages/IUI.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"

namespace Morvik {
namespace {

using testing::ElementsAre;

// Path of the bar that holds both the label "stars/price" and the slider; the clone's name is part
// of it.
constexpr const char* starsBar = "Base(Clone)/Content/Beside/Stars";

// The blocks cost 1, 2 and 3 stars.
TEST(HeroHub, BuildsTheTowerWhileTheStarsPayForIt) {
  HeroGame game;
  MessageRecorder messages(StaticType::UI);
  std::vector<std::string> labels;
  // The hub is hidden while the stars are given, so that building starts only when it is shown
  // again.
  game.Open(Page::Settings);
  game.Give("resources.stars", 4);
  messages.Clear();
  // Sent as a plain message, with the frames stepped one by one below, so that the first label
  // isn't missed.
  game.Send(Message::RequestPage, {Page::Base});
  for (int32_t i = 0; i < 200; i++) {
    game.Hand().Frame();
    const std::string label = game.Hand().Text(starsBar);
    // Compared with the last label only, so that one which comes back later is noted again and
    // fails the test.
    if (labels.empty() || labels.back() != label) labels.push_back(label);
  }
  // 4 stars pay 1 for the first block and 2 for the second. The 1 that is left doesn't reach the 3
  // of the next, so the slider stands at a third.
  EXPECT_THAT(labels, ElementsAre("4/1", "3/2", "1/3"));
  // Two requests build a block each; the third finds too few stars.
  EXPECT_EQ(messages.Count(Message::TowerBuild), 3);
  EXPECT_EQ(game.Tower()->Level(), 2);
  EXPECT_NEAR(game.Hand().Get<engine::Slider>(starsBar)->Value(), 1 / 3.0, 0.001);
  game.Restart();
  EXPECT_EQ(game.Tower()->Level(), 2);
}

TEST(HeroHub, BuildsAllThatTheStarsPayForBeforeARunBegins) {
  HeroGame game;
  HeroGame::Stages()->SetCurrentStage(1);
  game.Open(Page::Settings);
  // More than the whole tower costs, so that only the start of the run could cut the building
  // short.
  game.Give("resources.stars", 1000);
  game.Open(Page::Base);
  MessageRecorder messages(StaticType::UI);
  game.Hand().Click("Base(Clone)/Content/Next/Button");
  RunUntil(game.Client(), "the run begins", [&] { return messages.Count(Message::ToBattle) > 0; });
  // Checked as soon as ToBattle is seen: all blocks must be paid for by then, not some time later.
  EXPECT_TRUE(HeroGame::Tower()->Max());
}

TEST(HeroHub, OpensNoPageOnceARunBegins) {
  HeroGame game;
  constexpr const char* wheel = "Base(Clone)/Content/Right/Wheel";
  game.Hand().Click("Base(Clone)/Content/Next/Button");
  game.Run(0.3);
  // The click throws when its target can't be touched.
  EXPECT_THROW(game.Hand().Click(wheel), std::runtime_error) << "it can't be touched";
  game.Run(2);
  game.Send(Message::Reload);
  game.Open(Page::Base);
  game.Run(1);
  // The same click has to work again after the reload, which also proves that the path is right
  // and the refusal above was due to the run.
  game.Hand().Click(wheel);
  game.Run(1);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Roulette);
}

TEST(HeroHub, NamesNoPriceOnceTheTowerIsBuilt) {
  HeroGame game;
  // Summed from the catalogue, so the test holds when prices change. The extra star given below is
  // what must be left over.
  double price = 0;
  for (ReferenceTowerGradeHero* block : game.Tower()->Reference()->grades->items)
    price += block->Price()->GetAmount(BehaviourBase::Payer(), 1);
  game.Give("resources.stars", price + 1);
  game.Open(Page::Settings);
  game.Open(Page::Base);
  game.Run(6);
  ASSERT_TRUE(game.Tower()->Max());
  // With no next block the label has no slash and no price, and the slider is full.
  EXPECT_EQ(game.Hand().Text(starsBar), "1");
  EXPECT_EQ(game.Hand().Get<engine::Slider>(starsBar)->Value(), 1);
  // The star that is left would pay for the first block again.
  game.Open(Page::Tower);
  for (const ItemTower* block : game.Client().scenes.All<ItemTower>())
    EXPECT_EQ(block->shoreImage->color, block->lockShoreColor);
}

TEST(HeroHub, CountsTheStarsBelowTheTowerThatGrows) {
  HeroGame game;
  HeroGame::Stages()->SetCurrentStage(1);
  // The width is set before the pages change, so that the hub lays out its bar for the new width
  // when it opens again.
  const auto barAt = [&](int32_t width) {
    game.Client().Of<engine::Screen>().width = width;
    game.Open(Page::Settings);
    game.Open(Page::Base);
    game.Run(1);
    return game.Client().scenes.First<WindowMainMenuFenwhistle>()->nextGradeParent->AnchoredPosition().x;
  };
  EXPECT_EQ(barAt(608), 180) << "all of it is seen on a narrow screen";
  const float first = barAt(1920);
  // Fetched while the tower is still without blocks; its state is compared again after six have
  // been built.
  const engine::SceneObject* secondBase = game.Client().scenes.First<Tower>()->secondBase->object;
  EXPECT_FALSE(secondBase->IsActive());
  double price = 0;
  // Exactly the price of the first six blocks, so that building stops at level 6.
  for (size_t i = 0; i < 6; i++)
    price += game.Tower()->Reference()->grades->items[i]->Price()->GetAmount(BehaviourBase::Payer(), 1);
  game.Give("resources.stars", price);
  game.Open(Page::Settings);
  game.Open(Page::Base);
  game.Run(6);
  ASSERT_EQ(game.Tower()->Level(), 6);
  EXPECT_GT(barAt(1920), first + 100);
  EXPECT_TRUE(secondBase->IsActive()) << "the bar stands below its first stones";
}

TEST(HeroHub, ShowsAHighTowerBesideTheCounterOfGold) {
  HeroGame game;
  HeroGame::Stages()->SetCurrentStage(1);
  auto* camera = game.Client().scenes.First<CameraControllerHero>();
  const engine::Transform* tower = game.Client().scenes.First<Tower>()->transform;
  // Widens the view as for six blocks without having to pay for them.
  camera->IncreazeCameraSizeOnTowerBuilding(6);
  for (const int32_t width : {1920, 1620, 1440, 1200}) {
    SCOPED_TRACE(width);
    game.Client().Of<engine::Screen>().width = width;
    // Gives the camera time to settle at the new width.
    game.Run(3);
    constexpr float halfRoof = 1;  // metres
    const engine::Vector3 roof = tower->Position() + engine::Vector3::Left() * halfRoof;
    const auto* gold = game.Hand().Find("Base(Clone)/Content/Gold")->Get<engine::Rectangle>();
    // The viewport runs from 0 to 1, so it is multiplied by the width to compare it with the
    // counter's corner in pixels. The left edge of the roof must lie to the right of it.
    EXPECT_GT(camera->Camera()->WorldToViewport(roof).x * static_cast<float>(width),
              gold->WorldCorners()[2].x);
  }
}

TEST(HeroHub, ShowsTheHeroAsLargeAsTheOthersOnANarrowScreen) {
  HeroGame game;
  HeroGame::Stages()->SetCurrentStage(1);
  // From 1920 to 1440 the scale grows as the width shrinks, 1920 / 1440 = 4 / 3. At 608 that rule
  // would give more than 3, so the narrow screen has a size of its own.
  for (const auto& [width, size] : {std::pair{1920, 1.0f}, {1440, 4 / 3.0f}, {608, 0.78f}}) {
    game.Client().Of<engine::Screen>().width = width;
    game.Open(Page::Settings);
    game.Open(Page::Base);
    game.Run(1);
    EXPECT_NEAR(game.Hand().Find("Base(Clone)/Content/Hero")->transform->LocalScale().x, size, 0.01f);
  }
}

// The blocks take 1, 2 and 3 of them.
TEST(HeroHub, ShowsEachNewStarArriveAndNoOther) {
  HeroGame game;
  // Goes through a run and back first, as a player does who returns with stars.
  game.Send(Message::ToBattle);
  game.Run(1);
  game.Send(Message::Reload);
  game.Run(1);
  const auto* flight = game.Client().scenes.First<WindowMainMenuFenwhistle>()->starMover.Get();
  // Tells whether a star flies when the hub opens with that many more. The flight is looked at
  // after 0.1 seconds, while it is still under way; the 4 seconds after it leave time to build.
  const auto returnWith = [&](double stars) {
    game.Open(Page::Settings);
    if (stars > 0) game.Give("resources.stars", game.Amount("resources.stars") + stars);
    game.Send(Message::RequestPage, {Page::Base});
    game.Run(0.1);
    const bool arrives = flight->IsEnabled();
    game.Run(4);
    return arrives;
  };
  // The stars go 1 to 0, 2 to 0, then stay at 2 as the third block costs 3, and 5 to 2. In the
  // third call the hub opens with 2 stars just as in the second, and it must still see them as
  // new.
  EXPECT_TRUE(returnWith(1));
  EXPECT_TRUE(returnWith(2));
  EXPECT_TRUE(returnWith(2)) << "As many as the last block has taken";
  EXPECT_TRUE(returnWith(3));
  EXPECT_EQ(game.Tower()->Level(), 3);
  EXPECT_EQ(game.Amount("resources.stars"), 2);
  // The 2 left over were shown before, so nothing may fly.
  EXPECT_FALSE(returnWith(0)) << "These are left from the last block";
}

TEST(HeroHub, BlocksThatAreBuiltAtOnceAllRiseToTheirPlaces) {
  HeroGame game;
  std::vector<Ref<TowerLevel>>& blocks = game.Client().scenes.First<Tower>()->TowerBlocks();
  const auto heights = [&] {
    return std::vector{blocks[0]->transform->LocalPosition().y, blocks[1]->transform->LocalPosition().y};
  };
  // Taken before anything is built: the heights at which the blocks have to end up.
  const std::vector<float> places = heights();
  game.Open(Page::Settings);
  game.Give("resources.stars", 4);
  game.Send(Message::TowerBuild);  // the hidden hub asks for the next block at once
  // No time has passed since the message, so both blocks are paid for in one go, and the second
  // starts to rise while the first is still on its way.
  EXPECT_EQ(game.Tower()->Level(), 2);
  game.Run(1.5);
  EXPECT_THAT(heights(), testing::Pointwise(testing::FloatNear(0.001f), places));
}

TEST(HeroHub, KeepsItsPlacesFilledWhenTheHeroChangesHisSkin) {
  HeroGame game;
  const std::vector<Ref<DataUnitHero>> skins = game.Units()->ItemsOf<DataUnitHero>();
  // Five skins: one is worn by the hero, and the other four fill the places around him.
  for (size_t i = 0; i < 5; i++) skins[i]->SetBought(true);
  const auto figures = [&] {
    game.Run(0.1);
    return game.Client().scenes.All<UnitFakeHero>().size();
  };
  EXPECT_EQ(figures(), 4 + 1) << "with the hero himself";
  game.Units()->SetCurrent(skins[4]);
  // The skin he took off has to fill the place of the one he put on, or one figure would be
  // missing.
  EXPECT_EQ(figures(), 4 + 1);
}

TEST(HeroHub, HasACalmAirWhileNobodyPlays) {
  HeroGame game;
  auto* air = game.Client().scenes.Find("Summer")->Get<engine::ParticleSystem>();
  EXPECT_FALSE(air->Particles().empty());
  // Without any input the particles run out; a single key press is enough to bring them back.
  game.Run(25);
  EXPECT_TRUE(air->Particles().empty());
  game.Hand().Press(engine::Key::Space);
  game.Run(2);
  EXPECT_FALSE(air->Particles().empty());
}

TEST(HeroHub, LeadsToEveryPageAndBack) {
  HeroGame game;
  const std::pair<const char*, Page> ways[] = {
      {"Left/Heroes", Page::Inventory}, {"Left/Wardrobe", Page::CloakRoom}, {"Left/Tower", Page::Tower},
      {"Right/Wheel", Page::Roulette},  {"Right/Chest", Page::ChestOpen},   {"Right/Seasons", Page::Seasons},
      {"Settings", Page::Settings},     {"Exit", Page::ExitMenu},
  };
  for (const auto& [button, page] : ways) {
    game.Hand().Click(std::string("Base(Clone)/Content/") + button);
    game.Run(1);
    EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), page) << button;
    // Escape has to lead back from every one of them, the exit page included, or the next button
    // couldn't be clicked.
    game.Hand().Press(engine::Key::Escape);
    game.Run(1);
    EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Base) << button;
  }
}

// What has been shown in one language is shown in the next one afterwards.
TEST(HeroHub, SpeaksTheNewLanguageOnEveryPage) {
  constexpr Page pages[] = {Page::Base,     Page::Inventory, Page::CloakRoom, Page::Tower,
                            Page::Roulette, Page::ChestOpen, Page::Seasons,   Page::ExitMenu};
  HeroGame game;
  // Four digits, so that the amount shows how thousands are separated in each language.
  game.Give("resources.gold", 1500);
  // All pages are opened once before the language changes, so that their texts already exist and
  // have to be replaced.
  for (const Page page : pages) game.Open(page);
  ExtensionMethods::Localization()->SetSystemLanguage(DeviceLanguage::Russian);
  for (const Page page : pages) {
    game.Open(page);
    // Three Latin letters in a row are taken as a word left in the old language, and a comma
    // before three digits as the old number format. Shorter Latin pieces are allowed.
    for (const auto* label : game.Client().scenes.All<engine::TextGraphic>())
      EXPECT_THAT(label->Text(), testing::Not(testing::MatchesRegex(".*([A-Za-z]{3}|[0-9],[0-9]{3}).*")))
          << engine::ToText(page) << ": " << label->object->name;
  }
}

// With a single skin left there is nothing to draw.
TEST(HeroSkinsPage, SellsTheLastOfAGroupAtOnce) {
  HeroGame game;
  for (DataUnitHero* unit : game.Units()->ItemsOf<DataUnitHero>()) {
    const bool isOfGroup = unit->Reference()->group == SkinGroupHero::Simple;
    // Frost stays the only one of its group that can still be bought.
    if (isOfGroup && unit->ReferenceId() != "skins.frost") unit->SetBought(true);
  }
  game.Run(1);
  game.Give("resources.gold", 1300);
  game.Open(Page::Inventory);
  auto* analytics = ServiceRecorder::Add<AnalyticsRecorder>();
  const std::string random = "Lying/Row/List/Random";
  EXPECT_EQ(game.Hand().Text(random + "/Amount"), "1,300");
  game.Hand().Click(random);
  // Much shorter than a draw, which hasn't even taken the gold after a whole second when several
  // skins are left.
  game.Run(0.3);
  EXPECT_EQ(game.Amount("resources.gold"), 0);
  EXPECT_EQ(game.Units()->Current()->ReferenceId(), "skins.frost");
  EXPECT_THAT(analytics->Take(), testing::Contains("buy_randomSkin id=skins.frost price=1300"));
  // The group is complete now, so the button has to go.
  EXPECT_FALSE(game.Hand().IsActive(random));
}

TEST(HeroSkinsPage, DrawsOneOfSeveral) {
  HeroGame game;
  game.Give("resources.gold", 800);
  game.Open(Page::Inventory);
  game.Hand().Click("Lying/Row/List/Random");
  game.Run(1);
  // The draw is still running, and the gold is taken only at its end: 800 - 150 = 650.
  EXPECT_EQ(game.Amount("resources.gold"), 800);
  game.Run(5);
  EXPECT_EQ(game.Amount("resources.gold"), 650);
  EXPECT_EQ(game.Units()->Current()->Reference()->group, SkinGroupHero::Simple);

  // The old one stands at the tower, in one of his poses.
  const auto figures = game.Client().scenes.All<UnitFakeHero>();
  const auto old = std::ranges::find_if(
      figures, [](UnitFakeHero* figure) { return figure->Unit()->ReferenceId() == "skins.pip"; });
  ASSERT_NE(old, figures.end());
  // Any pose but 0 will do.
  EXPECT_GT((*old)->animator->GetInt("State"), 0);

  // Who leaves a draw finds its buttons free again.
  game.Give("resources.gold", 600);
  game.Hand().Click("Lying/Row/List/Random");
  game.Run(1);
  // Leaves in the middle of the draw, before it is paid for, so the 600 gold must still be there
  // afterwards.
  game.Open(Page::Base);
  game.Open(Page::Inventory);
  EXPECT_EQ(game.Amount("resources.gold"), 600);
  EXPECT_TRUE(game.Hand().Get<engine::Button>("Lying/Row/List/Random")->interactable);
  for (ItemLevelSkin* tile : game.Client().scenes.All<ItemLevelSkin>())
    EXPECT_FALSE(tile->spinSwitchImage->object->IsActive());
  game.Hand().Click("Lying/Row/List/Group/Next");
  game.Run(0.3);
  EXPECT_EQ(game.Hand().Text("Lying/Row/List/Group/Name"), "Legends");
}

TEST(HeroSkinsPage, ShowsHowLongTheNextFreeGoldTakes) {
  HeroGame game;
  game.Open(Page::Inventory);
  const std::string free = "Lying/Row/List/Free";
  EXPECT_TRUE(game.Hand().Get<engine::Button>(free)->interactable);
  EXPECT_EQ(game.Hand().Text(free + "/Amount"), "100");
  auto* action = ExtensionsBase::GetRef<ReferenceActionADS>(ReferenceType::Actions, "actions.gold");
  // Starts the waiting time as if the gold had just been taken, without going through an advert.
  action->price->Requirement()->Update(BehaviourBase::Payer());
  game.Run(20.5);
  EXPECT_FALSE(game.Hand().Get<engine::Button>(free)->interactable);
  // After 20.5 of 60 seconds 39.5 are left, and the label drops the fraction. The 40 seconds that
  // follow pass the end of the wait.
  EXPECT_EQ(game.Hand().Text(free + "/Amount"), "39s");
  game.Run(40);
  EXPECT_TRUE(game.Hand().Get<engine::Button>(free)->interactable);
}

TEST(HeroWardrobe, TellsThatTheChosenSkinIsWorn) {
  HeroGame game;
  DataUnitHero* bramble = game.Units()->GetById(1);
  bramble->SetBought(true);
  game.Open(Page::CloakRoom);
  auto* window = game.Client().scenes.First<WindowLevelSkins>();
  // The skins page has tiles of the same class, so those of other windows are passed over. Of the
  // two skins he owns, Bramble is the second, at index 1.
  for (ItemLevelSkin* tile : game.Client().scenes.All<ItemLevelSkin>()) {
    // Those that he owns come first.
    if (tile->object->GetAbove<WindowLevelSkins>() == window && tile->transform->SiblingIndex() == 1)
      tile->Select();
  }
  ASSERT_EQ(game.Units()->Current(), bramble);
  auto* card = game.Client().scenes.First<ItemLevelSkinInfo>();
  // The worn skin shows the note that it is chosen in place of the button that would choose it.
  EXPECT_FALSE(card->playButton->object->IsActive());
  EXPECT_TRUE(card->selectedTextPlacer->object->IsActive());
}

TEST(HeroSettings, ReturnToThePageFromWhichTheyWereOpened) {
  HeroGame game;
  game.Send(Message::ToBattle);
  game.Run(2);
  ASSERT_EQ(BehaviourBase::UI()->CurrentPage(), Page::GameMode);
  MessageRecorder messages(StaticType::UI);
  game.Hand().Click("Battle(Clone)/Content/Settings");
  game.Run(0.5);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::FastMenu);
  // Opening the menu during a run also pauses the game, and closing it has to send the opposite.
  EXPECT_TRUE(messages.Last(Message::PauseGame).Get<bool>());
  game.Hand().Click("Settings(Clone)/Window/Close");
  game.Run(0.5);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::GameMode);
  EXPECT_FALSE(messages.Last(Message::PauseGame).Get<bool>());
  game.Hand().Click("Battle(Clone)/Content/Settings");
  game.Run(0.5);
  // Escape has to lead back to the run just as the close button does, not to the hub.
  game.Hand().Press(engine::Key::Escape);
  game.Run(0.5);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::GameMode);
}

// The rating leads to the hub, and so does the button that takes its place in a run.
TEST(HeroSettings, OfferTheRatingInTheHubAndTheWayThereInARun) {
  HeroGame game;
  const std::string rate = "Settings(Clone)/Window/Buttons/Rate";
  const std::string restart = "Settings(Clone)/Window/Buttons/Restart";
  game.Open(Page::Settings);
  EXPECT_TRUE(game.Hand().IsActive(rate));
  EXPECT_FALSE(game.Hand().IsActive(restart));
  game.Open(Page::Base);
  game.Send(Message::ToBattle);
  game.Run(2);
  game.Hand().Click("Battle(Clone)/Content/Settings");
  game.Run(0.5);
  ASSERT_EQ(BehaviourBase::UI()->CurrentPage(), Page::FastMenu);
  // The same window serves both pages, so each button has to be switched with the page from which
  // it was opened.
  EXPECT_FALSE(game.Hand().IsActive(rate));
  EXPECT_TRUE(game.Hand().IsActive(restart));
}

TEST(HeroSeasonsPage, PlaysTheSeasonThatItShows) {
  HeroGame game;
  auto* seasons = ExtensionsBase::GetDatas<DataSeasons>(ReferenceType::Seasons);
  seasons->GetById(1)->SetBought(true);
  auto* level = game.Client().scenes.First<LevelControllerHero>();
  // The page opens at the current season, so one step to the right leads from 0 to 1 the first
  // time and from 1 round to 0 the second.
  for (int32_t season : {1, 0}) {
    game.Open(Page::Seasons);
    game.Hand().Click("Seasons(Clone)/Window/Choice/Right");
    game.Run(0.5);
    game.Hand().Click("Seasons(Clone)/Window/Play");
    game.Run(2);
    ASSERT_EQ(BehaviourBase::UI()->CurrentPage(), Page::GameMode);
    EXPECT_EQ(seasons->Current(), seasons->GetById(season));
    // The record alone isn't enough: the scenery of that season has to be switched on as well.
    EXPECT_TRUE(level->seasons[season]->IsActive());
    game.Send(Message::Reload);
    game.Run(1);
  }
}

TEST(HeroGalleries, LeaveNoHoleBesideTheChosenHero) {
  HeroGame game;
  const auto units = game.Units()->ItemsOf<DataUnitHero>();
  for (int32_t i = 0; i < 4; i++) units[i]->SetBought(true);
  game.Units()->SetCurrent(units[3]);
  // The wardrobe is opened twice with the hub in between, so that its tiles are built once and
  // then shown again.
  for (const Page page : {Page::CloakRoom, Page::Base, Page::CloakRoom}) {
    game.Open(page);
    game.Run(1);
  }
  const auto* shelf = game.Hand().Get<engine::ScrollView>("Wardrobe(Clone)/Window/Shelf");
  // The shelf has to stand at its beginning, where the skins he owns are.
  EXPECT_NEAR(shelf->HorizontalPosition(), 0, 0.001f);
}

TEST(HeroGalleries, BringWhatIsChosenIntoView) {
  HeroGame game;
  game.Open(Page::Tower);
  game.Run(1);
  const auto* shelf = game.Hand().Get<engine::ScrollView>("Tower(Clone)/Window/Shelf");
  const auto blocks = game.Client().scenes.All<ItemTower>();
  // The sixth block still fits on the shelf, so nothing may scroll; the seventh lies outside and
  // has to be brought in.
  blocks[5]->Select();
  EXPECT_EQ(shelf->HorizontalPosition(), 0) << "it was in view";
  blocks[6]->Select();
  EXPECT_GT(shelf->HorizontalPosition(), 0.1f);
}

TEST(HeroExit, NeedsTwoPresses) {
  HeroGame game;
  game.Open(Page::ExitMenu);
  game.Hand().Click("Exit(Clone)/Window/Leave");
  game.Run(0.2);
  // The first press only changes the label into a question; the game may not quit before the
  // second.
  EXPECT_FALSE(game.Client().IsQuitRequested());
  EXPECT_EQ(game.Hand().Text("Exit(Clone)/Window/Leave"), "Really leave?");
  game.Hand().Click("Exit(Clone)/Window/Leave");
  game.Run(0.2);
  EXPECT_TRUE(game.Client().IsQuitRequested());
}

}  // namespace
}  // namespace Morvik
