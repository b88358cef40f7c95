/*
 * Drives whole games through a test client, from the hub into a level and back, into the settings
 * and into an arena match, and checks scene, camera and cursor on the way. A step that changes the
 * level is followed by RunUntilLoaded, since the checks after it need the new scene. One test
 * repeats its trip and compares counts, so that leftovers show as a difference.
 */
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/graphics/Camera.h"
#include "engine/ui/widgets/Slider.h"
#include "tests/support/ArenaClient.h"
#include "tests/support/Census.h"
#include "tests/support/RunLength.h"
#include "tests/support/RunUntil.h"
#include "tests/world/Listening.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "world/cameras/IMainCamera.h"
#include "world/flow/GameMode.h"
#include "world/flow/IGameModeContainer.h"
#include "world/flow/IGameModeParameters.h"

namespace Morvik {

namespace {

IMainCamera* View() { return As<IMainCamera>(ExtensionsBase::Instance(StaticType::MainCamera)); }

// On a small screen, whose pictures are quickly drawn.
TestSetup Playing(const std::string& project) {
  return {.project = project,
          .content = project == "skelvane" ? "skelvane-yard" : "",
          .prepare = [](engine::Client& client) {
            client.Of<engine::Screen>().width = 960;
            client.Of<engine::Screen>().height = 540;
          }};
}

// The recorder starts on entry, so call this while the load is still to finish: one that ended
// earlier isn't counted.
void RunUntilLoaded(TestClient& client) {
  MessageRecorder messages(StaticType::UI);
  RunUntil(
      client, "the level is loaded", [&] { return messages.Count(Message::LevelLoaded); }, 2);
  client.Run(0.3);
}

TEST(Trips, TheHangarTurnsAndLeadsToAMapAndBack) {
  TestClient client(Playing("skelvane"));
  auto& input = client.Of<engine::Input>();
  RunUntilLoaded(client);
  const auto turnedIn = [&](const auto& act) {
    const float before = View()->Transform()->EulerAngles().y;
    act();
    return View()->Transform()->EulerAngles().y - before;
  };
  // Without input the view turns by itself, 1.2 in 0.4 seconds, which is 3 a second.
  EXPECT_NEAR(turnedIn([&] { client.Run(0.4); }), 1.2f, 0.01f);
  input.MoveMouse({300, 300});
  input.Press(Key::Primary);
  // This frame lets the press be seen at 300, so that the move to 330 counts as a drag.
  client.driver.Frame();
  input.MoveMouse({330, 300});
  // Idle turning needs a whole second for 3, so more than that in one frame comes from the drag.
  EXPECT_GT(turnedIn([&] { client.driver.Frame(); }), 3);
  input.Release(Key::Primary);
  const float wide = View()->Camera()->fieldOfView;
  input.TurnWheel({0, 1});
  client.driver.Frame();
  EXPECT_NEAR(View()->Camera()->fieldOfView, wide - 3, 1);

  client.driver.Click("ToBattle");
  const auto progress = [&] { return client.driver.Get<engine::Slider>("Progress")->Value(); };
  // The wait ends at any value but zero, so the check after it still has to rule out a negative
  // one.
  RunUntil(
      client, "the bar moves", [&] { return progress() != 0; }, 2);
  EXPECT_GT(progress(), 0);
  EXPECT_TRUE(client.driver.IsActive("Progress"));
  client.Picture("hunt-loading");
  RunUntilLoaded(client);
  EXPECT_THAT(client.scenes.Name(), testing::AnyOf("yard", "farm", "ruins"));
  client.Picture("hunt-map");
  client.driver.Click("ToHangar");
  RunUntilLoaded(client);
  EXPECT_EQ(client.scenes.Name(), "hangar");
  client.Picture("hunt-hangar");
}

TEST(Trips, TheSettingsLeadBackToTheHub) {
  TestClient client(Playing("skelvane"));
  RunUntilLoaded(client);
  for (const char* button : {"ToSettings", "Window/ToLanguage"}) {
    client.driver.Click(button);
    client.Run(0.6);
  }
  // Made after the way in, so that the last page it knows comes from the Escapes, one for each
  // button clicked above.
  MessageRecorder messages(StaticType::UI);
  for (int i = 0; i < 2; i++) {
    client.driver.Press(Key::Escape);
    client.Run(0.6);
  }
  EXPECT_EQ(messages.Last(Message::SetPage).Get<Page>(), Page::Base);
  EXPECT_TRUE(View()->Camera()->IsOn());
}

TEST(Trips, LeaveNothingBehind) {
  TestClient client({.project = "skelvane",
                     .content = "skelvane-yard",
                     .release = true});  // without the console, which keeps log lines
  RunUntilLoaded(client);
  const auto travel = [&](int trips) {
    for (int i = 0; i < trips; i++) {
      Publish(Message::LoadLevelRequest, {"scenes.yard"});
      RunUntilLoaded(client);
      Publish(Message::ToHangar);
      RunUntilLoaded(client);
    }
    // Time for what ends with a delay, so that it isn't counted as left behind.
    client.Run(2.1);
    return std::pair(engine::Census::Take(), ExtensionsBase::Instance(StaticType::UI)->Subscribers().Count());
  };
  // Two trips first: what is loaded once and then kept is in both counts, and only what grows with
  // further trips makes them differ.
  const auto afterTwo = travel(2);
  EXPECT_EQ(travel(engine::RunLength(2, 98)), afterTwo);
}

TEST(Trips, InTheArenaTheMouseLooksAround) {
  ArenaClient client(Playing("arena"));
  auto& input = client.Of<engine::Input>();
  client.driver.Click("Start");
  RunUntilLoaded(client);
  ASSERT_TRUE(client.scenes.Name() == "Arena" || client.scenes.Name() == "Outpost");  // drawn at random
  auto* modes = As<IGameModeContainer>(ExtensionsBase::Instance(StaticType::GameModeContainer));
  EXPECT_EQ(modes->CurrentGameParameters()->Mode(), GameMode::Solo);
  EXPECT_EQ(input.cursorMode, engine::CursorMode::Locked);
  client.Picture("arena-battle");

  // The cursor is locked, so the mouse is given a shift and not a position. A shift of 50 in y
  // tilts the view upwards.
  input.ShiftMouse({100, 50});
  client.Run(0.3);
  EXPECT_GT(View()->Camera()->transform->Forward().x, 0.1f);
  EXPECT_GT(View()->Camera()->transform->Forward().y, 0.02f);

  input.Press(Key::LeftAlt);
  client.Run(0.1);
  EXPECT_TRUE(input.isCursorVisible);
  // The cursor is shown only while Alt is held, and one frame is enough to hide it again.
  input.Release(Key::LeftAlt);
  client.driver.Frame();
  EXPECT_FALSE(input.isCursorVisible);

  client.driver.Press(Key::Escape);
  client.Run(0.4);
  EXPECT_TRUE(input.isCursorVisible);
  client.Picture("arena-menu");
  client.LeaveMatch();
  EXPECT_EQ(client.scenes.Name(), "lobby");
}

}  // namespace

}  // namespace Morvik
