/*
 * Checks how points to appear at are laid out, chosen and handed out, and what appears there. The
 * tests place points in a bare yard, run it briefly so that the respawn service takes them up, and
 * then ask the service by team. Later tests need no service: they look at the weighted draw, the
 * templates by kind, the groups and the reset of a unit that returns.
 */
#include "engine/content/Layers.h"
#include "projects/skelvane/map/spawners/SpawnPlayers.h"
#include "tests/units/Yard.h"
#include "units/models/IItemsDispatcher.h"
#include "units/spawning/RespawnController.h"
#include "units/spawning/Spawn.h"
#include "units/spawning/SpawnGroups.h"
#include "units/spawning/SpawnObject.h"
#include "units/spawning/SpawnType.h"
#include "units/spawning/UnitRespawner.h"

namespace Morvik {

namespace {

using engine::Vector3;

Spawn* PointAt(const Vector3& position, int32_t team = 0) {
  auto* point = Yard::Place<Spawn>("Point", position);
  point->SetTeam(team);
  return point;
}

// The corners are turned into a grid with a step of 10: an end at x = 25 gives points at 0, 10 and
// 20. The first number in a name counts along x, the second along z. A box at {0, -9, 30} is out
// of the way; the others take away the point they stand over or beside. Towards z = -55 there
// would be six points, but only four find ground.
TEST(Respawn, AGridLiesOnLevelFreeGround) {
  const struct {
    const char* what;
    Vector3 end, obstacle, size;
    std::string names;
  } cases[] = {
      {"a row", {25, 0, 0}, {0, -9, 30}, {1, 1, 1}, "Spawn_0_0 Spawn_1_0 Spawn_2_0 "},
      {"backwards", {-10, 0, -10}, {0, -9, 30}, {1, 1, 1}, "Spawn_0_0 Spawn_0_1 Spawn_1_0 Spawn_1_1 "},
      {"a ledge", {25, 0, 0}, {10, 8, -1}, {1, 1, 1}, "Spawn_0_0 Spawn_2_0 "},
      {"a wall beside", {25, 0, 0}, {21.5f, 2, 0}, {1, 4, 4}, "Spawn_0_0 Spawn_1_0 "},
      {"past the edge", {0, 0, -55}, {0, -9, 30}, {1, 1, 1}, "Spawn_0_0 Spawn_0_1 Spawn_0_2 Spawn_0_3 "},
  };
  for (const auto& [what, end, obstacle, size, expected] : cases) {
    SCOPED_TRACE(what);
    Yard yard;
    Yard::Box(obstacle, size);
    auto* service = yard.scenes.First<RespawnController>();
    service->startCorner = Yard::Place<Spawn>("Start", {0, 0, -1})->transform;
    service->endCorner = Yard::Place<Spawn>("End", end + Vector3{0, 0, -1})->transform;
    service->Init();
    service->Init();  // replaces the first grid
    yard.Run(0.02);
    std::string names;
    for (engine::Transform* point : service->spawnsRoot->Children()) names += point->object->name + " ";
    EXPECT_EQ(names, expected);
    const auto near = service->GetNear(-1, {0, 0.1f, -1}, 0.01f, 5);
    // The grid answers to team -1. Exactly one hit at the start corner also shows that the second
    // Init left no twin of the first point.
    EXPECT_EQ(near.value().size(), 1u);
  }
}

TEST(Respawn, PrefersAFreePoint) {
  Yard yard;
  Ref<Spawn> taken = PointAt({0, 0, 0}), free = PointAt({10, 0, 0});
  // The box reaches from x = 0.5 to 1.5, close to the first point. Its layer is what makes that
  // point count as taken: the box on the other point has the same size but leaves it free.
  Yard::Box({1, 1, 0}, Vector3::One())->object->SetLayer(engine::Layers::Find("Unit"));
  Yard::Box({10, 1, 0}, Vector3::One());  // no unit
  yard.Run(0.02);
  IRespawnController* service = BehaviourBase::RespawnController();
  // Repeated because a choice at random between the two points could hit the free one by luck.
  for (int i = 0; i < 50; i++) ASSERT_EQ(service->GetPoint(0, 2), free->transform);

  // One that has changed its team stays on the old list, but isn't handed out once it is gone.
  free->SetTeam(1);
  engine::Scenes::Destroy(free->object);
  yard.Run(0.04);
  // The unit still stands beside this point. When no free point is left, a taken one is handed out
  // rather than none.
  EXPECT_EQ(service->GetPoint(0, 2), taken->transform);

  engine::ExpectedError absent("Spawns team '0' is ABSENT!");
  engine::Scenes::DestroyNow(taken->object);
  EXPECT_EQ(service->GetPoint(0, 2), nullptr);
  // A team whose points have all gone still has a list, which is empty; a team that never had any
  // yields no value at all.
  EXPECT_TRUE(service->GetNear(0, {}, 100, 1).value().empty());
  engine::ExpectedError unknown("Dictionary is not contain 7");
  EXPECT_FALSE(service->GetNear(7, {}, 100, 1));
}

TEST(Respawn, NearPointsAreTheFirstOnesAsTheyStoodAtFirst) {
  Yard yard;
  std::vector<Ref<engine::Transform>> points;
  for (float x : {30, 5, 4, 3, 2, 1}) points.push_back(PointAt({x, 0, 0})->transform);
  yard.Run(0.02);
  // Moved only after the service has taken up the points, so the distances below are measured to
  // where they stood then.
  points[1]->SetPosition({99, 0, 0});
  IRespawnController* service = BehaviourBase::RespawnController();
  // The point at 30 is out of range, and the search stops at two. It takes 5 and 4 in the order of
  // the list, although 1 and 2 are nearer.
  EXPECT_EQ(service->GetNear(0, {}, 10, 2), (std::vector{points[1], points[2]}));
  // The point at exactly 2 is left out: the distance has to be less than the radius.
  EXPECT_EQ(service->GetNear(0, {}, 2, 5), std::vector{points[5]});
}

TEST(Respawn, AThingIsDrawnByItsWeight) {
  Yard yard;
  auto* bosses =
      yard.Make(R"({"SpawnBosses": {"spawnObjects": [{"items": [{"weight": 0}, {"weight": 3}, {}]}, {}]}})")
          ->Get<SpawnBosses>();
  SpawnObject* place = bosses->spawnObjects[0];
  // The weights 0, 3 and the default 1 add up to 0, 3 and 4, and the first sum that reaches the
  // draw wins. So 3.0 still gives index 1 and 3.5 gives 2, while the weight of 0 wins only with a
  // draw of exactly 0.
  for (const auto& [draw, index] : {std::pair{0.0, 0}, {0.5, 1}, {3.0, 1}, {3.5, 2}, {4.0, 2}}) {
    yard.random.Script({draw});
    EXPECT_EQ(place->GetOne(), index) << draw;
  }
  EXPECT_EQ(bosses->spawnObjects[1]->GetOne(), -1);
  // GetOne answers -1 for an empty list, and GetItem accepts that index and returns null.
  EXPECT_EQ(place->GetItem(-1), nullptr);
  EXPECT_EQ(place->GetItem(3), nullptr);
}

TEST(Respawn, EachKindOfThingHasItsTemplate) {
  Yard yard({{"Key.json", "{}"}, {"Fuel.json", "{}"}});
  yard.Make(R"({"ItemsDispatcher": {"items": [
      {"type": "Keys", "item": "Key"}, {"type": "Gasoline", "item": "Fuel"}, {"type": "Keys", "item": "Fuel"}]}})");
  IItemsDispatcher* things = BehaviourBase::ItemsDispatcher();
  // Two entries are of the kind Keys; the first one in the list decides.
  EXPECT_EQ(things->GetItemPrefab(SpawnType::Keys)->name, "Key");
  EXPECT_EQ(things->GetItemPrefab(SpawnType::Gasoline)->name, "Fuel");
  EXPECT_EQ(things->GetItemPrefab(SpawnType::Trap), nullptr);
}

