#include "combat/interaction/IActor.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/levels/MapType.h"
#include "data/values/DataBool.h"
#include "data/values/DataLong.h"
#include "projects/skelvane/abilities/inventory/UnitInventory.h"
#include "projects/skelvane/hints/DataHint.h"
#include "projects/skelvane/hints/ExtensionsSkelvane.h"
#include "projects/skelvane/hints/HintProcessor.h"
#include "projects/skelvane/hints/HintsDispatcher.h"
#include "projects/skelvane/hints/conditions/HintProperty.h"
#include "projects/skelvane/hints/conditions/TeamHints.h"
#include "projects/skelvane/map/cages/CagesContainer.h"
#include "projects/skelvane/map/cages/ICage.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "tests/projects/skelvane/map/MapMatch.h"

namespace Morvik {
namespace {

using testing::ElementsAre;

// The hints "a" to "c"; the text of the first has 40 characters.
const std::map<std::string, std::string> ownHints = {
    {"Texts/Own.texts", R"({"a.text": {"EN": "Forty characters are read in six seconds"}})"},
    {"Records/Hints.json", R"({"class": "ReferenceHintsSkelvane", "items": [
      {"id": "a", "textKey": "a.text", "showCount": 1, "cooldown": 10, "battlesCount": 2},
      {"id": "b", "battlesCount": 99, "positioningType": "Anchored"}, {"id": "c", "battlesCount": 99, "urgent": true},
      {"id": "d", "battlesCount": 99, "positioningType": "Context"},
      {"id": "e", "battlesCount": 99, "patient": true},
      {"id": "f", "battlesCount": 99, "prompt": true},
      {"id": "hints.fear", "showCount": 0}, {"id": "hints.hunter.start", "showCount": 0},
      {"id": "hints.abilities", "showCount": -1}, {"id": "hints.hunter.skills", "showCount": -1}]})"}};

ReferenceHint* HintNamed(const std::string& id) {
  return ExtensionsBase::GetRef<ReferenceHint>(ReferenceType::Hints, id);
}

HintsDispatcher* Hints() { return As<HintsDispatcher>(BehaviourBase::HintDispatcher()); }

void AskForHints(bool wanted) {
  ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, "bools.settings.hints")->Set(wanted);
}

// The ids of the hints that have begun since the last call.
std::vector<std::string> TakeBegun(MessageRecorder& messages) {
  std::vector<std::string> ids;
  for (const auto& entry : messages.Entries()) {
    if (entry.message == Message::HintBegin) ids.push_back(entry.parameters.Get<ReferenceHint>()->Id());
  }
  messages.Clear();
  return ids;
}

// Puts up a sign that gives this hint to whoever of both sides comes near.
void PlaceSign(MapMatch& match, const std::string& hint) {
  const std::string sign = R"({"template": "Things/Parts/HintZone", "HintProcessor": {},
                               "HintByTeam": {"refGetter": ["Hints", "@"], "team": -1}})";
  match.Place("sign", engine::Text::Replace(sign, "@", hint));
}

// The first player has come to a sign and reads its hint.
class SignMatch : public MapMatch {
 public:
  explicit SignMatch(const std::string& hint) : MapMatch({.files = ownHints}) {
    PlaceSign(*this, hint);
    Move(0, {0, 0, -1});
    Run(0.5);
    EXPECT_EQ(messages.Count(Message::HintBegin), 1);
  }

  MessageRecorder messages{StaticType::UI};
};

TEST(Hints, OneIsShownWhileThePlayerStaysUntilItsCountIsUsedUp) {
  MapMatch match({.battles = 2, .files = ownHints});
  AskForHints(false);
  PlaceSign(match, "a");
  MessageRecorder messages(StaticType::UI);
  const auto until = [&](Message message, int32_t count) {
    return match.TimeUntil([&] { return messages.Count(message) == count; }, 15);
  };
  match.Move(1, {0, 0, 1});
  match.Run(0.5);
  EXPECT_EQ(messages.Count(Message::HintBegin), 0) << "not for a bot";

  match.Move(0, {0, 0, -1});
  EXPECT_LT(until(Message::HintBegin, 1), 0.1);
  EXPECT_EQ(messages.Last(Message::HintBegin).Get<engine::Transform>(), match.Part("sign")->transform);
  EXPECT_NEAR(until(Message::HintEnd, 1), 6, 0.05);
  EXPECT_NEAR(until(Message::HintBegin, 2), 10.5, 0.55);
  match.Run(24);
  EXPECT_EQ(messages.Count(Message::HintBegin), 2);
}

