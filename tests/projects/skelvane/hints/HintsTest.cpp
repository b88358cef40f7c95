/*
 * Follows hints from the conditions on a placed object to the messages that show them. A
 * HintProcessor picks one hint from the conditions beside it, the dispatcher is asked for it, and
 * HintBegin and HintEnd go out on the UI channel, where a MessageRecorder counts them. Four of the
 * tests load the three small hints of ownHints, so that limits and times are known; the other uses
 * the hints of the game and compares what hunter and survivor get.
 */
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/levels/MapType.h"
#include "data/values/DataBool.h"
#include "data/values/DataLong.h"
#include "projects/skelvane/hints/DataHint.h"
#include "projects/skelvane/hints/HintProcessor.h"
#include "projects/skelvane/hints/HintsDispatcher.h"
#include "projects/skelvane/hints/conditions/HintProperty.h"
#include "projects/skelvane/map/cages/CagesContainer.h"
#include "projects/skelvane/map/cages/ICage.h"
#include "tests/projects/skelvane/map/MapMatch.h"

namespace Morvik {
namespace {

using testing::ElementsAre;

// The hints "a" to "c"; the text of the first has 40 characters.
const std::map<std::string, std::string> ownHints = {
    {"Texts/Own.texts", R"({"a.text": {"EN": "Forty characters are read in six seconds"}})"},
    {"Records/Hints.json", R"({"class": "ReferenceHintsSkelvane", "items": [
      {"id": "a", "textKey": "a.text", "showCount": 1, "cooldown": 10, "battlesCount": 2},
      {"id": "b", "battlesCount": 99, "positioningType": "Anchored"}, {"id": "c", "battlesCount": 99}]})"}};

ReferenceHint* HintNamed(const std::string& id) {
  return ExtensionsBase::GetRef<ReferenceHint>(ReferenceType::Hints, id);
}

HintsDispatcher* Hints() { return As<HintsDispatcher>(BehaviourBase::HintDispatcher()); }

// Decides whether a player with more battles than a hint's battlesCount still sees it: with 3
// battles and a battlesCount of 2, "a" appears only while this is true.
void AskForHints(bool wanted) {
  ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, "bools.settings.hints")->Set(wanted);
}

// The ids of the hints that have begun since the last call.
std::vector<std::string> TakeBegun(MessageRecorder& messages) {
  std::vector<std::string> ids;
  for (const auto& entry : messages.Entries()) {
    if (entry.message == Message::HintBegin) ids.push_back(entry.parameters.Get<ReferenceHint>()->Id());
  }
  // This drops the HintEnd entries too, so counts made later start from here.
  messages.Clear();
  return ids;
}

TEST(Hints, OneIsShownWhileThePlayerStaysUntilItsCountIsUsedUp) {
  // Two battles equal the battlesCount of "a", and the hint still shows with the setting off: the
  // limit is inclusive.
  MapMatch match({.battles = 2, .files = ownHints});
  AskForHints(false);
  match.Place(
      "sign",
      R"({"template": "Things/Parts/HintZone", "HintProcessor": {}, "HintByTeam": {"refGetter": ["Hints", "a"]}})");
  MessageRecorder messages(StaticType::UI);
  // The count is a total since the recorder was made, so the second begin is awaited with 2, not
  // 1.
  const auto until = [&](Message message, int32_t count) {
    return match.TimeUntil([&] { return messages.Count(message) == count; }, 15);
  };
  // The bot enters first and alone, so that a begin at this point could come only from him.
  match.Move(1, {0, 0, 1});
  match.Run(0.5);
  EXPECT_EQ(messages.Count(Message::HintBegin), 0) << "not for a bot";

  match.Move(0, {0, 0, -1});
  EXPECT_LT(until(Message::HintBegin, 1), 0.1);
  EXPECT_EQ(messages.Last(Message::HintBegin).Get<engine::Transform>(), match.Part("sign")->transform);
  // The record of "a" gives no duration; the 6 seconds belong to the 40 characters of its text.
  EXPECT_NEAR(until(Message::HintEnd, 1), 6, 0.05);
  // The cooldown of 10 seconds starts when the hint ends. The window from 9.95 to 11.05 leaves
  // about a second for the hint to be asked for again while the player stands there.
  EXPECT_NEAR(until(Message::HintBegin, 2), 10.5, 0.55);
  // A third showing would be due after 6 seconds of text and 10 of cooldown, about 17 at the
  // latest, so 24 seconds are enough to prove that none comes. A showCount of 1 thus allows two
  // showings.
  match.Run(24);
  EXPECT_EQ(messages.Count(Message::HintBegin), 2);
}

