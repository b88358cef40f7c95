/*
 * Operates the widgets through a Driver that clicks, drags and types as a player would, then reads
 * what the page shows: texts, fills, positions, active objects. Most tests share a fixture that
 * loads the Widgets scene, where buttons and sliders are already wired to labels such as Answer
 * and Meter; the last few build their own objects in code. Input takes effect in frames, so tests
 * that watch an animation or a held key step the client themselves. Tests of events collect the
 * calls in a local list, which shows both their order and that no needless ones were made.
 */
#include <gmock/gmock.h>

#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/Focus.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/Label.h"
#include "engine/ui/canvas/Pointers.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/layout/Row.h"
#include "engine/ui/layout/SizeFitter.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Dropdown.h"
#include "engine/ui/widgets/ScrollPages.h"
#include "engine/ui/widgets/ScrollView.h"
#include "engine/ui/widgets/Slider.h"
#include "engine/ui/widgets/Stick.h"
#include "engine/ui/widgets/TextInput.h"
#include "engine/ui/widgets/Toggle.h"
#include "engine/ui/widgets/ToggleGroup.h"
#include "tests/support/Driver.h"

namespace engine {
namespace {

using testing::ElementsAre;

// The page that holds every widget, operated as by a player.
class WidgetsTest : public testing::Test {
 protected:
  // The log recorder already exists when the scene loads, so a complaint made during loading or in
  // the first frame fails the test at hand.
  WidgetsTest() {
    client.scenes.Load("Widgets");
    client.Frame(0.02);
    EXPECT_THAT(log.Texts(), ElementsAre());
  }

