/*
 * Plays the taxi game through a test client: the tests click, drag, press keys or send UI
 * messages, let game time run, and then read the current page, the texts and which objects are
 * active. A shared fixture launches the game and adds half a second after its clicks and page
 * requests, so the timings in the tests include that time. A derived fixture launches the release
 * variant, and two tests build their own client because they need a prepared data folder or a
 * window made by hand.
 */
#include <gtest/gtest.h>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/levels/DataLevels.h"
#include "data/values/DataBool.h"
#include "economy/resources/DataResource.h"
#include "engine/animation/Animator.h"
#include "engine/device/Input.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Pointers.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"
#include "projects/traffic/screens/run/WindowFailTraffic.h"
#include "projects/traffic/taxi/vehicle/VehicleTraffic.h"
#include "tests/projects/traffic/taxi/TaxiClient.h"
#include "tests/projects/traffic/taxi/TaxiGame.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/TestClient.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/windows/Window.h"

namespace Morvik {
namespace {

class TaxiHub : public testing::Test {
 protected:
  TaxiHub() : TaxiHub(false) {}
  // GoogleTest builds fixtures through the default constructor, so a variant is chosen by a
  // derived fixture that passes its flag up to this one.
  explicit TaxiHub(bool release) : client("", release) {}
  Page CurrentPage() { return BehaviourBase::UI()->CurrentPage(); }
  // The half second lets the page change settle, and it counts towards any delay measured from the
  // request: after Request and Run(1.6) the page is 2.1 seconds old.
  void Request(const Params& parameters) {
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, parameters);
    client.Run(0.5);
  }
  void Click(const std::string& path) {
    client.driver.Click(path);
    client.Run(0.5);
  }

  TaxiClient client;
};

TEST_F(TaxiHub, TheSettingsFollowTheirRecords) {
  Click("Main(Clone)/Settings");
  client.Picture("taxi-settings");
  const std::string window = "Settings(Clone)/Window/";
  EXPECT_EQ(client.driver.Text(window + "Volume/Percent"), "100");
  // A pull far to the left. The value must end at exactly 0, where the NoMusic mark takes the
  // place of the percentage.
  client.driver.Drag(window + "Volume/Level/Track/Handle", engine::Vector2{-2000, 0});
  client.Run(0.1);
  auto* volume =
      ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.settings.music.volume");
  EXPECT_EQ(volume->Value(), 0);
  EXPECT_TRUE(client.driver.IsActive(window + "Volume/NoMusic"));
  EXPECT_FALSE(client.driver.IsActive(window + "Volume/Percent"));
  EXPECT_TRUE(client.driver.IsActive(window + "Volume/Level/Track/Handle/Halo"));
  // The halo is still there 0.1 seconds after the drag and must be gone by 1.3 seconds.
  client.Run(1.2);
  EXPECT_FALSE(client.driver.IsActive(window + "Volume/Level/Track/Handle/Halo"));

  // No time runs between this change and the check, so the window has to hide the row at once and
  // not on a later frame.
  ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, "bools.rateUs")->Set(true);
  EXPECT_FALSE(client.driver.IsActive(window + "Rate"));
  Click(window + "Sound");
  Click(window + "Vibration");
  client.Picture("taxi-settings-silent");
  Click(window + "Close");
  EXPECT_EQ(CurrentPage(), Page::Base);
  // The third parameter opens the same page without its language row.
  Request({Page::Settings, Page::Base, true});
  EXPECT_FALSE(client.driver.IsActive(window + "Language"));
}

TEST_F(TaxiHub, TheSettingsCloseAlthoughASwitchMovesAtThatMoment) {
  Click("Main(Clone)/Settings");
  auto* settings = client.driver.Get<Window>("Settings(Clone)");
  // The trigger and the request follow each other with no frame between them. The window must
  // still end inactive, and open again afterwards.
  settings->animator->SetTrigger("Sound");
  Request({Page::Base});
  EXPECT_FALSE(client.driver.IsActive("Settings(Clone)"));
  Click("Main(Clone)/Settings");
  EXPECT_TRUE(client.driver.IsActive("Settings(Clone)"));
}

