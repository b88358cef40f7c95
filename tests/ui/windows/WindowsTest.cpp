/*
 * Checks how windows, panels and tabs open and close when pages are requested, Escape or a button
 * is pressed, or a delayed close falls due. The tests build their objects from JSON text, act
 * through requests, reactions and the driver, then compare active objects, the current page and
 * the order of messages. Waits are set against fades of 0.2 seconds: 0.1 lands in the middle of
 * one and 0.3 beyond its end. Tests of WindowsInEachMode run once for each superposition, and the
 * last one mixes random steps and looks for anything left over.
 */
#include <gmock/gmock.h>

#include <functional>
#include <random>
#include <string>
#include <vector>

#include "engine/ui/canvas/Group.h"
#include "engine/ui/widgets/Button.h"
#include "tests/support/Census.h"
#include "tests/support/RunLength.h"
#include "tests/ui/UiTest.h"
#include "ui/pages/WindowRequestType.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/PanelBase.h"
#include "ui/windows/PanelTabs.h"
#include "ui/windows/UTWindow.h"

namespace Morvik {

namespace {

using engine::Key;
using testing::ElementsAre;

// Fades in and out in 0.2 seconds.
std::string FadingView(const std::string& mode, const std::string& furtherSets = "") {
  // Starts at alpha 0, which Open raises to 1 and Close lowers again. The further sets are pasted
  // into the same array, so they must begin with a comma unless they are empty.
  return R"("Image": {}, "Group": {"alpha": 0}, "UTView": {"superposition": ")" + mode + R"(", "sets": [
      ["Open", [["Alpha", "Entire", {"x": 1}, 0.2]]], ["Close", [["Alpha", "Entire", {"x": 0}, 0.2]]])" +
         furtherSets + "]}";
}

class WindowsTest : public UiTest {};
class WindowsInEachMode : public UiTest, public testing::WithParamInterface<std::string> {
 protected:
  // Without the log lines of each request, which the console would keep.
  WindowsInEachMode() : UiTest({.release = true}) {}
};
// The mode becomes part of the test's name, for which GoogleTest takes only letters, digits and
// underscores.
INSTANTIATE_TEST_SUITE_P(, WindowsInEachMode, testing::Values("Stack", "Merge", "Break"),
                         [](const auto& info) { return info.param; });

TEST_F(WindowsTest, OpenAndCloseWithTheirPages) {
  auto* result = Make<Window>("Result", R"("Window": {"type": "Result", "pages": ["Result", "Fail"]})");
  Make("Shop", R"("Window": {"pages": ["Shop"]})");
  // Both windows hide when they are made, but only the one with a type shows up in the messages.
  EXPECT_THAT(messages.Texts(), ElementsAre("WindowClosed Result, Result"));

  Request({Page::Result, Page::Levels});
  EXPECT_EQ(result->pageOnClose, Page::Levels);
  Request({Page::Fail});
  // A request without a second page puts the way back to Base again and doesn't keep Levels from
  // the request before.
  EXPECT_EQ(result->pageOnClose, Page::Base);
  // Fail is among the pages of the same window, so the second request found it open and didn't
  // open it again.
  EXPECT_EQ(messages.Count(Message::WindowOpened), 1);
  driver.Press(Key::Escape);  // Fail is not its own page
  // OnlyShow leaves Result open, although Shop is not one of its pages.
  Request({Page::Shop, WindowRequestType::OnlyShow});
  EXPECT_TRUE(driver.IsActive("Result") && driver.IsActive("Shop"));

  ui->Reaction(Message::Back, {Page::Result});
  EXPECT_EQ(ui->CurrentPage(), Page::Base);
  EXPECT_FALSE(driver.IsActive("Result") || driver.IsActive("Shop"));
}

TEST_F(WindowsTest, OneEscapeGoesBackOnePage) {
  Make("Info", R"("Window": {"pages": ["UnitInfo"], "pageOnClose": "Shop"})");
  Make("Shop", R"("Window": {"pages": ["Shop", "UnitInfo"]})");
  // Both windows are open on this page when Escape comes. Info leads to Shop, which is the other
  // window's page too; if that window also took the same press, the way would go on to Base.
  Request({Page::UnitInfo});
  driver.Press(Key::Escape);
  EXPECT_EQ(ui->CurrentPage(), Page::Shop);
}

// The garage opens the shop, whose purchase leads back to it.
TEST_F(WindowsTest, TheWayBackOutlastsWindowsThatLeadBackHere) {
  Make("Garage", R"("Window": {"pages": ["Equipment"]})");
  Make("Shop", R"("Window": {"pages": ["Shop"], "keepsWayBack": true})");
  Make("Bought", R"("Window": {"pages": ["PurchaseBought"]})");
  Request({Page::Equipment});
  Request({Page::Shop, Page::Equipment});
  // Each Escape here requests Shop without a way back, which would normally reset it to Base. With
  // keepsWayBack, Equipment has to survive that, and more than once.
  for (int32_t purchase = 0; purchase < 2; purchase++) {
    Request({Page::PurchaseBought, Page::Shop});
    driver.Press(Key::Escape);
    EXPECT_EQ(ui->CurrentPage(), Page::Shop);
  }
  driver.Press(Key::Escape);
  EXPECT_EQ(ui->CurrentPage(), Page::Equipment);

  // The kept way back was used up by the last Escape, so a fresh visit gets the default.
  Request({Page::Shop});  // by itself, later
  driver.Press(Key::Escape);
  EXPECT_EQ(ui->CurrentPage(), Page::Base);
}

TEST_F(WindowsTest, CloseLateOrOnlyHide) {
  auto* shop = Make<Window>("Shop", R"("Window": {"pages": ["Shop"], "pageOnClose": "None"})");
  Request({Page::Shop});
  driver.Press(Key::Escape);
  shop->Close(0.1f);
  // The second call replaces the first: otherwise the window would be gone after 0.1 seconds and
  // not still be there at 0.4. With None as its page on close it hides, but the current page stays
  // Shop.
  shop->Close(0.5f);
  driver.Wait(0.4);
  EXPECT_TRUE(driver.IsActive("Shop"));
  driver.Wait(0.2);
  EXPECT_FALSE(driver.IsActive("Shop"));
  EXPECT_EQ(ui->CurrentPage(), Page::Shop);
}

TEST_F(WindowsTest, OneThatClosesInTheFrameInWhichItOpenedIsNeverSeen) {
  Make("Shop", R"("template": "UI/Windows/Dialog",
       "Window": {"pages": ["Shop"], "animator": ".", "canvasGroup": "."})");
  for (const bool isSeen : {false, true, false}) {
    Request({Page::Shop});
    if (isSeen) driver.Wait(0.5);
    Request({Page::Base});
    // Without a frame between the two requests the window is gone at once. After half a second on
    // screen it is still active here, because its closing has to play first.
    EXPECT_EQ(driver.IsActive("Shop"), isSeen);
    driver.Wait(0.5);
    EXPECT_FALSE(driver.IsActive("Shop"));
  }
}

TEST_F(WindowsTest, ALateCloseIsOffOnceThePlayerHasLeftThePage) {
  auto* notice = Make<Window>(
      "Notice", FadingView("Stack") + R"(, "UTWindow": {"pages": ["UpdateInfo"], "utView": "."})");
  driver.Wait(0.3);
  Request({Page::UpdateInfo});
  notice->Close(0.5f);
  driver.Wait(0.4);
  // The close is due at 0.5 and this request comes at 0.4, so 0.1 seconds of the fade have passed
  // by then. A timer that still counted would lead the player away from Shop.
  Request({Page::Shop});
  driver.Wait(0.5);  // it falls due while the notice fades out
  EXPECT_EQ(ui->CurrentPage(), Page::Shop);
}

TEST_P(WindowsInEachMode, HideWhenTheirViewHasClosedUnlessReopened) {
  Make("Shop",
       FadingView(GetParam()) + R"(, "UTWindow": {"type": "Menu", "pages": ["Shop"], "utView": "."})");
  driver.Wait(0.3);
  Request({Page::Shop});
  driver.Wait(0.3);
  messages.Clear();
  Request({Page::Daily});
  driver.Wait(0.1);
  // Comes halfway through the fade out. The end of the closing that was cut short must not hide
  // the window afterwards, nor leave it half transparent.
  Request({Page::Shop});
  driver.Wait(0.3);
  EXPECT_TRUE(driver.IsActive("Shop"));
  EXPECT_EQ(driver.Alpha("Shop"), 1);

  Request({Page::Daily});
  driver.Wait(0.1);
  // The messages were cleared before the first closing, so this also shows that the interrupted
  // one was never reported.
  EXPECT_EQ(messages.Count(Message::WindowClosed), 0);
  driver.Wait(0.2);
  EXPECT_FALSE(driver.IsActive("Shop"));
  EXPECT_EQ(messages.Count(Message::WindowClosed), 1);
}

TEST_F(WindowsTest, AGuardedOneIsNotAnsweredByAFingerThatWasTappingBelow) {
  Make("Rate", R"("Window": {"pages": ["RateUs"]}, "children": {"Plate": {"TapGuard": {"time": 0.5},
          "children": {"Ok": {"Image": {}, "Button": {}}}}})");
  int32_t answers = 0;
  driver.Get<engine::Button>("Rate/Plate/Ok")->clicked.Add(ui, [&] { answers++; });
  // The second round shows that the guard starts its half second again at each opening.
  for (int32_t opened = 0; opened < 2; opened++) {
    answers = 0;
    Request({Page::RateUs});
    driver.Click("Rate/Plate/Ok");
    EXPECT_EQ(answers, 0);
    driver.Wait(0.5);
    driver.Click("Rate/Plate/Ok");
    EXPECT_EQ(answers, 1);
    Request({Page::Base});
  }
}

