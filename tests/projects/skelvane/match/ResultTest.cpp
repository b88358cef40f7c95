/*
 * Brings matches to their end in many ways and checks the result page, the statistics and the pay.
 * The HuntResult tests drive a HuntMatch, end it by escapes, cages, deaths or a lost connection,
 * and read the result and the ranking from the request for the page. Services and pages are
 * reached through static accessors, so where several clients play, On or OnAll has to choose whose
 * they are, and the object from On has to live as long as they are read. The HuntRewards tests
 * turn points into pay and follow it through restarts, kills and a second device on the same
 * account.
 */
#include <gmock/gmock.h>

#include "combat/health/IDamageProcessor.h"
#include "combat/interaction/InteractiveSimpleProcessor.h"
#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/profile/IProfileCommon.h"
#include "data/statistics/IStatistics.h"
#include "data/values/DataLong.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "economy/quests/DataQuestWithDifficulties.h"
#include "economy/quests/ITaskDispatcher.h"
#include "economy/quests/QuestState.h"
#include "economy/resources/DataResource.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/outside/backend/store/Accounts.h"
#include "online/backend/IServer.h"
#include "online/backend/PlayFabRequestBase.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/data/tasks/DataQuestsSkelvane.h"
#include "projects/skelvane/map/cages/ICage.h"
#include "projects/skelvane/map/cages/ICagesDispatcher.h"
#include "projects/skelvane/match/GameResult.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/match/MatchPay.h"
#include "projects/skelvane/match/PlayerSkelvane.h"
#include "projects/skelvane/match/UnpaidMatch.h"
#include "tests/projects/skelvane/HuntMatch.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/ServiceRecorders.h"
#include "ui/pages/IUI.h"