TEST(Hints, OneIsOnTheScreenAtATimeAndOnlyAnUrgentOneReplacesIt) {
  MapMatch match({.files = ownHints});
  PlaceSign(match, "b");
  MessageRecorder messages(StaticType::UI);
  const auto ask = [](const std::string& id) {
    ExtensionsBase::Reaction(StaticType::UI, Message::SendHint, {HintNamed(id)});
  };
  ask("a");  // 6 seconds
  match.Move(0, {0, 0, -1});
  match.Run(4);
  EXPECT_THAT(TakeBegun(messages), ElementsAre("a"));
  match.Run(4);
  EXPECT_THAT(TakeBegun(messages), ElementsAre("b")) << "the thing has waited for its turn";
  ask("c");
  EXPECT_EQ(messages.Count(Message::HintEnd), 1);
  EXPECT_THAT(TakeBegun(messages), ElementsAre("c"));
}

TEST(Hints, WhyASurvivorScreamsIsSaidAsSoonAsHeHasReadTheLastOne) {
  SignMatch match("a");
  match.messages.Clear();
  Hints()->Reaction(Message::InformerShow, {"alert.fear.text.my"});
  match.Run(2);
  EXPECT_THAT(TakeBegun(match.messages), ElementsAre());
  match.Run(8);
  EXPECT_THAT(TakeBegun(match.messages), ElementsAre("hints.fear"));
}

TEST(Hints, EndWhenThePlayerGoesDown) {
  SignMatch match("a");
  match.Wound(0, 1000);
  match.Run(0.1);
  EXPECT_EQ(match.messages.Count(Message::HintEnd), 1);
  match.Run(13);
  EXPECT_EQ(match.messages.Count(Message::HintBegin), 1) << "while he lies there";
}

TEST(Hints, TheirCountsOutliveARestartAndVeteransSeeThemOnlyOnRequest) {
  HuntDevice device({.client = {.files = ownHints}});
  const auto shows = [&] {
    MessageRecorder messages(StaticType::UI);
    ExtensionsBase::Reaction(StaticType::UI, Message::SendHint, {HintNamed("a")});
    ExtensionsBase::Reaction(StaticType::UI, Message::SendHint, {HintNamed("a")});
    ExtensionsBase::Reaction(StaticType::UI, Message::HideHint, {HintNamed("a")});
    EXPECT_EQ(messages.Count(Message::HintEnd), messages.Count(Message::HintBegin));
    device->Run(2);
    return messages.Count(Message::HintBegin);
  };
  ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.battles")->Set(3);
  AskForHints(false);
  EXPECT_EQ(shows(), 0);
  AskForHints(true);
  device->Run(2);
  EXPECT_EQ(shows(), 1);
  EXPECT_EQ(shows(), 0) << "it cools down";
  device.Restart();
  EXPECT_EQ(shows(), 1);
  device.Restart();
  EXPECT_EQ(shows(), 0);
}

