/*
 * Runs the arena's options window in a small client and follows a changed option from its row to
 * the mixers, the screen, the device and the stored preferences. SettingsPage can build its client
 * again over the same folder, so a second Start plays the part of a restart that knows only what
 * was stored. Music and quality take effect at once and the resolution on Confirm; Cancel and
 * Escape restore the stored values. OptionControls tests the single controls without that window,
 * by setting numbers and reading them back.
 */
#include <optional>

#include "core/helpers/ExtensionMethods.h"
#include "data/options/OptionEntity.h"
#include "engine/content/Resources.h"
#include "engine/device/Device.h"
#include "engine/device/Screen.h"
#include "engine/files/Preferences.h"
#include "engine/sound/Mixer.h"
#include "engine/ui/widgets/Dropdown.h"
#include "engine/ui/widgets/Slider.h"
#include "engine/ui/widgets/Toggle.h"
#include "screens/options/ItemOption.h"
#include "screens/options/ItemOptionDropdown.h"
#include "screens/options/ItemOptionSlider.h"
#include "screens/options/ItemOptionTextbox.h"
#include "screens/options/ItemOptionToggle.h"
#include "screens/options/SettingGroup.h"
#include "tests/ui/UiTest.h"
#include "ui/pages/Page.h"

namespace Morvik {
namespace {

// The arena's options and their window, without the rest of that game.
class SettingsPage : public testing::Test {
 protected:
  SettingsPage() { Start(); }

  void Start() {
    // The old client is destroyed before the new one is built, so the two never use the folder at
    // the same time.
    client.reset();
    client.emplace(WithOptions());
    client->Make(R"({"template": "UI/Windows/Options"})", BehaviourBase::UI()->Root());
    client->driver.Wait(0.5);
  }
  // Replaces the boot scene and the main UI by small ones that hold the camera and the services
  // used here. Each client gets the same folder, which is what carries the options over a restart.
  TestSetup WithOptions() {
    return {.project = "arena",
            .files = {{"Scenes/boot.json", R"({"objects": {"Camera": {"Camera": {"background": "sky"}},
                         "Services": {"template": "common:System/Services", "children": {
                           "Input": {"template": "System/Input"}, "Pages": {"template": "System/Pages"},
                           "Options": {"Options": {}, "StoredOptions": {}}}}}})"},
                      {"System/UI.json", R"({"template": "common:System/UI",
                         "UIMain": {"pathToLoading": "None", "pathToBase": "None", "pathToCommon": "None"}})"}},
            .dataFolder = folder.Path(),
            .prepare = [](engine::Client& client) {
              auto& screen = client.Of<engine::Screen>();
              screen.width = 960;
              screen.height = 540;
              // Sizes 6 to 19 give 14 resolutions, from 960 × 540 up to 3040 × 1710. Index 2 is
              // size 8, that is 1280 × 720, which the restart test chooses.
              for (int32_t size = 6; size < 20; size++)
                screen.resolutions.push_back({160 * size, 90 * size, 60});
            }};
  }
  void Send(Message message, const Params& parameters = {}) {
    ExtensionsBase::Reaction(StaticType::UI, message, parameters);
    client->driver.Wait(0.4);
  }
  void Tap(std::string_view path) {
    client->driver.Click(path);
    client->driver.Wait(0.5);
  }
  void OpenTab(std::string_view tab) {
    Send(Message::ToSettings);
    Tap(tab);
  }
  // Sets the slider's value directly, without a pointer and without a wait, so the checks that
  // follow see the immediate effect.
  void MoveMusicTo(float level) { client->driver.Get<engine::Slider>("MusicSound")->SetValue(level); }
  // The 5 in the key is the ID of the MusicSound option, which the first test also checks.
  float Stored() { return client->Of<engine::Preferences>().GetFloat("_ItemOption_5_OptionValue"); }
  static float Decibels(const std::string& group) {
    return engine::Resources::Load<engine::MixerGroup>("Sounds/Mixers/" + group)->Decibels();
  }

  // Both fit ten times the natural logarithm of the level: ln 0.8 is about -0.223 and ln 0.4 about
  // -0.916. Level 0 has no logarithm, and the mixers read -80 there.
  static constexpr float at80 = -2.23f, at40 = -9.16f;
  // Declared before client, so it exists when the client starts and is removed only after the
  // client is gone.
  engine::TemporaryFolder folder;
  std::optional<TestClient> client;
};