namespace Morvik {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::Not;
using Texts = std::vector<std::string>;

// Puts amount and id into one text, such as "900 resources.soft", so that a whole list can be
// compared at once and a failure prints it readably.
Texts Listed(const std::vector<Ref<IPrice>>& rewards) {
  Texts texts;
  for (IPrice* reward : rewards)
    texts.push_back(engine::ToText(reward->Amount()) + " " + reward->ResourceId());
  return texts;
}

// Sets the costs by position and gives 0 to the boxes beyond the list. It has to come before the
// result is calculated, which is why a match does it in its prepare step.
void PriceBoxes(HuntClient& client, const std::vector<double>& costs) {
  auto boxes = client.Profile()->lootBoxes->ItemsOf<DataLootBoxUniversal>();
  for (size_t i = 0; i < boxes.size(); i++) boxes[i]->Reference()->cost = i < costs.size() ? costs[i] : 0;
}

// Calculates a result from points alone, without a match. It depends on the current payer, so the
// tutorial and resources.resultModificator have to be set before the call. The outcome and the
// kills are left for the caller to set.
GameResult* ResultOf(double points) {
  auto* result = New<GameResult>();
  result->SetScores(New<ReferenceRewardUniversal>(ReferenceType::Resources, "resources.scores", points));
  result->CalculateResult(BehaviourBase::Payer(), "units.mona");
  return result;
}

// Until the tutorial is over a result pays fixed points, whatever was scored. Tests that expect
// pay by points call this first.
void CompleteTutorial() {
  ExtensionsBase::GetData<DataTutorial>(ReferenceType::Tutorials, "tutorials.main")->SetCompleted();
}

// The payload of the result page.
Params AwaitResult(HuntMatch& match) {
  // Has to listen before the match runs on, because the payload is taken from the request and not
  // from the page. So call this before the page has come up.
  MessageRecorder messages(StaticType::UI);
  match.RunUntil(
      "the result is shown", [] { return HuntMatch::CurrentPage() == Page::Result; }, 5);
  return messages.Last(Message::RequestPage);
}

// Knocks the survivor down and cages him on all clients directly, without a hunter who carries him
// there. Takes a tenth of a second of the match.
void LockUp(HuntMatch& match, int32_t player) {
  match.Wound(player, 1000);
  match.Run(0.1);  // until all have heard of it
  match.OnAll([&](int32_t) {
    IDamageProcessor* hitPoints = match.Unit(player)->DamageProcessor();
    BehaviourBase::ICagesDispatcher()->GetFreeCage()->SetUnit(hitPoints, 0, 0);
    hitPoints->OnImprisonedCallback()();
  });
}

TEST(HuntResult, TwoEscapeOneIsDeadAndOneIsCaged) {
  HuntMatch match({.prepare = [](HuntClient& client) { PriceBoxes(client, {500, 1500, 3000}); }});
  match.Unit(2)->DamageProcessor()->SuddenDeath();
  LockUp(match, 3);
  match.Unit(1)->EscapedHost();
  match.Run(1);
  // Three of four are out of the match, but the last one still plays, so even after a second the
  // end must not have begun.
  EXPECT_FALSE(HuntMatch::Game()->EndCoroutineStarted());
  match.Unit(0)->EscapedHost();

  const Params page = AwaitResult(match);
  GameResult* result = page.Get<GameResult>();
  EXPECT_EQ(result->Caption(), "label_Victory");
  EXPECT_THAT((std::vector{result->Kills(), result->Escape(), result->Exempt()}), ElementsAre(2, 2, 2));
  // 900 points pay 900 soft and two thirds of that, 600, as experience. The advert below adds half
  // of each, 450 and 300, and one card to the two.
  EXPECT_THAT(Listed({result->ScoresVisual(), result->Money(), result->Expa()}),
              ElementsAre("900 resources.scores", "900 resources.soft", "600 resources.experience"));
  EXPECT_THAT(Listed(result->Rewards()), ElementsAre("2 resources.cards.units.mona", "1 lootboxes.0"));
  EXPECT_THAT(Listed(result->RewardsOnADS()),
              ElementsAre("1 resources.cards.units.mona", "450 resources.soft", "300 resources.experience"));

  using enum PlayerState;
  // In the order of the ranking: the hunter comes first although his points here are just a
  // placeholder, then the survivors from 900 down to 400, with equals in the order of their
  // numbers.
  const std::tuple<int32_t, double, PlayerState> rows[] = {
      {4, 0, Normal}, {0, 900, Escaped}, {1, 900, Escaped}, {2, 400, Dead}, {3, 400, Imprisoned}};
  const auto ranking = page.Get<std::vector<Ref<IPlayer>>>();
  ASSERT_EQ(ranking.size(), 5u);
  for (int32_t i = 0; const auto& [player, points, state] : rows) {
    // i has moved on when the position is compared with it, since positions count from 1.
    IPlayer* row = ranking[i++];
    EXPECT_EQ(row->Id(), match.Id(player));
    EXPECT_EQ(row->Result()->Position(), i);
    EXPECT_EQ(row->State(), state);
    EXPECT_NE(row->NetworkState(), PlayerNetworkState::InGame);
    if (player == 4) continue;  // the hunter's points depend on who knocked the prisoner down
    EXPECT_EQ(row->Result()->GetPoints(BehaviourBase::Payer()), points);
  }
  EXPECT_EQ(ranking[0]->Result()->Result(), BattleResult::Defeat);
  // The profile starts with 12 battles, and this one counts.
  EXPECT_EQ(HuntMatch::Game()->battles.GetData<DataLong>()->Value(), 13);
  EXPECT_FALSE(HuntMatch::Connector()->CurrentRoom());
  EXPECT_EQ(HuntMatch::Game()->MyPlayer()->NetworkState(), PlayerNetworkState::InMenu)
      << "his squad would wait for him";
}

TEST(HuntResult, TheHunterWhoCatchesAllHasAPerfectMatchAndIsCreditedOnce) {
  HuntMatch match({.characters = {"units.garik"}});
  IQuest* hunt = BehaviourBase::QuestDispatcher()->GetQuestByID("quests.massacre");
  for (int32_t survivor = 1; survivor <= 4; survivor++) {
    // The objective counts before each capture, from "0 / 4" to "3 / 4".
    EXPECT_EQ(hunt->CustomString(), std::to_string(survivor - 1) + " / 4");
    LockUp(match, survivor);
  }
  GameResult* result = AwaitResult(match).Get<GameResult>();
  // The payload is a temporary and goes at the end of the line above. This reference keeps the
  // result for the checks after four more seconds.
  const Ref<GameResult> kept = result;
  // Asks for the end a second time; the statistics below still have to say 1 and 4, not 2 and 8.
  BehaviourBase::UI()->Reaction(Message::EndGame, {});
  match.Run(4);
  EXPECT_EQ(result->Result(), BattleResult::Victory);
  EXPECT_EQ(result->Kills(), 4);
  EXPECT_EQ(BehaviourBase::Statistics()->GetStat(match.Id(0), "stats.common.perfect", 0), 1);
  match.Client(0).Picture("hunt-result-four");
  EXPECT_EQ(BehaviourBase::Statistics()->GetStat(match.Id(0), "stats.maniac.caught", 0), 4);
}

TEST(HuntResult, AMatchThatLosesItsServerIsNeitherWonNorLostAndItsPageSaysSo) {
  // Both sides are tried, as a survivor and the hunter come to their outcomes by different rules.
  for (const char* character : {"units.mona", "units.garik"}) {
    HuntMatch match({.characters = {character}});
    match.network.carrier.server.Expel(1, "the test wants it");
    // Listens from the moment of the cut, so that a warning shown before the result would be
    // counted.
    MessageRecorder messages(StaticType::UI);
    match.Run(1);
    GameResult* result = AwaitResult(match).Get<GameResult>();
    EXPECT_EQ(messages.Count(Message::ShowWarning), 0) << "its button leads past the pay";
    EXPECT_EQ(result->Result(), BattleResult::Draw);
    EXPECT_EQ(result->Reason(), "disconnect");
    match.Run(2);
    EXPECT_EQ(match.Client(0).driver.Text("Header/Line"), "Match over: connection lost");
    match.Client(0).Picture("hunt-result-cut-off");
  }
}

TEST(HuntResult, TheHunterHasLostAlsoWhenTheOneWhoEscapedHasGoneHome) {
  HuntMatch match({.characters = {"units.garik", "units.mona"}});
  match.Unit(1)->EscapedHost();
  match.Run(0.1);
  match.Quit(1);
  match.Run(0.5);
  const auto on = match.On(0);
  // His unit has to be gone, or the test would show nothing: the escape must now be remembered
  // without it. Three caught of four are then still a defeat.
  ASSERT_FALSE(match.Unit(1));
  for (int32_t survivor = 2; survivor <= 4; survivor++) LockUp(match, survivor);
  EXPECT_EQ(AwaitResult(match).Get<GameResult>()->Result(), BattleResult::Defeat);
  match.Run(2);
  EXPECT_THAT(match.Client(0).driver.Text("Header/Line"), testing::HasSubstr("3 of 4"));
  match.Client(0).Picture("hunt-result-three");
}

TEST(HuntResult, ACaughtSurvivorCountsForTheHuntersTasksAlsoWhenHeHasGoneHome) {
  HuntMatch match({.characters = {"units.garik", "units.mona"}});
  {
    // Lives until the end of the block, so client 0 is no longer the chosen one when client 1
    // quits.
    const auto on = match.On(0);
    auto* tasks = ExtensionsBase::GetDatas<DataQuestsSkelvane>(ReferenceType::Quests);
    DataQuestWithDifficulties* all = tasks->GetQuest("tasks.killSession");
    std::erase(tasks->Quests, all);
    tasks->ActivateQuest(all, 3, 0, BehaviourBase::Payer(), true);
    LockUp(match, 1);
    match.Run(0.1);
  }
  match.Quit(1);
  match.Run(0.5);
  const auto on = match.On(0);
  ASSERT_FALSE(match.Unit(1));
  for (int32_t survivor = 2; survivor <= 4; survivor++) LockUp(match, survivor);
  AwaitResult(match);
  // One who has left and three who were caged afterwards. If the count were taken from the units
  // still there, it would be 3.
  EXPECT_EQ(BehaviourBase::Statistics()->GetStat(match.Id(0), "stats.maniac.caught", 0), 4);
  EXPECT_EQ(As<DataQuest>(BehaviourBase::TaskDispatcher()->GetQuest("tasks.killSession"))->State(),
            QuestState::Completed);
}

TEST(HuntResult, APrisonerWhoBreaksOutWhileTheMatchFadesOutWasCaught) {
  HuntMatch match({.characters = {"units.garik", "units.mona"}});
  for (int32_t survivor = 1; survivor <= 4; survivor++) LockUp(match, survivor);
  // The prisoner has to break out after the end has begun and before the page is shown, so the
  // test waits until all clients have started to fade out.
  match.RunUntil("the match is over",
                 [&] { return match.OnEach([] { return HuntMatch::Game()->EndCoroutineStarted(); }); });
  match.OnAll([&](int32_t) {
    // Each client has its own cages, so he is freed on all of them.
    BehaviourBase::ICagesDispatcher()->GetMyCage(match.Unit(4)->DamageProcessor())->ForceFreeUnit();
    EXPECT_TRUE(match.Unit(4)->Player()->IsFree());
  });
  for (IPlayer* row : AwaitResult(match).Get<std::vector<Ref<IPlayer>>>())
    EXPECT_NE(row->NetworkState(), PlayerNetworkState::InGame) << row->Name();
  const auto on = match.On(0);
  // He is free when the result comes, yet the hunter had all four when the match ended, and that
  // is what counts.
  EXPECT_EQ(BehaviourBase::Statistics()->GetStat(match.Id(0), "stats.common.perfect", 0), 1);
}

TEST(HuntResult, ADeadSurvivorCountsForTheHunterAlsoWhenHeHasGoneHome) {
  HuntMatch match({.characters = {"units.garik", "units.mona"}});
  match.OnAll([&](int32_t) { match.Unit(1)->DamageProcessor()->SuddenDeath(); });
  // This is the page of the dead player, which comes while the others play on. The one awaited
  // further down is the hunter's, chosen by On(0).
  AwaitResult(match);
  match.Quit(1);
  match.Run(0.5);
  const auto on = match.On(0);
  ASSERT_FALSE(match.Unit(1));
  // The dead one still counts although his unit is gone; with the three cages below that makes
  // four kills.
  EXPECT_EQ(BehaviourBase::QuestDispatcher()->GetQuestByID("quests.massacre")->CustomString(), "1 / 4");
  for (int32_t survivor = 2; survivor <= 4; survivor++) LockUp(match, survivor);
  EXPECT_EQ(AwaitResult(match).Get<GameResult>()->Kills(), 4);
}

TEST(HuntResult, AHunterWhoIsCutOffIsCreditedWithThoseWhomHeHasCaught) {
  HuntMatch match({.characters = {"units.garik"}});
  LockUp(match, 1);
  // Added after the capture, so it records what the tasks are told from the cut on. One survivor
  // of four is caught, so the task for killing all must not be among it.
  auto* tasks = ServiceRecorder::Add<TaskRecorder>();
  match.network.carrier.server.Expel(1, "the test wants it");
  AwaitResult(match);
  EXPECT_EQ(BehaviourBase::Statistics()->GetStat(match.Id(0), "stats.maniac.caught", 0), 1);
  EXPECT_THAT(tasks->Take(), Not(Contains("tasks.killAllIn3Minutes 1")));
}

// The survivors come two seconds later than he, and the objectives with them.
TEST(HuntResult, AHunterWhoIsCutOffBeforeAnybodyElseHasComeSeesTheResult) {
  HuntMatch match({.characters = {"units.garik", "units.mona", "units.irons", "units.mona", "units.irons"},
                   .starts = false});
  // With starts = false the test takes these steps itself, and so it can cut the connection at the
  // moment when the hunter stands on the map.
  match.EnterLobby();
  match.FillLobby();
  match.LoadMap();
  const auto on = match.On(0);
  match.RunUntil("he stands on the map", [] { return HuntMatch::CurrentPage() == Page::GameMode; });
  match.network.carrier.server.Expel(1, "the test wants it");
  match.RunUntil(
      "the result is shown", [] { return HuntMatch::CurrentPage() == Page::Result; }, 10);
}

TEST(HuntResult, FourWhoEscapeHaveAPerfectMatchOnEveryClient) {
  HuntMatch match({.characters = {"units.mona", "units.irons"}, .delay = 0.1});
  // The first client's own survivor goes last. Two clients play four survivors, so HostOf finds
  // the client that has to report each escape, and half a second is enough for news that takes 0.1
  // seconds.
  for (const int32_t survivor : {1, 2, 3, 0}) {
    const auto on = match.On(match.HostOf(survivor));
    match.Unit(survivor)->EscapedHost();
    match.Run(0.5);
  }
  match.RunUntil("all see the result",
                 [&] { return match.OnEach([] { return HuntMatch::CurrentPage() == Page::Result; }); });
  match.OnAll([&](int32_t client) {
    EXPECT_EQ(BehaviourBase::Statistics()->GetStat(match.Id(client), "stats.common.perfect", 0), 1);
  });
}

TEST(HuntResult, ListsNothingThatTheHunterHasNotDone) {
  HuntMatch match({.characters = {"units.garik"}});
  for (int32_t survivor = 1; survivor <= 4; survivor++) match.Unit(survivor)->EscapedHost();
  GameResult* result = AwaitResult(match).Get<GameResult>();
  EXPECT_EQ(result->Kills(), 0);
  // An achievement with nothing behind it has to be left out, not listed with an amount of 0.
  EXPECT_THAT(Listed(result->Achievements()), Not(Contains("0 resources.experience")));
}

TEST(HuntResult, ListsWhatWasDoneOnceInSeveralShares) {
  HuntMatch match;
  // Ten shares add up to 0.99999998, a little less than one repair. Cutting off the fraction would
  // make that 0 and lose the achievement.
  for (int32_t share = 0; share < 10; share++)
    BehaviourBase::Statistics()->IncrementStat(match.Id(0), "stats.survivor.repair", 0.099999998);
  BehaviourBase::UI()->Reaction(Message::EndGame, {});
  EXPECT_EQ(AwaitResult(match).Get<GameResult>()->Achievements().size(), 1u);
}

TEST(HuntResult, WhoDiesHasLostWhileTheOthersPlayOn) {
  HuntMatch match({.characters = {"units.mona", "units.irons"}});
  match.OnAll([&](int32_t) { match.Unit(1)->DamageProcessor()->SuddenDeath(); });
  const Params page = AwaitResult(match);
  EXPECT_EQ(page.Get<GameResult>()->Result(), BattleResult::Defeat);
  // Compares two truths: everybody but the dead player has to be in the game still, and he alone
  // must not be.
  for (IPlayer* row : page.Get<std::vector<Ref<IPlayer>>>())
    EXPECT_EQ(row->NetworkState() == PlayerNetworkState::InGame, row->Id() != match.Id(1)) << row->Name();
  match.Run(1);
  const auto on = match.On(0);
  EXPECT_EQ(HuntMatch::CurrentPage(), Page::GameMode);
}

TEST(HuntResult, WhoGivesUpGetsNoneAndLeavesNothingBehind) {
  HuntMatch match;
  MessageRecorder messages(StaticType::UI);
  BehaviourBase::UI()->Reaction(Message::ToHangar, {"exit"});
  match.Run(5);
  EXPECT_EQ(messages.Count(Message::EndGameAnimation), 0);
  EXPECT_EQ(HuntMatch::CurrentPage(), Page::Base);
  // Still the 12 of the start: a match that is given up doesn't count as a battle.
  EXPECT_EQ(HuntMatch::Game()->battles.GetData<DataLong>()->Value(), 12);
  EXPECT_FALSE(HuntMatch::Game()->GetByTeam(0));
}

TEST(HuntResult, AMatchWithoutSurvivorsStillCloses) {
  // Nobody has been put on the map, so no escape or capture can end the match, and the end is
  // asked for directly.
  HuntMatch match({.starts = false});
  BehaviourBase::UI()->Reaction(Message::EndGame, {});
  EXPECT_TRUE(AwaitResult(match).Get<GameResult>());
}

TEST(HuntRewards, FollowThePoints) {
  HuntClient client;
  CompleteTutorial();
  PriceBoxes(client, {500, 1500, 3000});
  // The multiplier raises soft and experience, and the advert's half of them, but not cards and
  // boxes: 300 points times 3 pay 900 soft and no card. Above that the pay is capped: 3600 points
  // give 3000 soft and 2000 experience.
  const struct {
    double points, money, experience;
    Texts rewards, byAdvert;
    double taskMultiplier = 1;
  } cases[] = {
      {-40, 0, 0, {}, {}},  // his bad taps have undone the work of others
      {0, 0, 0, {}, {}},
      {300, 900, 600, {}, {"450 resources.soft", "300 resources.experience"}, 3},
      {450, 450, 300, {}, {"225 resources.soft", "150 resources.experience"}},
      {1500,
       1500,
       1000,
       {"2 resources.cards.units.mona", "1 lootboxes.0"},
       {"1 resources.cards.units.mona", "750 resources.soft", "500 resources.experience"}},
      {3600,
       3000,
       2000,
       {"2 resources.cards.units.mona", "1 lootboxes.1"},
       {"1 resources.cards.units.mona", "1500 resources.soft", "1000 resources.experience"}},
  };
  for (const auto& [points, money, experience, rewards, byAdvert, taskMultiplier] : cases) {
    SCOPED_TRACE(points);
    // Comes before ResultOf, which reads it while it calculates. It is set in each case, so a 3
    // doesn't stay for the next.
    client.Resource("resources.resultModificator")->Set(taskMultiplier);
    GameResult* result = ResultOf(points);
    EXPECT_EQ(result->Money()->Amount(), money);
    EXPECT_EQ(result->Expa()->Amount(), experience);
    EXPECT_EQ(Listed(result->Rewards()), rewards);
    EXPECT_EQ(Listed(result->RewardsOnADS()), byAdvert);
  }
}

TEST(HuntRewards, TheNextLoginTakesNothingBackAndAddsNothing) {
  HuntDevice device;
  CompleteTutorial();
  const auto wealth = [&] {
    std::vector<double> amounts{device->Resource("resources.soft")->Value(),
                                device->Resource("resources.cards.units.mona")->Value()};
    // Adds the opened boxes to the shut ones, so that opening a box doesn't look like a loss.
    for (DataLootBoxUniversal* box : device->Profile()->lootBoxes->ItemsOf<DataLootBoxUniversal>())
      amounts.push_back(box->Amount() + box->Opened());
    return amounts;
  };
  // The first is played a day before the others.
  const struct {
    double points;
    bool hasAdvert;
    // newTasks are completed before this match and tasksToday counts the whole day. The last match
    // adds 1 to the 6 of the one before and so has 7.
    int32_t newTasks, tasksToday;
    double secondsBefore;
  } matches[] = {
      {2100, true, 8, 8, 0}, {150, false, 0, 0, 90'000}, {1010, true, 6, 6, 0}, {3000, true, 1, 7, 0}};
  for (const auto& [points, hasAdvert, newTasks, tasksToday, secondsBefore] : matches) {
    SCOPED_TRACE(points);
    // 90,000 seconds are 25 hours and surely lead into another day, where the count of tasks
    // begins at 0 again.
    device.Restart(secondsBefore);
    for (int32_t i = 0; i < newTasks; i++)
      BehaviourBase::Server()->RunScript("CompleteTask", {New<Dictionary>(Dictionary{{"Difficult", 0}})});
    device->Run(0.5);
    device.Restart();  // brings the tasks' own rewards
    device->Resource("resources.resultModificator")->Set(MatchPay::TaskMultiplier(tasksToday));

    // The device pays itself first, with the money apart from the other rewards.
    GameResult* result = ResultOf(points);
    result->GetReward(BehaviourBase::Payer(), {}, 1, hasAdvert);
    result->Money()->Pay(BehaviourBase::Payer(), {}, 1);
    // The backend gets the bare points and works out the pay by its own rules. Should the two
    // disagree on any amount, it shows after the restart below.
    BehaviourBase::Server()->RunScript("BattleResult",
                                       {New<Dictionary>(Dictionary{{"Scores", points},
                                                                   {"Team", 0},
                                                                   {"CharacterId", "units.mona"},
                                                                   {"AddCard", true},
                                                                   {"ResourcesRewards", true},
                                                                   {"ExtraResources", hasAdvert}})});
    device->Run(0.5);
    // Taken before the restart, as this is what the player has seen himself get.
    const std::vector<double> paid = wealth();
    device.Restart();
    EXPECT_EQ(wealth(), paid);
  }
}

TEST(HuntRewards, WhoClosesTheGameOnTheResultPageKeepsWhatItShows) {
  HuntDevice device;
  CompleteTutorial();
  const double before = device->Resource("resources.soft")->Value();
  // The page is requested but "Leave/Claim" is not clicked, so the pay must not depend on the
  // click.
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                           {Page::Result, ResultOf(1500), std::vector<Ref<IPlayer>>()});
  device->Run(1);
  device.Restart();
  EXPECT_EQ(device->Resource("resources.soft")->Value(), before + 1500);
}

TEST(HuntRewards, WhoIsCutOffOnTheResultPageSeesItAgainAndIsPaidOnce) {
  HuntDevice device;
  CompleteTutorial();
  const double before = device->Resource("resources.soft")->Value();
  const auto task = [&] { return device->Profile()->quests->GetQuest("tasks.pointsSession"); };
  // The task is taken out and activated anew, so its progress below comes from this one match.
  std::erase(device->Profile()->quests->Quests, task());
  device->Profile()->quests->ActivateQuest(task(), 2, 0, device->Profile(), true);
  // The outcome, the kills and the team are set by hand, as ResultOf knows just the points. The
  // resumed page has to bring them back and say "3 of 4".
  ExtensionsBase::GetDatas<DataUnitsSkelvane>(ReferenceType::Units)->SetTeam(HuntTeams::hunter);
  GameResult* played = ResultOf(1500);
  played->SetOutcome(BattleResult::Defeat);
  played->SetKills(3);
  UnpaidMatch::Keep(played);
  BehaviourBase::Profile()->SetAllowSave(true);
  device->Run(1);
  // Each start shows the page again. The progress has to stay at 1500; if the match were credited
  // at each start it would reach 4500.
  for (int32_t kills = 0; kills < 3; kills++) {
    device.Kill();
    device->Run(1);
    ASSERT_EQ(HuntMatch::CurrentPage(), Page::Result);
    EXPECT_EQ(task()->CurrentProgress(), 1500);  // of a single match
  }
  EXPECT_THAT(device->driver.Text("Header/Line"), testing::HasSubstr("3 of 4"));
  device->Run(4);  // the points are counted up
  device->Picture("hunt-result-resumed");
  device->driver.Click("Leave/Claim");
  device->Run(2);
  EXPECT_EQ(HuntMatch::CurrentPage(), Page::Base);
  // Once claimed, the match must be forgotten: the page stays away, and the account has 1500 more,
  // not 3000.
  device.Restart();
  device->Run(1);
  EXPECT_NE(HuntMatch::CurrentPage(), Page::Result);
  EXPECT_EQ(device->Resource("resources.soft")->Value(), before + 1500);
}

// Also when he has claimed another one on his tablet since.
TEST(HuntRewards, AnUnpaidMatchKeepsTheTaskBonusOfItsDay) {
  // Both devices use this store, and the link below makes the tablet another login to the phone's
  // account.
  const auto store = std::make_shared<engine::BackendStore>();
  HuntDevice device({.store = store});
  device->OnServer([](engine::store::Transaction& call) {
    engine::store::Accounts::Link(call, engine::LoginKind::CustomId, "tablet", false);
  });
  CompleteTutorial();
  for (int32_t i = 0; i < 8; i++)
    BehaviourBase::Server()->RunScript("CompleteTask", {New<Dictionary>(Dictionary{{"Difficult", 0}})});
  device->Run(0.5);
  device.Restart();  // brings the tasks' own rewards
  // Eight tasks triple the pay, which the page shows as "+200%".
  device->Resource("resources.resultModificator")->Set(MatchPay::TaskMultiplier(8));
  UnpaidMatch::Keep(ResultOf(300));
  {
    // The tablet plays 29 hours later, on another day, and the phone comes back after 30, so the
    // tablet's claim lies between the match and its pay.
    HuntClient tablet({.store = store, .device = "tablet", .utc = device->clock.Utc() + 29 * 3600});
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                             {Page::Result, ResultOf(90), std::vector<Ref<IPlayer>>()});
    tablet.Run(5);
    tablet.driver.Click("Leave/Claim");
    tablet.Run(1);
  }
  device.Restart(30 * 3600);
  device->Run(5);
  const double before = device->Resource("resources.soft")->Value();
  // The bonus of the new day is 1. So the "+200%" and the 900 for 300 points can come from nothing
  // but the kept match.
  ASSERT_EQ(device->Resource("resources.resultModificator")->Value(), 1);
  EXPECT_EQ(device->driver.Text("Tasks/Bonus"), "+200%");
  device->driver.Click("Leave/Claim");
  device->Run(2);
  // Starts again to compare what the account holds, not just what the device has added up.
  device.Restart();
  EXPECT_EQ(device->Resource("resources.soft")->Value(), before + 900) << "on the backend too";
}

// While the phone shows the result, its game is minimised, and then killed, closed, or restored the next day.
TEST(HuntRewards, WhoPlaysOnElsewhereBeforeHeIsPaidGetsBothAndIsNotAsked) {
  for (const std::string_view fate : {"killed", "closed", "restored"}) {
    SCOPED_TRACE(fate);
    const auto store = std::make_shared<engine::BackendStore>();
    // Plays a match as far as the pay is concerned: a key press as a sign of life, the character,
    // the kept result and its page. It doesn't claim, and it leaves the client on the result page.
    const auto playMatch = [](HuntClient& client, const std::string& character, double points) {
      client.driver.Press(engine::Key::Space);
      client.Profile()->units->SetCurrent(client.Character(character));
      GameResult* result = ResultOf(points);
      UnpaidMatch::Keep(result);
      ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                               {Page::Result, result, std::vector<Ref<IPlayer>>()});
      client.Run(12);  // the account gets it
    };
    HuntDevice phone({.store = store, .device = "phone"});
    playMatch(*phone.operator->(), "units.mona", 1500);
    phone->OnServer([](engine::store::Transaction& call) {
      engine::store::Accounts::Link(call, engine::LoginKind::CustomId, "tablet", false);
    });
    // The phone sleeps while the tablet plays, so what it remembers is older than the account when
    // it wakes.
    phone->Pause(true);
    phone->Run(0.1);
    {
      HuntClient tablet({.store = store, .device = "tablet"});
      playMatch(tablet, "units.irons", 90);
    }
    if (fate == "killed") {
      phone.Kill();
    } else if (fate == "closed") {
      phone.Restart();
    } else {
      phone->Pause(false);
      // The whole sleep passes in a single frame, as it does for a game that was in the
      // background.
      phone->Frame(30 * 3600);  // new tasks have come
      phone->Run(1);
      EXPECT_EQ(phone->driver.Text("Warning(Clone)/Window/Title"), "Played elsewhere");
      phone->driver.Click("Warning(Clone)/Window/Accept");
      phone->Run(0.5);
      phone.Restart();
    }
    phone->Run(5);
    ASSERT_EQ(HuntMatch::CurrentPage(), Page::Result);
    const auto wealth = [&] {
      std::vector<double> amounts;
      for (const char* id : {"soft", "experience", "cards.units.mona"})
        amounts.push_back(phone->Resource(std::string("resources.") + id)->Value());
      return amounts;
    };
    // Taken before the claim. The tablet's 90 points have brought 60 experience, and the phone's
    // own 1000 must not be in it yet.
    const std::vector<double> before = wealth();
    EXPECT_EQ(before[1], 60);  // from the tablet
    phone->driver.Click("Leave/Claim");
    phone->Run(2);
    // 1500 points pay 1500 soft, 1000 experience and two cards, on top of what the tablet has
    // earned.
    EXPECT_THAT(wealth(), ElementsAre(before[0] + 1500, before[1] + 1000, before[2] + 2));
  }
}

