/*
 * Loads each battle map with its full scenery and checks the layout itself: spawn points and
 * special points have room around them, the hunter can walk to the places that matter, and ids and
 * texts are in order. The fixture's helpers add a failure for each bad place and go on, so one run
 * lists them all. They work on the match that the test has built, which must exist before they are
 * called.
 */
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/Quest.h"
#include "engine/content/Layers.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "projects/skelvane/map/spawners/SpawnObjects.h"
#include "projects/skelvane/map/spawners/SpecialPointsManager.h"
#include "projects/skelvane/match/Corner.h"
#include "tests/projects/skelvane/places/PlaceMatch.h"
#include "units/spawning/Spawn.h"

namespace Morvik {
namespace {

using engine::Vector3;

class Places : public testing::TestWithParam<const char*> {
 protected:
  static std::string Map() { return std::string("scenes.battle.") + GetParam(); }

  static void ExpectWayTo(const Vector3& place, float within) {
    engine::NavigationPath path;
    const Vector3 start = PlaceMatch::Hunter()->transform->Position();
    // A path may stop short of its goal, so its last corner is measured too: flat distance against
    // the given limit, height apart with 1.5 to spare. A place on another floor straight above
    // therefore fails.
    EXPECT_TRUE(engine::Navigation::FindPath(start, place, path) &&
                (path.corners.back() - place).Scaled({1, 0, 1}).Length() < within &&
                std::abs(path.corners.back().y - place.y) < 1.5f)
        << "no way to " << Value(place).ToText();
  }

  // The sphere is raised so that its lowest point is 0.15 above the place and the floor doesn't
  // count. A radius of 0.35 covers heights from 0.15 to 0.85.
  static void ExpectRoomAt(const Vector3& place, float radius) {
    for (engine::Collider* found : engine::Physics::OverlapSphere(
             place + Vector3{0, radius + 0.15f, 0}, radius, engine::Layers::Mask({"Default"}), false))
      ADD_FAILURE() << found->object->name << " is in the way at " << Value(place).ToText();
  }

  // A key that comes back unchanged has no text.
  static void ExpectText(const std::string& key) { EXPECT_NE(ExtensionMethods::Translate(key), key); }
};

TEST_P(Places, AllPointsAreFreeAndCanBeReached) {
  PlaceMatch match({.map = Map()});
  const engine::Scenes& scenes = engine::Client::Current().scenes;
  for (Spawn* point : scenes.All<Spawn>()) {
    ExpectRoomAt(point->transform->Position(), 0.35f);
    ExpectWayTo(point->transform->Position(), 1.3f);
  }
  std::set<std::string> ids;
  for (InteractiveSimpleBehaviour* thing : scenes.All<InteractiveSimpleBehaviour>()) {
    SCOPED_TRACE(thing->Name());
    // The insertion fails for an id that was already seen, so this finds duplicates as well as
    // empty ids.
    EXPECT_TRUE(ids.insert(thing->id).second && !thing->id.empty());
    ExpectText(thing->textKey);
    // This one wheel is excused from the walk only; its id and text are checked like the others.
    if (thing->id != "mine.wheel.4") ExpectWayTo(thing->PointInterest(), thing->interactiveDistance);
  }
  for (Quest* quest : BehaviourBase::QuestDispatcher()->Quests()) {
    if (quest->showInUI) ExpectText(quest->id);
    if (quest->showObjectCompletionInfo) ExpectText(quest->TextObjectComplete());
  }

  auto* points = PlaceMatch::The<SpecialPointsManager>();
  EXPECT_EQ(points->IsElectricalBoxes(), Map() == PlaceMatch::hospital);
  for (Spawn* point : points->SpawnsGenerator()) {
    ExpectRoomAt(point->transform->Position(), 0.9f);
    // The goal is 1.2 units from the point along its negative z axis, not the point itself, whose
    // place the object will fill.
    ExpectWayTo(point->transform->PointToWorld({0, 0, -1.2f}), 0.4f);
  }
  for (Spawn* point : points->SpawnsHeal()) ExpectWayTo(point->transform->PointToWorld({0, 0, -1.2f}), 0.4f);
  for (engine::Transform* point : points->IllusionPoints()) ExpectRoomAt(point->Position(), 1);
  for (const Corner corner : {Corner::BL, Corner::TL, Corner::TR, Corner::BR}) {
    // The narrowest limit in this test: the path must end within 0.2 of a corner point.
    for (engine::Transform* point : points->GetPoints(corner)) ExpectWayTo(point->Position(), 0.2f);
  }
}

// The generator puts the map's name into the test's name, where an index would stand otherwise.
INSTANTIATE_TEST_SUITE_P(, Places, testing::Values("mountain", "hospital"),
                         [](const auto& map) { return std::string(map.param); });

}  // namespace
}  // namespace Morvik