TEST(Respawn, GroupsHoldTheirChildren) {
  Yard yard;
  engine::SceneObject* group = yard.Make(R"({"SpawnMobs": {}, "SpawnPlayers": {}, "children": {
      "A": {"Spawn": {}}, "B": {"SpawnSkelvane": {}}, "C": {"children": {"D": {"Spawn": {}}}}}})");
  // Three points hang below the group, D one level deeper than A and B. Each component on the
  // group gathers its own selection of them.
  EXPECT_EQ(group->Get<SpawnMobs>()->spawnPoints.size(), 2u);
  EXPECT_EQ(group->Get<SpawnPlayers>()->spawnPoints.size(), 1u);
}

// Counts as healed once Reset has run. The test doesn't call Reset itself: the respawner can find
// it by the name under which Describe registers it.
class Wound : public engine::Component {
 public:
  bool isOpen = true;
  void Reset() { isOpen = false; }
  static void Describe(engine::Type& type) { type.Method("Reset", &Wound::Reset); }
};
ENGINE_TYPE(Wound)

TEST(Respawn, AUnitComesBackReset) {
  Yard yard;
  auto* respawner = Yard::Place<UnitRespawner>("Anna");
  Wound* wound = respawner->object->Add<Wound>();
  // Switched off like a unit that has died, so that the message has to switch the object on again.
  respawner->object->SetActive(false);
  MessageRecorder messages(respawner);
  respawner->Reaction(Message::Respawn, {});
  EXPECT_TRUE(respawner->object->IsActive());
  EXPECT_FALSE(wound->isOpen);
  EXPECT_EQ(messages.Texts(), std::vector<std::string>{"Respawn True"});
}

}  // namespace

}  // namespace Morvik