// The phone still shows the result when a new day begins; then its mouse moves, and the game is closed.
TEST(HuntRewards, WhoIsToldOnTheResultPageThatHeHasPlayedElsewhereIsPaidAtTheNextStart) {
  const auto store = std::make_shared<engine::BackendStore>();
  HuntDevice phone({.store = store, .device = "phone"});
  phone->OnServer([](engine::store::Transaction& call) {
    engine::store::Accounts::Link(call, engine::LoginKind::CustomId, "tablet", false);
  });
  BehaviourBase::Server()->SetSendPeriodic(false);  // as during a match
  phone->driver.Press(engine::Key::Space);
  BehaviourBase::GameManager()->End(true);
  phone->Run(12);  // the account gets it
  {
    HuntClient tablet({.store = store, .device = "tablet"});
    tablet.driver.Press(engine::Key::Space);
    // Stands for a match on the tablet: the account moves on while the phone still shows its own
    // result.
    tablet.Resource("resources.experience")->Increment(90);
  }
  // The warning has to be there in both rounds, so Escape doesn't get rid of it. The key counts as
  // acting right after the press, and 21 seconds later it no longer does.
  for (int32_t i = 0; i < 2; i++) {
    phone->Run(21);
    ASSERT_EQ(phone->driver.Text("Warning(Clone)/Window/Title"), "Played elsewhere");
    EXPECT_FALSE(PlayFabRequestBase::IsPlayerActing());
    if (i == 0) phone->driver.Press(engine::Key::Escape);
    EXPECT_EQ(PlayFabRequestBase::IsPlayerActing(), i == 0);
  }
  // Moves the mouse just before the long frame, so that the phone has a fresh sign of its player
  // when the new day begins.
  phone->Of<engine::Input>().MoveMouse({40, 30});
  phone->Frame(30 * 3600);
  phone->Run(1);
  phone.Restart();
  phone->Run(1);
  EXPECT_EQ(HuntMatch::CurrentPage(), Page::Result);
  // These are the tablet's 90 alone. The phone's match is offered again and not yet paid, as
  // nobody has claimed it.
  EXPECT_EQ(phone->Resource("resources.experience")->Value(), 90);
}

