/*
 * Plays short matches through UnitMatch and checks what abilities leave behind: step prints, bonus
 * counters, cage counters, answers to alerts and the panic distance of bots. A test teaches an
 * ability to a player by index, causes the event that the ability reacts to, and lets the match
 * run before it looks. Requests to the UI are caught by a MessageRecorder, which has to exist
 * before the event that sends them.
 */
#include "combat/alerts/IAlertPoint.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "core/messages/Message.h"
#include "data/stats/Settings.h"
#include "economy/bonuses/IBonusApplier.h"
#include "economy/bonuses/TimeBonusLogic.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/content/Layers.h"
#include "engine/graphics/renderers/SpriteRenderer.h"
#include "media/effects/IEffects.h"
#include "projects/skelvane/abilities/AbilitiesController.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/alerts/SimplePain.h"
#include "projects/skelvane/map/cages/Cage.h"
#include "projects/skelvane/match/StepHelper.h"
#include "tests/projects/skelvane/units/UnitMatch.h"
#include "tests/support/MessageRecorder.h"
#include "ui/pages/IUI.h"
#include "units/bots/IAI.h"
#include "units/controllers/UnitCondition.h"

namespace Morvik {

namespace {

StepHelper* LeavePrint(const engine::Vector3& place) {
  return BehaviourBase::Effects()
      ->Play(1001, place, engine::Quaternion::Identity())
      ->object->Get<StepHelper>();
}

int32_t CounterOf(UnitControllerSkelvane* unit, const std::string& logic) {
  return unit->BonusApplier()->GetLogic(logic, true)->Counter();
}

// The payloads of the requests for a page.
std::vector<Params> RequestsFor(Page page, const MessageRecorder& messages) {
  std::vector<Params> requests;
  for (const auto& [message, parameters] : messages.Entries()) {
    if (message == Message::RequestPage && parameters.Get<Page>() == page) requests.push_back(parameters);
  }
  return requests;
}

TEST(UnitPrints, OneThatLiesUpstairsIsHiddenWithThatFloor) {
  UnitMatch match;
  match.Client(0).Make(
      R"({"layer": "Second Floor", "BoxCollider": {"center": [0, 3.1, 0], "size": [4, 0.2, 4]}})");
  match.Run(0.1);
  // The slab's top is at 3.1 + 0.2 / 2 = 3.2, so this print lies 0.03 above it, just as the other
  // lies 0.03 above height 0.
  StepHelper* above = LeavePrint({0, 3.23f, 0});
  StepHelper* below = LeavePrint({0, 0.03f, 0});
  match.Run(0.1);
  EXPECT_EQ(above->object->Layer(), engine::Layers::Find("Second Floor"));
  EXPECT_EQ(below->object->Layer(), engine::Layers::Find("Default"));
}

TEST(UnitAbilities, TheSixthPrintAsksForThePursuitGameWhoseResultRenewsThatPrint) {
  UnitMatch match({.characters = {"units.garik"}});
  match.Teach(0, AbilityId::pursuit);
  MessageRecorder messages(StaticType::UI);
  const float topSpeed = match.Unit(0)->SpeedClamper()->max;
  std::vector<Ref<StepHelper>> prints;
  for (int32_t i = 0; i < 6; i++) {
    // Checked before each print is left, so the last pass proves that five prints are not yet
    // enough.
    EXPECT_TRUE(RequestsFor(Page::MiniGamePursuit, messages).empty());
    prints.emplace_back(LeavePrint(match.PlaceOf(0)));
    match.Run(0.04);
  }
  const std::vector<Params> requests = RequestsFor(Page::MiniGamePursuit, messages);
  ASSERT_EQ(requests.size(), 1u);
  // The answer hands back the transform that came with the request; that is how the result finds
  // its print, which must be the last of the six.
  BehaviourBase::UI()->Reaction(Message::MiniGamePursuit, {true, requests[0].Get<engine::Transform>()});
  for (StepHelper* print : prints) EXPECT_EQ(print->EnableMiniGame(), print == prints.back().Get());
  EXPECT_GT(match.Unit(0)->SpeedClamper()->max, topSpeed);
}

TEST(UnitAbilities, FinishedWorkInspiresThePlayerByAGameAndABotByChance) {
  UnitMatch match;
  MessageRecorder messages(StaticType::UI);
  for (const int32_t player : {0, 1}) {
    match.Teach(player, AbilityId::inspiration);
    InteractiveSimpleBehaviour* lever = match.PutLever(match.PlaceOf(player) + engine::Vector3{0, 0, 1});
    match.Run(0.1);
    ASSERT_TRUE(match.Unit(player)->StartUse(lever, 1));
    match.RunUntil("it is pulled", [&] { return lever->Completed(); });
    match.Run(0.1);
    // The count is still 1 after the second pass, because the bot finishes its lever without
    // asking for a page.
    EXPECT_EQ(RequestsFor(Page::MiniGameInspiration, messages).size(), 1u);
  }
  match.RunUntil(
      "the bot is inspired", [&] { return CounterOf(match.Unit(1), LogicId::inspiration) == 1; }, 3);
}

TEST(UnitAbilities, ABotThatFallsAfterItsWorkIsNotInspired) {
  UnitMatch match;
  match.Teach(1, AbilityId::inspiration);
  InteractiveSimpleBehaviour* lever = match.PutLever(match.PlaceOf(1) + engine::Vector3{0, 0, 1});
  match.Run(0.1);
  ASSERT_TRUE(match.Unit(1)->StartUse(lever, 1));
  match.RunUntil("it is pulled", [&] { return lever->Completed(); });
  match.Run(0.1);
  // He falls just after the lever is done, while the inspiration may still be on its way. The 3
  // seconds that follow are as long as the test above waits for it, so HP must still be 0 at their
  // end.
  match.Wound(1, 1000);
  match.Run(3);
  EXPECT_TRUE(match.Unit(1)->PlayerHasState(PlayerState::Knocked));
  EXPECT_EQ(match.Live(1, SettingName::HP)->current, 0);
}

TEST(UnitAbilities, ARescuerWeakensTheCageOnceOnEveryClient) {
  UnitMatch match({.characters = {"units.irons", "units.mona"}});
  match.Teach(1, AbilityId::propertyDamage);
  match.Imprison(0);
  // One copy of the cage from each client, so that the last loop can tell a single weakening seen
  // by all from one that is repeated by each watcher.
  std::vector<Cage*> cages;
  match.OnAll([&](int32_t) { cages.push_back(As<Cage>(match.CageOf(0))); });
  match.Move(1, cages[1]->Transform()->Position() + engine::Vector3{0, 0, -1.8f});
  match.Run(0.1);
  ASSERT_TRUE(match.Unit(1)->StartUse(cages[1]->Interactive(), 1));
  match.RunUntil("he is free", [&] { return match.Unit(0)->PlayerHasState(PlayerState::Injured); });
  match.Run(0.2);
  for (Cage* cage : cages) EXPECT_EQ(cage->Counter(), 1);
}

TEST(UnitAbilities, BotsAnswerAlertsASecondLater) {
  UnitMatch match;
  constexpr int32_t survivor = 1, hunter = 4;
  match.Teach(survivor, AbilityId::alert);
  match.Teach(hunter, "ability.maniac.miniGame.alertMan");
  const auto hunterAnswers = [&] { return CounterOf(match.Unit(hunter), LogicId::alertMan); };
  match.Run(1);
  // Bots answer by chance, so one alert would prove nothing. Of thirty, between 16 and 29 must be
  // answered.
  constexpr int32_t alerts = 30;
  for (int32_t i = 0; i < alerts; i++) match.Unit(0)->AlertFear()->AlertReceive(false);
  // The two runs lie on either side of the one-second delay: 0.9 seconds after the alerts hardly
  // an answer may be counted, at 1.2 they are in.
  match.Run(0.9);
  EXPECT_LT(hunterAnswers(), 3) << "but for a mistake that a bot has made at its work";
  EXPECT_FALSE(match.Unit(survivor)->speed.SpeedUpCor());
  match.Run(0.3);
  EXPECT_GT(hunterAnswers(), alerts / 2);
  EXPECT_LT(hunterAnswers(), alerts);
  EXPECT_TRUE(match.Unit(survivor)->speed.SpeedUpCor());
}

TEST(UnitAbilities, AfterATeleportSurvivorsMisjudgeTheHunterUntilHeIsNear) {
  UnitMatch match({.botsThink = true});
  constexpr int32_t bot = 1, hunter = 4;
  MessageRecorder messages(StaticType::UI);
  match.Move(hunter, {24, 0, 24});  // he cannot teleport with a survivor near
  match.Teach(hunter, AbilityId::teleport);
  match.Unit(hunter)->ForceUseAbilityLocal(AbilityId::teleport);
  match.RunUntil(
      "the bot is careless", [&] { return match.Unit(bot)->AI()->PanicDistance() == 7; }, 3);
  // Six metres is inside even the shortened distance of 7, so the bot notices the hunter and its
  // distance goes back to 15.
  match.Move(hunter, match.PlaceOf(bot) + engine::Vector3{0, 0, 6});
  match.Run(0.1);
  EXPECT_EQ(match.Unit(bot)->AI()->PanicDistance(), 15);
  EXPECT_EQ(messages.Count(Message::ResetDistanceError), 0);
  // The UI message belongs to the player's own unit: the bot's recovery has not sent it, and it
  // comes once the hunter stands near player 0.
  match.Move(hunter, match.PlaceOf(0) + engine::Vector3{0, 0, 6});
  match.Run(0.2);
  EXPECT_EQ(messages.Count(Message::ResetDistanceError), 1);
}

}  // namespace

}  // namespace Morvik
