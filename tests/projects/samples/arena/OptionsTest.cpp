/*
 * Changes the mouse and the picture quality from the menu of a running match and checks that both
 * take hold on confirming, without a new start. The way leads from the exit menu to the settings,
 * through their video tab and back into the match, with a pause after each step for the pages to
 * follow.
 */
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/ui/widgets/Dropdown.h"
#include "engine/ui/widgets/Slider.h"
#include "tests/support/ArenaClient.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "world/cameras/FirstPersonCamera.h"

namespace Morvik {
namespace {

TEST(ArenaOptions, AreChangedInTheMiddleOfAMatch) {
  ArenaClient client({.prepare = [](engine::Client& client) {
    client.Of<engine::Screen>().width = 960;
    client.Of<engine::Screen>().height = 540;
  }});
  client.StartMatch();
  const auto send = [&](Message message) {
    ExtensionsBase::Reaction(StaticType::UI, message);
    client.Run(0.4);
  };
  const auto tap = [&](const char* path) {
    client.driver.Click(path);
    client.Run(0.5);
  };
  auto* eye = client.scenes.First<FirstPersonCamera>();
  // Read before any change, to compare with at the end. It must not be 0, as half of 0 would prove
  // nothing.
  const float usual = eye->Sencitivity().x;
  ASSERT_GT(usual, 0);
  client.Picture("arena-quality-high");

  send(Message::ExitMenu);
  send(Message::ToSettings);
  EXPECT_TRUE(client.Of<engine::Input>().isCursorVisible);
  client.driver.Get<engine::Slider>("MouseSensitivity")->SetValue(50);
  tap("VideoTab");
  client.driver.Get<engine::Dropdown>("Quality")->SetIndex(0);
  client.Picture("arena-options");
  tap("Buttons/Confirm");
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::ExitMenu);
  // A lower quality must leave the size of the screen alone.
  EXPECT_EQ(client.Of<engine::Screen>().width, 960);
  EXPECT_EQ(client.Of<engine::Device>().Quality(), 0);

  send(Message::ExitMenuReturn);
  EXPECT_FLOAT_EQ(eye->Sencitivity().x, usual / 2);
  client.Picture("arena-quality-low");
}

}  // namespace
}  // namespace Morvik
