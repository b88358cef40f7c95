/*
 * Checks things that take time to use: repairs, pickups, a cashier, first aid and help for an
 * ally. A test places a thing from JSON text, lets units use it through the match, runs simulated
 * time and reads the timer, whose current time counts down from the full time to 0. A further use
 * by a unit already at work is a tap, which can shorten or lengthen the job. In matches with two
 * clients the results are compared on both, because each client has its own copy of the timer, the
 * units and their supplies.
 */
#include <map>

#include "combat/interaction/InteractionAction.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "combat/quests/IQuestDispatcher.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/references/ReferenceGetter.h"
#include "data/statistics/IStatistics.h"
#include "economy/bonuses/IBonusApplier.h"
#include "economy/bonuses/TimeBonusLogic.h"
#include "economy/tutorials/DataTutorial.h"
#include "online/connector/NetEvent.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/abilities/inventory/UnitInventory.h"
#include "projects/skelvane/map/processors/InteractiveAlly.h"
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorInventoryItem.h"
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimerMoney.h"
#include "tests/projects/skelvane/map/MapMatch.h"

namespace Morvik {
namespace {

using testing::ElementsAre;

// A thing whose id is its name. The texts are further fields of its processor and of its interactive object.
void PlaceWork(MapMatch& match, const std::string& id, const std::string& timer,
               const std::string& traits = "",
               const std::string& processor = "InteractiveSimpleProcessorTimer") {
  // The id comes first in the interactive object, so a comma is needed just when traits follow;
  // the timer's fields stand alone between their braces and may be empty. For the id "work" and
  // the trait "repair": false this gives {"InteractiveSimpleBehaviour": {"id": "work", "repair":
  // false}, "InteractiveSimpleProcessorTimer": {}}.
  match.Place(id, R"({"InteractiveSimpleBehaviour": {"id": ")" + id + "\"" + (traits.empty() ? "" : ", ") +
                      traits + "}, \"" + processor + "\": {" + timer + "}}");
}

TEST(TimedUse, TakesAsLongAsItsUsersAndItsTraitsSay) {
  MapMatch match;  // the own survivor, 0, is a woman
  match.Give(2, "items.pda", {{SettingName::Accelerate, 8}});
  // The heavy cases depend on this: the same one-second job takes user 0 two seconds and user 1
  // one second, so the sexes must not be left to the characters' data.
  match.Unit(0)->Actor()->SetMale(false);
  for (int32_t bot : {1, 2}) match.Unit(bot)->Actor()->SetMale(true);
  // A job without a fullTime takes 15 seconds, and two users halve it to 7.5. With singleUse on
  // the timer the second user doesn't speed it up, so 2 stays 2. An acceleration of 8 is capped at
  // 5 and brings the electronic job from 5 seconds to 1, while the last case shows that it leaves
  // other work alone.
  const struct {
    std::string timer, traits;
    std::vector<int32_t> users;
    double seconds;
  } cases[] = {
      {"", "", {0}, 15},
      {"", "", {0, 1}, 7.5},
      {R"("fullTime": 2, "singleUse": true)", "", {0, 1}, 2},
      {R"("fullTime": 2, "minActors": 2)", "", {0, 1}, 1},
      {R"("fullTime": 1)", R"("heavy": true)", {0}, 2},
      {R"("fullTime": 1)", R"("heavy": true)", {1}, 1},
      {R"("fullTime": 5)", R"("electronic": true)", {2}, 1},  // the PDA counts fivefold at most
      {R"("fullTime": 1)", "", {2}, 1},
  };
  // Each case gets a thing of its own, so a job completed earlier can't affect the next.
  for (int32_t number = 0; const auto& each : cases) {
    const std::string id = "work" + std::to_string(number++);
    PlaceWork(match, id, each.timer, R"("repair": false)" + (each.traits.empty() ? "" : ", " + each.traits));
    for (int32_t user : each.users) match.Use(user, id);
    EXPECT_NEAR(match.TimeUntil([&] { return match.Timer(id)->Completed(); }), each.seconds, 0.05) << id;
    // The last user is looked at right after completion, without a further step: the end of the
    // job must already have released him.
    EXPECT_EQ(match.Unit(each.users.back())->Actor()->CurrentInteractive(), nullptr) << id;
  }

  PlaceWork(match, "pair", R"("minActors": 2)");
  match.Use(0, "pair");
  match.Run(1);
  // One user is too few here, so a second of holding on takes nothing off the 15.
  EXPECT_EQ(match.Timer("pair")->CurrentTime(), 15);

  // The step is set before the thing is placed. With it at -1 the default time is 2.5 seconds
  // instead of 15.
  ExtensionsBase::GetData<DataTutorial>(ReferenceType::Tutorials, "tutorials.main")->SetStep(-1);
  PlaceWork(match, "lesson", "");
  EXPECT_EQ(match.Timer("lesson")->BaseTime(), 2.5f);
}

// A stop is told for each user who lets go, and an abandonment once the last one has gone.
// Reaching the end counts as neither.
TEST(TimedUse, GivesTimeBackAndTellsOfItsStopsButNotOfItsEnd) {
  MapMatch match;
  PlaceWork(match, "work", R"("rollbackTime": 4)", R"("repair": false)");
  InteractiveSimpleProcessorTimer* timer = match.Timer("work");
  std::vector<std::string> events;
  timer->onStop.Add(timer, [&](IActor*) { events.emplace_back("stop"); });
  timer->onCompleteStop.Add(timer, [&] { events.emplace_back("abandoned"); });
  timer->onCompleteSender.Add(timer, [&] { events.emplace_back("announced"); });
  timer->onComplete.Add(
      timer, [&](const auto& actors) { events.push_back("complete " + std::to_string(actors.size())); });

  match.Use(0, "work");
  match.Use(1, "work");
  timer->ForceCurrentTime(10);
  match.Stop(0);
  EXPECT_EQ(timer->CurrentTime(), 10);
  match.Stop(1);
  // The first user's leaving changes nothing because the second is still at work. When he leaves
  // too, rollbackTime is added: 10 + 4 = 14.
  EXPECT_EQ(timer->CurrentTime(), 14);
  match.Use(0, "work");
  match.Stop(0);
  // 14 + 4 would be 18, but the time is held at the full 15.
  EXPECT_EQ(timer->CurrentTime(), 15);
  // Two users letting go and one abandonment, then the short second attempt with one of each. The
  // exchange also empties the log, so the check below sees later events alone.
  EXPECT_THAT(std::exchange(events, {}), ElementsAre("stop", "stop", "abandoned", "stop", "abandoned"));

  // The time runs out by a tap, and its user lets go before the next step.
  match.Use(0, "work");
  timer->ForceCurrentTime(0);
  match.Stop(0);
  // The user has already let go at zero, yet he is still counted in "complete 1". Neither this
  // call nor the steps after it may complete the job a second time.
  timer->CompleteNet();
  match.Run(0.1);
  EXPECT_THAT(events, ElementsAre("announced", "complete 1"));
}

TEST(TimedUse, SurvivesNoTimeAtAllAndAUserWhoVanishes) {
  MapMatch match;
  PlaceWork(match, "instant", R"("fullTime": 0)");
  std::vector<float> shares;
  match.Timer("instant")->OnUpdate().Add(match.Timer("instant"),
                                         [&](float share) { shares.push_back(share); });
  // With a full time of 0, dividing the time left by it would give 0/0. The NaN would fail the
  // check below, since it equals nothing, not even 0.
  match.Timer("instant")->ForceTimer(0.5f);
  match.Use(0, "instant");
  EXPECT_THAT(shares, testing::Each(0.f));

  // Here singleUse belongs to the interactive object, not to the timer: it keeps a second user out
  // instead of ignoring his help.
  PlaceWork(match, "seat", "", R"("singleUse": true)");
  match.Use(1, "seat");
  EXPECT_FALSE(match.Get<IInteractive>("seat")->GetAvailable(match.Unit(0)->Actor()));
  // The user's object is switched off without a Stop, so the thing has to notice by itself that he
  // is gone and free the seat.
  match.Unit(1)->object->SetActive(false);
  match.Run(0.1);
  EXPECT_TRUE(match.Get<IInteractive>("seat")->GetAvailable(match.Unit(0)->Actor()));
}

TEST(TimedUse, AFullThingStaysLitForThoseWhoAreAtIt) {
  MapMatch match;
  PlaceWork(match, "work", "", R"("maxActors": 2, "repair": false)");
  auto* thing = match.Get<InteractiveSimpleBehaviour>("work");
  // Starts as lit, so the test fails if the last notice said otherwise, and passes if none came.
  bool isLit = true;
  thing->OnInteractable().Add(thing, [&](bool on) { isLit = on; });
  for (const int32_t user : {0, 1}) match.Use(user, "work");
  match.Run(0.1);
  EXPECT_TRUE(isLit);
  EXPECT_TRUE(thing->GetAvailable(match.Unit(0)->Actor())) << "his taps still count";
  // Both places are taken, so a third unit is turned away, although those already there may go on.
  EXPECT_FALSE(thing->GetAvailable(match.Unit(2)->Actor()));
}

TEST(TimedUse, ALateAnnouncementCompletesNothingThatWasBegunSince) {
  MapMatch match({.characters = {"units.mona", "units.irons"}});
  // The job must be repeatable on the same thing: resetOnComplete restores its time, and a second
  // run is what the late message could wrongly end.
  PlaceWork(match, "work", R"("fullTime": 2, "resetOnComplete": true)",
            R"("alwaysAvailable": true, "repair": false)");
  std::map<int32_t, int32_t> completions;
  match.OnAll([&](int32_t client) {
    // The client's number is captured by value because the handler runs long after this callback
    // has returned, when its parameter no longer exists. The counts are captured by reference and
    // shared.
    match.Timer("work")->onComplete.Add(match.Timer("work"),
                                        [&, client](const auto&) { completions[client]++; });
  });
  const std::map<int32_t, int32_t> once = {{0, 1}, {1, 1}}, twice = {{0, 2}, {1, 2}};
  match.Use(1, "work");
  match.Run(2.2);
  EXPECT_EQ(completions, once);
  match.Use(0, "work");
  match.Run(0.5);
  const Params late = {static_cast<int32_t>(InteractionAction::Complete), 1, "work"};
  // The second job is half a second old and has 1.5 seconds to go when both clients send a
  // completion that belongs to the first.
  for (int32_t client : {0, 1}) match.Send(client, NetEvent::InteractiveAction, late);
  match.Run(0.5);
  EXPECT_EQ(completions, once);
  // 0.5 + 0.5 + 1.2 makes 2.2 seconds since the second job began, past its 2, so it completes in
  // its own time and once on each client.
  match.Run(1.2);
  EXPECT_EQ(completions, twice);
}

TEST(TimedUse, EndsWithoutAResultWhenNobodyNeedsItAnyMore) {
  MapMatch match;
  PlaceWork(match, "work", "", R"("repair": false)");
  PlaceWork(match, "pair", R"("minActors": 2)", R"("repair": false)");  // waits for a second one
  PlaceWork(match, "rescue", "", R"("repair": false)", "InteractiveSimpleProcessorCageHelpAlly");
  for (const std::string id : {"work", "pair", "rescue"}) {
    match.Use(0, id);
    match.Run(0.1);
    // Makes sure the unit really is at work, or the null further down would prove nothing. For
    // "pair" this holds although its time isn't running yet.
    EXPECT_NE(match.Unit(0)->CurrentInteractive(), nullptr) << id;
    // Taking the thing away must release the user in all three states: while the time runs, while
    // a partner is missing, and with the processor for helping an ally.
    match.Timer(id)->SetAvailable(false);
    match.Run(0.1);
    EXPECT_EQ(match.Unit(0)->CurrentInteractive(), nullptr) << id;
    EXPECT_FALSE(match.Timer(id)->Completed()) << id;
  }
}

TEST(TimedUse, TapsMoveTheTimeOnAllClientsAndAStreakFinishesIt) {
  MapMatch match({.characters = {"units.mona", "units.irons"}});
  match.Give(1, "ability.survivor.miniGame.interaction",
             {{SettingName::Chance, 1}, {SettingName::Duration, 0.5f}, {SettingName::Reduction, 2}});
  match.Give(1, "ability.survivor.perfectInteraction", {{SettingName::Count, 3}});
  PlaceWork(match, "work", "");
  InteractiveSimpleProcessorTimer* timer = match.Timer("work");
  bool open = false;
  timer->OnMiniGameIntervalCallback().Add(timer, [&](IActor*, bool isOpen, float) { open = isOpen; });
  // Waits until the moment for tapping is open or closed, as wished, and goes 0.04 seconds further
  // to stand clear of the edge. The time is then set to 9, so the result shows the tap's effect
  // alone: a good one gives 9 - 2 = 7, a bad one adds about 1.333.
  const auto tap = [&](bool inTime) {
    match.RunUntil("the moment has come", [&] { return open == inTime; });
    match.Run(0.04);
    timer->ForceCurrentTime(9);
    match.Use(1, "work");
    return timer->CurrentTime();
  };
  // The 0.04 seconds let the tap reach client 0. The job may go on meanwhile, which is why the
  // comparisons allow a difference of 0.07.
  const auto timeOnTheOther = [&] {
    match.Run(0.04);
    const auto on = match.On(0);
    return match.Timer("work")->CurrentTime();
  };
  // This use begins the job. The later ones, inside tap, come from a unit already at work and
  // count as taps.
  match.Use(1, "work");
  MessageRecorder messages(StaticType::UI);

  EXPECT_FLOAT_EQ(tap(true), 7);
  EXPECT_TRUE(messages.Last(Message::MiniGameInteraction).Get<bool>());
  EXPECT_NEAR(timeOnTheOther(), 7, 0.07);
  EXPECT_NEAR(tap(false), 10.333, 0.001);
  EXPECT_NEAR(timeOnTheOther(), 10.333, 0.07);

  // The bad tap has ended the streak, so it takes four more.
  for (int32_t i = 0; i < 3; i++) EXPECT_FLOAT_EQ(tap(true), 7);
  // With a Count of 3 the first three good taps have their usual effect, and the fourth ends the
  // job at once.
  EXPECT_EQ(tap(true), 0);
  match.Run(0.1);
  EXPECT_TRUE(match.OnEach(
      [&] { return match.Timer("work")->Completed() && !match.Timer("work")->IsBeingUsed(nullptr); }));
}

TEST(TimedUse, AJobPaysTheSameWithGoodAndWithBadTapsOnAllClients) {
  MapMatch match({.characters = {"units.mona", "units.irons"}, .delay = 0.1});
  match.Give(1, "ability.survivor.miniGame.interaction",
             {{SettingName::Chance, 1}, {SettingName::Duration, 0.5f}, {SettingName::Reduction, 2}});
  match.Give(1, "ability.survivor.perfectInteraction", {{SettingName::Count, 3}});
  // The jobs differ in length: two good taps shorten one, three bad ones prolong another and four
  // good ones finish the last early by the streak. The statistic must come to 1 in each case, so
  // it can't simply follow the seconds worked.
  const struct {
    std::string id;
    int32_t taps;
    bool inTime;
  } jobs[] = {{"calm", 0, true}, {"good", 2, true}, {"bad", 3, false}, {"streak", 4, true}};
  for (const auto& [id, taps, inTime] : jobs) {
    match.Place(id,
                R"({"InteractiveSimpleBehaviour": {"id": ")" + id + R"("}, "InteractiveSimpleProcessorTimer":
        {"fullTime": 20}, "StatValueChanger": {"stat": ["Stats", "stats.survivor.repair"]}})");
    InteractiveSimpleProcessorTimer* timer = match.Timer(id);
    bool open = false;
    timer->OnMiniGameIntervalCallback().Add(timer, [&](IActor*, bool isOpen, float) { open = isOpen; });
    match.Use(1, id);
    match.Run(5);  // or a bad tap would find nothing to undo
    for (int32_t i = 0; i < taps; i++) {
      match.RunUntil("the moment has come", [&] { return open == inTime; });
      match.Run(0.04);
      match.Use(1, id);
    }
    // Messages take 0.1 seconds, so the clients complete at different moments. The 0.2 seconds
    // afterwards leave room for whatever is still on its way.
    match.RunUntil("it is done", [&] { return match.OnEach([&] { return match.Timer(id)->Completed(); }); });
    match.Run(0.2);
    match.OnAll([&](int32_t client) {
      EXPECT_NEAR(BehaviourBase::Statistics()->GetStat(match.Id(1), "stats.survivor.repair", 0), 1, 0.01)
          << id << " on client " << client;
      // Cleared on each client, or the next job would be added to this one and read 2.
      BehaviourBase::Statistics()->ClearStats();
    });
  }
}