TEST(Hints, TheBestConditionThatHoldsIsChosen) {
  MapMatch match({.files = ownHints});
  const std::string things = R"("children": {
    "Free": {"InteractiveSimpleBehaviour": {}, "InteractiveSimpleProcessorTimer": {}},
    "Shut": {"InteractiveSimpleBehaviour": {}, "InteractiveSimpleProcessorTimer": {"available": false}},
    "Done": {"InteractiveSimpleBehaviour": {}, "InteractiveSimpleProcessorTimer": {"fullTime": 0}},
    "Foreign": {"InteractiveSimpleBehaviour": {"team": 1}, "InteractiveSimpleProcessorTimer": {}},
    "Lever": {"SwitcherManager": {}}})";
  // Each @ stands for a getter of the hint with the letter that follows; the second text is the hint to be
  // chosen.
  const std::pair<std::string, std::string> cases[] = {
      {R"("HintByTeam": [{@a, "priority": 5}, {@b, "priority": 5}])", "b"},
      {R"("HintByTeam": [{@a, "priority": 7}, {@b, "priority": 5}, {@c, "team": 1, "priority": 9}])", "a"},
      {R"("HintWithInteractive": {@a, "interactable": "Free"}, "HintByTeam": {@b, "priority": 9})", "a"},
      {R"("HintWithInteractive": {"interactable": "Free"}, "HintByTeam": {@b, "team": -1})", "b"},
      {R"("HintWithInteractive": [{@a, "interactable": "Shut"}, {@b, "interactable": "Done"}, {@c, "interactable": "Foreign"}])",
       ""},
      {R"("HintOfOtherTeam": [{@a, "interactable": "Free"}, {@b, "interactable": "Foreign"}, {@c, "interactable": "Shut"}])",
       "b"},
      {R"("HintOfOtherTeam": [{@a, "interactable": "Foreign", "team": 0}, {@b, "interactable": "Foreign", "team": 1}])",
       "a"},
      {R"("HintWithInteractiveByScene": [{@a, "interactable": "Free", "scene": "scenes.battle.mansion"}, {@b, "interactable": "Free"}])",
       "a"},
      {R"("HintWithInteractiveOngoing": {@a, "interactable": "Free"})", ""},
      {R"("HintAnyInteractives": [{@a, "Interactables": ["Shut", "Free"]}, {@b}])", "a"},
      {R"("HintWithInteractives": [{@a}, {@b, "interactables": ["Free", "Shut"]}, {@c, "interactables": [null, "Free"]}])",
       "a"},
      {R"("HintWithInteractivesInactive": [{@a, "interactables": ["Shut"]}, {@b, "interactables": ["Shut", "Done"]}])",
       "a"},
      {R"("HintCompleteInteractives": [{@a, "Interactables": [null, "Done"]}, {@b}, {@c, "Interactables": ["Done", "Free"]}])",
       "a"},
      {R"("HintProvisoByTeam": [{@a, "target": "Lever.SwitcherManager", "targetValueName": "PowerOn"},
           {@b, "target": "Lever.SwitcherManager", "targetValueName": "powerOn", "targetMeaning": false},
           {@c, "target": "Lever.SwitcherManager", "targetValueName": "nothing", "targetMeaning": false}])",
       "a"},
      {R"("HintProvisoAbility": [
           {@a, "target": "Lever.SwitcherManager", "targetValueName": "powerOn", "abilityName": "items.pda", "targetAbilityMeaning": false},
           {@b, "target": "Lever.SwitcherManager", "targetValueName": "powerOn", "abilityName": "items.pda"},
           {@c, "target": "Lever.SwitcherManager", "targetValueName": "powerOn", "abilityName": "items.pda", "targetAbilityMeaning": false, "team": 1}])",
       "a"},
      {R"("HintProvisoCompleteInteractives": [{@a, "Interactables": ["Done"], "target": "Lever.SwitcherManager", "targetValueName": "PowerOn"},
           {@b, "Interactables": ["Done"]}])",
       "a"},
  };
  for (auto [conditions, chosen] : cases) {
    for (const std::string id : {"a", "b", "c"})
      conditions = engine::Text::Replace(conditions, "@" + id, R"("refGetter": ["Hints", ")" + id + "\"]");
    match.Place("sign", R"({"HintProcessor": {}, )" + conditions + ", " + things + "}");
    auto* processor = match.Get<HintProcessor>("sign");
    processor->GetHint(match.Unit(0)->Player(), match.Unit(0)->Actor());
    EXPECT_EQ(processor->Reference() ? processor->Reference()->Id() : "", chosen) << conditions;
  }
}

TEST(Hints, AThingAtWhichAnAllyIsBusyLacksNothing) {
  MapMatch match({.files = ownHints});
  match.Place("switch", R"({
    "InteractiveSimpleBehaviour": {"id": "switch", "singleUse": true}, "InteractiveSimpleProcessorTimer": {"fullTime": 9},
    "HintProcessor": {}, "HintWithInteractivesInactive": {"refGetter": ["Hints", "a"], "interactables": ["."]}})");
  match.Use(1, "switch");
  EXPECT_FALSE(match.Get<InteractiveSimpleBehaviour>("switch")->GetAvailable(match.Unit(0)->Actor()));
  auto* processor = match.Get<HintProcessor>("switch");
  processor->GetHint(match.Unit(0)->Player(), match.Unit(0)->Actor());
  EXPECT_EQ(processor->Reference(), nullptr);
}

