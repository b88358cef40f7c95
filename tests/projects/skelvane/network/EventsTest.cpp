/*
 * Sends network events straight through a client's room service and checks how the receiving game
 * takes them. Malformed events, and those that speak for somebody else, must leave the game as it
 * was, while a few valid ones must have their exact effect. State() turns what matters on the
 * current client into lines of text, and the tests compare such a snapshot from before with one
 * from after. Every send needs some simulated time before the comparison, since an event takes
 * effect only when the match runs on.
 */
#include <gmock/gmock.h>

#include "combat/health/IDamageActor.h"
#include "combat/health/IDamageProcessor.h"
#include "combat/interaction/IActor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/ISpecialDispatcher.h"
#include "combat/quests/Quest.h"
#include "core/debug/DebugSubjectSettings.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/outside/rooms/NetworkView.h"
#include "online/connector/NetEvent.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/map/cages/Cage.h"
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimer.h"
#include "projects/skelvane/map/traps/ObjectController.h"
#include "projects/skelvane/network/SpawnPayload.h"
#include "tests/projects/skelvane/HuntMatch.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/RunLength.h"

namespace Morvik {
namespace {

using engine::Text;
using engine::Vector3;
using enum NetEvent;

// The hunter is the master. The last client only watches what the others send.
class HuntEvents : public testing::Test {
 protected:
  // These are indices for the match's own methods. Events carry view ids or player ids instead, so
  // they have to be translated with View() or match.Id() first.
  static constexpr int32_t hunter = 0, survivor = 1, watcher = 2, bot = 3;

  int32_t View(int32_t player) { return match.Unit(player)->ViewID(); }
  // Past the sender's own game.
  void Raise(int32_t sender, NetEvent netEvent, const Params& data) {
    // The guard makes the sender's client the current one until the end of the method, so the room
    // service fetched below is his and the event goes out under his name.
    const auto on = match.On(sender);
    engine::Client::Current().Of<engine::RoomService>().RaiseEvent(static_cast<uint8_t>(netEvent), data,
                                                                   false);
  }
  float HitPoints(int32_t player) { return match.Unit(player)->DamageProcessor()->CurrentHP(); }
  // A real id lets a case fail for just one reason, such as the sender's distance, and not because
  // the generator is unknown. Without any generator the result is empty.
  std::string GeneratorId() {
    for (auto* thing : engine::Client::Current().scenes.All<InteractiveSimpleBehaviour>()) {
      if (thing->typePointAI == "repair") return thing->id;
    }
    return {};
  }

  // All that an event could change on the current client.
  std::vector<std::string> State() {
    // Positions are left out on purpose of comparison: a unit that merely moves doesn't count as
    // changed. Lists are included line by line, so an added or lost player, unit or cage alters
    // the length too.
    const engine::Scenes& scenes = engine::Client::Current().scenes;
    std::vector<std::string> lines{
        Text::Format("{0} {1} {2} {3}", HuntMatch::CurrentPage(), HuntMatch::Connector()->Loaded(),
                     static_cast<int32_t>(scenes.All<ObjectController>().size()),
                     ExtensionMethods::ToStringDebug(BehaviourBase::SpecialDispatcher()->SyncParameters()))};
    for (auto [id, player] : HuntMatch::Connector()->Players())
      lines.push_back(player->Name() + player->RefId());
    // Each line begins with the view id, so a failed comparison shows whose health, state,
    // activity or number of effects differs.
    for (auto* unit : scenes.All<UnitControllerSkelvane>(true)) {
      lines.push_back(Text::Format("{0}: {1} {2} {3} {4} {5} {6}", unit->ViewID(), unit->Player()->State(),
                                   unit->DamageProcessor()->CurrentHP(), unit->DamageActor()->InProcess(),
                                   unit->Actor()->CurrentInteractive() != nullptr, unit->IsActive(),
                                   static_cast<int32_t>(unit->AbilitiesEffects().size())));
    }
    // The timers show any progress of work, so nobody may be using one while snapshots are
    // compared.
    for (auto* timer : scenes.All<InteractiveSimpleProcessorTimer>())
      lines.push_back(engine::ToText(timer->CurrentTime()));
    for (auto* cage : scenes.All<Cage>())
      lines.push_back(Text::Format("{0} {1}", cage->IsTaken(), cage->CageLevel()));
    for (Quest* quest : BehaviourBase::QuestDispatcher()->Quests())
      lines.push_back(Text::Format("{0} {1}", quest->Active(), quest->CompletedCount()));
    return lines;
  }

