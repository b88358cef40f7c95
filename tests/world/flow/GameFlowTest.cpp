/*
 * Covers three parts that steer a game. The manager keeps the list of units and answers which one
 * is ahead or nearest; the state handler turns keys and confirmed windows into changes of page,
 * cursor and connection; the mode container picks the settings for a battle. The latter two are
 * driven by messages or keys, and the tests read what they send or hold afterwards.
 */
#include "engine/objects/NotImplemented.h"
#include "tests/world/Listening.h"
#include "units/controllers/UnitControllerBase.h"
#include "world/flow/GameManager.h"
#include "world/flow/GameMode.h"
#include "world/flow/GameModeContainer.h"
#include "world/flow/GameStateHandler.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik {

namespace {

class GameManagerTest : public testing::Test {
 protected:
  // Units enter the manager's list in the order of these calls, which decides between equal
  // candidates.
  IUnitController* Add(const Vector3& position) {
    SceneObject* object = SceneObject::Create("Unit");
    object->transform->SetPosition(position);
    auto* unit = object->Add<UnitControllerBase>();
    game->AddController(unit);
    return unit;
  }

  TestClient client;
  Ref<GameManager> game = SceneObject::Create("Game")->Add<GameManager>();
};

TEST_F(GameManagerTest, FindsTheUnitAheadAndTheNearestOne) {
  IUnitController* asker = Add({});
  Add({0, 0, 60.01f});
  // A unit beyond a distance of 60 isn't found, while one at exactly 60 is, even straight behind
  // the asker.
  EXPECT_EQ(game->GetAngleTech(asker), nullptr);
  IUnitController* behind = Add({0, 0, -60});
  EXPECT_EQ(game->GetAngleTech(asker), behind);
  IUnitController* left = Add({-5, 0, 5});
  IUnitController* right = Add({5, 0, 5});
  // Left and right are equally far and both 45 degrees off, so the one added first wins.
  EXPECT_EQ(game->GetAngleTech(asker), left);
  EXPECT_EQ(game->GetNearTech(asker), left);

  // The list now holds left, right, left. Removing takes out the first entry only, which puts
  // right before the left that remains.
  game->AddController(left);
  game->RemoveController(left);
  EXPECT_EQ(game->GetAngleTech(asker), right) << "the first of its two entries is gone";
  engine::Scenes::Destroy(right->Transform()->object);
  // No frame has run since Destroy, yet the unit is already passed over.
  EXPECT_EQ(game->GetNearTech(asker), left);
}

TEST_F(GameManagerTest, TellsItsChoice) {
  MessageRecorder messages(game);
  EXPECT_EQ(game->CurrentTransform(), nullptr);
  IUnitController* unit = Add({});
  game->SetCurrent(unit);
  ASSERT_EQ(messages.Count(Message::Choose), 1);
  // One message carries both the controller and its transform, so a listener can ask for the type
  // it needs.
  EXPECT_EQ(messages.Last(Message::Choose).Get<IUnitController>(), unit);
  EXPECT_EQ(messages.Last(Message::Choose).Get<engine::Transform>(), game->CurrentTransform());
  EXPECT_THROW(game->SetCurrent(unit->Transform()), engine::NotImplemented);
}

class GameStateTest : public testing::Test {
 protected:
  GameStateTest() {
    // A relation names a page, the page that Cancel leads to from it and, optionally, a flag. Shop
    // has two relations, of which the first is the one that counts.
    client.Make(
        R"({"InputController": {"buttonsEnums": ["Cancel", "Tab"]}, "GameStateHandler": {"pageRelations": [
        ["Settings", "Base"], ["Battle", "ExitMenu", true], ["Shop", "None"], ["Shop", "Base"]]}})");
    client.Run(0.5);
  }
  // What a key brings about after these pages.
  std::vector<std::string> Press(Key key, const std::vector<Page>& pages = {}) {
    for (Page page : pages) Publish(Message::SetPage, {page});
    // Made after the pages have been set, so only the effects of the key are heard.
    MessageRecorder messages(ExtensionsBase::Instance(StaticType::GameStateHandler));
    client.driver.Press(key);
    client.driver.Frame();
    return messages.Texts();
  }

  TestClient client{
      {.files = {{"System/UI.json",
                  R"({"template": "common:System/UI", "UIMain": {"pathToBase": "UI/Parts/None"}})"}}}};
};

