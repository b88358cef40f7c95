/*
 * Checks the mansion map in two ways: by physics and navigation queries that its objects stand
 * clear and can be reached, and by playing its ways out by boat, rope and helicopter to the end.
 * MansionMatch moves a player beside a thing, starts its use on the client that runs him, and can
 * push the work almost to its end instead of waiting. The ways out are chains: quest items are
 * collected first, then things are repaired or called, and the last thing lets players escape.
 * Results are compared across clients where all must agree.
 */
#include <algorithm>

#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/QuestObject.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/statistics/IStatistics.h"
#include "engine/content/Layers.h"
#include "engine/graphics/renderers/SkinnedRenderer.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/skelvane/hints/ReferenceHint.h"
#include "projects/skelvane/map/escapes/EscapePassengers.h"
#include "projects/skelvane/map/spawners/SpawnObjects.h"
#include "projects/skelvane/map/spawners/SpecialPointsManager.h"
#include "projects/skelvane/match/Corner.h"
#include "projects/skelvane/screens/hud/ItemQuestView.h"
#include "tests/projects/skelvane/map/MapMatch.h"
#include "units/controllers/PlayerState.h"
#include "units/spawning/Spawn.h"

namespace Morvik {
namespace {

using engine::Vector3;
using testing::Contains;

// The last client is a survivor's, and not the master.
class MansionMatch : public MapMatch {
 public:
  static constexpr int32_t me = 1;

  MansionMatch() : MapMatch({.characters = {"units.irons", "units.mona"}, .map = "scenes.battle.mansion"}) {}