TEST(TimedUse, ABotTapsByItself) {
  MapMatch match;
  match.Give(1, "ability.survivor.miniGame.interaction",
             {{SettingName::Chance, 1}, {SettingName::Duration, 0.5f}, {SettingName::Reduction, 2}});
  PlaceWork(match, "work", "");
  match.Use(1, "work");
  // Untouched, the job would take 15 seconds. Being done before 12 needs more than 3 seconds taken
  // off, which nobody but the bot does here.
  EXPECT_LT(match.TimeUntil([&] { return match.Timer("work")->Completed(); }), 12);
}

TEST(TimedUse, TheCashierSellsTicketsAndIsReadyAgainAfterALateAnnouncement) {
  MapMatch match({.characters = {"units.mona", "units.irons"}, .delay = 0.1});
  PlaceWork(match, "cashier", R"("fullTime": 1, "money": 3)", R"("alwaysAvailable": true, "repair": false)",
            "InteractiveSimpleProcessorTimerMoney");
  // Looked up anew at each call, so that inside OnAll it finds the purse of the client whose turn
  // it is.
  const auto purse = [&] { return match.Unit(1)->BonusApplier()->GetLogic("items.money", true); };
  const auto mayBuy = [&] { return match.Timer("cashier")->GetAvailable(match.Unit(1)->Actor()); };
  EXPECT_FALSE(mayBuy());
  match.Give(1, "items.money");
  purse()->SetCounter(2);
  // The ticket costs 3: a unit without a purse can't buy, nor can one with 2, but one with 5 can.
  EXPECT_FALSE(mayBuy());
  match.OnAll([&](int32_t) { purse()->SetCounter(5); });
  EXPECT_TRUE(mayBuy());

  match.Use(1, "cashier");
  match.Run(2);
  match.OnAll([&](int32_t) {
    // 5 - 3 = 2 on both clients, so the price was paid once on each and not once per announcement.
    EXPECT_EQ(purse()->Counter(), 2);
    EXPECT_TRUE(match.Unit(1)->HasAbilityInBattle("items.ticket"));
    // The sale has also raised the price from 3 to 4 or 5.
    EXPECT_THAT(match.Get<InteractiveSimpleProcessorTimerMoney>("cashier")->money, testing::AnyOf(4, 5));
    // The cashier has already been reset, so a completion arriving now must leave the full second
    // on the timer and the purse at 2.
    match.Timer("cashier")->CompleteNet();
    EXPECT_EQ(match.Timer("cashier")->CurrentTime(), 1);
    EXPECT_EQ(purse()->Counter(), 2);
  });
}

