#include <gmock/gmock.h>

#include "combat/interaction/IInteractiveProcessor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/skelvane/screens/hud/PanelBattleSkelvane.h"
#include "projects/skelvane/screens/markers/ItemContextSkelvane.h"
#include "tests/projects/skelvane/units/UnitMatch.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {
namespace {

TEST(HuntHud, TheButtonOfLongWorkSaysHowLongItStillTakes) {
  UnitMatch match;
  InteractiveSimpleBehaviour* lever = match.PutLever(match.PlaceOf(0) + engine::Vector3{0, 0, 1});
  lever->textKey = "use_open_gates";
  lever->maxActors = 3;
  match.Run(0.2);
  auto* hud = match.Client(0).driver.Get<PanelBattleSkelvane>("Hud(Clone)");
  auto* button =
      ExtensionMethods::Create<ItemContextSkelvane>(UIItemType::ItemContext, hud->rootContext, {lever});
  IInteractiveProcessor* work = lever->Processors().front();
  work->SetBaseTime(60);
  lever->OnSetVisible()(true);
  match.Unit(0)->StartUse(lever, 1);
  EXPECT_EQ(button->caption->Text(), "Open");
  match.Run(2.2);
  EXPECT_THAT(button->caption->Text(), testing::MatchesRegex("Open   00:5[89]"));

  work->ForceTimer(0.5f);  // a leap, like after a tap
  match.Run(0.7);
  EXPECT_THAT(button->caption->Text(), testing::MatchesRegex("Open   00:(29|30)"));

  match.Move(1, match.PlaceOf(0) + engine::Vector3{1, 0, 0});
  match.Unit(1)->StartUse(lever, 1);
  match.Run(1.6);
  EXPECT_THAT(button->caption->Text(), testing::MatchesRegex("Open   00:1[34]")) << "two need half the time";
}

}  // namespace
}  // namespace Morvik