TEST_F(WindowsTest, OneThatClosesTakesNoMoreClicks) {
  auto* shop = Make<Window>("Shop", FadingView("Stack") + R"(, "UTWindow": {"pages": ["Shop"], "utView": "."},
          "children": {"Buy": {"Image": {}, "Button": {}}})");
  int32_t bought = 0;
  // The first action closes the window, yet the second one on the same button must still run: 1 +
  // 10 = 11. Every gap is shorter than the fade, so the second click meets a window that is
  // closing; if it counted, the sum would be higher.
  UTExtensions::SafeSetPress(driver.Get<engine::Button>("Shop/Buy"), shop, [&] {
    bought++;
    Request({Page::Base});
  });
  UTExtensions::SafeSetPress(driver.Get<engine::Button>("Shop/Buy"), shop, [&] { bought += 10; });
  driver.Wait(0.3);
  for (double gap : {0.0, 0.04, 0.1, 0.15}) {
    Request({Page::Shop});
    driver.Wait(0.3);
    bought = 0;
    driver.Click("Shop/Buy");
    driver.Wait(gap);
    driver.Click("Shop/Buy");
    driver.Wait(0.4);
    EXPECT_EQ(bought, 11) << gap;
  }
}

TEST_F(WindowsTest, AButtonDoesNothingOnceEscapeHasClosedItsPage) {
  const std::string buy = R"(, "children": {"Buy": {"Image": {}, "Button": {}}})";
  Make("Shop", R"("Window": {"pages": ["Shop"]})" + buy);
  Make("Fading", FadingView("Stack") + R"(, "UTWindow": {"pages": ["Daily"], "utView": "."})" + buy);
  auto* map = Make<PanelBase>(
      "Map", FadingView("Stack") + R"(, "PanelBase": {"panelType": "Map", "viewPanel": "."})" + buy);
  int32_t bought = 0;
  for (const char* button : {"Shop/Buy", "Fading/Buy", "Map/Buy"})
    UTExtensions::SafeSetPress(driver.Get<engine::Button>(button), ui, [&] { bought++; });
  driver.Wait(0.3);
  const std::pair<std::string, std::function<void()>> places[] = {{"Shop", [&] { Request({Page::Shop}); }},
                                                                  {"Fading", [&] { Request({Page::Daily}); }},
                                                                  {"Map", [&] { map->Show(true); }}};
  for (const auto& [name, open] : places) {
    for (bool isLeft : {true, false}) {
      open();
      driver.Wait(0.3);
      bought = 0;
      driver.Click(name + "/Buy");
      // The action has not run yet when the click returns, which leaves Escape time to cancel it.
      // The round without Escape shows that the same click does count otherwise.
      if (isLeft) driver.Press(Key::Escape);
      driver.Wait(0.5);
      EXPECT_EQ(bought, isLeft ? 0 : 1) << name;
    }
    // The second round left its place open; close it so that the next one starts from Base.
    driver.Press(Key::Escape);
    driver.Wait(0.5);
  }
}

