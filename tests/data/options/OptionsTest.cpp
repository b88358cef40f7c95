/*
 * Drives the options service with messages sent as the UI and checks its answers, the state of
 * device and screen, and what a restart reads back. A test calls Start() before anything else, and
 * calling it again on the same folder plays a restart of the game. Send() pushes one message in
 * and returns the answers to it, while ValueOf() reads an option directly through IOptions.
 */
#include "data/options/Options.h"

#include "engine/device/Device.h"
#include "engine/device/Screen.h"
#include "engine/files/Preferences.h"
#include "tests/data/Player.h"
#include "tests/support/MessageRecorder.h"
#include "ui/pages/UIMain.h"

namespace Morvik {

namespace {

using testing::ElementsAre;

class OptionsTest : public testing::Test {
 protected:
  void Start() {
    client.reset();
    client.emplace(TestSetup{
        .content = "records",
        .files = {{"System/Services.json", R"({"Options": {}})"}},
        .dataFolder = folder.Path(),
        .prepare = [](engine::Client& client) {
          // The choices skip doubles: with the first resolution listed twice, index 1 means 720 x
          // 1280 and index 2 names nothing.
          client.Of<engine::Screen>().resolutions = {{1080, 1920, 60}, {1080, 1920, 60}, {720, 1280, 60}};
          engine::SceneObject::Create("UI")->Add<UIMain>();
        }});
  }
  // What the service answers to a message, each with the group that it names.
  std::vector<std::string> Send(Message message, const Params& parameters = {}) {
    // Listens only for the length of this call, so answers to earlier messages don't mix in. An
    // answer without payload gives its bare name, such as SettingsSave.
    MessageRecorder messages(StaticType::Options);
    ExtensionsBase::Reaction(StaticType::UI, message, parameters);
    std::vector<std::string> texts;
    for (const auto& [answer, payload] : messages.Entries()) {
      texts.push_back(engine::ToText(answer) + (payload.empty() ? "" : " " + payload[0].ToText()));
    }
    return texts;
  }
  float ValueOf(OptionType type) {
    return As<IOptions>(ExtensionsBase::Instance(StaticType::Options))->GetValue(type);
  }

  engine::TemporaryFolder folder;
  std::optional<TestClient> client;
};

TEST_F(OptionsTest, QualityAppliesAtOnceAndAResolutionWhenConfirmed) {
  Start();
  client->Of<engine::Device>().SetQuality(0);
  EXPECT_THAT(Send(Message::OptionChanged, {OptionType::Quality, 1.f}),
              ElementsAre("OptionSet Video", "OptionApply Video"));
  EXPECT_EQ(client->Of<engine::Device>().Quality(), 1);

  // Unlike the quality, these two wait: the width is still 1080 until OptionOk applies every group
  // and saves.
  Send(Message::OptionChanged, {OptionType::Resolution, 1.f});
  Send(Message::OptionChanged, {OptionType::FullScreen, 1.f});
  EXPECT_EQ(client->Of<engine::Screen>().width, 1080);
  EXPECT_THAT(Send(Message::OptionOk), ElementsAre("OptionApply About", "OptionApply Game",
                                                   "OptionApply Sound", "OptionApply Video", "SettingsSave"));
  EXPECT_EQ(client->Of<engine::Screen>().width, 720);
  EXPECT_TRUE(client->Of<engine::Screen>().fullScreen);
  EXPECT_EQ(client->Of<engine::Preferences>().GetFloat("_ItemOption_3_OptionValue"), 1);

  // Past the end of the two distinct resolutions, so even a confirmation keeps 720.
  Send(Message::OptionChanged, {OptionType::Resolution, 2.f});
  Send(Message::OptionOk);
  EXPECT_EQ(client->Of<engine::Screen>().width, 720);
}

TEST_F(OptionsTest, TheWindowStaysAsThePlayerHasMadeItByHand) {
  Start();
  Send(Message::StartLogIn);
  auto& screen = client->Of<engine::Screen>();
  for (const Message end : {Message::OptionOk, Message::OptionCancel}) {
    // No listed resolution is 800 wide, so applying the stored choice on leaving the page would
    // show at once.
    screen.width = 800;
    screen.fullScreen = true;
    Send(Message::ToSettings);
    EXPECT_EQ(ValueOf(OptionType::FullScreen), 1);
    Send(Message::OptionChanged, {OptionType::Quality, 1.f});
    Send(end);
    EXPECT_EQ(screen.width, 800);
    EXPECT_TRUE(screen.fullScreen);

    screen.fullScreen = false;  // also while the page is open
    Send(end);
    EXPECT_FALSE(screen.fullScreen);
  }
}

TEST_F(OptionsTest, OnlyWhatWasConfirmedIsThereAtTheNextStart) {
  Start();
  EXPECT_EQ(ValueOf(OptionType::MusicSound), 80);
  Start();
  EXPECT_EQ(ValueOf(OptionType::MusicSound), 80);
  Send(Message::OptionChanged, {OptionType::MusicSound, 60.f});
  Send(Message::OptionOk);
  Send(Message::ToSettings);
  Send(Message::OptionChanged, {OptionType::MusicSound, 40.f});
  // Closing some other page neither answers nor drops the unconfirmed 40. Closing the settings
  // page ends the editing, after which a change gets no answer.
  EXPECT_THAT(Send(Message::CancelPage, {Page::Base}), ElementsAre());
  EXPECT_EQ(ValueOf(OptionType::MusicSound), 40);
  Send(Message::CancelPage, {Page::Settings});
  EXPECT_THAT(Send(Message::OptionChanged, {OptionType::Gamma, 1.f}), ElementsAre());
  Start();
  EXPECT_EQ(ValueOf(OptionType::MusicSound), 60);
}

}  // namespace

}  // namespace Morvik
