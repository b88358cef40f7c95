/*
 * Plays through the life of a cage in a simulated match with several clients: a survivor is
 * knocked down, carried in, works himself free, is rescued, dies or quits, while the hunter may
 * upgrade the cage. CageMatch brings these situations about, either by real use of the map's
 * objects or by locking a unit in directly on each client. The usual order is knock-down, caging,
 * Use of an object and then Answer, which needs an object already in use. Many checks are repeated
 * on all clients, since each has its own copy of the cage, the unit and the progress.
 */
#include "combat/health/IDamageActor.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/statistics/IStatistics.h"
#include "projects/skelvane/alerts/SimpleAlert.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/map/MapEvents.h"
#include "projects/skelvane/map/cages/Cage.h"
#include "projects/skelvane/map/cages/CagesContainer.h"
#include "projects/skelvane/map/cages/InteractiveProcessorMGCageDamage.h"
#include "projects/skelvane/map/cages/InteractiveProcessorMGCageEscapeTool.h"
#include "projects/skelvane/map/cages/InteractiveProcessorMGCageUpgrade.h"
#include "projects/skelvane/map/processors/ManagedAction.h"
#include "projects/skelvane/network/MatchEvents.h"
#include "tests/projects/skelvane/map/MapMatch.h"
#include "ui/pages/Page.h"
#include "units/bots/IAI.h"
#include "units/controllers/PlayerState.h"
#include "units/controllers/UnitCondition.h"

namespace Morvik {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::StartsWith;

// The hunter is player 0 and the master; the survivor of the second client is player 1.
class CageMatch : public MapMatch {
 public:
  CageMatch() : MapMatch({.characters = {"units.garik", "units.mona"}}) {}