TEST_F(WindowsTest, AViewWindowWithoutACloseSetHidesAtOnceAndSurvivesBeingSwitchedOff) {
  engine::SceneObject* shop = Make("Shop", R"("UTView": {}, "UTWindow": {"pages": ["Shop"], "utView": "."})");
  EXPECT_FALSE(shop->IsActive());
  Request({Page::Shop});
  // Switched off from outside while Shop is still the current page, so the next request is for the
  // same page and must show the window all the same.
  shop->SetActive(false);
  Request({Page::Shop});
  EXPECT_TRUE(shop->IsActive());
}

TEST_F(WindowsTest, ItemsBelowAWindowOpenBeforeIt) {
  Make(
      "Shop",
      R"("Window": {"type": "Menu", "pages": ["Shop"]}, "children": {"Item": {"UTView": {}, "UTItem": {"utView": "."}}})");
  // Turns the end of the item's animation into a message, so that its place among the window's own
  // messages can be compared.
  driver.Get<UTView>("Item")->OnAnimationCompleted.Add(
      ui, [&](UTView*, UIAnimationEvent event) { ui->Event(Message::Zoom, {event}); });
  messages.Clear();
  ui->Event(Message::SetPage, {Page::Shop});
  EXPECT_THAT(messages.Texts(), ElementsAre("SetPage Shop", "Zoom Open", "WindowOpened Menu"));
}