TEST_F(GameStateTest, CancelGoesBackAlongTheRelations) {
  EXPECT_THAT(Press(Key::Escape, {Page::Base, Page::Settings}),
              ElementsAre("CancelPage Settings", "SetPage Base"));
  // Settings leads back to Base at once when it was opened from there. Opened from ExitMenu it is
  // only cancelled at first, and the next press brings Base.
  EXPECT_THAT(Press(Key::Escape, {Page::ExitMenu, Page::Settings}), ElementsAre("CancelPage Settings"));
  EXPECT_THAT(Press(Key::Escape), ElementsAre("CancelPage Settings", "SetPage Base"));
  // The first relation of Shop leads to None, so no SetPage follows.
  EXPECT_THAT(Press(Key::Escape, {Page::Shop, Page::Shop}), ElementsAre("CancelPage Shop"));

  EXPECT_THAT(Press(Key::Escape, {Page::Battle}),
              testing::UnorderedElementsAre("CancelPage Battle", "SetPage ExitMenu", "LockCursor False"));
  // Settings is related to Base without the flag that Battle's relation has. After a battle page
  // that relation no longer applies, however often the key is pressed.
  EXPECT_THAT(Press(Key::Escape, {Page::Settings}), ElementsAre("CancelPage Settings"))
      << "a rule of the hub";
  EXPECT_THAT(Press(Key::Escape), ElementsAre("CancelPage Settings"));
}

TEST_F(GameStateTest, TabShowsTheResultsInABattleAndHidesThemAnywhere) {
  EXPECT_THAT(Press(Key::Tab, {Page::Base}), ElementsAre("Result False, TabPressed", "LockCursor True"));
  // Pressing the key shows the results and letting it go hides them. In the hub only the hiding is
  // sent, which does no harm where nothing is shown.
  EXPECT_THAT(Press(Key::Tab, {Page::Battle}),
              ElementsAre("Result True, TabPressed", "Result False, TabPressed", "LockCursor True"));
}

TEST_F(GameStateTest, AConfirmedExitDisconnectsAndQuits) {
  MessageRecorder messages(StaticType::UI);
  // Refusing does nothing. Confirming disconnects whatever the page, and with None the application
  // quits too. The counts add up over the calls.
  Publish(Message::ApplyWindowApply, {false, Page::None});
  Publish(Message::ApplyWindowApply, {true, Page::Base});
  EXPECT_EQ(messages.Count(Message::Disconnect), 1);
  EXPECT_FALSE(client.IsQuitRequested());
  Publish(Message::ApplyWindowApply, {true, Page::None});
  EXPECT_EQ(messages.Count(Message::Disconnect), 2);
  EXPECT_TRUE(client.IsQuitRequested());
}

TEST(GameModes, AModeButtonChoosesTheFirstAssetOfItsMode) {
  TestClient client(
      {.files = {
           {"Entities/Modes/A.json", R"({"class": "GameModeParameters", "mode": "Duet", "players": 4})"},
           {"Entities/Modes/B.json", R"({"class": "GameModeParameters", "mode": "Duet", "players": 8})"}}});
  auto* modes = SceneObject::Create("Modes")->Add<GameModeContainer>();
  client.driver.Frame();
  // The mode and the flag are found behind another number, so the message isn't read by fixed
  // positions. Both assets are for Duet, and the 4 players show that A was taken. Without the
  // flag, the following message changes nothing.
  Publish(Message::ToBattle, {6, GameMode::Duet, true});
  Publish(Message::ToBattle, {GameMode::Squad});
  EXPECT_EQ(modes->CurrentGameParameters()->Players(), 4);

  ExpectedError error("Modes not contains game mode: Squad");
  Publish(Message::ToBattle, {GameMode::Squad, true});
  // A mode without assets clears the choice instead of keeping the previous one.
  EXPECT_EQ(modes->CurrentGameParameters(), nullptr);
}

}  // namespace

}  // namespace Morvik