TEST(Hints, TheirCountsOutliveARestartAndVeteransSeeThemOnlyOnRequest) {
  HuntDevice device({.client = {.files = ownHints}});
  // Sends the hint twice and hides it once. A second begin from the repeated request would make
  // the result 2, and the ends must match the begins before the clock moves on. The 2 seconds
  // afterwards would reveal a showing that was merely put off.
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
  // The restart ends the wait but not the count: the hint shows once more, which is its second
  // time, and after the next restart it stays away for good.
  device.Restart();
  EXPECT_EQ(shows(), 1);
  device.Restart();
  EXPECT_EQ(shows(), 0);
}

// The first two cases fix the ranking within one kind: with priorities 5 and 5 the later condition
// wins, and 7 beats 5, while the 9 is out because it is meant for team 1. Across kinds the number
// alone doesn't decide: in the third case a HintWithInteractive without a priority beats a
// HintByTeam of 9.
TEST(Hints, TheBestConditionThatHoldsIsChosen) {
  MapMatch match({.files = ownHints});
  // The conditions look at these objects by name. "Free" can be used, "Shut" cannot, "Done" counts
  // as completed because its full time is 0, and "Foreign" belongs to team 1, whereas the unit
  // that asks is of team 0.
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
  // The pair is copied, not referenced, because the loop rewrites its conditions and the table is
  // const.
  for (auto [conditions, chosen] : cases) {
    // For example, {@a, "priority": 5} becomes {"refGetter": ["Hints", "a"], "priority": 5}.
    for (const std::string id : {"a", "b", "c"})
      conditions = engine::Text::Replace(conditions, "@" + id, R"("refGetter": ["Hints", ")" + id + "\"]");
    match.Place("sign", R"({"HintProcessor": {}, )" + conditions + ", " + things + "}");
    auto* processor = match.Get<HintProcessor>("sign");
    // The choice is left in Reference(), which is null if no condition holds; the empty text in
    // the table stands for that.
    processor->GetHint(match.Unit(0)->Player(), match.Unit(0)->Actor());
    EXPECT_EQ(processor->Reference() ? processor->Reference()->Id() : "", chosen) << conditions;
  }
}