// Another account may have gone on here, and be the one that is paid.
TEST(HuntRewards, AnUnpaidMatchSelectsNoCharacterThatThePlayerLacks) {
  HuntDevice device;
  CompleteTutorial();
  const auto select = [&](const char* id) { device->Profile()->units->SetCurrent(device->Character(id)); };
  // The match is kept with this character selected, and two others are selected after it. If the
  // resumed page chose him again, the last check would show it.
  select("units.bjorn");
  UnpaidMatch::Keep(ResultOf(1500));
  for (const char* own : {"units.garik", "units.mona"}) select(own);
  device->Run(1);
  device.Kill();
  device->Run(1);
  ASSERT_EQ(HuntMatch::CurrentPage(), Page::Result);
  EXPECT_EQ(device->Profile()->units->GetCurrent(-1)->ReferenceId(), "units.garik");
}

TEST(HuntRewards, WhoClosesTheGameBetweenTheEndAndTheResultKeepsHisPay) {
  HuntDevice device;
  CompleteTutorial();
  const double before = device->Resource("resources.soft")->Value();
  // Repairs give the match something to pay for; the check below needs more than before, and how
  // much doesn't matter here.
  BehaviourBase::Statistics()->IncrementStat(BehaviourBase::GameManager()->MyPlayer()->Id(),
                                             "stats.survivor.repair", 2);
  ExtensionsBase::Reaction(StaticType::UI, Message::EndGame);
  // One second is enough for the end to begin but not for the result, and the game is closed in
  // between.
  device->Run(1);
  device.Restart();
  EXPECT_GT(device->Resource("resources.soft")->Value(), before);
}