TEST_P(WindowsInEachMode, PanelsThatAreReopenedWhileTheyCloseStay) {
  auto* map = Make<PanelBase>(
      "Map", FadingView(GetParam()) + R"(, "PanelBase": {"panelType": "Map", "viewPanel": "."})");
  // First reopened with no wait after the closing began, then in the middle of the fade.
  for (double closingFor : {0.0, 0.1}) {
    ui->Reaction(Message::ShowPanel, {PanelType::Map});
    driver.Wait(0.3);
    map->Show(false);
    if (closingFor > 0) driver.Wait(closingFor);
    ui->Reaction(Message::ShowPanel, {PanelType::Map});
    driver.Wait(0.5);
    EXPECT_TRUE(driver.IsActive("Map"));
    EXPECT_EQ(driver.Alpha("Map"), 1);
    EXPECT_EQ(ui->CurrentPanel(), PanelType::Map);
  }
  ui->Reaction(Message::ShowPanel, {PanelType::None});
  driver.Wait(0.3);
  EXPECT_FALSE(driver.IsActive("Map"));
}

TEST_F(WindowsTest, EscapeClosesAPanelAndThePageBelowIt) {
  Make("Shop", R"("Window": {"pages": ["Shop"]})");
  Make("Map", R"("PanelBase": {"panelType": "Map"})");
  Request({Page::Shop});
  ui->Reaction(Message::ShowPanel, {PanelType::Map});
  messages.Clear();
  driver.Press(Key::Escape);
  driver.Frame();
  // Both the order and the number of messages are fixed here: the page changes before the panel
  // reports that it is hidden, and ClosePanel comes exactly twice.
  EXPECT_THAT(messages.Texts(), ElementsAre("RequestPage Base", "SetPage Base", "PanelHidden Map",
                                            "ClosePanel Map", "ClosePanel Map"));
}

TEST_F(WindowsTest, TabsShowTheirPageAndTheDefaultAtEachOpening) {
  engine::SceneObject* panel = Make("Panel", R"("PanelTabs": {"defaultTabID": "b", "tabNavigator": {"tabs": [
      {"id": "a", "buttonSelector": "TabA", "pagePlace": "A", "sendEvent": true, "tabItemID": "first"}, {"id": "b", "pagePlace": "B"}]}},
      "children": {"TabA": {"Image": {}, "Button": {}}, "A": {}, "B": {}})");
  EXPECT_TRUE(driver.IsActive("B") && !driver.IsActive("A"));
  messages.Clear();
  driver.Click("TabA");
  EXPECT_TRUE(driver.IsActive("A") && !driver.IsActive("B"));
  // The message carries the tabItemID and not the id of the tab, and is expected twice for one
  // click.
  EXPECT_THAT(messages.Texts(), ElementsAre("ShowTab first", "ShowTab first"));
  panel->SetActive(false);
  panel->SetActive(true);
  EXPECT_TRUE(driver.IsActive("B") && !driver.IsActive("A"));
}