TEST_F(TaxiHub, DevelopersGoToAnyLevel) {
  Click("Main(Clone)/Settings");
  Click("Settings(Clone)/Window/Levels");
  client.Picture("taxi-development");
  Click("Development(Clone)/Window/Cars");
  for (DataUnitTraffic* car :
       ExtensionsBase::GetDatas<DataUnitsTraffic>(ReferenceType::Units)->ItemsOf<DataUnitTraffic>())
    EXPECT_TRUE(car->Bought);
  Click("Development(Clone)/Window/Levels/Rows/levels.3");
  // With the wait inside Click, the level and the hub are checked 2.5 seconds after the row was
  // chosen.
  client.Run(2);
  EXPECT_EQ(ExtensionsBase::GetDatas<DataLevels>(ReferenceType::Scenes)->Current(), 3);
  EXPECT_EQ(CurrentPage(), Page::Base);
  Request({Page::Levels});
  Click("Development(Clone)/Window/Box");
  EXPECT_TRUE(client.driver.IsActive("Surprise(Clone)/Box/Keys"));
  client.Picture("taxi-development-box");
}

// The menu opens once the taxi is in its place.
TEST(TaxiStart, TheFirstTouchOfTheMenuDrivesOff) {
  // Declared first and so destroyed last, because both games use this folder. The braces below end
  // the first game before the second one starts on what it left there.
  const engine::TemporaryFolder folder;
  { TaxiGame consent(0, 1, folder.Path()); }
  TestClient client({.project = "taxi", .dataFolder = folder.Path()});
  MessageRecorder messages(StaticType::UI);
  const engine::Vector2 place = {540, 600};
  auto& input = client.Of<engine::Input>();
  // Even frames put the finger down and odd ones lift it, so a tap takes two frames, 0.04 seconds.
  // The loop stops at the first ToBattle message, or gives up after 500 frames, 10 seconds, and
  // leaves the page check to fail.
  for (int32_t i = 0; i < 500 && messages.Count(Message::ToBattle) == 0; i++) {
    i % 2 == 0 ? input.BeginTouch(0, place) : input.EndTouch(0, place);
    client.Frame(0.02);
  }
  client.Run(1);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::GameMode);
}

TEST_F(TaxiHub, TheSpaceBarDrivesOffWhereATouchWould) {
  Click("Main(Clone)/Settings");
  // The key must do nothing while the settings are open, and start the run once they are closed.
  client.driver.Press(engine::Key::Space);
  EXPECT_EQ(CurrentPage(), Page::Settings);
  Click("Settings(Clone)/Window/Close");
  client.driver.Press(engine::Key::Space);
  EXPECT_EQ(CurrentPage(), Page::GameMode);
}

class ReleasedTaxiHub : public TaxiHub {
 protected:
  ReleasedTaxiHub() : TaxiHub(true) {}
};

TEST_F(ReleasedTaxiHub, HasNoWayToTheLevels) {
  // The driver's Find throws for a path that leads nowhere, while a transform's Find returns null,
  // hence the two kinds of check.
  EXPECT_THROW(client.driver.Find("Development(Clone)"), std::runtime_error);
  EXPECT_EQ(client.driver.Find("Settings(Clone)/Window")->transform->Find("Levels"), nullptr);
}

TEST_F(TaxiHub, OnlyWhoGotPastTheHalfMayDriveOn) {
  const std::string window = "Fail(Clone)/Window/";
  // The two requests lie on either side of the limit. 0.509 is shown as 50%, cut and not rounded,
  // and brings no offer; 0.51 is shown as 51% and does.
  Request({Page::Fail, 0.509f});
  EXPECT_EQ(client.driver.Text(window + "Way"), "50%");
  EXPECT_FALSE(client.driver.IsActive(window + "Offer/Revive"));
  Request({Page::Base});
  Request({Page::Fail, 0.51f});
  EXPECT_EQ(client.driver.Text(window + "Way"), "51%");
  EXPECT_TRUE(client.driver.IsActive(window + "Offer/Revive"));
  EXPECT_FALSE(client.driver.IsActive(window + "Tip/Hint"));
  client.Run(3);  // he sees the crash first
  client.Picture("taxi-crash");
  EXPECT_TRUE(client.driver.IsActive(window + "Tip/Hint"));
  // The place is copied while the offer is still up and compared 7.5 seconds after the request,
  // when the offer has gone. A layout that closed the gap would shift this button.
  const engine::Transform* again = client.driver.Find(window + "Home")->transform;
  const engine::Vector3 place = again->Position();
  client.Run(4);
  EXPECT_FALSE(client.driver.IsActive(window + "Offer/Revive"));
  EXPECT_EQ(again->Position(), place) << "it moved under the finger";

  client.driver.Press(engine::Key::Escape);
  client.Run(1);
  EXPECT_EQ(CurrentPage(), Page::Base);
  Request({Page::Fail, 0.9f});
  client.Run(1.6);
  const engine::Transform* offer = client.driver.Find(window + "Offer/Revive/Go")->transform;
  // Hit gives the object that a touch at this point would reach. The offer must not be it at 2.1
  // seconds, but must be at 2.6.
  EXPECT_NE(engine::Pointers::Hit(offer->Position().XY()), offer->object) << "he may still tap for the gas";
  client.Run(0.5);
  EXPECT_EQ(engine::Pointers::Hit(offer->Position().XY()), offer->object);
  // Recording starts after the earlier page changes, so the last SetPage belongs to the click
  // below.
  MessageRecorder messages(StaticType::UI);
  Click(window + "Offer/Revive/Go");
  EXPECT_EQ(CurrentPage(), Page::GameMode);
  EXPECT_TRUE(messages.Last(Message::SetPage).Get<bool>()) << "it is the same run";
}