  static InteractiveSimpleBehaviour* Thing(const std::string& id) {
    return As<InteractiveSimpleBehaviour>(BehaviourBase::InteractiveDispatcher()->GetByID(id));
  }
  // Puts the player where a bot would stand, and lets him use it as its button does.
  void Begin(int32_t player, const std::string& id) {
    // The place must have walkable ground within 1.5 of it, because the result is used without a
    // check. The short run afterwards lets the other clients learn of the move.
    Move(player, *engine::Navigation::NearestPoint(Thing(id)->PointInterest(), 1.5f));
    Run(0.3);
    const auto on = On(HostOf(player));
    // A failed assertion leaves just this method; the test that called it goes on.
    ASSERT_TRUE(Unit(player)->StartUse(Thing(id), 1)) << id;
    RunUntil(
        "he uses " + id, [&] { return Unit(player)->Actor()->CurrentInteractive() == Thing(id); }, 3);
  }
  // The same, but only the end of the work is waited for.
  void Finish(int32_t player, const std::string& id) {
    Begin(player, id);
    // The last hundredth passes by itself, so the work still ends in the ordinary way. Each client
    // is pushed, as each counts its own time.
    OnAll([&](int32_t) { Thing(id)->ForceTime(0.99f); });
    // A thing with a mini-game also needs its progress filled; others have no such component.
    if (auto* game = Thing(id)->object->Get<IManagedActionObject>()) game->SetProgress(1, false);
    Run(1);
  }
  void Collect(const std::string& quest) {
    // Walks a copy, so the loop stays valid even if finishing a find changes the quest's own list.
    for (IQuestObject* find : std::vector(BehaviourBase::QuestDispatcher()->GetQuestByID(quest)->Objects())) {
      Finish(me, find->Transform()->object->Get<IInteractive>()->Id());
    }
  }
  bool HasEscaped(int32_t player) {
    return OnEach([&] { return Connector()->Players()[Id(player)]->State() == PlayerState::Escaped; });
  }
};

// A path may end short of its goal, so its last corner is compared with the place. Scaling by {1,
// 0, 1} leaves the horizontal distance, and height is checked apart: an end directly below a place
// 4 higher has distance 0 but is still refused, since 4 is not under 1.5.
bool CanWalkTo(const Vector3& place, float within) {
  engine::NavigationPath path;
  return engine::Navigation::FindPath({0, 0, -30}, place, path) &&
         (path.corners.back() - place).Scaled({1, 0, 1}).Length() < within &&
         std::abs(path.corners.back().y - place.y) < 1.5f;
}

// The scenery that reaches into a ball above the place; empty if there is none.
std::string SceneryAt(const Vector3& place, float radius) {
  // The centre is raised by the radius and 0.15 more, so the ball does not touch the floor it
  // stands on. With radius 1 it reaches from 0.15 to 2.15 above the place.
  for (engine::Collider* found : engine::Physics::OverlapSphere(place + Vector3{0, radius + 0.15f, 0}, radius,
                                                                engine::Layers::Mask({"Default"}), false)) {
    return found->object->name;
  }
  return "";
}

TEST(MansionThings, StandClearOfTheSceneryAndCanBeReached) {
  MansionMatch match;
  const engine::Scenes& scenes = engine::Client::Current().scenes;
  for (SpawnObjects* spawner : scenes.All<SpawnObjects>()) {
    // A generator needs more room than the other things that are spawned.
    const float radius = spawner->type == SpawnType::Generator ? 1 : 0.35f;
    for (Spawn* point : spawner->spawnObjects) {
      EXPECT_EQ(SceneryAt(point->position, radius), "")
          << spawner->id << " at " << Value(point->position).ToText();
      EXPECT_TRUE(CanWalkTo(point->position, 1.3f))
          << spawner->id << " at " << Value(point->position).ToText();
    }
  }
  std::set<std::string> ids;
  for (InteractiveSimpleBehaviour* thing : scenes.All<InteractiveSimpleBehaviour>()) {
    // The insertion fails for an id seen before, so this finds duplicates as well as empty ids.
    // Things are looked up by id, which has to be unambiguous.
    EXPECT_TRUE(ids.insert(thing->id).second && !thing->id.empty()) << thing->Name();
    // A text that comes back as its own key has no translation.
    EXPECT_NE(ExtensionMethods::Translate(thing->textKey), thing->textKey);
    // It is enough to get as near as the thing's own distance of use.
    EXPECT_TRUE(CanWalkTo(thing->PointInterest(), thing->interactiveDistance))
        << thing->Name() << " at " << Value(thing->PointInterest()).ToText();
  }

  auto* points = scenes.First<SpecialPointsManager>();
  EXPECT_EQ(points->SpawnsGenerator().size(), 11u);
  EXPECT_FALSE(points->SpawnsHeal().empty() || points->SpawnsPickUp().empty() || points->IsElectricalBoxes());
  for (engine::Transform* point : points->IllusionPoints())
    EXPECT_EQ(SceneryAt(point->Position(), 1), "") << Value(point->Position()).ToText();
  for (const Corner corner : {Corner::BL, Corner::TL, Corner::TR, Corner::BR}) {
    ASSERT_TRUE(points->GetCornerPoint(corner));
    for (engine::Transform* point : points->GetPoints(corner))
      EXPECT_TRUE(CanWalkTo(point->Position(), 0.2f)) << point->object->name;
  }
}

TEST(MansionThings, TheGatesSayWhatTheyNeedOrThatTheyStayShut) {
  MansionMatch match;
  // Sends the hunter far off, so that his nearness sets off no hints at the gates.
  match.Move(0, {-45, 0, 23.4f});
  match.Run(10);  // What a survivor near the hunter reads would come first.
  MessageRecorder messages(StaticType::UI);
  for (const char* gate : {"mansion.gate.south", "mansion.gate.north"}) {
    match.Move(MansionMatch::me, MansionMatch::Thing(gate)->PointInterest());
    match.Run(1);
  }
  std::vector<std::string> hints;
  for (const auto& entry : messages.Entries()) {
    if (entry.message == Message::HintBegin) hints.push_back(entry.parameters.Get<ReferenceHint>()->Id());
  }
  // Other hints may appear on the way; the comparison is about those of the gates, each of which
  // must come exactly once.
  std::erase_if(hints, [](const std::string& id) { return !id.starts_with("hints.gates."); });
  EXPECT_THAT(hints, testing::UnorderedElementsAre("hints.gates.power", "hints.gates.barred"));
}

TEST(MansionThings, TheBoatTakesAllWhoBoardTogether) {
  MansionMatch match;
  // Each step opens the next: the parts allow the pump, and boarding stays closed until the
  // propeller is done as well.
  EXPECT_FALSE(MansionMatch::Thing("boat.pump")->GetAvailable());
  match.Collect("quests.collect.boatParts");
  match.Finish(MansionMatch::me, "boat.pump");
  EXPECT_FALSE(MansionMatch::Thing("boat.board")->GetAvailable());
  match.Finish(2, "boat.propeller");
  match.Begin(2, "boat.board");
  // Player 2 has begun to board and is then set far away; he is still expected to leave with the
  // boat.
  match.Move(2, {-45, 0, 23.4f});
  match.Begin(MansionMatch::me, "boat.board");
  match.Run(2);
  const auto on = match.On(MansionMatch::me);
  MessageRecorder messages(StaticType::UI);
  // One push is enough for both, because they are using the same object.
  match.OnAll([](int32_t) { MansionMatch::Thing("boat.board")->ForceTime(0.99f); });
  match.Run(1);
  EXPECT_TRUE(match.HasEscaped(MansionMatch::me) && match.HasEscaped(2));
  EXPECT_THAT(messages.Texts(), testing::Not(Contains(testing::HasSubstr("missed"))));
  EXPECT_FALSE(match.HasEscaped(0));
  match.OnAll([](int32_t) {
    size_t aboard = 0;
    // A seat counts as taken if a skinned model hangs below it. The two who escaped must be seen
    // on each client, and the hunter must not.
    for (engine::SceneObject* seat : engine::Client::Current().scenes.First<EscapePassengers>()->seats)
      aboard += seat->GetAllBelow<engine::SkinnedRenderer>().empty() ? 0 : 1;
    EXPECT_EQ(aboard, 2u) << "the boat shows who is in it";
  });
}

TEST(MansionThings, TheRopeServesOneAfterAnotherAndTheHoleLeadsDownstairs) {
  MansionMatch match;
  // The second jump shows that the hole is not used up by the first.
  for (int32_t jump = 0; jump < 2; jump++) {
    match.Begin(MansionMatch::me, "collapse");
    // Being near height 0 means that he has come down to the lower floor.
    match.RunUntil(
        "he has landed", [&] { return match.Unit(MansionMatch::me)->transform->Position().y < 0.3f; }, 6);
    match.Run(2);
  }

  match.Collect("quests.collect.sheets");
  match.Finish(MansionMatch::me, "rope.tie");
  MessageRecorder messages(StaticType::UI);
  match.Finish(2, "rope.climb");
  match.Run(1);
  EXPECT_TRUE(match.HasEscaped(2));
  // The bot's escape must not start the window scene for the player at this screen.
  EXPECT_THAT(messages.Texts(), testing::Not(Contains(testing::HasSubstr("WindowEscape"))));
  const Vector3 start = MansionMatch::Thing("rope.climb")->PointInterest();
  // About 0.94 away from the right spot. Use does not move him there beforehand as Begin would, so
  // the climb itself must bring him to within 0.1.
  match.Move(MansionMatch::me, start + Vector3{0.8f, 0, -0.5f});
  match.Use(MansionMatch::me, "rope.climb");
  match.Run(0.4);
  EXPECT_LT(match.Unit(MansionMatch::me)->transform->Position().DistanceTo(start), 0.1f);
  // Breaks off the climb halfway. The rope must then let him start again and finish.
  match.Stop(MansionMatch::me);
  EXPECT_TRUE(messages.Last(Message::CameraAnimation).Get<bool>()) << "the camera is let go";
  match.Run(2);
  match.Finish(MansionMatch::me, "rope.climb");
  EXPECT_TRUE(match.HasEscaped(MansionMatch::me));
  // Two have escaped, but the end of the game is announced here a single time.
  EXPECT_EQ(messages.Count(Message::EndGame), 1);
}

TEST(MansionThings, TheHelicopterComesWhenItIsCalled) {
  MansionMatch match;
  match.Collect("quests.find.handset");
  match.Finish(MansionMatch::me, "antenna");
  EXPECT_GT(BehaviourBase::Statistics()->GetStat(match.Id(MansionMatch::me), "stats.survivor.gates", 0), 0)
      << "such work is paid for like that at a gate";
  match.Finish(MansionMatch::me, "telephone");
  // The closing second of Finish has already passed, so the 29 seconds are counted from its end.
  EXPECT_NEAR(match.TimeUntil([] { return MansionMatch::Thing("helicopter")->GetAvailable(); }), 29, 0.5);
  match.Run(2);
  EXPECT_TRUE(BehaviourBase::QuestDispatcher()->GetQuestByID("quests.heli.wait")->Complete());
  MessageRecorder messages(StaticType::UI);
  match.Finish(MansionMatch::me, "helicopter");
  EXPECT_TRUE(match.HasEscaped(MansionMatch::me));
  EXPECT_THAT(messages.Texts(), Contains("CameraAnimation Heli"));
}

TEST(MansionThings, NoLanternStandsInATree) {
  MansionMatch match;
  int32_t lanterns = 0;
  for (auto* post : engine::Client::Current().scenes.All<engine::Collider>()) {
    if (!post->object->name.starts_with("Lantern")) continue;
    lanterns++;
    // The ball covers heights from 0.2 to 2.8 above the foot of the post, which leaves out the
    // ground and takes in trunks and low branches.
    for (engine::Collider* near :
         engine::Physics::OverlapSphere(post->transform->Position() + Vector3{0, 1.5f, 0}, 1.3f,
                                        engine::Layers::Mask({"Default"}), false)) {
      const std::string& name = near->object->name;
      EXPECT_FALSE(name.starts_with("DeadTree") || name.starts_with("Maple") || name.starts_with("Pine"))
          << name << " at " << Value(near->transform->Position()).ToText() << ", lantern at "
          << Value(post->transform->Position()).ToText();
    }
  }
  // Without a lantern the loop would check nothing and the test would pass for no reason.
  EXPECT_GT(lanterns, 0);
}

}  // namespace
}  // namespace Morvik