TEST(TimedUse, ItemsArePickedUpOnceOrComeBack) {
  MapMatch match;
  match.Place(
      "pda",
      R"({"template": "Things/Item", "InteractiveSimpleBehaviour": {"id": "pda"}, "InteractiveSimpleProcessorInventoryItem":
      {"fullTime": 1, "single": true, "inventoryItem": ["Abilities", "items.pda"]}})");
  match.Place("again",
              R"({"InteractiveSimpleBehaviour": {"id": "again"}, "InteractiveSimpleProcessorInventoryItem":
      {"fullTime": 1, "resetOnComplete": true, "inventoryItem": ["Abilities", "items.painkiller"]}})");
  IActor* actor = match.Unit(0)->Actor();
  EXPECT_EQ(match.Part("pda", "Model")->transform->ChildCount(), 1);
  EXPECT_TRUE(match.Timer("pda")->GetAvailable(actor));
  match.Use(0, "pda");
  match.Run(1.1);
  EXPECT_TRUE(match.Unit(0)->HasAbilityInBattle("items.pda"));
  // The "single" item switches its whole object off once it has been taken, and is then refused to
  // the unit as well.
  EXPECT_FALSE(match.Part("pda")->IsActive());
  EXPECT_FALSE(match.Timer("pda")->GetAvailable(actor));

  match.Use(0, "again");
  match.Run(1.5);
  // The pickup ends after 1 second. At 1.5 the thing is still away, and at 2.1 it is back.
  EXPECT_FALSE(match.Timer("again")->Available());
  match.Run(0.6);
  // Asked without an actor, the thing itself is ready again. The next line asks for a particular
  // unit, who is refused until his usages are set to 0.
  EXPECT_TRUE(match.Get<IInteractive>("again")->GetAvailable());
  EXPECT_FALSE(match.Timer("again")->GetAvailable(actor)) << "his supply is full";
  match.Unit(0)->GetAbilitySettings("items.painkiller")->Get(SettingName::Usages)->current = 0;
  EXPECT_TRUE(match.Timer("again")->GetAvailable(actor));
}