TEST(Hints, ThoseOfTheGameReachWhomTheyAreMeantFor) {
  MapMatch match({.characters = {"units.garik", "units.mona"}, .battles = 4});
  MessageRecorder survivor(StaticType::UI);
  const auto on = match.On(0);
  MessageRecorder hunter(StaticType::UI);
  const auto visit = [&](int32_t player, const engine::Vector3& place) {
    match.OnAll([](int32_t) { Hints()->Clear(); });  // he has read the last one
    match.Move(player, place);
    match.Run(0.3);
    match.Move(player, {player * 40.f - 30, 0, 0});  // he frightens nobody from there
    match.Run(0.3);
    return TakeBegun(player == 0 ? hunter : survivor);
  };

  match.Give(1, "ability.survivor.ironWill");  // or he may scream, and learn why
  match.Place("kit", R"({"template": "Things/FirstAid"})");
  EXPECT_THAT(visit(1, {0, 0, -1.5f}), ElementsAre());
  match.Wound(1, 10);
  match.Run(1.1);
  EXPECT_THAT(TakeBegun(survivor), testing::Contains("hints.wounded"));  // and what his heart means
  match.OnAll([](int32_t) { Hints()->Clear(); });  // the others would wait until he has read it
  EXPECT_THAT(visit(1, {0, 0, -1.5f}), ElementsAre("hints.firstAid"));

  const engine::Vector3 cage =
      CagesContainer::Find()->GetByID("cage.1")->Transform()->Position() + engine::Vector3{-3.5f, 0, 0};
  EXPECT_THAT(visit(1, cage), ElementsAre());
  match.Move(2, {0, 0, -10});
  match.Wound(2, 100);
  EXPECT_THAT(visit(0, {0, 0, -11.5f}), testing::Contains("hints.unit.knocked"));
  EXPECT_THAT(visit(1, {0, 0, -11.5f}), testing::Contains("hints.unit.fallen"));
  match.OnAll([&](int32_t) { CagesContainer::Find()->GetByID("cage.1")->SetUnit(match.HitPoints(2), 0, 0); });
  EXPECT_THAT(visit(1, cage), ElementsAre("hints.cage.rescue"));
  match.OnAll([&](int32_t) { match.HitPoints(1)->onImprisonedCallback(); });
  match.Run(2);
  EXPECT_THAT(TakeBegun(survivor), ElementsAre("hints.prisoner"));

  match.OnAll([](int32_t) {
    Hints()->Clear();  // a find can't replace what he is reading
    for (const std::string text :
         {"quests.find.fear", "quests.fixMain.objectComplete", "alert.fear.text", "other"}) {
      Hints()->Reaction(Message::InformerShow, {text});
    }
    Hints()->Reaction(Message::PlayerPreEscaped, {});
  });
  EXPECT_THAT(TakeBegun(hunter), testing::IsSupersetOf({"hints.hunter.pickUp", "hints.hunter.electricity",
                                                        "hints.hunter.escape"}));
  EXPECT_THAT(TakeBegun(survivor), ElementsAre());
  Hints()->Reaction(Message::LevelLoaded, {MapType::Hangar});
  EXPECT_EQ(hunter.Count(Message::HintEnd), 1);
}

TEST(Hints, WhoeverIsWoundedReadsThatACabinetIsEmpty) {
  MapMatch match;
  match.Place("kit", R"({"template": "Things/FirstAid"})");
  match.Get<InteractiveSimpleBehaviour>("kit")->CompleteNet();
  match.Wound(0, 10);
  match.Run(1.1);
  Hints()->Clear();
  MessageRecorder messages(StaticType::UI);
  match.Move(0, {0, 0, -1.5f});
  match.Run(0.3);
  EXPECT_THAT(TakeBegun(messages), ElementsAre("hints.firstAid.empty"));
}

TEST(Hints, ASurvivorLearnsWhatHasBeenDoneToHim) {
  MapMatch match;
  MessageRecorder messages(StaticType::UI);
  match.Wound(0, 1000);
  match.Run(1.1);
  EXPECT_THAT(TakeBegun(messages), ElementsAre());
  match.HitPoints(0)->RespawnLocal(false);
  match.Run(1.1);
  EXPECT_THAT(TakeBegun(messages), ElementsAre("hints.risen"));
  for (const std::string buff : {"buffs.ambre", "buffs.ironWill"})  // the second has nothing to tell
    match.Unit(0)->buffs.ActivateBuff(buff, true, true);
  EXPECT_THAT(TakeBegun(messages), ElementsAre("hints.buffs.ambre"));
}

TEST(Hints, WhoeverHasCalmedDownReadsNothingOfHisPanic) {
  MapMatch match;
  Hints()->Clear();
  MessageRecorder messages(StaticType::UI);
  match.Unit(0)->buffs.ActivateBuff("buffs.panic", 6, true, true);
  match.Run(5.5);
  EXPECT_THAT(TakeBegun(messages), ElementsAre("hints.buffs.panic"));
  EXPECT_EQ(messages.Count(Message::HintEnd), 0);
  match.Run(1);
  EXPECT_EQ(messages.Count(Message::HintEnd), 1);
}

TEST(Hints, WhatASurvivorSuffersFromUntilTheEndIsSaidFirstOnceHeIsOutOfTheCage) {
  MapMatch match;
  MessageRecorder messages(StaticType::UI);
  match.Wound(0, 1000);
  match.Unit(0)->buffs.ActivateBuff("buffs.favorite", true, true);
  match.HitPoints(0)->onImprisonedCallback();
  match.Run(3);
  EXPECT_THAT(TakeBegun(messages), ElementsAre("hints.prisoner"));
  match.HitPoints(0)->RespawnLocal(false);
  match.Run(4);
  EXPECT_THAT(TakeBegun(messages), ElementsAre("hints.buffs.favorite"));
  match.Run(20);
  EXPECT_THAT(TakeBegun(messages), testing::Contains("hints.risen"));
}