TEST_F(TaxiHub, ACrashHidesTheCloseShavesBeforeIt) {
  engine::Transform* car = client.scenes.First<VehicleTraffic>()->transform;
  ExtensionsBase::Reaction(StaticType::UI, Message::ToBattle, {Page::GameMode});
  const auto* shave = client.driver.Find("Panel(Clone)/Near")->Get<engine::Group>();
  // The second shave comes 0.3 seconds after the first, while the panel is already in use.
  for (int32_t i = 0; i < 2; i++) {
    client.Run(0.3);
    ExtensionsBase::Reaction(StaticType::UI, Message::Annoncement, {12.0, std::string("Close!"), car});
  }
  client.Run(0.3);
  EXPECT_EQ(shave->alpha, 1);
  // The car is not marked as crashed here, so the fail page alone has to hide the panel.
  Request({Page::Fail, 0.3f});
  EXPECT_EQ(shave->alpha, 0);
}

// The page of the crash comes later.
TEST_F(TaxiHub, ACloseShaveThatEndsInACrashIsHiddenAtOnce) {
  auto* car = client.scenes.First<VehicleTraffic>();
  ExtensionsBase::Reaction(StaticType::UI, Message::ToBattle, {Page::GameMode});
  client.Run(0.3);
  ExtensionsBase::Reaction(StaticType::UI, Message::Annoncement,
                           {12.0, std::string("Close!"), car->transform});
  client.Run(0.3);
  const auto* shave = client.driver.Find("Panel(Clone)/Near")->Get<engine::Group>();
  // Stops the test if the panel never showed, since an alpha of 0 below would then prove nothing.
  ASSERT_EQ(shave->alpha, 1);
  // Only the flag changes and no page is requested, so the panel has to go by the state of the
  // car.
  car->IsCrashed = true;
  client.Run(0.3);
  EXPECT_EQ(shave->alpha, 0);
}

TEST_F(TaxiHub, ACloseShaveCountsUpToItsWholePayWhileItIsShown) {
  engine::Transform* car = client.scenes.First<VehicleTraffic>()->transform;
  ExtensionsBase::Reaction(StaticType::UI, Message::ToBattle, {Page::GameMode});
  // Both pays get the same 1.8 seconds, so the count must reach 69 as well as 12. The cast drops
  // the decimals: std::to_string(12.0) would give 12.000000.
  for (const double pay : {12.0, 69.0}) {
    ExtensionsBase::Reaction(StaticType::UI, Message::Annoncement, {pay, std::string("Close!"), car});
    client.Run(1.8);
    EXPECT_EQ(client.driver.Text("Panel(Clone)/Near/Value"), "+" + std::to_string(static_cast<int32_t>(pay)));
  }
}

TEST(Revive, HasAPageOfItsOwn) {
  TestClient client;
  client.Run(1);
  auto* window = client.Make(R"({"Rectangle": {}, "WindowReviveTraffic": {"pages": ["BattleContinue"]}})")
                     ->Get<WindowReviveTraffic>();
  client.Run(0.1);
  EXPECT_FALSE(window->OnScreen());
  // No time runs before the next check, so the page has to change within this call.
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::BattleContinue});
  EXPECT_TRUE(window->OnScreen());
}

}  // namespace
}  // namespace Morvik
