/*
 * Checks small display components in a running UI: a counter, a bar, colour switchers, a rich text
 * outline and pictures that change. The tests build an object from a JSON fragment with Make, then
 * read it through the returned component or find it by name through the driver. What they compare
 * is mostly what appears on the screen, such as text, fill, colour or sprite. Time moves when the
 * driver waits or runs a frame, so the order of calls and waits matters.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <string>
#include <vector>

#include "engine/graphics/Texture.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/RichLabel.h"
#include "media/colors/IColorScheme.h"
#include "tests/ui/UiTest.h"
#include "ui/displays/ColorStateSwitcherBase.h"
#include "ui/displays/CounterAnimator.h"
#include "ui/displays/SliderAnimator.h"

namespace Morvik {

namespace {

class DisplaysTest : public UiTest {};

TEST_F(DisplaysTest, ACounterRunsInStepsAndCallsBackAfterAPause) {
  driver.frameTime = 0.05;
  auto* counter = Make<CounterAnimator>(
      "Coins", R"("Label": {}, "CounterAnimator": {"textCounter": ".", "prefix": "+", "roundPower": 2})");
  int dropped = 0, called = 0;
  counter->InitValue(0);
  // The count to 7 is replaced by the one to 100 before a frame has passed. Its callback goes with
  // it, so dropped stays 0 to the end.
  counter->StartCounter(7, CounterAnimator::fromLast, 0, {counter, [&] { dropped++; }});
  counter->StartCounter(100, CounterAnimator::fromLast, 0, {counter, [&] { called++; }});
  EXPECT_EQ(driver.Text("Coins"), "+0");
  driver.Wait(0.1);
  EXPECT_EQ(driver.Text("Coins"), "+2.5");
  driver.Wait(2.2);
  EXPECT_EQ(driver.Text("Coins"), "+100");
  // The text reaches its end within 2.3 seconds in all, yet the callback is still held back; it
  // comes during the next half second.
  EXPECT_EQ(called, 0);
  driver.Wait(0.5);
  EXPECT_EQ(called, 1);
  EXPECT_EQ(dropped, 0);
}

TEST_F(DisplaysTest, ABarCountsOnlyWithASlider) {
  auto* bar = Make<SliderAnimator>(
      "Bar",
      R"("Image": {"kind": "Filled"}, "Slider": {}, "SliderAnimator": {"iconFill": ".", "slider": "."})");
  bar->StartCounter(0.5f, 1, 0.2f);
  driver.Wait(0.5);
  EXPECT_EQ(bar->Value(), 0.5f);
  EXPECT_FLOAT_EQ(driver.Fill("Bar"), 0.54f);
  // Without a slider the second count changes nothing: Value() gives 0.54, the fill left by the
  // first count, and not the requested 1.
  bar->slider = nullptr;
  bar->StartCounter(1, 0, 0.2f);
  driver.Wait(0.5);
  EXPECT_FLOAT_EQ(bar->Value(), 0.54f);
}

TEST_F(DisplaysTest, SwitchersPaintTheColourOfTheStateOrTheDefault) {
  IColorScheme* scheme = BehaviourBase::ColorScheme();
  for (const auto& [name, graphic, kind, id] :
       {std::tuple{"Dot", "Image", "ImageColorSwitcher", "image-Made1(Clone)"},
        {"Word", "Label", "TextColorSwitcher", "Text-Made2(Clone)"}}) {
    auto* switcher =
        Make<ColorStateSwitcherBase>(name, "\"" + std::string(graphic) + "\": {}, \"" + kind + R"(": {
        "states": [["Selected", {"colorId": "positive"}, 0.5]], "defaultState": {"colorG": {"colorId": "negative"}}})");
    EXPECT_EQ(switcher->ID(), id);
    // Locked has no entry in the list of states, so the default colour is painted.
    switcher->SetState(ObjectState::Locked);
    EXPECT_EQ(driver.Color(name), scheme->Negative());
    switcher->SetState(ObjectState::Selected);
    switcher->useDefaultState = false;
    // With the default turned off, a state without an entry leaves the last colour, here that of
    // Selected: positive with alpha 0.5.
    switcher->SetState(ObjectState::Locked);
    EXPECT_EQ(driver.Color(name), scheme->Positive().WithAlpha(0.5f));
  }
}

TEST_F(DisplaysTest, ARichTextGetsItsOutlineWhenItStarts) {
  auto* cry = Make<engine::RichLabel>(
      "Cry", R"("RichLabel": {}, "RichTextOutlineColor": {"color": [1, 0, 0], "thickness": 0.25})");
  EXPECT_EQ(cry->outlineColor, engine::Color(1, 0, 0, 1));
  EXPECT_EQ(cry->outlineWidth, 0.25f);
}

TEST_F(DisplaysTest, APictureTakesAColourOfTheSchemeEachTimeItIsSwitchedOn) {
  auto* picture =
      Make("Leaf", R"("Image": {}, "ImageColorizer": {"Color": {"colorId": "positive"}, "imageAlpha": 0.5})");
  const engine::Color expected = BehaviourBase::ColorScheme()->Positive().WithAlpha(0.5f);
  EXPECT_EQ(driver.Color("Leaf"), expected);
  // Black is put in by hand, so that the last check passes only if switching the object on paints
  // it again.
  picture->Get<engine::Image>()->color = engine::Color::Black();
  picture->SetActive(false);
  picture->SetActive(true);
  EXPECT_EQ(driver.Color("Leaf"), expected);
}

TEST_F(DisplaysTest, PicturesChangeUnseenAndAllComeBeforeOneRepeats) {
  auto* image = Make<engine::Image>(
      "Show", R"("Image": {}, "ImageRandomSetter": {"timer": [0, 0, 0.1], "delay": [0, 0, 0.1],
      "sprites": ["UI/Icons/Coin", "UI/Icons/Gem", "UI/Icons/Star"]})");
  std::vector<std::string> shown = {image->Sprite()->name};
  float brightest = 0;
  // The limit of 200 frames ends the loop if the pictures stop changing.
  for (int frame = 0; frame < 200 && shown.size() < 3; frame++) {
    driver.Frame();
    brightest = std::max(brightest, image->color.a);
    if (image->Sprite()->name == shown.back()) continue;
    // A sprite may be exchanged only while the image has zero alpha; brightest proves that it
    // became fully visible as well.
    EXPECT_EQ(image->color.a, 0);
    // A picture seen before is added too: Coin, Gem, Coin would end the loop with three names and
    // fail the last check.
    shown.push_back(image->Sprite()->name);
  }
  EXPECT_EQ(brightest, 1);
  EXPECT_THAT(shown, testing::UnorderedElementsAre("Coin", "Gem", "Star"));
}

}  // namespace

}  // namespace Morvik