TEST_P(WindowsInEachMode, AreNeverStuck) {
  const std::vector<Page> pages = {Page::Shop, Page::Daily, Page::Levels, Page::Settings};
  // One of each: nothing more, a cycle while it is open, sets without tweens, a set that is switched off.
  const std::string sets[] = {
      "", R"(, {"evnt": "Hold", "cyclic": true, "items": [["Spin", "Entire", {"z": 1}, 0.1]]})",
      R"(, ["Hold", [["Scale", "Entire", {"x": 1, "y": 1}]]], ["Actuate", [["Alpha", "Entire"]]])",
      R"(, {"evnt": "Actuate", "enabled": false})"};
  ui->soundEscClick = nullptr;  // the pool of sounds would keep its largest size
  std::vector<Window*> windows;
  std::vector<engine::Button*> buttons;
  // Window i gets sets[i], so there must be as many sets as pages. Each Next button leads to the
  // following page, and that of Settings, the last, wraps round to Shop.
  for (size_t i = 0; i < pages.size(); i++) {
    const std::string name = engine::ToText(pages[i]), next = engine::ToText(pages[(i + 1) % pages.size()]);
    windows.push_back(Make<Window>(name, FadingView(GetParam(), sets[i]) + R"(, "UTWindow": {"pages": [")" +
                                             name + R"("], "utView": ".", "closeWindowButton": "Close"},
        "children": {"Close": {"Button": {}}, "Next": {"Button": {}, "UIButtonSetPage": {"sendLastPage": true, "soundOnButtonClick": -1, "page": ")" +
                                             next + "\"}}}"));
    for (auto* button : windows.back()->object->GetAllBelow<engine::Button>(true)) buttons.push_back(button);
  }
  auto* panel = Make<PanelBase>(
      "Map",
      FadingView(GetParam(), sets[1]) +
          R"(, "Button": {}, "PanelBase": {"panelType": "Map", "viewPanel": ".", "buttonClose": "."})");
  buttons.push_back(panel->buttonClose);

  const auto expectOnly = [&](Page page) {
    for (Window* window : windows) {
      // Holds only after the fades are over: a window that is still closing is active without
      // matching the page.
      EXPECT_EQ(window->object->IsActive(), window->CheckPage(page)) << window->object->name;
      if (window->CheckPage(page)) {
        EXPECT_EQ(window->object->Get<engine::Group>()->alpha, 1) << window->object->name;
      }
    }
  };
  const auto closeEach = [&] {
    for (Page page : pages) {
      Request({page});
      ui->Reaction(Message::ShowPanel, {PanelType::Map});
      driver.Wait(0.6);
      expectOnly(page);
      driver.Press(Key::Escape);
      driver.Wait(0.6);
      expectOnly(Page::Base);
      EXPECT_FALSE(panel->object->IsActive());
    }
  };
  // A full round comes before the first census, so that whatever is made once and kept is already
  // counted in it.
  closeEach();
  const engine::Census before = engine::Census::Take();

  std::mt19937 random(7);
  for (int step = 0; step < engine::RunLength(1000, 10'000); step++) {
    // Drawn in each step, even if the step doesn't use it. The fixed seed then gives the same
    // sequence of choices in each run.
    engine::Button* button = buttons[random() % buttons.size()];
    switch (random() % 6) {
      case 0:
        Request({pages[random() % pages.size()]});
        break;
      case 1:
        Request({Page::Base});
        break;
      case 2:
        ui->Reaction(Message::ShowPanel, {PanelType::Map});
        break;
      case 3:
        driver.Press(Key::Escape);
        break;
      default:
        // Cases 4 and 5 both land here. The event is raised directly and not through a click, so
        // buttons that are off have to be skipped by hand.
        if (button->IsOn()) button->clicked();
    }
    // Between 0 and 7 frames, so steps often follow each other within one frame or in the middle
    // of a fade.
    for (auto frames = random() % 8; frames > 0; frames--) driver.Frame();
    // Every fiftieth step lets the animations finish and compares the windows with the current
    // page, so a stuck one is noticed near the step that caused it.
    if (step % 50 == 49) {
      driver.Wait(1);
      expectOnly(ui->CurrentPage());
    }
  }
  driver.Wait(1);
  closeEach();
  EXPECT_EQ(engine::Census::Take(), before);
}

}  // namespace

}  // namespace Morvik
