/*
 * Plays a new account's first match from the guide's first step to the opened box. The test starts
 * the match itself, because the guide has to be set back before anything else happens. Then it
 * alternates between doing what the guide asks and waiting until the tutorial stands at the next
 * step. The order is fixed: each wait relies on the step before it, and a step that doesn't come
 * ends the test there.
 */
#include <gtest/gtest.h>

#include <string>

#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/IQuestObject.h"
#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/references/ReferenceType.h"
#include "economy/tutorials/DataTutorial.h"
#include "economy/tutorials/ReferenceTutorialStep.h"
#include "engine/device/Input.h"
#include "engine/device/Key.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "projects/skelvane/screens/result/ItemTopSkelvane.h"
#include "projects/skelvane/units/UnitControllerSkelvane.h"
#include "tests/projects/skelvane/HuntMatch.h"
#include "ui/pages/Page.h"

namespace Morvik {
namespace {

// A new account, played by keys and clicks; only its walks are skipped. The bots leave to the player what the
// guide points at, however long he takes.
TEST(FirstMatch, TheGuideLeadsThroughTheMatchToTheFirstBox) {
  HuntMatch match({.map = "scenes.battle.mansion", .botsThink = true, .battles = 0, .starts = false});
  HuntClient& client = match.Client(0);
  auto* tutorial = ExtensionsBase::GetData<DataTutorial>(ReferenceType::Tutorials, "tutorials.main");
  // The step is set before ProfileLoaded is sent, so that the guide begins from there.
  tutorial->SetStep(0);  // the fixture has skipped it
  ExtensionsBase::Reaction(StaticType::Tutorial, Message::ProfileLoaded);
  const auto isAt = [&](const std::string& step) {
    // There may be no current step, so it is checked before its name is read.
    return tutorial->CurrentStep() && tutorial->CurrentStep()->Id() == "tutorials.main." + step;
  };
  // Holds W until the guide has moved on, for at most three seconds, and lets go before the next
  // action, which would otherwise begin while he runs.
  const auto walkUntil = [&](const std::string& step) {
    client.Of<engine::Input>().Press(engine::Key::W);
    match.RunUntil(
        step, [&] { return isAt(step); }, 3);
    client.Of<engine::Input>().Release(engine::Key::W);
    match.Run(0.4);
  };
  // The thing of that objective at which the guide points.
  const auto use = [&](const std::string& quest, const std::string& mark) {
    IQuest* objective = BehaviourBase::QuestDispatcher()->GetQuestByID(quest);
    for (IQuestObject* goal : objective->Objects()) {
      // The list of an objective can hold null, and a goal needn't belong to a thing that can be
      // used.
      auto* thing = goal ? goal->Transform()->object->GetAbove<InteractiveSimpleBehaviour>() : nullptr;
      if (!thing || thing->TutorialObjectId() != mark) continue;
      // Puts the player on the spot from which the thing is used, turned as the thing is. The
      // pause lets it come into reach before E is pressed. Only the first match is used.
      match.Move(0, thing->transformInterest->Position(), thing->transform->EulerAngles().y);
      match.Run(0.6);
      return client.driver.Press(engine::Key::E);
    }
    throw std::runtime_error("There is nothing to use for " + quest);
  };

  match.EnterLobby();
  match.FillLobby();
  match.LoadMap();
  match.Spawn();
  ASSERT_TRUE(isAt("move"));
  walkUntil("use.interactive.0");
  // The arrow at the generator never lies over the words above it.
  for (IQuestObject* goal : BehaviourBase::QuestDispatcher()->GetQuestByID("quests.fixMain")->Objects()) {
    auto* thing = goal ? goal->Transform()->object->GetAbove<InteractiveSimpleBehaviour>() : nullptr;
    if (!thing || thing->TutorialObjectId() != "tutorials.main.use.interactive.0.item") continue;
    // Tries 14 distances, from 1 to 7.5 in steps of a half. Both axes are scaled by 0.7, so the
    // way along the diagonal is 0.7 · √2, nearly the same number: at 4 he stands about 3.96 away.
    for (float way = 1; way < 8; way += 0.5f) {
      match.Move(0, thing->transform->Position() + engine::Vector3{-way, 0, -way} * 0.7f);
      match.Run(0.3);
      if (!client.driver.IsActive("Marker/Right")) continue;
      const auto arrow = client.driver.Get<engine::Rectangle>("Marker/Right")->WorldCorners();
      const auto words = client.driver.Get<engine::Rectangle>("Task/Text")->WorldCorners();
      // Corner 0 is the lower left and corner 2 the upper right one. It fails when the arrow's top
      // rises above the lower edge of the words while the two share some width.
      EXPECT_FALSE(arrow[2].y > words[0].y && arrow[2].x > words[0].x && arrow[0].x < words[2].x) << way;
    }
  }
  IQuest* sheets = BehaviourBase::QuestDispatcher()->GetQuestByID("quests.collect.sheets");
  use("quests.collect.sheets", "");
  match.RunUntil("a sheet is found", [&] { return sheets->CompletedCount() > 0; });
  ASSERT_TRUE(isAt("use.interactive.0"));  // he still waits for a generator
  // An open mini-game would take the key with which the generator is used next.
  match.RunUntil(
      "no mini-game is open", [&] { return !client.driver.IsActive("MiniGameInspiration(Clone)"); }, 12);
  use("quests.fixMain", "tutorials.main.use.interactive.0.item");
  match.Run(1.5);
  client.Picture("first-match-repair");
  match.RunUntil("the generator runs", [&] { return isAt("wait.final"); });
  // A repair may inspire her, and that mini-game takes E for itself.
  match.RunUntil(
      "no mini-game is open", [&] { return !client.driver.IsActive("MiniGameInspiration(Clone)"); }, 12);
  match.Run(30);
  walkUntil("find.exit");
  use("quests.gates.open", "tutorials.main.find.exit.item");
  match.Run(0.5);
  match.RunUntil(
      "the gates are open", [&] { return isAt("escape"); }, 6);
  // The gates are open on the side where he stands, so the sign of his z decides which way is out:
  // at z = 20 he is put at 53, at z = −20 at −53.
  match.Move(0, {0, 0, match.Unit(0)->Transform()->Position().z > 0 ? 53.0f : -53.0f});
  match.RunUntil("the result", [&] { return match.CurrentPage() == Page::Result; });
  ASSERT_TRUE(isAt("wait.result"));

  match.RunUntil(
      "the reward is counted",
      [&] {
        // The button is looked up only once it is active; until it can be pressed the reward is
        // still being counted.
        return client.driver.IsActive("Leave/Claim") &&
               client.driver.Get<engine::Button>("Leave/Claim")->interactable;
      },
      15);
  match.Run(1);
  EXPECT_EQ(client.driver.Find("Result(Clone)/Table")->GetAllBelow<ItemTopSkelvane>(true).size(), 4u)
      << "The guide has kept the hunter away";
  client.Picture("first-match-result");
  client.driver.Click("Leave/Claim");
  match.RunUntil(
      "the guide shows the box", [&] { return isAt("box"); }, 10);
  match.Run(2);
  // The window of the new rank lies over the box and has to be closed first.
  client.driver.Click("Rank(Clone)/Window/Take");  // the match has brought a new rank
  match.Run(1);
  client.Picture("first-match-box");
  client.driver.Click("ItemLootBox(Clone)");
  match.Run(0.5);
  EXPECT_TRUE(tutorial->IsCompleted());
}

}  // namespace
}  // namespace Morvik