TEST(Hints, AThingHasNoneForWhoeverStandsAboveItsCeiling) {
  MapMatch match({.files = ownHints});
  match.Place("ceiling", R"({"BoxCollider": {"center": [0, 3.1, 0], "size": [9, 0.2, 9]}})");
  PlaceSign(match, "b");
  const auto* sign = match.Get<HintProcessor>("sign");
  for (const float floor : {3.2f, 0.0f}) {
    match.Move(0, {9, 0, 0});
    match.Run(0.3);
    match.Move(0, {0, floor, 0});
    match.Run(0.3);
    EXPECT_TRUE(sign->IsVisited()) << "its trigger is higher than the room";
    EXPECT_EQ(sign->Reference() != nullptr, floor == 0) << floor;
  }
}

TEST(Hints, WhatAnItemDoesIsSaidOnceThereIsTimeToReadIt) {
  MapMatch match;
  MessageRecorder messages(StaticType::UI);
  const auto pickUp = [&](const std::string& item) {
    ReferenceGetter getter{ReferenceType::Abilities, item};
    As<UnitInventory>(match.Unit(0)->Inventory())->PickUp(getter);
  };
  const auto ask = [&](const std::string& hint) {
    ExtensionsSkelvane::SendHint(hint, match.Unit(0)->Transform());
  };
  Hints()->Clear();
  ask("hints.wounded");
  pickUp("items.painkiller");
  match.Run(2);
  EXPECT_THAT(TakeBegun(messages), ElementsAre("hints.wounded"));
  Hints()->Clear();
  match.Run(1.1);
  EXPECT_THAT(TakeBegun(messages), testing::Contains("hints.items.painkiller"));

  pickUp("items.sedative");
  for (int32_t i = 0; i < 12; i++) {
    ask("hints.unit.hunter");
    match.Run(0.25);
  }
  EXPECT_THAT(TakeBegun(messages), ElementsAre("hints.unit.hunter"));
  match.Run(15);
  EXPECT_THAT(TakeBegun(messages), testing::Contains("hints.items.sedative"));
}

TEST(Hints, APrisonerIsToldToWaitOnlyWhileSomebodyCouldFreeHim) {
  for (const bool isLast : {false, true}) {
    MapMatch match;
    MessageRecorder messages(StaticType::UI);
    for (int32_t ally = isLast ? 1 : 2; ally < 4; ally++) match.Unit(ally)->SetState(PlayerState::Escaped);
    match.HitPoints(0)->onImprisonedCallback();
    match.Run(0.1);
    EXPECT_EQ(std::ranges::count(TakeBegun(messages), "hints.prisoner"), isLast ? 0 : 1);
  }
}

TEST(Hints, AWoundedSurvivorIsToldOfHisOwnFirstAid) {
  MapMatch match;
  MessageRecorder messages(StaticType::UI);
  match.Give(0, "ability.survivor.healing", {{SettingName::Spending, 8}});
  match.Wound(0, 10);
  match.Run(1.1);
  EXPECT_THAT(TakeBegun(messages), ElementsAre("hints.healing"));
  match.Unit(0)->ForceUseAbilityLocal("ability.survivor.healing");
  match.Run(0.5);
  EXPECT_EQ(messages.Count(Message::HintEnd), 1);
  match.Place("kit", R"({"template": "Things/FirstAid"})");
  match.Move(0, {0, 0, -1.5f});
  for (int32_t i = 0; i < 4; i++) {
    match.Run(1);
    Hints()->Clear();  // he has read about his heart
  }
  EXPECT_TRUE(match.Unit(0)->PlayerHasState(PlayerState::Injured));
  EXPECT_THAT(TakeBegun(messages), testing::Not(testing::Contains("hints.firstAid")));
}

TEST(Hints, WhoeverIsAtWorkIsToldThatHeCanConcentrateAsLongAsHeWorks) {
  MapMatch match;
  MessageRecorder messages(StaticType::UI);
  match.Give(0, "ability.survivor.concentration");
  match.Give(0, "ability.survivor.ironWill");  // or he may scream, and learn why
  match.Place(
      "job",
      R"({"InteractiveSimpleBehaviour": {"id": "job", "hasten": true}, "InteractiveSimpleProcessorTimer": {}})");
  match.Use(0, "job");
  Hints()->Clear();  // he has read what his heart means
  match.Run(1.1);
  EXPECT_THAT(TakeBegun(messages), ElementsAre("hints.concentration"));
  auto* job = match.Get<InteractiveSimpleProcessorTimer>("job");
  job->ForceTimer(0.8f);
  match.Run(0.5);
  EXPECT_EQ(messages.Count(Message::HintEnd), 1) << "it is no use any more";
  match.Unit(0)->Actor()->StopUseCurrentObject();
  job->ForceTimer(0.0f);

  ExtensionsSkelvane::SendHint("hints.generator.together", match.Unit(0)->Transform());
  EXPECT_THAT(TakeBegun(messages), ElementsAre()) << "he repairs nothing";
  match.Use(0, "job");
  ExtensionsSkelvane::SendHint("hints.generator.together", match.Unit(0)->Transform());
  EXPECT_THAT(TakeBegun(messages), ElementsAre("hints.generator.together"));
  match.Unit(0)->Actor()->StopUseCurrentObject();
  match.Run(0.5);
  EXPECT_EQ(messages.Count(Message::HintEnd), 1);
}