TEST(TimedUse, FirstAidHealsOneInjuredSurvivorEverywhere) {
  MapMatch match({.characters = {"units.mona", "units.irons"}});
  match.Place(
      "kit",
      R"({"template": "Things/FirstAid", "InteractiveSimpleBehaviour": {"id": "kit"}, "SimpleHealSystem": {"fullTime": 1}})");
  // At full health there is nothing to heal, so the kit is refused until the wounds below.
  EXPECT_FALSE(match.Timer("kit")->GetAvailable(match.Unit(0)->Actor()));
  match.Wound(0, 30);
  match.Wound(1, 30);
  match.Run(0.1);
  EXPECT_TRUE(match.Timer("kit")->GetAvailable(match.Unit(1)->Actor()));
  match.Use(0, "kit");
  match.Run(0.5);
  EXPECT_TRUE(match.Part("kit", "Open")->IsActive());
  // Unit 1 is injured too, but the kit serves one at a time and is in use.
  EXPECT_FALSE(match.Timer("kit")->GetAvailable(match.Unit(1)->Actor()));
  match.Run(0.7);
  match.OnAll([&](int32_t) {
    EXPECT_TRUE(match.HitPoints(0)->IsAtFullHealth());
    EXPECT_FALSE(match.Timer("kit")->Available());
    EXPECT_TRUE(match.Part("kit", "Emptied")->IsActive());
    EXPECT_FALSE(match.Part("kit", "Looks/Shut")->IsActive());
  });
}