TEST(HuntRewards, WhoMinimisesTheGameBetweenTheEndAndTheResultFindsItOpenAlsoWhenThePhoneEndsTheGame) {
  HuntDevice device;
  CompleteTutorial();
  HuntMatch::Game()->StartBattle();
  ExtensionsBase::Reaction(StaticType::UI, Message::EndGame);
  device->Run(1);
  device->Pause(true);
  // In the background the game may be ended at any moment, so the page has to be there within a
  // tenth of a second and not after the usual wait.
  device->Run(0.1);
  ASSERT_EQ(HuntMatch::CurrentPage(), Page::Result);
  device.Kill();
  device->Run(1);
  EXPECT_EQ(HuntMatch::CurrentPage(), Page::Result);
}

TEST(HuntTutorial, PaysFixedPointsAndIsOverForAnAccountWithABattleBehindIt) {
  HuntDevice device({.startsFirstMatch = true});
  // 100 points are paid as 2800, the fixed amount of the first match.
  EXPECT_EQ(ResultOf(100)->GetPoints(BehaviourBase::Payer()), 2800);
  // The tutorial isn't marked as completed here, so it is the battle count that has to end it at
  // the next start. From then on 100 points are 100.
  ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.battles")->Set(1);
  device->Run(12);  // the account gets it
  device.Restart();
  EXPECT_EQ(ResultOf(100)->GetPoints(BehaviourBase::Payer()), 100);
}

}  // namespace
}  // namespace Morvik