TEST(Hints, WhoeverRepairsIsToldOfTheTapsBeforeAnythingElse) {
  MapMatch match({.battles = 0});
  Hints()->Clear();
  MessageRecorder messages(StaticType::UI);
  match.Give(0, "ability.survivor.concentration");
  match.Give(0, "ability.survivor.miniGame.interaction", {{SettingName::Duration, 1}});
  match.Place("job", R"({"InteractiveSimpleBehaviour": {"id": "job", "repair": true, "hasten": true},
                         "InteractiveSimpleProcessorTimer": {"fullTime": 60}})");
  match.Use(0, "job");
  match.Run(1.1);
  EXPECT_THAT(TakeBegun(messages), ElementsAre("hints.generator.together"));
}

TEST(Hints, APromptOneNeverComesLate) {
  MapMatch match({.files = ownHints});
  PlaceSign(match, "f");
  MessageRecorder messages(StaticType::UI);
  ExtensionsSkelvane::SendHint("a", match.Unit(0)->Transform());  // he reads it for six seconds
  for (const bool isReading : {true, false}) {
    match.Move(0, {0, 0, -1});
    match.Run(8);
    EXPECT_EQ(std::ranges::count(TakeBegun(messages), "f"), isReading ? 0 : 1);
    match.Move(0, {20, 0, 0});
    match.Run(0.5);
  }
}

TEST(Hints, ANewHunterLearnsHisTradeStepByStep) {
  MapMatch match({.characters = {"units.garik"}, .battles = 0, .starts = false});
  MessageRecorder messages(StaticType::UI);
  match.EnterLobby();
  match.FillLobby();
  match.LoadMap();
  match.Spawn();
  EXPECT_THAT(TakeBegun(messages), ElementsAre("hints.hunter.start"));
  Hints()->Reaction(Message::InformerShow, {std::string("quests.find.rope")});
  EXPECT_THAT(TakeBegun(messages), ElementsAre()) << "he is still reading";

  match.Move(0, {0, 0, 0});
  match.Move(1, {0, 0, 4});
  match.Run(0.5);
  EXPECT_THAT(TakeBegun(messages), ElementsAre("hints.hunter.prey"));
  match.Move(1, {0, 0, 4});  // he has begun to run
  match.Wound(1, 200);
  match.Run(1.5);
  EXPECT_EQ(messages.Count(Message::HintEnd), 1) << "one at a time";
  EXPECT_THAT(TakeBegun(messages), testing::Contains("hints.unit.knocked"));
  CagesContainer::Find()->GetByID("cage.1")->SetUnit(match.HitPoints(1), 0, 0);
  match.HitPoints(1)->onImprisonedCallback();
  match.Run(0.1);
  EXPECT_THAT(TakeBegun(messages), testing::Contains("hints.hunter.caged"));
  CagesContainer::Find()->GetByID("cage.1")->ForceFreeUnit();
  EXPECT_THAT(TakeBegun(messages), ElementsAre("hints.hunter.freed"));
  match.Unit(2)->EscapedHost();
  EXPECT_THAT(TakeBegun(messages), ElementsAre("hints.hunter.escape"));
}

TEST(Hints, ANewHunterReadsHowToUseHisAbilitiesOnceOneIsReady) {
  MapMatch match({.characters = {"units.garik"}, .battles = 0});
  match.Give(0, "items.trap");
  for (int32_t survivor = 1; survivor < 5; survivor++) match.Move(survivor, {30, 0, 2.0f * survivor});
  match.Run(0.5);
  Hints()->Clear();  // he has read how to begin
  MessageRecorder messages(StaticType::UI);
  match.Run(2);
  EXPECT_THAT(TakeBegun(messages), testing::Not(testing::Contains("hints.hunter.abilities")))
      << "a trap has a hint of its own";
  match.Give(0, "ability.maniac.vomit");
  Hints()->Clear();
  match.Run(2);
  EXPECT_THAT(TakeBegun(messages), ElementsAre("hints.hunter.abilities"));
}