TEST(Hints, ThoseOfTheGameReachWhomTheyAreMeantFor) {
  MapMatch match({.characters = {"units.garik", "units.mona"}, .battles = 4});
  // A recorder hears the client that is current when it is made. The survivor's must therefore
  // come before On(0) and the hunter's after it.
  MessageRecorder survivor(StaticType::UI);
  const auto on = match.On(0);
  MessageRecorder hunter(StaticType::UI);
  // Walks the player to the place and then off to x = -10 for player 0 or x = 10 for player 1, so
  // that the next visit enters the zone afresh. The result holds only the hints begun on that
  // player's own client.
  const auto visit = [&](int32_t player, const engine::Vector3& place) {
    match.Move(player, place);
    match.Run(0.3);
    match.Move(player, {player * 20.f - 10, 0, 0});
    match.Run(0.3);
    return TakeBegun(player == 0 ? hunter : survivor);
  };

  match.Place("kit", R"({"template": "Things/FirstAid"})");
  EXPECT_THAT(visit(1, {0, 0, -1.5f}), ElementsAre());
  // The same kit is visited twice; only the wound makes its hint appear.
  match.Wound(1, 10);
  EXPECT_THAT(visit(1, {0, 0, -1.5f}), ElementsAre("hints.firstAid"));

  const engine::Vector3 cage =
      CagesContainer::Find()->GetByID("cage.1")->Transform()->Position() + engine::Vector3{-3.5f, 0, 0};
  // With nobody in the cage there is nothing to tell the survivor.
  EXPECT_THAT(visit(1, cage), ElementsAre());
  match.Move(2, {0, 0, -10});
  match.Wound(2, 100);
  // One body on the ground gives two different hints, depending on the team of the one who comes
  // near.
  EXPECT_THAT(visit(0, {0, 0, -11.5f}), testing::Contains("hints.unit.knocked"));
  EXPECT_THAT(visit(1, {0, 0, -11.5f}), testing::Contains("hints.unit.fallen"));
  // The cage is filled directly on each client, without anyone carrying the survivor there.
  match.OnAll([&](int32_t) { CagesContainer::Find()->GetByID("cage.1")->SetUnit(match.HitPoints(2), 0, 0); });
  EXPECT_THAT(visit(1, cage), ElementsAre("hints.cage.rescue"));

  match.OnAll([](int32_t) {
    for (const std::string text :
         {"quests.find.fear", "quests.fixMain.objectComplete", "alert.fear.text", "other"}) {
      Hints()->Reaction(Message::InformerShow, {text});
    }
    Hints()->Reaction(Message::PlayerPreEscaped, {});
  });
  // No time has run since the messages, so these hints begin within the calls themselves. The same
  // calls on the survivor's client must begin none.
  EXPECT_THAT(TakeBegun(hunter), testing::IsSupersetOf({"hints.hunter.pickUp", "hints.hunter.electricity",
                                                        "hints.hunter.escape"}));
  EXPECT_THAT(TakeBegun(survivor), ElementsAre());
  Hints()->Reaction(Message::LevelLoaded, {MapType::Hangar});
  // The recorder was emptied above and the clock has stood still since, so these ends come from
  // loading the hangar.
  EXPECT_GE(hunter.Count(Message::HintEnd), 3);
}

TEST(Hints, OneThatIsEnteredDirectlyIsShownOnceAndDuplicatesCanBeRemoved) {
  MapMatch match({.files = ownHints});
  match.Place("sign", R"({"HintProcessor": {}, "HintByTeam": {"refGetter": ["Hints", "b"]}})");
  auto* processor = match.Get<HintProcessor>("sign");
  MessageRecorder messages(StaticType::UI);
  processor->OnEnter(match.Unit(0)->Player(), match.Unit(0)->Actor());
  processor->StopAllRoutines();  // its own request
  // The dispatcher gets the processor itself here, not a hint. One begin and one end in 8 seconds
  // show that it asks the processor once and doesn't repeat it.
  Hints()->OnEnter({processor});
  match.Run(8);
  EXPECT_EQ(messages.Count(Message::HintEnd), 1);
  EXPECT_THAT(TakeBegun(messages), ElementsAre("b"));

  auto* catalogue = ExtensionsBase::GetRefs<ReferenceHintsSkelvane>(ReferenceType::Hints);
  const std::vector<Ref<ReferenceHint>> authored = catalogue->items;
  // Built from the serialized form of "b", the twin carries the same id, which makes it a
  // duplicate. It also shows that the positioning type survives the round trip.
  auto* twin = New<ReferenceHint>(HintNamed("b")->Serialize());
  EXPECT_EQ(twin->PositioningType(), HintPositioningType::Anchored);
  // An empty hint goes in as well; both must be gone afterwards, with the authored hints left in
  // their order.
  catalogue->items.insert(catalogue->items.end(), {twin, New<ReferenceHint>()});
  Hints()->RemoveDuplicates();
  EXPECT_EQ(catalogue->items, authored);
}

}  // namespace
}  // namespace Morvik