  // The container belongs to the client that is current, so the same call yields a different copy
  // of the cage inside OnAll, OnEach or after On.
  static Cage* First() { return As<Cage>(CagesContainer::Find()->GetByID("cage.1")); }
  Cage* CageOf(int32_t player) { return As<Cage>(CagesContainer::Find()->GetMyCage(HitPoints(player))); }
  // Cage, imprisonment and death are checked separately and on each client. A prisoner who died
  // does not count as free, nor does one whose cage has opened on a single client.
  bool IsFreeEverywhere(int32_t player) {
    return OnEach(
        [&] { return !CageOf(player) && !HitPoints(player)->Imprisoned() && !HitPoints(player)->IsDead(); });
  }
  void KnockDown(int32_t player) {
    Wound(player, 100);
    // Gives the match a moment to act on the wound, so that callers find the unit already down.
    Run(0.1);
  }
  // Into the first cage, without the carry.
  void Lock(int32_t player, int32_t level = 0) {
    KnockDown(player);
    // Both calls are made on each client by hand. No hunter, mini-game or imprisonment event takes
    // part, so the cage gets exactly the level that was passed in.
    OnAll([&](int32_t) {
      First()->SetUnit(HitPoints(player), level, 0);
      HitPoints(player)->onImprisonedCallback();
    });
    Run(0.1);
  }
  // Answers the mini-game that the client's player has started, as its window would.
  void Answer(int32_t client, bool right, int32_t times = 1, const std::string& ability = "") {
    const auto on = On(client);
    // The game hangs on the object that the actor is using right now, so Use must have come
    // before. The client's number doubles as the player's number, which holds for players 0 and 1.
    IActor* actor = Unit(client)->Actor();
    auto* game = actor->CurrentInteractive()->Transform()->object->Get<IManagedActionObject>();
    // Stays null for a game that is played without an ability; otherwise the record is looked up
    // by its id.
    auto* record = ability.empty()
                       ? nullptr
                       : ExtensionsBase::GetRef<ReferenceAbility>(ReferenceType::Abilities, ability);
    for (int32_t i = 0; i < times; i++)
      right ? game->Success({game, record, actor}) : game->Failure({game, record, actor});
  }
};

TEST(Cages, TheCarryEndsInACageWhoseLevelIsTheHuntersScore) {
  CageMatch match;
  const std::string damage = "ability.maniac.miniGame.cageDamage";
  // Each right answer will cost the carried survivor 0.05 of his life.
  match.Give(0, damage, {{SettingName::Damage, 0.05f}});
  const auto on = match.On(0);
  TaskRecorder* tasks = MapMatch::RecordTasks();
  AnalyticsRecorder* analytics = MapMatch::RecordAnalytics();
  MessageRecorder messages(StaticType::UI);
  const auto carry = [&](int32_t player) {
    match.KnockDown(player);
    match.Use(0, "move_to_cage." + std::to_string(match.Unit(player)->ViewID()));
  };

  // The request for the mini-game's page must bring along what the page works with: the action,
  // the actor, the object, the game and the unit.
  carry(1);
  const Params request = messages.Last(Message::RequestPage);
  EXPECT_EQ(request.Get<Page>(), Page::MiniGameCageDamage);
  EXPECT_EQ(request.Get<ManagedAction>()->type, ActionType::MoveToCage);
  EXPECT_TRUE(request.Get<IActor>() && request.Get<IInteractive>() && request.Get<IManagedActionObject>() &&
              request.Get<IUnitController>());
  // The fourth right answer ends the carry at once, so 0.2 seconds are enough to find the survivor
  // caged.
  match.Answer(0, true, 4, damage);
  match.Run(0.2);
  // Kept for two checks: all clients must have chosen the same cage, and the second prisoner must
  // get another one.
  const std::string id = match.CageOf(1)->id;
  match.OnAll([&](int32_t) {
    Cage* cage = match.CageOf(1);
    EXPECT_EQ(cage->id, id);
    // A cage of level 0 takes 8 seconds to open, one of level 4 takes 16.
    EXPECT_EQ(cage->InteractiveProcessor()->BaseTime(), 16);
    EXPECT_TRUE(match.Unit(1)->PlayerHasState(PlayerState::Imprisoned));
    EXPECT_LT(match.Unit(1)->transform->Position().DistanceTo(cage->transform->Position()), 0.3);
    // Four answers at 0.05 take 0.2 from a full life of 1, which leaves 0.8. The tolerance leaves
    // room for a short drain in the cage.
    EXPECT_NEAR(match.HitPoints(1)->SettingsContainer()->GetSetting(SettingName::Life)->Percent(), 0.8, 0.01);
    EXPECT_EQ(BehaviourBase::Statistics()->GetStat(match.Id(0), "stats.maniac.cage", 0), 1);
  });
  // A superset is asked for because other tasks may be noted during the same carry.
  EXPECT_THAT(tasks->Take(), testing::IsSupersetOf({"tasks.imprisonInTime 1", "tasks.cageLevel4 1"}));
  EXPECT_THAT(analytics->Take(), Contains("minigame_imprison level=4"));

  // When the time is up, the score so far counts.
  carry(2);
  // Two answers do not end the carry, so the test waits for the time to run out and then expects
  // level 2.
  match.Answer(0, true, 2, damage);
  match.RunUntil("the bot is caged", [&] { return match.OnEach([&] { return match.CageOf(2); }); });
  EXPECT_TRUE(match.OnEach([&] { return match.CageOf(2)->CageLevel() == 2 && match.CageOf(2)->id != id; }));
}

TEST(Cages, TheHunterIsPaidForTheKnockDownAndTheCarry) {
  CageMatch match;
  const auto on = match.On(0);
  const auto count = [&](const std::string& stat) {
    return BehaviourBase::Statistics()->GetStat(match.Id(0), "stats.maniac." + stat, 0);
  };
  // The damage is dealt in the hunter's name, through his own damage actor, so that the knock-down
  // can be credited to him.
  match.HitPoints(2)->ProcessDamage(match.Unit(0)->object->GetBelow<IDamageActor>(), 1000, true);
  match.Run(0.1);
  EXPECT_EQ(count("knockdown"), 1);
  match.Use(0, "move_to_cage." + std::to_string(match.Unit(2)->ViewID()));
  // Without the mini-game's ability there is nothing to answer; the carry simply has to run its
  // time.
  match.RunUntil("the bot is caged", [&] { return match.CageOf(2); });
  match.Run(0.1);
  EXPECT_EQ(count("cage"), 1);
}

TEST(Cages, APrisonerWorksHimselfFree) {
  CageMatch match;
  match.Lock(1);
  AnalyticsRecorder* analytics = MapMatch::RecordAnalytics();
  MessageRecorder messages(StaticType::UI);
  // The two ways out exclude each other: the prisoner cannot rescue himself from outside, and
  // somebody who is not inside cannot use the escape tool.
  EXPECT_FALSE(CageMatch::First()->Interactive()->GetAvailable(match.Unit(1)->Actor()));
  EXPECT_FALSE(CageMatch::First()->EscapeToolProcessor()->GetAvailable(match.Unit(2)->Actor()));

  match.Use(1, "cage.1_escapeTool");
  EXPECT_EQ(messages.Last(Message::RequestPage).Get<Page>(), Page::MGCageEscapeTool);
  // A wrong answer darkens the screen but takes no progress away, as the time checked below shows.
  match.Answer(1, false);
  EXPECT_EQ(messages.Count(Message::FocusDarken), 1);
  match.Answer(1, true, 3);
  match.Run(0.5);
  // CurrentTime is what remains. Each answer is worth a quarter of the 8 seconds, so three leave
  // 2, and the processor for rescuers shares that progress with the escape tool.
  EXPECT_TRUE(match.OnEach([] { return CageMatch::First()->InteractiveProcessor()->CurrentTime() == 2; }));
  EXPECT_EQ(CageMatch::First()->closed->transform->LocalPosition(), engine::Vector3::Zero())
      << "shaken back into its place";
  match.Answer(1, true);
  match.Run(0.1);
  EXPECT_TRUE(match.IsFreeEverywhere(1));
  // The order matters here: the escape itself is reported between the start and the completion of
  // the mini-game.
  EXPECT_THAT(analytics->Take(), ElementsAre("minigame_action id=cage_escape action=started level=0",
                                             testing::AllOf(StartsWith("cage_escape level=0 life=0.9"),
                                                            testing::ContainsRegex("escaped=[Tt]rue")),
                                             "minigame_action id=cage_escape action=completed level=0"));

  match.Lock(2);
  // A bot opens a quarter about every 5 seconds, so four quarters make 20.
  EXPECT_NEAR(match.TimeUntil([&] { return match.IsFreeEverywhere(2); }), 20, 0.3) << "a bot";
}

TEST(Cages, AnUpgradeLengthensRescueAndEscapeAndLeavesBothPossible) {
  CageMatch match;
  match.Give(0, "ability.maniac.miniGame.cageUpgrade",
             {{SettingName::DeltaTime, 1}, {SettingName::Duration, 5}});
  match.Lock(1);
  match.Use(1, "cage.1_escapeTool");
  // Two answers open 4 of the 8 seconds before the hunter begins his upgrade.
  match.Answer(1, true, 2);
  match.Use(0, "cage.1_upgrade");
  match.Run(0.1);
  // While the hunter is at work on the cage, nobody can begin a rescue.
  EXPECT_TRUE(match.OnEach([] { return !CageMatch::First()->InteractiveProcessor()->Available(); }));
  match.Answer(0, true, 3);
  // The wrong answer ends the upgrade before its 5 seconds are over, and the three right ones
  // still count.
  match.Answer(0, false);
  match.Run(0.1);

  match.OnAll([](int32_t) {
    Cage* cage = CageMatch::First();
    // Three answers with a DeltaTime of 1 lengthen 8 seconds to 11. The 4 seconds already opened
    // are kept, so 7 remain and the progress falls from 0.5 to 4/11, or 0.3636.
    EXPECT_EQ(cage->InteractiveProcessor()->BaseTime(), 11);
    EXPECT_EQ(cage->EscapeToolProcessor()->CurrentTime(), 7);
    EXPECT_NEAR(cage->EscapeToolProcessor()->Progress(), 0.3636, 0.0001);
    EXPECT_TRUE(cage->InteractiveProcessor()->Available() && cage->EscapeToolProcessor()->Available());
    EXPECT_FALSE(cage->upgradeProcessor->Available());
  });
  // The prisoner's use has outlasted the upgrade, so he needs no new start. At 2 seconds an
  // answer, three bring him from 4 to 10 of 11, which is not enough; the fourth carries him over
  // the end.
  match.Answer(1, true, 3);
  EXPECT_TRUE(match.CageOf(1));
  match.Answer(1, true);
  match.Run(0.1);
  EXPECT_TRUE(match.IsFreeEverywhere(1));
}

TEST(Cages, AnAllyStopsTheDrainAndOpensIt) {
  CageMatch match;
  const auto on = match.On(0);
  MessageRecorder messages(StaticType::UI);
  match.Lock(1);
  match.Use(1, "cage.1_escapeTool");
  // The ally's start takes the escape tool out of the prisoner's hands and halts his loss of life;
  // both are checked below.
  match.Use(2, "cage.1_ally");
  match.Run(2);
  EXPECT_THAT(messages.Texts(), Contains(StartsWith("InformerShow match_rescue"))) << "the hunter is told";
  EXPECT_FALSE(match.HitPoints(1)->LifeLeak());
  EXPECT_EQ(match.Unit(1)->Actor()->CurrentInteractive(), nullptr);
  match.Stop(2);
  match.Run(0.1);
  EXPECT_TRUE(match.HitPoints(1)->LifeLeak());
  // Two seconds of rescue out of 8 make a quarter, and the prisoner's own tool shows it too.
  EXPECT_NEAR(CageMatch::First()->EscapeToolProcessor()->Progress(), 0.25, 0.02);

  AnalyticsRecorder* analytics = MapMatch::RecordAnalytics();
  match.Give(2, "items.lockpicks", {{SettingName::Accelerate, 2}});
  match.Use(2, "cage.1_ally");
  // Six seconds remain, and the lockpicks double the speed, hence 3.
  EXPECT_NEAR(match.TimeUntil([&] { return match.IsFreeEverywhere(1); }), 3, 0.1);
  // Being let out by somebody else must not be reported as an escape.
  EXPECT_THAT(analytics->Take(), testing::Not(Contains(HasSubstr("cage_escape"))));

  // Damage to the cage stays, and lowers the level of the next prisoner. He is one who is rescued fast.
  CageMatch::First()->IncrementCounter(2);
  match.Give(3, "ability.survivor.fastResqueTarget");
  // Level 3 less 2 of damage gives level 1, and such a cage takes 10 seconds. This prisoner is
  // rescued three times as fast, hence 10 / 3 further down.
  match.Lock(3, 3);
  EXPECT_TRUE(match.OnEach([] {
    return CageMatch::First()->CageLevel() == 1 && CageMatch::First()->Interactive()->Counter() == 2;
  }));
  engine::LogRecorder log;
  match.Use(4, "cage.1_ally");
  EXPECT_NEAR(match.TimeUntil([&] { return match.IsFreeEverywhere(3); }), 10.0 / 3, 0.1);
  EXPECT_EQ(log.Count("Progress is wrong"), 0);
}

TEST(Cages, ARescueCountsOnceWhoeverHasHadAHandInIt) {
  CageMatch match;
  match.Give(0, "ability.maniac.miniGame.cageUpgrade", {{SettingName::Duration, 5}});
  // Statistics add up over the whole test, so the second call expects the totals of both rescues.
  // Single shares may be off by 0.02 through timing, but their sum must be a whole number, or a
  // rescue would count for more or less than one.
  const auto expectRescues = [&](const std::map<int32_t, double>& expected) {
    match.RunUntil("the prisoner is free", [&] { return match.IsFreeEverywhere(1); });
    match.OnAll([&](int32_t client) {
      double sum = 0;
      for (const auto& [player, rescues] : expected) {
        const double counted =
            BehaviourBase::Statistics()->GetStat(match.Id(player), "stats.survivor.rescue", 0);
        EXPECT_NEAR(counted, rescues, 0.02) << player << " on client " << client;
        sum += counted;
      }
      EXPECT_NEAR(sum, std::round(sum), 0.0001) << "on client " << client;
    });
  };
  // One answer of the prisoner and two seconds of an ally are both worth 2 of the 8 seconds.
  const auto openAQuarter = [&](int32_t player) {
    if (player == 1) {
      match.Use(1, "cage.1_escapeTool");
      match.Answer(1, true);
      match.Run(0.1);
    } else {
      match.Use(player, "cage.1_ally");
      match.Run(2);
      match.Stop(player);
    }
  };
  match.Lock(1);
  for (const int32_t player : {1, 2, 1}) openAQuarter(player);
  for (const int32_t ally : {2, 3}) match.Use(ally, "cage.1_ally");
  // The prisoner opened 0.5, player 2 opened 0.25, and the two allies share the last quarter at
  // 0.125 each. The prisoner's half is split evenly between them, so player 2 gets 0.25 + 0.125 +
  // 0.25 = 0.625 and player 3 gets 0.125 + 0.25 = 0.375.
  expectRescues({{2, 0.625}, {3, 0.375}});

  // The hunter makes them begin anew.
  match.Lock(1);
  openAQuarter(2);
  match.Use(0, "cage.1_upgrade");
  match.Run(0.1);
  match.Stop(0);
  match.Use(2, "cage.1_ally");
  // Player 2 finishes alone and gains a whole rescue on top of his 0.625, while player 3 stays
  // where he was.
  expectRescues({{2, 1.625}, {3, 0.375}});
}

TEST(Cages, ABotGoesOnFromAnUnfinishedRescueAlikeOnAllClients) {
  CageMatch match;
  match.Lock(2);
  match.Use(1, "cage.1_ally");
  match.Run(4);
  match.Stop(1);
  // Four seconds of rescue leave 4 of 8. The bot's first quarter falls due after 5 seconds and
  // takes away 2 more, so 2 remain on each client.
  match.Run(5.3);
  match.OnAll([](int32_t client) {
    EXPECT_NEAR(CageMatch::First()->InteractiveProcessor()->CurrentTime(), 2, 0.2) << client;
  });
}

TEST(Cages, AnUpgradeEndsARescueAndTheDrainGoesOn) {
  CageMatch match;
  match.Give(0, "ability.maniac.miniGame.cageUpgrade", {{SettingName::Duration, 5}});
  match.Lock(2);
  match.Use(1, "cage.1_ally");
  match.Run(0.5);
  match.Use(0, "cage.1_upgrade");
  // The upgrade lasts 5 seconds, so it is still going on when the clients are checked.
  match.Run(0.3);
  match.OnAll([&](int32_t client) {
    EXPECT_EQ(match.Unit(1)->Actor()->CurrentInteractive(), nullptr) << client;
    EXPECT_TRUE(match.HitPoints(2)->LifeLeak()) << client;
    EXPECT_FALSE(CageMatch::First()->EscapeToolProcessor()->Available()) << client;
  });
}

TEST(Cages, ANewMasterGoesOnWithABotsEscapeAndLetsTheHunterCarryAnew) {
  constexpr int32_t prisoner = 2, fallen = 3, hunter = 4;
  MapMatch match({.characters = {"units.mona", "units.irons"}});
  for (const int32_t bot : {prisoner, fallen}) match.Wound(bot, 100);
  match.Run(0.1);
  // Cages the prisoner without the callback and without the carry, so that the hunter is free to
  // carry the other one.
  match.OnAll([&](int32_t) { CageMatch::First()->SetUnit(match.HitPoints(prisoner), 0, 0); });
  match.Use(hunter, "move_to_cage." + std::to_string(match.Unit(fallen)->ViewID()));
  match.Run(0.2);
  // The carry must really be under way when the master leaves, or the checks after it would prove
  // nothing.
  ASSERT_NE(match.Unit(hunter)->Actor()->CurrentInteractive(), nullptr);

  match.Quit(0);
  match.RunUntil("the bots have a new host", [&] { return match.HostOf(hunter) == 1; });
  // With their AI switched off, the bots start nothing by themselves that could blur the result.
  for (const int32_t bot : {prisoner, fallen, hunter}) match.Unit(bot)->AI()->SetEnabled(false);
  EXPECT_EQ(match.Unit(hunter)->Actor()->CurrentInteractive(), nullptr);
  // Just over the 5 seconds in which a bot opens one quarter. Bots progress in steps, so the value
  // can be compared exactly.
  match.Run(5.2);
  EXPECT_EQ(CageMatch::First()->EscapeToolProcessor()->Progress(), 0.25f);
}

TEST(Cages, WhoGetsUpJustAsTheCarryEndsIsFreeEverywhere) {
  CageMatch match;
  match.KnockDown(1);
  // The delay makes the two events cross: each side acts before it can have heard of the other.
  match.SetDelay(0.1);
  {
    const auto on = match.On(1);
    match.HitPoints(1)->RespawnHost(true);
  }
  {
    const auto on = match.On(0);
    // Repeats by hand what the end of a carry does: the hunter's client cages the survivor at once
    // and then tells the others.
    CageMatch::First()->SetUnit(match.HitPoints(1), 0, 0);
    match.HitPoints(1)->onImprisonedCallback();
    MapEvents::SendImprisonment({.cage = "cage.1", .prisoner = match.Unit(1)->ViewID()});
    // Confirms the conflict. The hunter's client holds the survivor caged although he has already
    // got up on his own.
    ASSERT_TRUE(CageMatch::First()->IsTaken());
  }
  // Long enough for messages to travel both ways at 0.1 seconds each.
  match.Run(0.3);
  EXPECT_TRUE(match.IsFreeEverywhere(1));
  EXPECT_TRUE(match.OnEach([] { return CageMatch::First()->opened->IsActive(); }));
}

TEST(Cages, TheHunterHasHisHandsFreeWhenTheOneHeCarriesQuits) {
  CageMatch match;
  match.KnockDown(1);
  match.Use(0, "move_to_cage." + std::to_string(match.Unit(1)->ViewID()));
  match.Run(0.1);
  // All clients must first see the hunter as busy; otherwise his being free later would say
  // nothing.
  ASSERT_TRUE(match.OnEach([&] { return match.Unit(0)->HasCondition({UnitCondition::Interaction}); }));
  match.Quit(1);
  match.Run(0.5);
  const auto on = match.On(0);
  EXPECT_FALSE(match.Unit(0)->HasCondition({UnitCondition::Interaction}));
}

TEST(Cages, OneStaysTakenByTheDeadButOpensWhenItsPrisonerLeavesTheMatch) {
  {
    // The block ends this match before the next one is built.
    CageMatch match;
    match.Lock(1);
    match.Quit(1);
    match.Run(1);
    const auto on = match.On(0);
    EXPECT_FALSE(CageMatch::First()->IsTaken());
    EXPECT_TRUE(CageMatch::First()->opened->IsActive());
    EXPECT_FALSE(CageMatch::First()->InteractiveProcessor()->Available());
  }
  CageMatch match;
  match.Lock(1);
  AnalyticsRecorder* analytics = MapMatch::RecordAnalytics();
  // So little life is left that the drain kills the prisoner within the next 1.5 seconds.
  match.HitPoints(1)->SettingsContainer()->GetSetting(SettingName::Life)->current = 0.1f;
  match.Run(1.5);
  EXPECT_THAT(analytics->Take(), Contains(testing::ContainsRegex("cage_escape level=0 .*escaped=[Ff]alse")));
  match.Quit(1);
  match.Run(1);

  const auto on = match.On(0);
  // Unlike in the first match, the prisoner was dead before he left, so the cage stays shut.
  EXPECT_TRUE(CageMatch::First()->closed->IsActive());
  // Of the others, two have somebody beside them.
  match.Move(2, CagesContainer::Find()->GetByID("cage.2")->Transform()->Position());
  match.Move(3, CagesContainer::Find()->GetByID("cage.4")->Transform()->Position());
  // cage.1 is shut and two others have somebody near them, which leaves cage.3. Asking 20 times
  // guards against a right answer by chance.
  for (int32_t i = 0; i < 20; i++) EXPECT_EQ(CagesContainer::Find()->GetFreeCage()->ID(), "cage.3");
}

TEST(Cages, WhoeverStandsInOneThatClosesIsPutOutAndThePrisonerStaysInside) {
  constexpr int32_t hunter = 0, player = 1, bot = 2;
  // Runs once with a player and once with a bot as the prisoner; the hunter stands in the cage
  // both times.
  for (const auto& [prisoner, others] :
       std::map<int32_t, std::vector<int32_t>>{{player, {hunter, bot}}, {bot, {hunter, player}}}) {
    CageMatch match;
    match.SetDelay(0.1);
    const engine::Vector3 middle = CageMatch::First()->transform->Position();
    // Both start well inside the bounds checked below, so they pass only if they have been moved.
    match.Move(others[0], middle + engine::Vector3{0.3f, 0, 0.2f});
    match.Move(others[1], middle + engine::Vector3{-0.5f, 0, 0});
    match.KnockDown(prisoner);
    match.Run(0.2);  // until all have heard of it
    match.Lock(prisoner);
    match.Run(1);
    const auto placeOf = [&](int32_t unit) { return match.Unit(unit)->transform->Position() - middle; };
    match.OnAll([&](int32_t client) {
      EXPECT_LT(placeOf(prisoner).Length(), 0.05f) << prisoner << " on client " << client;
      for (const int32_t other : others) {
        const engine::Vector3 place = placeOf(other);
        // The larger of the two horizontal distances must exceed 1.2, which describes a square
        // around the middle and leaves height aside. The first starting place, 0.3 by 0.2, would
        // give 0.3 and fail.
        EXPECT_GT(std::max(std::abs(place.x), std::abs(place.z)), 1.2f) << other << " on client " << client;
      }
    });
  }
}

TEST(Cages, SenselessEventsChangeNothing) {
  CageMatch match;
  match.Give(0, "ability.maniac.miniGame.cageUpgrade");
  match.Lock(1);
  const std::string first = "cage.1", second = "cage.2";
  const int32_t prisoner = match.Unit(1)->ViewID(), bot = match.Unit(2)->ViewID();
  // Each of these events spoils one thing: a third value that is huge or negative, a huge fourth
  // one, a prisoner who is already caged, a cage that is taken, and a cage that does not exist.
  match.Send(0, NetEvent::MoveToCage, {second, bot, 2'000'000'000, 0.f});
  match.Send(0, NetEvent::MoveToCage, {second, bot, -1, 0.f});
  match.Send(0, NetEvent::MoveToCage, {second, bot, 1, 1e30f});
  match.Send(0, NetEvent::MoveToCage, {second, prisoner, 1, 0.f});
  match.Send(0, NetEvent::MoveToCage, {first, bot, 1, 0.f});
  match.Send(0, NetEvent::MoveToCage, {std::string("nowhere"), bot, 1, 0.f});
  for (const int32_t count : {-1, 0, 3, 2'000'000'000}) match.Send(0, NetEvent::CageCounter, {first, count});
  for (const int32_t count : {-100, 16, 2'000'000'000}) match.Send(0, NetEvent::MiniGame, {2, first, count});
  match.Send(0, NetEvent::MiniGame, {7, static_cast<int32_t>(ActionType::CageEscapeTool), 1.f});
  match.Run(0.2);

  EXPECT_EQ(match.CageOf(1), CageMatch::First());
  EXPECT_FALSE(match.CageOf(2));
  EXPECT_EQ(CageMatch::First()->Counter(), 0);
  // 8 is the time of an untouched cage of level 0, so neither a new level nor an upgrade has got
  // through.
  EXPECT_EQ(CageMatch::First()->InteractiveProcessor()->BaseTime(), 8);
}

TEST(Cages, ABotHunterCarriesAndUpgradesBySimulation) {
  MapMatch match;
  constexpr int32_t hunter = 4;
  // Nobody answers for a bot, so the upgrade has to yield its result by itself after the Duration
  // of 1 second.
  match.Give(hunter, "ability.maniac.miniGame.cageUpgrade",
             {{SettingName::DeltaTime, 1}, {SettingName::Duration, 1}});
  match.Wound(0, 100);
  match.Run(0.1);
  match.Use(hunter, "move_to_cage." + std::to_string(match.Unit(0)->ViewID()));
  match.RunUntil(
      "he is caged", [&] { return match.HitPoints(0)->Imprisoned(); }, 5);
  EXPECT_EQ(BehaviourBase::Statistics()->GetStat(match.Id(hunter), "stats.maniac.cage", 0), 1);
  ICage* cage = CagesContainer::Find()->GetMyCage(match.HitPoints(0));
  // The level that the bot reached in the carry is not fixed, so the gain is measured as a
  // difference.
  const float before = cage->InteractiveProcessor()->BaseTime();
  match.Use(hunter, cage->ID() + "_upgrade");
  match.Run(1.2);
  // The simulated score varies, so a range is checked rather than one number.
  EXPECT_THAT(cage->InteractiveProcessor()->BaseTime() - before,
              testing::AllOf(testing::Ge(5), testing::Le(15)));
}

}  // namespace
}  // namespace Morvik