TEST(Hints, AHunterWithHisFirstButtonsReadsOfThemAtOnceUnlessHeIsNew) {
  for (const bool isNew : {true, false}) {
    HuntMatch match({.characters = {"units.agatha"}, .battles = 2, .starts = false});
    if (!isNew) As<DataHint>(HintNamed("hints.hunter.start")->Data())->OnShowHint(1);
    MessageRecorder messages(StaticType::UI);
    match.EnterLobby();
    match.FillLobby();
    match.LoadMap();
    match.Spawn();
    EXPECT_THAT(TakeBegun(messages), ElementsAre(isNew ? "hints.hunter.start" : "hints.hunter.abilities"));
  }
}

TEST(Hints, AHunterIsSentAwayFromACageOnlyOnceHeWaitsThere) {
  HuntMatch match({.characters = {"units.garik"}, .battles = 1});
  ICage* cage = CagesContainer::Find()->GetFreeCage();
  const engine::Vector3 beside = cage->Transform()->Position() + engine::Vector3{-3, 0, 0};
  match.Move(0, beside);
  for (const int32_t free : {2, 3, 4}) match.Move(free, {-beside.x, 0, -beside.z});
  match.Wound(1, 1000);
  match.Run(0.5);
  cage->SetUnit(match.Unit(1)->DamageProcessor(), 0, 0);
  match.Unit(1)->DamageProcessor()->OnImprisonedCallback()();
  MessageRecorder messages(StaticType::UI);
  match.Run(6);
  match.Move(0, beside + engine::Vector3{-20, 0, 0});
  match.Run(5);
  Hints()->Clear();  // he has read what the bars of his prisoner mean
  match.Run(2);
  EXPECT_THAT(TakeBegun(messages), testing::Not(testing::Contains("hints.hunter.guard")))
      << "he has only passed";
  match.Move(0, beside);
  match.Run(15);
  EXPECT_THAT(TakeBegun(messages), testing::Contains("hints.hunter.guard"));
}

TEST(Hints, WhatTheBarsOfAPrisonerMeanIsNotReplacedBeforeItIsRead) {
  HuntMatch match({.characters = {"units.garik"}, .battles = 1});
  MessageRecorder messages(StaticType::UI);
  ICage* cage = CagesContainer::Find()->GetFreeCage();
  match.Move(0, cage->Transform()->Position() + engine::Vector3{-3, 0, 0});
  match.Wound(1, 1000);
  match.Run(0.5);
  cage->SetUnit(match.Unit(1)->DamageProcessor(), 0, 0);
  match.Unit(1)->DamageProcessor()->OnImprisonedCallback()();
  match.Run(0.5);
  EXPECT_THAT(TakeBegun(messages), testing::Contains("hints.hunter.caged"));
  match.Run(7);
  EXPECT_THAT(TakeBegun(messages), ElementsAre());
}

TEST(Hints, APatientOneWaitsUntilNoRivalIsNear) {
  MapMatch match({.characters = {"units.garik"}, .files = ownHints});
  for (int32_t survivor = 1; survivor < 5; survivor++) match.Move(survivor, {25, 0, 2.0f * survivor});
  match.Move(1, {0, 0, 10});
  PlaceSign(match, "e");
  Hints()->Clear();  // he has read how to begin
  MessageRecorder messages(StaticType::UI);
  match.Move(0, {0, 0, -1});
  match.Run(2);
  EXPECT_THAT(TakeBegun(messages), ElementsAre());
  match.Move(1, {25, 0, 0});
  match.Run(2);
  EXPECT_THAT(TakeBegun(messages), ElementsAre("e"));
  match.Move(1, {0, 0, 10});
  match.Run(0.5);
  EXPECT_EQ(messages.Count(Message::HintEnd), 1);
}

TEST(Hints, NonePointsAtSomebodyWhomItDoesntConcernAnyMore) {
  MapMatch match({.characters = {"units.garik"}, .battles = 0});
  match.Move(0, {0, 0, 0});
  match.Move(1, {0, 0, 3});
  match.Wound(1, 200);
  MessageRecorder messages(StaticType::UI);
  match.Run(1.5);
  ASSERT_THAT(TakeBegun(messages), testing::Contains("hints.unit.knocked"));
  const int32_t ended = messages.Count(Message::HintEnd);
  match.HitPoints(1)->RespawnLocal(false);
  match.Run(0.5);
  EXPECT_EQ(messages.Count(Message::HintEnd), ended + 1);
}

TEST(Hints, PainkillersAreForAnAllyWhoStands) {
  MapMatch match({.battles = 0});
  match.Give(0, "items.painkiller");
  match.Wound(1, 20);
  match.Run(6);  // he still sprints, and needs none
  const auto pass = [&](float pace) {
    Hints()->Clear();
    MessageRecorder messages(StaticType::UI);
    match.Move(0, {0, 0, 0});
    match.Move(1, {0, 0, 1});
    for (int32_t step = 0; step < 15; step++) {
      match.Unit(1)->SetAxis(0, pace);
      match.Run(0.1);
    }
    return TakeBegun(messages);
  };
  EXPECT_THAT(pass(1), testing::Not(testing::Contains("hints.unit.injured")));
  EXPECT_THAT(pass(0), testing::Contains("hints.unit.injured"));
  MessageRecorder messages(StaticType::UI);
  match.Unit(1)->SetAxis(0, 1);
  match.Run(0.2);
  EXPECT_EQ(messages.Count(Message::HintEnd), 1);
}