TEST_F(SettingsPage, MusicIsHeardAtOnceAndKeptOnlyWhenConfirmed) {
  EXPECT_NEAR(Decibels("Music"), at80, 0.01);
  OpenTab("SoundTab");
  EXPECT_EQ(client->driver.Text("MusicSound/Control"), "80");
  client->Picture("settings-sound");
  {
    // The recorder lives in a block of its own, so it hears this one move and nothing of the
    // Cancel that follows. One move must give one OptionChanged, and an OptionSet that holds the
    // moved option alone.
    MessageRecorder messages(StaticType::UI);
    MoveMusicTo(40);
    ASSERT_EQ(messages.Count(Message::OptionChanged), 1);
    EXPECT_EQ(messages.Last(Message::OptionChanged)[0], Value(40.0f));
    EXPECT_EQ(messages.Last(Message::OptionChanged)[1], Value(OptionType::MusicSound));
    EXPECT_EQ(messages.Last(Message::OptionSet).Get<OptionsGroupType>(), OptionsGroupType::Sound);
    OptionMap set = messages.Last(Message::OptionSet).Get<OptionMap>();
    ASSERT_EQ(set.size(), 1u);
    EXPECT_EQ(set[OptionType::MusicSound]->ID(), 5);
  }
  EXPECT_NEAR(Decibels("Music"), at40, 0.01);
  EXPECT_EQ(Decibels("World"), 0);
  // Cancel has to undo what is already audible: the mixer returns to the level of the stored 80,
  // which the move never touched.
  Tap("Cancel");
  EXPECT_EQ(Stored(), 80);
  EXPECT_NEAR(Decibels("Music"), at80, 0.01);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Base);

  Send(Message::ToSettings);
  EXPECT_EQ(client->driver.Text("MusicSound/Control"), "80");
  MoveMusicTo(40);
  // The pull to the left takes the handle to level 0. After the restart World and Interface read
  // -80 while Music keeps its own level, so the common sound governs the first two only.
  client->driver.Drag("CommonSound/Control/ItemOptionElement(Clone)/Track/Handle", {-400, 0});
  Tap("Confirm");
  EXPECT_EQ(Stored(), 40);

  Start();
  EXPECT_NEAR(Decibels("Music"), at40, 0.01);
  EXPECT_EQ(Decibels("World"), -80);
  EXPECT_EQ(Decibels("Interface"), -80);
}

TEST_F(SettingsPage, ThePictureIsTheSameAfterARestart) {
  OpenTab("VideoTab");
  EXPECT_EQ(client->driver.Text("Quality/Control"), "High");
  EXPECT_EQ(client->driver.Text("Resolution/Control"), "960 × 540");
  // Opens the row's list and renames the wanted entry, because Tap finds things by name. The
  // list's first child is not a choice, so choice 0 is Child(1).
  const auto choose = [&](const std::string& row, int32_t index) {
    Tap(row + "/Control");
    client->Picture("settings-" + row);
    client->driver.Get<engine::Dropdown>(row)->item->Parent()->Child(index + 1)->object->name = "Choice";
    Tap("Choice");
  };
  choose("Quality", 0);
  EXPECT_EQ(client->Of<engine::Device>().Quality(), 0);
  choose("Resolution", 2);
  // The toggle gets a name of its own, so that the tap goes to it and not to the row it was found
  // by.
  client->driver.Get<engine::Toggle>("FullScreen")->object->name = "Switch";
  Tap("Switch");
  // Unlike the quality, which has already changed, the resolution waits for Confirm.
  EXPECT_EQ(client->Of<engine::Screen>().width, 960);
  Tap("Confirm");
  // The first pass checks the running client, the second one after a restart. Each client is
  // prepared with 960 × 540, so a width of 1280 there can only come from the stored options. The
  // Start that ends the second pass provides the client for the checks below.
  for (int32_t start = 0; start < 2; start++) {
    EXPECT_EQ(client->Of<engine::Device>().Quality(), 0);
    EXPECT_EQ(client->Of<engine::Screen>().width, 1280);
    EXPECT_TRUE(client->Of<engine::Screen>().fullScreen);
    Start();
  }
  OpenTab("VideoTab");
  EXPECT_EQ(client->driver.Text("Resolution/Control"), "1280 × 720");
  EXPECT_EQ(client->driver.Get<ItemOption>("FullScreen")->GetOptionValue(), 1);
}

TEST_F(SettingsPage, TheCancelKeyRestoresAndLeadsBackWhereThePlayerCameFrom) {
  for (Page from : {Page::Base, Page::ExitMenu}) {
    if (from == Page::ExitMenu) Send(Message::SetPage, {Page::Battle});
    Send(Message::SetPage, {from});
    OpenTab("SoundTab");
    MoveMusicTo(0);
    // Recording starts after the page was set and the tab opened, so the last SetPage is the one
    // that leaves the settings.
    MessageRecorder messages(StaticType::UI);
    client->driver.Press(engine::Key::Escape);
    client->driver.Wait(0.4);
    EXPECT_EQ(messages.Last(Message::SetPage).Get<Page>(), from);
    EXPECT_NEAR(Decibels("Music"), at80, 0.01);
    OpenTab("SoundTab");
    Tap("Confirm");
    EXPECT_EQ(messages.Last(Message::SetPage).Get<Page>(), from);
  }
}