  // The fixture is built anew for each test, so health, effects and players never carry over from
  // one test to the next.
  HuntMatch match{{.characters = {"units.garik", "units.mona", "units.irons"}}};
};

TEST_F(HuntEvents, ThoseThatMakeNoSenseCostOneLineEachAndChangeNothing) {
  // The four view ids belong to real units, while 9999 stands for a unit that doesn't exist.
  const int32_t h = View(hunter), s = View(survivor), w = View(watcher), b = View(bot), nobody = 9999;
  const std::string generator = GeneratorId();
  const char *dropped = "Can't receive", *refused = "may not raise it";
  // Data is read by position. A valid Hit holds attacker, victim, damage and a flag, so {h, 30.f,
  // false} puts the damage where the victim's id belongs, and {h, s, "30", false} has text for a
  // number. A missing id counts as 0, as the first Attack shows with "Actor is null! 0". In the
  // last group the values are well formed and only the sender is wrong: the survivor reports a hit
  // by h on w, though he is neither of them. The line is a part of the expected complaint.
  const struct {
    int32_t sender;
    NetEvent netEvent;
    Params data;
    const char* line;
  } cases[] = {
      // Missing values, wrong types and unknown ids.
      {hunter, Attack, {}, "Actor is null! 0"},
      {hunter, Attack, {nobody, s, ""}, "Actor is null! 9999"},
      {hunter, Attack, {h, nobody, ""}, "Actor is null! viewId: 9999"},
      {hunter, Attack, {h, 0, "attic"}, "HpSystem: attic was not found!"},
      {hunter, Attack, {h, 0, 7}, "Actor is null! viewId: 0"},
      {hunter, Hit, {}, dropped},
      {hunter, Hit, {h, nobody, 30.f, false}, dropped},
      {hunter, Hit, {nobody, 0, 30.f, false}, dropped},
      {hunter, Hit, {h, 30.f, false}, dropped},
      {hunter, Hit, {h, s, "30", false}, dropped},
      {hunter, Hit, {h, s, 1e30f, false}, dropped},
      {hunter, Hit, {h, s, -30.f, true}, dropped},
      {hunter, DestroyObject, {nobody, "door"}, "damageActor 9999 is null!!"},
      {hunter, DestroyObject, {"door"}, "damageActor 0 is null!!"},
      {hunter, DestroyObject, {h, "attic"}, "HpSystem: attic was not found!"},
      {hunter, DestroyObject, {h, 0}, "HpSystem:  was not found!"},
      {survivor, Respawn, {nobody, true}, dropped},
      {survivor, Respawn, {s}, dropped},
      {survivor, Respawn, {"3", true}, dropped},
      {survivor, InteractiveAction, {}, refused},
      {survivor, InteractiveAction, {7, s, generator}, dropped},
      {survivor, InteractiveAction, {0, nobody, generator}, refused},
      {survivor, InteractiveAction, {0, s, "attic"}, "Interactive Start Coroutine attic"},
      {survivor, InteractiveAction, {0, s, 1.f}, dropped},
      {survivor, InteractiveAction, {1, nobody, generator}, refused},
      {survivor, InteractiveAction, {1, "2", generator}, refused},
      {survivor, InteractiveAction, {2, "attic"}, "can't find interactive with id attic"},
      {survivor, InteractiveAction, {2}, dropped},
      {survivor, MiniGame, {1, s, "attic", 0.5f}, dropped},
      {survivor, MiniGame, {1, s, generator, "half"}, dropped},
      {survivor, MiniGame, {1, s, generator, 0.99f}, dropped},  // he doesn't work there
      {hunter, Alert, {"attic"}, "There is no alert 'attic'"},
      {hunter, Alert, {2.0f, true}, "There is no alert ''"},
      {hunter, MoveToCage, {"attic", s, 0, 0.f}, dropped},
      {hunter, MoveToCage, {"cage.1", h, 0, 0.f}, dropped},
      {hunter, LoadLevelRequest, {"scenes.battle.mansion"}, dropped},
      {hunter, MapObjectsSync, {true}, dropped},
      {hunter, SpawnEffect, {9, "cloud", Vector3{}, h}, dropped},
      {hunter, AbilityTriggered, {h, "ability.unknown", uint8_t{0}}, dropped},
      {hunter, PlayerEscaped, {h}, dropped},
      {survivor, QuestObjectComplete, {s, "attic"}, dropped},
      {survivor, PlayerExit, {s}, dropped},
      // What only somebody else may say.
      {survivor, Attack, {h, w, ""}, dropped},
      {survivor, Attack, {s, w, ""}, dropped},
      {survivor, DestroyObject, {s, "door"}, dropped},
      {survivor, Hit, {h, w, 30.f, false}, dropped},
      {survivor, Hit, {s, w, 30.f, false}, dropped},
      {survivor, Hit, {-1, b, 30.f, false}, dropped},
      {survivor, Respawn, {w, true}, dropped},
      {survivor, MoveToCage, {"cage.1", w, 0, 0.f}, dropped},
      {survivor, MiniGame, {2, "cage.1", 3}, dropped},
      {survivor, MiniGame, {6, "cage.1"}, dropped},
      {survivor, MiniGame, {7, 1, 0.5f}, dropped},  // he doesn't pump
      {survivor, PlayerLoaded, {match.Id(watcher), 1}, dropped},
      {survivor, PlayerEscaped, {w}, refused},
      {survivor, AbilityTriggered, {h, "ability.maniac.frighten", uint8_t{0}}, dropped},
      {survivor, SpawnEffect, {3, "trap", Vector3{}, h}, dropped},
      {survivor, SpawnEffect, {"trap", 0.f}, dropped},
      {survivor, MapObjectsSync, {false}, dropped},
  };
  // Lets the start of the match settle, so that its own changes don't fall between the snapshots.
  match.Run(1);
  // Taken once for all cases. A change made by one case would therefore also fail those after it,
  // and the first failure names the cause.
  const std::vector<std::string> before = State();
  // The complaints are read from the log, so every debug channel must be on.
  for (DebugSubjectSettings& channel : DebugTools::Instance()->owners) channel.enabled = true;
  for (const auto& [sender, netEvent, data, line] : cases) {
    SCOPED_TRACE(engine::ToText(netEvent) + ExtensionMethods::ToStringDebug(data));
    engine::ExpectedError onTheOtherClient(line, engine::ExpectedError::anyNumber);
    // A new recorder for each case keeps the complaints of earlier ones out of the count.
    const engine::LogRecorder log;
    Raise(sender, netEvent, data);
    match.Run(0.06);
    // Meanwhile somebody may answer a scream, which is no complaint.
    std::vector<std::string> complaints = log.Texts();
    // Plain messages are removed by their prefix, so warnings and errors remain.
    std::erase_if(complaints, [](const std::string& each) { return each.starts_with("Log: "); });
    // A single matcher demands exactly one complaint. An event dropped in silence fails just as
    // one that is reported twice.
    EXPECT_THAT(complaints, testing::ElementsAre(testing::HasSubstr(line)));
    EXPECT_EQ(State(), before);
  }
}

TEST_F(HuntEvents, NoCodeWithForeignIdsOrRubbishChangesAnything) {
  // Real ids stand beside limits of the integer range, huge floats, texts known to the game and an
  // empty value. Mixed at random they also yield events that are nearly valid, which get further
  // than pure rubbish.
  const std::vector<Value> values = {View(hunter),
                                     View(watcher),
                                     View(bot),
                                     0,
                                     1,
                                     3,
                                     -1,
                                     INT32_MAX,
                                     INT32_MIN,
                                     int64_t{1} << 60,
                                     0.5f,
                                     -3e38f,
                                     3e38f,
                                     true,
                                     uint8_t{200},
                                     "",
                                     "cage.1",
                                     GeneratorId(),
                                     match.Id(watcher),
                                     "items.trap",
                                     "ability.maniac.infection",
                                     "scenes.battle.mansion",
                                     Vector3{1e30f, 0, 0},
                                     std::vector<int32_t>{-5},
                                     std::vector<std::string>{"a"},
                                     Value()};
  match.Run(1);
  const std::vector<std::string> before = State();
  // These traces are expected here, because random ids often name no unit. Unlike the test above,
  // this one judges only the state and not the number of complaints.
  const engine::ExpectedTraces unknown({"is null!"});
  // The fixed seed repeats the same events in each run, so a failing round can be reproduced.
  engine::Random random(3);
  // The short run has 40 rounds of at most 36 events, 1440 in all, and the long one 2000 rounds.
  for (int32_t round = 0; round < engine::RunLength(40, 2000); round++) {
    for (uint8_t code = 0; code <= 35; code++) {
      Params data;
      // The upper bound is exclusive, as the index into the values below relies on, so an event
      // carries 0 to 5 values.
      for (int32_t count = random.Int(0, 6); count > 0; count--)
        data.Add(values[random.Int(0, static_cast<int32_t>(values.size()))]);
      // Any survivor may damage a cage a little.
      if (code != static_cast<uint8_t>(CageCounter)) Raise(survivor, static_cast<NetEvent>(code), data);
    }
    // All events of a round are delivered together, and the state is compared once per round. A
    // failure thus names the round but not the code.
    match.Run(0.04);
    // Stops at the first difference, since every later round would only repeat it.
    ASSERT_EQ(State(), before) << "round " << round;
  }
}

TEST_F(HuntEvents, ATrapWoundsItsVictimWithoutTheHuntersAttackEvents) {
  int32_t blows = 0;
  // Counts the attack events of the hunter's unit, which must stay silent for the first hit and
  // fire for the second.
  match.Unit(hunter)->DamageActor()->OnAttackPreDamage().Add(match.Unit(hunter),
                                                             [&](IDamageProcessor*, bool) { blows++; });
  // Here the victim himself reports the hit, which is accepted although the hunter is named as the
  // attacker. His health falls from 100 by 30 to 70.
  Raise(survivor, Hit, {View(hunter), View(survivor), 30.f, true});
  match.Run(0.1);
  EXPECT_EQ(HitPoints(survivor), 70);
  EXPECT_EQ(blows, 0);

  // The hunter reports this one himself. It takes the bot from 100 to 80 and raises the count to
  // 1, which also proves that the handler was attached and the 0 above means something.
  Raise(hunter, Hit, {View(hunter), View(bot), 20.f, true});
  match.Run(0.1);
  EXPECT_EQ(HitPoints(bot), 80);
  EXPECT_EQ(blows, 1);
}

TEST_F(HuntEvents, OnlyItsOwnerRemovesAnEffect) {
  const auto clouds = [] { return engine::Client::Current().scenes.All<ObjectController>().size(); };
  // The long form creates an effect and ends with its owner's view id. The short form below, a
  // name and a number, asks for its removal.
  Raise(hunter, SpawnEffect, {1, "cloud", Vector3{9, 0, 9}, View(hunter)});
  // The order matters: the survivor asks first and must fail, which the count at the start of the
  // second pass shows. After the hunter's request nothing would be left to protect.
  for (const int32_t sender : {survivor, hunter}) {
    match.Run(0.1);
    EXPECT_EQ(clouds(), 1u);
    Raise(sender, SpawnEffect, {"cloud", 0.f});
    // Both requests get the same 5.2 seconds, so the cloud can't outlast the survivor's merely
    // because removal takes time.
    match.Run(5.2);
  }
  EXPECT_EQ(clouds(), 0u);
}

TEST_F(HuntEvents, NobodyTakesAnotherPlayersPlace) {
  const std::vector<std::string> before = State();
  {
    const auto on = match.On(hunter);
    // The first pair takes an id already in use and gives it another character. The second brings
    // a new id with a character that doesn't exist.
    for (const auto& [id, character] : {std::pair{match.Id(watcher), "units.garik"}, {"new", "units.nobody"}})
      Raise(hunter, PlayerConnected,
            {New<Dictionary>(Dictionary{{"id", id}, {"unit", character}, {"ai", true}})});
  }
  {
    // From here on the survivor's client is the current one, so the units below are instantiated
    // in his name.
    const auto on = match.On(survivor);
    // Each payload breaks one rule: another player's id, his own id with the hunter's character, a
    // second unit of his own character, and an unknown character.
    const SpawnPayload payloads[] = {{.name = "",
                                      .characterId = "units.irons",
                                      .playerId = match.Id(watcher),
                                      .position = {},
                                      .items = {}},
                                     {.name = "",
                                      .characterId = "units.garik",
                                      .playerId = match.Id(survivor),
                                      .position = {9, 0, 9},
                                      .items = {}},
                                     {.name = "",
                                      .characterId = "units.mona",  // a second unit of his own
                                      .playerId = match.Id(survivor),
                                      .position = {-20, 0, -20},
                                      .items = {}},
                                     {.name = "",
                                      .characterId = "units.nobody",
                                      .playerId = match.Id(survivor),
                                      .position = {},
                                      .items = {}}};
    for (const SpawnPayload& payload : payloads)
      HuntMatch::Connector()->DoInstantiate("Prefabs/Units/units.logic", false, payload.Write());
    // Two bare numbers are no payload at all, so even reading it must fail without a trace.
    HuntMatch::Connector()->DoInstantiate("Prefabs/Units/units.logic", false, {1, 2});
  }
  match.Run(0.2);
  // Players and units each have a line in the snapshot, so one too many or a changed name would
  // show.
  EXPECT_EQ(State(), before);
  // The local player must still be the client's own, not replaced by an entry that arrived under a
  // used id.
  EXPECT_TRUE(HuntMatch::Connector()->Me()->IsMine());
}

}  // namespace
}  // namespace Morvik