TEST(Hints, NoneAsksForTheRescueOfWhoeverIsFreeAgain) {
  MapMatch match({.battles = 1});
  ICage* cage = CagesContainer::Find()->GetByID("cage.1");
  match.Wound(1, 100);
  match.Run(0.1);
  cage->SetUnit(match.HitPoints(1), 0, 0);
  Hints()->Clear();
  MessageRecorder messages(StaticType::UI);
  match.Move(0, cage->Transform()->Position() + engine::Vector3{-2.5f, 0, 0});
  match.Run(1);
  ASSERT_THAT(TakeBegun(messages), testing::Contains("hints.cage.rescue"));
  cage->ForceFreeUnit();
  match.Run(0.3);
  EXPECT_EQ(messages.Last(Message::HintEnd).Get<ReferenceHint>(), HintNamed("hints.cage.rescue"));
}

TEST(Hints, AHuntersBubbleGoesOnceItIsDone) {
  MapMatch match({.characters = {"units.garik"}, .files = ownHints});
  PlaceSign(match, "d");
  Hints()->Clear();  // he has read how to begin
  match.Move(0, {0, 0, -1});
  MessageRecorder messages(StaticType::UI);
  match.Run(2);
  ASSERT_THAT(TakeBegun(messages), ElementsAre("d"));
  match.Get<HintByTeam>("sign")->team = HuntTeams::survivors;
  match.Run(0.5);
  EXPECT_EQ(messages.Count(Message::HintEnd), 1);
}

TEST(Hints, ABubbleGoesOnceItNoLongerHolds) {
  MapMatch match({.files = ownHints});
  match.Place("sign", R"({"template": "Things/Parts/HintZone", "HintProcessor": {},
                          "HintWithInteractive": {"refGetter": ["Hints", "d"], "interactable": "Work"},
                          "children": {"Work": {"InteractiveSimpleBehaviour": {}, "InteractiveSimpleProcessorTimer": {}}}})");
  MessageRecorder messages(StaticType::UI);
  match.Move(0, {0, 0, -1});
  match.Run(2);
  ASSERT_THAT(TakeBegun(messages), testing::Contains("d"));
  EXPECT_EQ(messages.Count(Message::HintEnd), 0);
  match.Get<InteractiveSimpleBehaviour>("sign", "Work")->CompleteNet();
  match.Run(0.3);
  EXPECT_EQ(messages.Count(Message::HintEnd), 1);
}

TEST(Hints, ABubbleGoesOnceThePlayerHasLeftItsThingBehind) {
  SignMatch match("d");
  match.Move(0, {0, 0, -6});
  match.Run(0.5);
  EXPECT_EQ(match.messages.Count(Message::HintEnd), 0) << "he is still reading";
  match.Move(0, {0, 0, -10});
  match.Run(0.5);
  EXPECT_EQ(match.messages.Count(Message::HintEnd), 1);
}

TEST(Hints, OneThatIsEnteredDirectlyIsShownOnceAndDuplicatesCanBeRemoved) {
  MapMatch match({.files = ownHints});
  match.Place("sign", R"({"HintProcessor": {}, "HintByTeam": {"refGetter": ["Hints", "b"]}})");
  auto* processor = match.Get<HintProcessor>("sign");
  MessageRecorder messages(StaticType::UI);
  processor->OnEnter(match.Unit(0)->Player(), match.Unit(0)->Actor());
  processor->StopAllRoutines();  // its own request
  Hints()->OnEnter({processor});
  match.Run(8);
  EXPECT_EQ(messages.Count(Message::HintEnd), 1);
  EXPECT_THAT(TakeBegun(messages), ElementsAre("b"));

  auto* catalogue = ExtensionsBase::GetRefs<ReferenceHintsSkelvane>(ReferenceType::Hints);
  const std::vector<Ref<ReferenceHint>> authored = catalogue->items;
  auto* twin = New<ReferenceHint>(HintNamed("b")->Serialize());
  EXPECT_EQ(twin->PositioningType(), HintPositioningType::Anchored);
  catalogue->items.insert(catalogue->items.end(), {twin, New<ReferenceHint>()});
  Hints()->RemoveDuplicates();
  EXPECT_EQ(catalogue->items, authored);
}

}  // namespace
}  // namespace Morvik
