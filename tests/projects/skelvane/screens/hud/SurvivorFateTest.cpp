#include <gmock/gmock.h>

#include <functional>
#include <string>
#include <tuple>

#include "core/helpers/ExtensionMethods.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "engine/device/Key.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "online/connector/NetEvent.h"
#include "projects/skelvane/map/cages/ICage.h"
#include "projects/skelvane/screens/markers/SignRoom.h"
#include "projects/skelvane/screens/messages/ItemMessageAlert.h"
#include "projects/skelvane/screens/minigames/MiniGameWindow.h"
#include "tests/projects/skelvane/units/UnitMatch.h"
#include "ui/pages/Page.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"

namespace Morvik {
namespace {

TEST(HuntFate, APrisonerIsWarnedWhileOnlyOneAllyIsFree) {
  UnitMatch match;
  const auto isWarned = [&] {
    match.Run(0.1);
    return match.Client(0).driver.IsActive("LastAlly/Bubble");
  };
  match.Imprison(1);
  match.Unit(2)->EscapedHost();
  EXPECT_FALSE(isWarned()) << "he is free himself";
  ExtensionMethods::Localization()->SetSystemLanguage(DeviceLanguage::Russian);  // whose words are longer
  match.Imprison(0);
  EXPECT_TRUE(isWarned());
  match.Move(3, match.PlaceOf(0) + engine::Vector3{0, 0, 3});
  HuntMatch::Connector()->SendNetEvent(NetEvent::QuickMessage,
                                       {match.Unit(3)->ViewID(), std::string("messages.coming")});
  match.Run(0.5);
  match.Client(0).Picture("hunt-last-ally");
  auto* room = match.Client(0).scenes.First<SignRoom>();
  const auto* message = match.Client(0).scenes.First<ItemMessageAlert>();
  ASSERT_TRUE(message);
  EXPECT_FALSE(room->IsHidden(room->AreaOf(message->captionText->transform)))
      << "it would lie on the warning";
  match.OnAll([&](int32_t) { match.CageOf(1)->ForceFreeUnit(); });
  EXPECT_FALSE(isWarned());
}

TEST(HuntFate, TheLastOneWhoIsCagedReadsAtOnceThatItIsOverAndBeginsNoGame) {
  UnitMatch match;
  for (int32_t ally = 1; ally <= 3; ally++) match.Unit(ally)->EscapedHost();
  match.Imprison(0);
  match.Run(0.2);
  engine::Driver& driver = match.Client(0).driver;
  for (int32_t i = 0; i < 5; i++) {
    EXPECT_TRUE(driver.IsActive("Veil/Lost"));
    driver.Press(engine::Key::E);
    match.Run(0.5);
    EXPECT_FALSE(MiniGameWindow::IsAnyOpen());
  }
  match.Client(0).Picture("hunt-lost");
}

TEST(HuntFate, TheResultSaysWhyASurvivorHasLost) {
  const std::tuple<const char*, std::function<void(UnitMatch&)>> rows[] = {
      {"has escaped",
       [](UnitMatch& match) {
         match.Imprison(0);
         match.Imprison(1);
         match.Unit(2)->EscapedHost();
         match.Unit(3)->EscapedHost();
       }},
      {"caught your last",
       [](UnitMatch& match) {
         match.Imprison(0);
         match.Unit(1)->EscapedHost();
         match.Imprison(2);
         match.Imprison(3);
       }},
      {"Nobody was left free",
       [](UnitMatch& match) {
         for (int32_t ally = 1; ally <= 2; ally++) match.Unit(ally)->EscapedHost();
         match.Imprison(3);
         match.Imprison(0);
       }},
      {"Your life ran out", [](UnitMatch& match) {
         match.Imprison(0);
         match.Live(0, SettingName::Life)->current = 0;
       }}};
  for (const auto& [reason, play] : rows) {
    SCOPED_TRACE(reason);
    UnitMatch match;
    play(match);
    match.RunUntil("the result", [] { return HuntMatch::CurrentPage() == Page::Result; });
    match.Run(1);
    EXPECT_THAT(match.Client(0).driver.Text("Own/Tip/Words"), testing::HasSubstr(reason));
  }
}

}  // namespace
}  // namespace Morvik