TEST_F(SettingsPage, OneTabIsSeenAndRowsDoNotPileUp) {
  // Joins the names of the groups in view without a separator. Two visible groups would read like
  // GameVideo, so comparing with one name also proves that the others are hidden.
  const auto seen = [&] {
    std::string names;
    for (SettingGroup* group : client->driver.Find("Groups")->GetAllBelow<SettingGroup>())
      names += group->object->name;
    return names;
  };
  Send(Message::ToSettings);
  EXPECT_EQ(seen(), "Game");
  Tap("Language/Next");
  EXPECT_EQ(client->driver.Text("MouseSensitivity/Title"), "Мышь");
  client->Picture("settings-game");
  for (const std::string tab : {"Video", "Sound", "Game"}) {
    Tap(tab + "Tab");
    EXPECT_EQ(seen(), tab);
  }
  // With the first opening this makes four. The count below includes hidden rows, so rows that
  // were added again on each visit would raise it above six.
  for (int32_t visit = 0; visit < 3; visit++) {
    Send(Message::OptionOk);
    Send(Message::ToSettings);
  }
  EXPECT_EQ(client->driver.Find("Groups")->GetAllBelow<ItemOption>(true).size(), 6u);

  client->Of<engine::Screen>().width = 405;
  client->Of<engine::Screen>().height = 720;
  client->driver.Frame();
  Tap("VideoTab");
  client->Picture("settings-portrait");
  MessageRecorder messages(StaticType::UI);
  // In portrait a tap on the row itself must reach the option: it is announced with OptionSave and
  // its entity counts as changed until OptionRefresh takes the change back.
  Tap("Quality");
  EXPECT_EQ(messages.Last(Message::OptionSave).Get<IItemOption>()->OptionItemType(), OptionType::Quality);
  auto* quality = engine::Resources::Load<OptionEntity>("Entities/Options/Quality");
  EXPECT_TRUE(quality->IsChanged());
  Send(Message::OptionRefresh);
  EXPECT_FALSE(quality->IsChanged());
}

class OptionControls : public UiTest {
 protected:
  // Creates a control the way the options window does, as an ItemOptionElement. The parameters
  // pick its kind and T names the expected class.
  template <class T>
  T* Control(const Params& parameters) {
    return ExtensionMethods::Create<T>(UIItemType::ItemOptionElement, ui->transform, parameters);
  }
};

TEST_F(OptionControls, EachKindHasItsOwnValues) {
  auto* dropdown = Control<ItemOptionDropdown>({std::vector<Value>{"a", 2}, 1, OptionType::Quality});
  // The text shows 37 for 37.9, so the fraction is cut off and not rounded.
  auto* slider = Control<ItemOptionSlider>({-5.0f, 50.0f, 37.9f, OptionType::Gamma});
  auto* toggle = Control<ItemOptionToggle>({true, OptionType::Subtitles});
  auto* text = Control<ItemOptionTextbox>({"Made here", OptionType::About});
  EXPECT_EQ(messages.Count(Message::OptionChanged), 0) << "the first value is no change";
  slider->object->name = "Level";
  EXPECT_EQ(slider->Description(), "[ItemOptionSlider] Level");
  EXPECT_EQ(driver.Text("Level"), "37");

  // The cases run in order on the same controls. The dropdown has two choices and stands at 1: it
  // ignores 2 and -1, where clamping would turn -1 into 0, and cuts 0.7 down to 0. The toggle
  // takes 0.5 as on, and the textbox always reads 0.
  const std::tuple<ItemOptionElement*, float, float> cases[] = {
      {dropdown, 2, 1}, {dropdown, -1, 1}, {dropdown, 0.7f, 0}, {slider, -0.5f, -0.5f},
      {toggle, 0, 0},   {toggle, 0.5f, 1}, {text, 3, 0}};
  for (auto [element, set, read] : cases) {
    element->SetValue(set);
    EXPECT_EQ(element->GetValue(), read) << element->Description() << " " << set;
  }
  EXPECT_EQ(driver.Text("Level"), "0");
  // Only real changes are told: one by the dropdown from 1 to 0, one by the slider and two by the
  // toggle, off and on again. The refused dropdown values and the textbox add nothing.
  EXPECT_EQ(messages.Count(Message::OptionChanged), 4);
  text->OnValueChange();
  EXPECT_EQ(messages.Texts().back(), "OptionChanged 0, About");

  // Has to exist before the call that logs the error. A toggle option without its toggle reports
  // this and still returns 0.
  engine::ExpectedError error("[ItemOptionToggle] Error of Toggle get value! Toggle is null");
  EXPECT_EQ(Make<ItemOptionToggle>("Bare", R"("ItemOptionToggle": {})")->GetValue(), 0);
}

}  // namespace
}  // namespace Morvik
