/*
 * Tests the controls of the UI, each in a window that the test makes from a piece of JSON. A test
 * acts through the driver or calls a widget directly, then checks the widgets, the saved records
 * and the messages that the UI service passed on. The recorder of the fixture gathers these from
 * the start of a test, so counts add up until it is cleared.
 */
#include <gmock/gmock.h>

#include <string>

#include "data/saves/SaveInt.h"
#include "data/saves/Saves.h"
#include "data/values/DataBool.h"
#include "engine/device/Device.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundSource.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Slider.h"
#include "engine/ui/widgets/Toggle.h"
#include "tests/ui/UiTest.h"
#include "ui/controls/ToggleContainer.h"

namespace Morvik {

namespace {

using testing::ElementsAre;

class ControlsTest : public UiTest {};

TEST_F(ControlsTest, ASwitchOfThreeWidgetsShowsTheRecord) {
  Make(
      "Switch",
      R"("UIToggle": {"button": "Button", "toggle": "Toggle", "slider": "Slider", "targetTextContainer": "Words", "message": "Zoom"},
      "children": {"Button": {"Image": {}, "Button": {}}, "Toggle": {"Toggle": {}}, "Slider": {"Slider": {}}, "Words": {"Label": {"catchesPointer": false}}})");
  auto* record = ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, "bools.settings.sound");
  auto* slider = driver.Get<engine::Slider>("Slider");
  // The record and all widgets must agree after every change, whichever of them it came from.
  const auto expectAll = [&](bool on) {
    EXPECT_EQ(record->Value(), on);
    EXPECT_EQ(driver.Get<engine::Toggle>("Toggle")->Value(), on);
    EXPECT_EQ(slider->Value(), on ? 1 : 0);
    EXPECT_EQ(driver.Text("Words"), on ? "On" : "Off");
  };
  expectAll(true);
  for (bool on : {false, true}) {
    driver.Click("Button");
    expectAll(on);
  }
  EXPECT_EQ(messages.Count(Message::Zoom), 2);
  // The slider knows only two states: 0.4 falls back to 0 and 0.6 goes on to 1.
  slider->SetValue(0.4f);
  expectAll(false);
  slider->SetValue(0.6f);
  expectAll(true);
  record->Set(false);
  expectAll(false);
  // Two clicks and two moves of the slider make four. Setting the record itself changes the
  // widgets but sends no message.
  EXPECT_EQ(messages.Count(Message::Zoom), 4);
}

TEST_F(ControlsTest, ASliderTellsEverybodyItsValue) {
  Make("Height", R"("Slider": {}, "UISlider": {"slider": ".", "message": "ZoomPercent"})");
  driver.Get<engine::Slider>("Height")->SetValue(0.4f);
  EXPECT_THAT(messages.Texts(), ElementsAre("ZoomPercent 0.4"));
}

TEST_F(ControlsTest, AContainerChoosesTheLastToggleForTooLargeASavedNumber) {
  // Only 0 to 2 are valid with three toggles, so the saved 7 has to become 2.
  Saves::Set(New<SaveInt>(SaveKey::ItemOption, 7));
  const std::string toggle = R"({"Toggle": {"changed": "ToggleReactor.Select"}, "ToggleReactor": {}})";
  auto* choice = Make<ToggleContainer>(
      "Choice",
      R"("ToggleContainer": {"saveKey": "ItemOption", "message": "Zoom"}, "children": {"Option": [)" +
          toggle + "," + toggle + "," + toggle + "]}");
  EXPECT_TRUE(choice->toggles[2]->Value());
  // Read through a new SaveInt, to see that the corrected number was saved and not just shown.
  EXPECT_EQ(New<SaveInt>(SaveKey::ItemOption, 0)->Load().Get<int32_t>(), 2);
  choice->toggles[0]->SetValue(true);
  EXPECT_FALSE(choice->toggles[2]->Value());
  // The correction at the start is announced like a choice.
  EXPECT_THAT(messages.Texts(), ElementsAre("Zoom 2", "Zoom 0"));
}

// Locks the button at 0 s and again through the other button at 0.2 s. It must still be locked at
// 0.4 s and be usable at 0.6 s, for both values of disableInteract.
TEST_F(ControlsTest, ALockThatIsLockedAgainStillOpens) {
  for (std::string kind : {"false", "true"}) {
    Make(
        "Lock" + kind,
        R"("Button": {}, "UIButtonLockClick": {"enableMultiTouch": false, "lockheadButtons": ["Other"], "disableInteract": )" +
            kind + R"(}, "children": {"Other": {"Button": {}}})");
    auto* button = driver.Get<engine::Button>("Lock" + kind);
    // Asks for both flags, so that one check serves whichever of them the lock uses.
    const auto isUsable = [&] { return button->IsEnabled() && button->interactable; };
    button->clicked();
    driver.Wait(0.2);
    driver.Get<engine::Button>("Lock" + kind + "/Other")->clicked();
    driver.Wait(0.2);
    EXPECT_FALSE(isUsable());
    driver.Wait(0.2);
    EXPECT_TRUE(isUsable());

    // Hiding the button must end its lock at once, with no time passing; otherwise it could come
    // back locked.
    button->clicked();
    button->object->SetActive(false);
    EXPECT_TRUE(isUsable());
  }
}

TEST_F(ControlsTest, AButtonClicksUnlessItNamesAnotherSound) {
  for (const auto& [settings, sound] :
       {std::pair{"{}", "Click"}, {R"({"soundOnButtonClick": "Chime"})", "Chime"}}) {
    Make(sound, std::string(R"("Button": {}, "UIButtonClickSound": )") + settings);
    driver.Get<engine::Button>(sound)->clicked();
    std::vector<std::string> heard;
    for (engine::SoundSource* source : client.scenes.All<engine::SoundSource>()) {
      if (source->IsPlaying()) heard.push_back(source->Clip()->name);
    }
    EXPECT_THAT(heard, ElementsAre(sound));
    // Lets the sound end, or the next round would hear it as well.
    driver.Wait(2);
  }
}

// Two components on one button could each play a click. Whatever the action is, only one may be
// heard.
TEST_F(ControlsTest, AButtonWithAnActionClicksOnce) {
  ui->Reaction(Message::RequestPage, {Page::Shop});
  for (const std::string action : {R"("UIButtonBase": {})", R"("UIButtonBase": {"soundOnButtonClick": -1})",
                                   R"("UIButtonSetPage": {"page": "Shop"})"}) {
    auto* button = Make<engine::Button>("Act", R"("Button": {}, "UIButtonClickSound": {}, )" + action);
    button->clicked();
    int64_t clicks = 0;
    for (int64_t frame = 0, before = 0; frame < 20; frame++) {
      const int64_t playing = std::ranges::count_if(client.scenes.All<engine::SoundSource>(),
                                                    [](auto* source) { return source->IsPlaying(); });
      // Adds up only the rises in the number of playing sources: 0, 1, 1, 0 counts as one click.
      // Twenty frames are watched so that a second sound which starts late is counted too.
      clicks += std::max(playing - std::exchange(before, playing), int64_t{0});
      driver.Frame();
    }
    EXPECT_EQ(clicks, 1) << action;
  }
}

TEST_F(ControlsTest, AMessageButtonComesAndGoes) {
  Make(
      "Go",
      R"("Image": {}, "Button": {}, "UIButton": {"messageOnClick": "Zoom", "messagesToShow": ["Hit", "Axis"], "messagesToHide": ["Axis"]})");
  // Axis is in both lists, and hiding wins.
  ui->Reaction(Message::Axis, {});
  EXPECT_FALSE(driver.IsActive("Go"));
  ui->Reaction(Message::Hit, {});
  Tap("Go");
  EXPECT_EQ(messages.Count(Message::Zoom), 1);
  // The click itself hides the button, though Zoom is not among its messagesToHide.
  EXPECT_FALSE(driver.IsActive("Go"));
}

TEST_F(ControlsTest, AKeyActsWithoutThePress) {
  Make("Privacy", R"("Button": {}, "UIButtonURL": {"key": "Cancel", "url": "https://example.com/a"})");
  driver.Press(engine::Key::Escape);
  // Escape arrives as Cancel, and the address must be opened exactly once.
  EXPECT_THAT(client.Of<engine::Device>().OpenedAddresses(), ElementsAre("https://example.com/a"));
}

// An Input service that does nothing of its own, so that the recorder hears just what the button
// sends.
class InputOfTheTest : public StaticBehaviour {
  Morvik::StaticType StaticType() override { return StaticType::Input; }
};

TEST_F(ControlsTest, AnInputButtonIsHeardLikeAKey) {
  MessageRecorder input(ui->object->Add<InputOfTheTest>());
  Make("Jump", R"("Image": {}, "Button": {}, "UIButtonInput": {"buttonKey": "Cancel"})");
  driver.Press("Jump");
  driver.Frame();
  driver.Release();
  // Down comes once, Press repeats while the finger stays, and Up ends it, as with a key.
  EXPECT_THAT(input.Texts(), ElementsAre("Button Cancel, Down", "Button Cancel, Press",
                                         "Button Cancel, Press", "Button Cancel, Up"));

  // One that is hidden under the finger is let go, and stays so when it comes back.
  driver.Press("Jump");
  // Drops the Down of this second touch, so that what remains comes from the hiding. Neither the
  // release nor the return of the button may add to the one Up.
  input.Clear();
  driver.Find("Jump")->SetActive(false);
  driver.Release();
  driver.Find("Jump")->SetActive(true);
  driver.Frame();
  EXPECT_THAT(input.Texts(), ElementsAre("Button Cancel, Up"));
}

}  // namespace

}  // namespace Morvik
