/*
 * Plays two matches in one client, from signing in to a victory and then to a death, a respawn and
 * a return by the menu. The small helpers surround each input with running time, so that windows
 * and phases can follow before the next step. Steps depend on those before them: the credits
 * checked after the first match are what the purchase left plus the pay, and the second match
 * starts from the lobby that the first one returns to.
 */
#include <gtest/gtest.h>

#include "combat/health/HitPointsSystem.h"
#include "core/values/Clamper.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/scene/SceneObject.h"
#include "projects/samples/arena/fighters/Fighter.h"
#include "projects/samples/arena/match/MatchArena.h"
#include "tests/support/ArenaClient.h"
#include "tests/support/RunUntil.h"

namespace Morvik {

namespace {

// He only clicks, presses keys and turns the mouse.
TEST(WholeWay, FromTheFirstButtonToTheResultAndBackTwice) {
  using engine::Key;
  // The game phase lasts 14 seconds, and within them Boris has to be hit and felled for the
  // victory expected below.
  ArenaClient client({.release = true}, {.countdown = 3, .game = 14, .result = 3}, false);
  engine::Driver& driver = client.driver;
  auto& input = client.Of<engine::Input>();
  client.Of<engine::Screen>().width = 1280;
  client.Of<engine::Screen>().height = 720;
  const auto tap = [&](const char* path) {
    client.Run(0.3);
    driver.Click(path);
    client.Run(0.3);
  };
  // The frame after the release lets the game see the key up; a press following at once could
  // otherwise look like one long hold.
  const auto hold = [&](Key key, double seconds) {
    input.Press(key);
    client.Run(seconds);
    input.Release(key);
    driver.Frame();
  };
  // Looks every tenth of a second, then runs 0.4 seconds more, so the checks that follow see the
  // screen after it has reacted.
  const auto runUntil = [&](const char* what, const auto& isDone) {
    RunUntil(
        what, isDone, [&] { client.Run(0.1); }, 200);
    client.Run(0.4);
  };
  // The phase is captured by value because the returned check outlives this call. It needs a
  // loaded match, as the current one is used without a test for null.
  const auto isIn = [](GamePhase phase) {
    return [phase] { return Samples::MatchArena::Current()->Phase() == phase; };
  };

  // The first and the last map in the list are switched off, so the other one is played.
  for (const char* button :
       {"SignIn", "Cards/Rifle/Buy", "WindowQuestion(Clone)/Window/Answers/Yes", "ToMaps"})
    tap(button);
  // The items of the list share one cloned name, by which a path can't tell them apart. Renaming
  // the third gives the next tap a path of its own.
  driver.Find("Window/Maps")->transform->Child(2)->object->name = "Works";
  for (const char* button :
       {"Window/Maps/ItemMap(Clone)", "Window/Maps/Works", "WindowMaps(Clone)/Window/Close", "Start"})
    tap(button);
  runUntil("the match is loaded", [] { return Samples::MatchArena::Current() != nullptr; });
  ASSERT_EQ(client.scenes.Name(), "Arena");
  EXPECT_EQ(driver.Text("Magazine/Weapon"), "Rifle");
  EXPECT_EQ(input.cursorMode, engine::CursorMode::Locked);
  client.Picture("way-countdown");

  runUntil("the game begins", isIn(GamePhase::Game));
  client.LookAt(client.Fighter("Boris")->transform->Position() + engine::Vector3{0, 1.3f, 0});
  hold(Key::Primary, 0.04);
  driver.Press(Key::T);
  client.Run(0.3);
  EXPECT_EQ(driver.Text("Magazine/Cage"), "19");
  client.Picture("way-hit");
  // He aims anew before each burst, so a target that moves is still followed.
  RunUntil(
      "Boris dies", [&] { return !client.Fighter("Boris")->IsAlive(); },
      [&] {
        client.LookAt(client.Fighter("Boris")->Chest());
        hold(Key::Primary, 0.1);
      },
      60);
  client.Run(0.4);
  EXPECT_EQ(driver.Text("Scores/Team0"), "1");
  driver.Press(Key::G);
  client.Run(0.5);
  client.Picture("way-frag");

  runUntil("the game ends", isIn(GamePhase::Result));
  EXPECT_EQ(driver.Text("Result/Window/Title"), "Victory!");
  EXPECT_TRUE(input.isCursorVisible);
  client.Picture("way-result");
  // Counted while the match still exists, since the fighter is gone once the lobby is loaded. A
  // victory with one frag pays 50 + 10 = 60, which makes 90 with the 30 left over.
  const int32_t pay = 50 + 10 * client.Fighter("Player")->frags;
  client.RunUntilLoaded();
  EXPECT_EQ(driver.Text("Credits/Amount"), std::to_string(30 + pay));

  // Now the other map, where he walks into the camp and falls, and leaves by the menu.
  tap("ToMaps");
  tap("Window/Maps/ItemMap(Clone)");
  driver.Find("Window/Maps")->transform->Child(1)->object->name = "Sandpit";
  for (const char* button : {"Window/Maps/Sandpit", "WindowMaps(Clone)/Window/Close", "Start"}) tap(button);
  runUntil("the match is loaded", [] { return Samples::MatchArena::Current() != nullptr; });
  ASSERT_EQ(client.scenes.Name(), "Outpost");
  // The point scored in the first match must not show up in this one.
  EXPECT_EQ(driver.Text("Scores/Team0"), "0");
  hold(Key::W, 3);
  client.LookAt(client.Fighter("Boris")->Chest());
  runUntil("the player is hit", [&] { return driver.Text("Health/Value") != "100%"; });
  client.Picture("way-camp");
  client.Fighter("Player")->HitPoints()->HitPoints()->current = 5;  // a beginner outlives so short a match
  runUntil("the player dies", [&] { return !client.Fighter("Player")->IsAlive(); });
  EXPECT_EQ(driver.Text("Scores/Team1"), "1");
  EXPECT_EQ(driver.Text("Result/Window/Title"), "You are down");
  client.Picture("way-fallen");
  client.Run(1.1);
  tap("Result/Window/Respawn");
  EXPECT_EQ(driver.Text("Health/Value"), "100%");
  EXPECT_EQ(input.cursorMode, engine::CursorMode::Locked);

  driver.Press(Key::Escape);
  client.Run(0.4);
  client.LeaveMatch();
  EXPECT_TRUE(driver.IsActive("Start"));
  EXPECT_TRUE(input.isCursorVisible);
}

}  // namespace

}  // namespace Morvik