  Client client;
  LogRecorder log;
  // Declared after the client it refers to, so it is also destroyed before it.
  Driver driver{client};
};

TEST_F(WidgetsTest, LiesOnTheScreenInEveryFormat) {
  for (auto [width, height] : {std::pair{1080, 1920}, {540, 960}, {1920, 1080}, {960, 540}}) {
    client.Of<Screen>().width = width;
    client.Of<Screen>().height = height;
    client.Frame(0.02);
    // Four tiles of 231 x 224 units with gaps of 20, in the middle and 24 above the lower edge.
    const float scale = client.scenes.First<Canvas>()->ScaleFactor();
    // The tiles stand 231 + 20 = 251 units apart, so the centre of the first is 1.5 * 251 = 376.5
    // left of the middle. Its height is 24 + 224 / 2 = 136.
    EXPECT_NEAR(driver.Position("Shop").x, static_cast<float>(width) / 2 - 376.5f * scale, 0.1f);
    EXPECT_NEAR(driver.Position("Shop").y, 136 * scale, 0.1f);
    EXPECT_NEAR(driver.Position("Friends").x - driver.Position("Shop").x, 251 * scale, 0.1f);
    EXPECT_LT(driver.Position("Settings").y, static_cast<float>(height) - 58 * scale);
  }
}

TEST_F(WidgetsTest, ButtonsTakeClicks) {
  driver.Click("Press");
  EXPECT_EQ(driver.Text("Answer"), "Collected");
  driver.Click("Locked");
  EXPECT_EQ(driver.Text("Answer"), "Collected");
  driver.Get<Button>("Press")->SetEnabled(false);
  // Buy changes the answer first; otherwise a disabled Press couldn't be told from one that writes
  // Collected again.
  driver.Click("Buy");
  driver.Click("Press");
  EXPECT_EQ(driver.Text("Answer"), "Bought");
  driver.Click("Close");
  EXPECT_FALSE(driver.IsActive("Present"));
  driver.Click("ToImages");
  // Here the driver itself refuses the click by throwing, whereas the click on Locked went through
  // and did nothing. Faded can still be seen, at an alpha of 0.4.
  EXPECT_THROW(driver.Click("Faded"), std::runtime_error);
  EXPECT_FLOAT_EQ(driver.Alpha("Faded"), 0.4f);
}

TEST_F(WidgetsTest, ButtonsShowWhatIsDoneToThem) {
  auto* button = driver.Get<Button>("Press");
  auto* image = driver.Get<Image>("Press");
  auto* shade = driver.Get<Image>("Press/Shade");
  const Vector2 caption = driver.Position("Press/Caption");
  EXPECT_FALSE(shade->IsEnabled());

  // The shade tells the states apart by its colour: white under the mouse, black while pressed,
  // reddish when a press is refused.
  client.Of<Input>().MoveMouse(driver.Position("Press"));
  driver.Frame();
  EXPECT_TRUE(shade->IsEnabled());
  EXPECT_EQ(shade->color.r, 1);
  client.Of<Input>().MoveMouse({0, 0});

  driver.Press("Press");
  EXPECT_TRUE(shade->IsEnabled());
  EXPECT_EQ(shade->color.r, 0);
  EXPECT_LT(driver.Position("Press/Caption").y, caption.y);
  driver.MoveTo("Buy");  // here the release would be no click, for either of them
  EXPECT_FALSE(shade->IsEnabled());
  EXPECT_FALSE(driver.Get<Image>("Buy/Shade")->IsEnabled());
  driver.MoveTo("Press");
  // The button doesn't see the release that follows, so going inactive must itself bring the
  // caption back up.
  button->object->SetActive(false);  // while it is pressed
  driver.Release();
  button->object->SetActive(true);
  driver.Frame();
  EXPECT_NEAR(driver.Position("Press/Caption").y, caption.y, 0.01f);

  // A button that isn't interactable still answers a press, with a grey picture and a shade that
  // fades by itself within a second. One that is disabled, further down, shows nothing at all.
  button->interactable = false;
  driver.Press("Press");
  EXPECT_EQ(image->VisibleSprite()->name, "KeyGrey");
  EXPECT_GT(shade->color.r, shade->color.b);
  driver.Wait(1);
  EXPECT_FALSE(shade->IsEnabled());  // although it is still held
  driver.Release();
  button->interactable = true;
  driver.Frame();
  EXPECT_EQ(image->VisibleSprite()->name, "KeyGreen");

  button->SetEnabled(false);
  driver.Press("Press");
  EXPECT_FALSE(shade->IsEnabled()) << "As if something came of it";
  driver.Release();
}

TEST_F(WidgetsTest, ALockedButtonShakesItsHeadOnceAtAPress) {
  driver.Get<Button>("Press")->interactable = false;
  const float place = driver.Position("Press/Caption").x;
  driver.Press("Press");
  // Both bounds start at the resting place, so each passes its limit only if the caption really
  // swings to that side.
  float left = place, right = place;
  for (int32_t i = 0; i < 50; ++i) {
    driver.Frame();
    left = std::min(left, driver.Position("Press/Caption").x);
    right = std::max(right, driver.Position("Press/Caption").x);
  }
  EXPECT_LT(left, place - 1);
  EXPECT_GT(right, place + 1);
  EXPECT_NEAR(driver.Position("Press/Caption").x, place, 0.01f);  // although it is still held

  driver.Release();
  driver.Press("Press");
  driver.Frame();
  // Switched off in the middle of the shaking, the caption must be back in its place at once, as
  // no frame runs before the check.
  driver.Find("Press")->SetActive(false);
  driver.Find("Press")->SetActive(true);
  EXPECT_NEAR(driver.Position("Press/Caption").x, place, 0.01f);
}

TEST_F(WidgetsTest, SmallButtonsReachBeyondTheirPicture) {
  const float scale = client.scenes.First<Canvas>()->ScaleFactor();
  // Hit takes screen pixels, hence the scale. The area that can be touched ends between 50 and 58
  // units above the centre.
  EXPECT_EQ(Pointers::Hit(driver.Position("Gold/Plus") + Vector2{0, 50 * scale}), driver.Find("Gold/Plus"));
  EXPECT_NE(Pointers::Hit(driver.Position("Gold/Plus") + Vector2{0, 58 * scale}), driver.Find("Gold/Plus"));
}

TEST_F(WidgetsTest, LongCaptionsShrink) {
  auto* caption = driver.Get<Label>("Press/Caption");
  EXPECT_EQ(caption->Layout().Runs()[0].size, caption->FontSize());
  // The two limits together say that the text shrinks just as far as it must: it fits, yet fills
  // more than nine tenths of the width.
  caption->SetText("Collect the present of the day");
  EXPECT_LE(caption->Layout().Width(), caption->rectangle->Width());
  EXPECT_GT(caption->Layout().Width(), caption->rectangle->Width() * 0.9f);
  // A size given in markup has to shrink along with the rest, or the second line would stick out.
  caption->SetText("Collect\n<size=40>the present of the day</size>");
  EXPECT_LE(caption->Layout().Width(), caption->rectangle->Width());
  caption->SetText("Collect the present of the day");
  // Nothing fits into 10 units, so the font stops at its least size instead of shrinking towards
  // zero.
  caption->rectangle->SetWidth(10);
  EXPECT_EQ(caption->Layout().Runs()[0].size, caption->LeastFontSize());
}

TEST_F(WidgetsTest, ANameThatCanShrinkNoFurtherIsCutOff) {
  auto* caption = driver.Get<Label>("Press/Caption");
  const std::string name = "Player_1798290738.9842231, the second of his name";
  // Lays the name out with or without markup and counts the glyphs in all runs. The name is plain
  // ASCII, one glyph for each byte, so a count equal to name.size() means that nothing was cut.
  const auto glyphs = [&](bool markup) {
    caption->SetMarkup(markup);
    caption->SetText(name);
    size_t count = 0;
    for (const TextLayout::Run& run : caption->Layout().Runs()) count += run.glyphs.size();
    return count;
  };
  caption->rectangle->SetWidth(200);
  EXPECT_EQ(glyphs(true), name.size()) << "Nobody knows where markup may be cut";
  EXPECT_LT(glyphs(false), 25);
  EXPECT_LE(caption->Layout().Width(), 200);
  EXPECT_GT(caption->Layout().Width(), 170);
  // Cutting concerns the layout alone; the label keeps the whole text, which is why it reappears
  // when there is room again.
  EXPECT_EQ(caption->Text(), name);
  caption->rectangle->SetWidth(2000);
  EXPECT_EQ(glyphs(false), name.size());

  caption->rectangle->SetWidth(200);
  // A text written from right to left is cut to the same width. Markup is still off from the last
  // call of glyphs, and it must be, since texts with markup aren't cut.
  caption->SetText("יונתן בן דוד השני מבית לחם הגלילית");
  EXPECT_LE(caption->Layout().Width(), 200);
  EXPECT_GT(caption->Layout().Width(), 170);
}

TEST_F(WidgetsTest, TogglesExcludeEachOther) {
  driver.Click("ShowGems");
  EXPECT_FALSE(driver.IsActive("Gems"));
  driver.Click("ShowGems");
  EXPECT_TRUE(driver.IsActive("Gems"));

  auto* group = driver.Get<ToggleGroup>("Switches");
  std::vector<std::string> changes;
  for (Toggle* toggle : group->Toggles()) {
    // One list for all toggles of the group, so that the order between them shows: the old one
    // goes off before the new one goes on.
    toggle->changed.Add(toggle, [&changes, toggle](bool on) {
      changes.push_back(toggle->object->name + (on ? " on" : " off"));
    });
  }
  driver.Click("Hard");
  EXPECT_EQ(group->Chosen()->object->name, "Hard");
  driver.Click("Hard");  // one must be on
  EXPECT_THAT(changes, ElementsAre("Easy off", "Hard on"));
  group->allowsNone = true;
  driver.Click("Hard");
  EXPECT_EQ(group->Chosen(), nullptr);

  // Joining turns nothing on; one that is on turns the others off.
  driver.Click("Easy");
  auto* joining = SceneObject::Create<Rectangle>("Joining")->Add<Toggle>();
  joining->SetGroup(group);
  EXPECT_EQ(group->Chosen()->object->name, "Easy");
  // Outside the group it can be turned on without touching Easy; the exclusion has to happen at
  // the moment it joins.
  joining->SetGroup(nullptr);
  joining->SetValue(true);
  joining->SetGroup(group);
  EXPECT_EQ(group->Chosen(), joining);
}

TEST_F(WidgetsTest, SlidersKeepWithinTheirLimits) {
  auto* slider = driver.Get<Slider>("Volume");
  driver.Drag("Volume/Track/Handle", Vector2{1000, 0});
  EXPECT_EQ(slider->Value(), 1);
  EXPECT_EQ(driver.Fill("Meter/Fill"), 1);
  // A press on the track, without a drag, takes the handle to the finger: the middle of the track
  // is 0.5.
  driver.Press("Volume/Track");
  EXPECT_NEAR(driver.Fill("Meter/Fill"), 0.5f, 0.01f);
  driver.Release();

  const float infinity = std::numeric_limits<float>::infinity(), nan = std::nanf("");
  std::vector<float> changes;
  slider->changed.Add(slider, [&](float value) { changes.push_back(value); });
  slider->SetMax(10);
  // Only real changes are told. 2 counts once, infinity is limited to 10, NaN is ignored, the
  // following 10 is no change, and minus infinity ends at 0.
  for (float value : {2.0f, 2.0f, infinity, nan, 10.0f, -infinity}) slider->SetValue(value);
  EXPECT_THAT(changes, ElementsAre(2, 10, 0));
  // Dividing infinity by infinity would give NaN, so a share of 1 needs care. The same goes for 0
  // / 0 below, where the range is empty and the share must be 0.
  slider->SetMax(infinity);
  slider->SetValue(infinity);
  EXPECT_EQ(slider->Share(), 1);
  slider->SetMax(nan);
  slider->SetMax(0);
  EXPECT_EQ(slider->Value(), 0);
  EXPECT_EQ(slider->Share(), 0);
}

TEST_F(WidgetsTest, ListsScroll) {
  driver.Click("ToList");
  auto* list = driver.Get<ScrollView>("List");
  // 1 is the top of the list and 0 its end, so dragging the rows upwards lowers the number.
  EXPECT_EQ(list->VerticalPosition(), 1);
  const float start = driver.Position("List/Rows").y;
  driver.Drag("List", Vector2{0, 60});
  // The first frames of the drag only begin it.
  EXPECT_GT(driver.Position("List/Rows").y, start + 30);
  EXPECT_LT(list->VerticalPosition(), 1);
  driver.Drag("List", Vector2{0, 150});
  driver.Drag("List", Vector2{0, 150});
  EXPECT_EQ(list->VerticalPosition(), 0);
  list->SetVerticalPosition(0.25f);
  EXPECT_FLOAT_EQ(list->VerticalPosition(), 0.25f);
  list->SetVerticalPosition(NAN);  // row 0 of 0
  EXPECT_FLOAT_EQ(list->VerticalPosition(), 0.25f);

  // Scrolls as far as needed to show a row and returns where the list then stands. A row that is
  // already in view must not move it.
  const auto reveal = [&](size_t row) {
    list->Reveal(static_cast<Rectangle*>(list->content->Child(row)));
    return list->VerticalPosition();
  };
  EXPECT_EQ(reveal(0), 1);
  EXPECT_EQ(reveal(1), 1);  // is in view already
  EXPECT_EQ(reveal(list->content->ChildCount() - 1), 0);

  // A list that has become too short for its place stands at its top.
  for (Transform* row : std::vector<Transform*>(list->content->Children())) {
    // The loop runs over a copy because destroying rows changes the children of the content. Two
    // rows are left, too few to fill the list.
    if (list->content->ChildCount() > 2) Scenes::Destroy(row->object);
  }
  client.Frame(0.02);
  EXPECT_EQ(list->VerticalPosition(), 1);
  EXPECT_FLOAT_EQ(list->content->AnchoredPosition().y, 0);
}

TEST_F(WidgetsTest, TextIsTyped) {
  auto* input = driver.Get<TextInput>("Name");
  driver.Type("lost");  // nobody has the focus
  driver.Click("Name");
  EXPECT_TRUE(input->IsFocused());
  driver.Type("Жан");
  driver.Type("ne\n🙂");
  // The line break has become a space. Backspace takes the whole emoji, Left steps before the
  // space, and the second Backspace removes the e, which leaves the n and the space.
  driver.Press(Key::Backspace);
  driver.Press(Key::Left);
  driver.Press(Key::Backspace);
  EXPECT_EQ(input->Text(), "Жанn ");
  EXPECT_EQ(driver.Text("Echo"), "Жанn ");
  EXPECT_FALSE(driver.Get<Graphic>("Name/Placeholder")->IsEnabled());
  driver.Press(Key::End);
  // Five units are there already and seven digits make 12, so the emoji, which needs two, is
  // dropped whole.
  driver.Type("1234567🙂");  // a limit of 12 UTF-16 units: half a character doesn't fit
  EXPECT_EQ(input->Text(), "Жанn 1234567");

  std::vector<std::string> ended;
  input->ended.Add(input, [&](const std::string& text) { ended.push_back(text); });
  // A click elsewhere takes the focus away, and that is what ends the input, once and with the
  // final text.
  driver.Click("Press");
  EXPECT_FALSE(input->IsFocused());
  EXPECT_THAT(ended, ElementsAre("Жанn 1234567"));
}

TEST_F(WidgetsTest, ATextIsSelectedCopiedCutAndPasted) {
  auto* input = driver.Get<TextInput>("Name");
  // Control is held for a frame before the key comes and let go only afterwards, so the input sees
  // the two together.
  const auto withControl = [&](Key key) {
    client.Of<Input>().Press(Key::LeftControl);
    driver.Frame();
    driver.Press(key);
    client.Of<Input>().Release(Key::LeftControl);
    driver.Frame();
  };
  input->SetText("Player_12345");  // as long as the limit
  driver.Click("Name");
  withControl(Key::A);
  EXPECT_TRUE(driver.Get<Graphic>("Name/Text/Selection")->IsEnabled());
  withControl(Key::C);
  driver.Type("Zoe");
  EXPECT_EQ(input->Text(), "Zoe");
  withControl(Key::A);
  // End gives up the selection; without it the exclamation mark would replace the whole text.
  driver.Press(Key::End);
  driver.Type("!");
  EXPECT_EQ(input->Text(), "Zoe!");
  withControl(Key::A);
  // The pasted text is 12 long, as much as the limit allows, so it fits only if the selected text
  // makes way first.
  withControl(Key::V);
  EXPECT_EQ(input->Text(), "Player_12345");
  withControl(Key::A);
  withControl(Key::X);
  EXPECT_EQ(input->Text(), "");

  input->selectsAll = true;
  input->SetText("old");
  // The input still has the focus, and selectsAll acts when the focus is gained, so it has to be
  // lost first.
  driver.Click("Press");
  driver.Click("Name");
  driver.Type("new");
  EXPECT_EQ(input->Text(), "new");
}

TEST_F(WidgetsTest, InputsMayWriteTheirTextBack) {
  auto* input = driver.Get<TextInput>("Name");
  int calls = 0;
  input->changed.Add(input, [&](const std::string& text) {
    calls++;
    std::string clean;
    for (char letter : text) {
      if (letter != ' ') clean += letter;
    }
    // This calls the listener again from within itself. The second call writes the same text,
    // which is no change, and so the chain ends after two calls.
    input->SetText(clean);
  });
  input->SetText("a b c");
  EXPECT_EQ(input->Text(), "abc");
  EXPECT_EQ(calls, 2);
  input->SetText("abc");
  EXPECT_EQ(calls, 2);
}

TEST_F(WidgetsTest, PasswordsAreHidden) {
  auto* input = driver.Get<TextInput>("Name");
  input->secret = true;
  input->SetText("geheim");
  // One dot for each of the six letters; only the label is masked.
  EXPECT_EQ(driver.Text("Name/Text"), "••••••");
}

TEST_F(WidgetsTest, DropdownsOpenAndChoose) {
  auto* dropdown = driver.Get<Dropdown>("Language");
  std::vector<int32_t> changes;
  dropdown->changed.Add(dropdown, [&](int32_t index) { changes.push_back(index); });
  EXPECT_EQ(driver.Text("Language/Caption"), "English");
  driver.Click("Language");
  ASSERT_TRUE(dropdown->IsOpen());
  Transform* options = driver.Find("Language/Options/Rows")->transform;
  EXPECT_EQ(options->ChildCount(), 4);  // with the one that is copied
  // The copies are renamed so that the driver can find one of them. Child 0 is the row they are
  // copied from, so child 2 is the second option, index 1.
  options->Child(2)->object->name = "Russian";
  driver.Click("Russian");
  EXPECT_FALSE(dropdown->IsOpen());
  EXPECT_EQ(driver.Text("Language/Caption"), "Русский");
  driver.Click("Language");
  driver.Click("Press");  // elsewhere
  EXPECT_FALSE(dropdown->IsOpen());

  // Filling the list anew with the same choice is no change.
  dropdown->ClearOptions();
  dropdown->AddOptions({"en", "ru"});
  dropdown->SetIndex(1);
  // There are only two options, so 7 must not get through: the choice stays at 1 and the listener
  // hears nothing, neither now nor when the list was emptied.
  dropdown->SetIndex(7);
  EXPECT_EQ(driver.Text("Language/Caption"), "ru");
  EXPECT_THAT(changes, ElementsAre(1));
}

TEST_F(WidgetsTest, EscapeClosesOnlyAnOpenDropdown) {
  auto& input = client.Of<Input>();
  auto* dropdown = driver.Get<Dropdown>("Language");
  driver.Click("Language");
  // The flag is the state expected before the key, and its opposite tells whether others may see
  // the key. The dropdown is closed after the first press, yet it must hide the repeats and the
  // release too, or one long press would also act on whatever lies behind it.
  for (const bool isOpen : {true, false}) {
    ASSERT_EQ(dropdown->IsOpen(), isOpen);
    for (int i = 0; i < 3; i++) {
      input.Press(Key::Escape);  // which repeats while it is held
      driver.Frame();
      EXPECT_FALSE(dropdown->IsOpen());
      EXPECT_EQ(input.IsHeld(Key::Escape), !isOpen);
    }
    input.Release(Key::Escape);
    driver.Frame();
    EXPECT_EQ(input.WasReleased(Key::Escape), !isOpen);
    driver.Frame();
  }
}

TEST_F(WidgetsTest, ALongDropdownScrollsAndEndsOnTheScreen) {
  auto* dropdown = driver.Get<Dropdown>("Language");
  const Vector2 place = dropdown->list->AnchoredPosition();
  // Twelve are added to the three of the page, so the last index is 14.
  dropdown->AddOptions(std::vector<std::string>(12, "Another"));
  driver.Click("Language");
  EXPECT_EQ(dropdown->list->Size().y, dropdown->tallestList);
  EXPECT_GE(dropdown->list->WorldCorners()[0].y, -0.01f);
  // Looked up anew at each use, since the rows are made afresh whenever the list opens; for the
  // same reason the name is given again below.
  const auto last = [&] { return dropdown->item->Parent()->Children().back()->object; };
  dropdown->item->Parent()->Child(4)->object->name = "Fourth";
  last()->name = "Last";
  driver.Drag("Fourth", Vector2{0, 1200});
  driver.Click("Last");
  EXPECT_EQ(dropdown->Index(), 14);

  driver.Click("Language");  // it opens at the chosen one
  last()->name = "Last";
  // No drag comes before this click, so it succeeds only if the list has opened with the chosen
  // row in view.
  driver.Click("Last");
  EXPECT_FALSE(dropdown->IsOpen());
  // To stay on the screen the open list may have been shifted; closed, it must be back where the
  // page put it, or the shifts would add up.
  EXPECT_LT(dropdown->list->AnchoredPosition().DistanceTo(place), 0.01f);
}

TEST_F(WidgetsTest, ThingsAreDragged) {
  driver.Click("ToImages");
  driver.Click("Coin");
  EXPECT_EQ(driver.Text("News"), "Clicked");
  driver.Drag("Coin", Vector2{0, -30});
  EXPECT_EQ(driver.Text("News"), "Dragged");
  // A drop is also the end of a drag, so Dropped must be the last thing written.
  driver.Drag("Coin", "Target");
  EXPECT_EQ(driver.Text("News"), "Dropped");
}

TEST_F(WidgetsTest, TheStickFollowsOneFinger) {
  const Input& input = client.Of<Input>();
  driver.Click("ToStick");
  const Vector2 home = driver.Position("Stick/Base");
  driver.Press("Stick");
  // A floating stick moves its base under the finger, so the press alone gives no direction.
  EXPECT_LT(driver.Position("Stick/Base").DistanceTo(driver.Position("Stick")), 0.01f);
  EXPECT_EQ(input.Stick(), Vector2());
  driver.MoveBy({60, 0});
  // The knob reaches 120 from the base, so 60 is half of the way.
  EXPECT_NEAR(input.Stick().x, 0.5f, 1e-4f);

  // Another one comes and goes.
  driver.Press("Stick", 1);
  driver.MoveBy({0, -100}, 1);
  driver.Release(1);
  EXPECT_LT(input.Stick().DistanceTo({0.5f, 0}), 1e-4f);

  driver.MoveBy({-360, 400});  // beyond its rectangle
  // The finger is now at 60 - 360 = -300 and 400 from the base, 500 away. The direction is kept
  // and the length limited to 1: -300 / 500 = -0.6 and 400 / 500 = 0.8.
  EXPECT_LT(input.Stick().DistanceTo({-0.6f, 0.8f}), 1e-4f);
  EXPECT_NEAR(driver.Position("Knob").DistanceTo(driver.Position("Stick/Base")), 120, 0.01f);
  driver.Release();
  EXPECT_EQ(input.Stick(), Vector2());
  EXPECT_EQ(driver.Position("Knob"), home);

  // One that stays in its place says something at once; and nobody runs on when it goes.
  driver.Get<Stick>("Stick")->floating = false;
  driver.Press("Stick");
  EXPECT_EQ(driver.Position("Stick/Base"), home);
  EXPECT_GT(input.Stick().x, 0.99f);
  // The finger is still down. The value lives in Input and outlasts the stick, so the stick has to
  // reset it when it goes.
  Scenes::Destroy(driver.Find("Stick"));
  driver.Frame();
  EXPECT_EQ(input.Stick(), Vector2());
  driver.Release();
}

TEST_F(WidgetsTest, TheStickTakesAFingerThatWasThereBefore) {
  const Input& input = client.Of<Input>();
  driver.Click("ToStick");
  SceneObject* stick = driver.Find("Stick");
  driver.Press("Stick");
  driver.MoveBy({60, 0});
  stick->SetActive(false);
  driver.Frame();
  EXPECT_EQ(input.Stick(), Vector2());
  stick->SetActive(true);
  driver.Frame();
  // The stick takes up the held finger where it finds it, so the 60 to the right from before don't
  // count and only the new 60 upwards do.
  driver.MoveBy({0, 60});
  EXPECT_LT(input.Stick().DistanceTo({0, 0.5f}), 1e-4f);
  driver.Release();
  EXPECT_EQ(input.Stick(), Vector2());

  // This one belongs to the button.
  driver.Press("ToStick");
  // The finger went down on the button and merely passes over the stick, which must leave it
  // alone.
  driver.MoveBy(driver.Position("Stick") - driver.Position("ToStick"));
  driver.MoveBy({60, 0});
  EXPECT_EQ(input.Stick(), Vector2());
  driver.Release();
}

TEST_F(WidgetsTest, ALockedMouseClicksNothing) {
  Input& input = client.Of<Input>();
  // The button is put in the middle of the 1080 x 1920 screen, right under the mouse, so that a
  // click that got through would hit it.
  driver.Get<Rectangle>("Press")->SetPosition({540, 960, 0});
  input.MoveMouse({540, 960});
  input.Press(Key::Primary);
  driver.Frame();
  EXPECT_TRUE(driver.Get<Image>("Press/Shade")->IsEnabled());
  input.cursorMode = CursorMode::Locked;
  // This would end the click begun before the lock, and the next two lines are a whole click made
  // during it. Neither may reach the button, and the shade of the first press must go as well.
  input.Release(Key::Primary);
  input.Press(Key::Primary);
  input.Release(Key::Primary);
  driver.Wait(0.1);
  EXPECT_FALSE(driver.Get<Image>("Press/Shade")->IsEnabled());
  EXPECT_NE(driver.Text("Answer"), "Collected");
}

TEST(ScrollPages, RestsOnWholePages) {
  Client client;
  Driver driver(client);
  Transform* canvas = SceneObject::Create<Rectangle>("Canvas")->Add<Canvas>()->transform;
  SceneObject* view = SceneObject::Create<Rectangle>("View", canvas);
  view->Add<Image>();
  static_cast<Rectangle*>(view->transform)->SetSize({300, 100});
  SceneObject* content = SceneObject::Create<Rectangle>("Content", view->transform);
  // Fixed to the left edge, the content grows to the right as the row gains pages, so the first
  // page is the one in view.
  static_cast<Rectangle*>(content->transform)->SetAnchors({0, 0.5f}, {0, 0.5f});
  static_cast<Rectangle*>(content->transform)->SetPivot({0, 0.5f});
  content->Add<Row>();
  content->Add<SizeFitter>()->SetFit(true, false);
  SceneObject* marks = SceneObject::Create<Rectangle>("Marks", canvas);
  auto* group = marks->Add<ToggleGroup>();
  for (int i = 0; i < 3; i++) {
    SceneObject* page = SceneObject::Create<Rectangle>("Page", content->transform);
    static_cast<Rectangle*>(page->transform)->SetSize({300, 100});
    // Each mark is named after its page, which lets the checks compare names with page numbers.
    SceneObject::Create<Rectangle>(std::to_string(i), marks->transform)->Add<Toggle>()->SetGroup(group);
  }
  auto* scroll = view->Add<ScrollView>();
  scroll->content = static_cast<Rectangle*>(content->transform);
  auto* pages = view->Add<ScrollPages>();
  pages->marks = static_cast<Rectangle*>(marks->transform);
  driver.Wait(0.1);
  EXPECT_EQ(group->Chosen()->object->name, "0");

  // 250 of 300 is more than half a page, so the next one is chosen at once and the view glides
  // there afterwards. The middle one of three pages rests at 0.5. Further down, a drag of 60 is
  // too short and the view returns.
  driver.Drag("View", Vector2{-250, 0});
  EXPECT_EQ(pages->Page(), 1);
  EXPECT_EQ(group->Chosen()->object->name, "1");
  driver.Wait(0.3);
  EXPECT_FLOAT_EQ(scroll->HorizontalPosition(), 0.5f);
  driver.Drag("View", Vector2{60, 0});
  driver.Wait(0.3);
  EXPECT_FLOAT_EQ(scroll->HorizontalPosition(), 0.5f);
  // Beyond the end the last page is taken, number 2 of 0 to 2.
  pages->SetPage(7);
  EXPECT_EQ(pages->Page(), 2);
  driver.Wait(0.3);
  EXPECT_FLOAT_EQ(scroll->HorizontalPosition(), 1);
}

TEST(Canvas, TellsWhyNothingShows) {
  Client client;
  LogRecorder log;
  // Created without a Rectangle, the object has a plain transform, which gives the canvas no size.
  // The second object has one and must add no line to the log.
  SceneObject::Create("Hud")->Add<Canvas>();
  EXPECT_EQ(log.Count("Hud has a Canvas but no Rectangle"), 1);
  SceneObject::Create<Rectangle>("Hud")->Add<Canvas>();
  EXPECT_EQ(log.Lines().size(), 1u);
}

TEST(Image, ClampsItsFillAndKnowsItsSize) {
  Client client;
  auto* image = SceneObject::Create<Rectangle>("Image")->Add<Image>();
  // NaN needs a case of its own, since comparing it with both limits would let it pass; it counts
  // as empty.
  for (auto [written, read] : {std::pair{0.5f, 0.5f}, {7.0f, 1.0f}, {-1.0f, 0.0f}, {std::nanf(""), 0.0f}}) {
    image->SetFillAmount(written);
    EXPECT_EQ(image->FillAmount(), read);
  }
  image->SetSprite(Sprite::Create(Texture::Create(30, 20)));
  image->SetOverrideSprite(Sprite::Create(Texture::Create(5, 6)));
  // The override is what is seen, so its 5 x 6 counts before the 30 x 20 of the sprite beneath.
  image->SetNativeSize();
  EXPECT_EQ(image->rectangle->Size(), (Vector2{5, 6}));
  image->SetOverrideSprite(nullptr);
  image->SetNativeSize();
  EXPECT_EQ(image->rectangle->Size(), (Vector2{30, 20}));
}

}  // namespace
}  // namespace engine