TEST(TimedUse, AnAllyGivesHisPainkillerToTheInjured) {
  MapMatch match({.characters = {"units.mona", "units.irons"}});
  // The help is offered by an object on the injured unit itself, so its id is made from that
  // unit's ViewID and not from the helper's.
  const std::string help = "interactive_ally." + std::to_string(match.Unit(0)->ViewID());
  const auto mayHelp = [&](int32_t helper) {
    return match.Unit(0)->object->GetBelow<InteractiveSimpleProcessorTimer>()->GetAvailable(
        match.Unit(helper)->Actor());
  };
  match.OnAll([&](int32_t) {
    ReferenceGetter painkiller{ReferenceType::Abilities, "items.painkiller"};
    // Picked up on both clients, because each holds its own copy of the helper's inventory.
    match.Unit(1)->inventory->PickUp(painkiller);
  });
  EXPECT_FALSE(mayHelp(1));
  match.Wound(0, 30);
  match.Run(1);
  EXPECT_TRUE(mayHelp(1));
  // Unit 2 was given no painkiller, so the wound alone isn't enough.
  EXPECT_FALSE(mayHelp(2));
  const float before =
      match.Unit(1)->GetAbilitySettings("items.painkiller")->Get(SettingName::Usages)->current;

  match.Move(1, match.Unit(0)->transform->Position() + engine::Vector3{0.6f, 0, 0});
  match.Run(0.3);
  const auto* button = match.Unit(0)->object->GetBelow<InteractiveAlly>()->InteractiveBehaviour();
  EXPECT_TRUE(button->Visible());
  match.Use(1, help);
  match.RunUntil(
      "he feels no pain", [&] { return match.OnEach([&] { return match.Unit(0)->IsInsensitive(); }); }, 8);
  // The ability may be gone once its last use is spent, and then the pointer is null. That counts
  // as 0 left, so a supply of 1 still satisfies before - 1.
  Settings* left = match.Unit(1)->GetAbilitySettings("items.painkiller");
  EXPECT_EQ(left ? left->Get(SettingName::Usages)->current : 0, before - 1);
  match.Run(0.3);
  EXPECT_FALSE(button->Visible()) << "he has no more of them";
}

}  // namespace
}  // namespace Morvik
