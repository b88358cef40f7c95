/*
 * Runs the map's spawners in simulated matches and compares what the clients end up with. Spawners
 * are built from JSON text, simulated time is run, and then the ids of the interactive objects
 * below them or their drawn counts are checked. A placement chosen on client 0 has to reach the
 * others as a SpawnObject event carrying the spawner's id, the number of a point and the ids of
 * the new objects. What a client sees depends on which one is current, so a guard from On is held
 * while another client's objects are made or looked up.
 */
#include "combat/health/IHPSystemDispatcher.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataLong.h"
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorInventoryItem.h"
#include "projects/skelvane/map/spawners/SpawnObjectsContainer.h"
#include "projects/skelvane/map/spawners/SpawnObjectsItems.h"
#include "projects/skelvane/map/spawners/SpawnObjectsItemsRandomizer.h"
#include "projects/skelvane/network/ConnectorSkelvanePUN2.h"
#include "tests/projects/skelvane/map/MapMatch.h"
#include "units/models/items/ItemModelLoader.h"
#include "world/levels/IScenesManager.h"

namespace Morvik {
namespace {

// Two generators are wanted, but its two points are too close to each other.
const std::string crowdedSpawner = R"({
  "SpawnObjects": {"id": "crowded", "type": "Generator", "group": "Phone", "prefab": "Things/Generator",
                   "questsCount": [2, 2, 2], "searchForSpawns": "."},
  "children": {"Point": {"template": "Things/Points/Generator", "repeat": {"count": 2, "step": [15, 0, 0]}}}})";

// Keeps the order in which GetAllBelow finds the objects, so comparing two results also compares
// that order. One placed thing may add several ids: a generator adds two.
std::vector<std::string> IdsBelow(engine::SceneObject* object) {
  std::vector<std::string> ids;
  for (IInteractive* interactive : object->GetAllBelow<IInteractive>()) ids.push_back(interactive->Id());
  return ids;
}

TEST(Spawners, TheMastersChoiceIsPlacedEverywhereAlsoWhereTheSpawnerStartsLate) {
  MapMatch match({.characters = {"units.mona", "units.irons"}});
  // Two generators are asked for and the points are 15 apart, so the second finds no room and the
  // message counts 1 of 2. The expectation has to stand before the spawner is made.
  engine::ExpectedError onlyOnTheMaster("Can't spawn anymore (1 of 2). Type: Generator. Group: Phone");
  std::vector<std::string> ids;
  {
    const auto on = match.On(0);
    engine::SceneObject* spawner = match.Client(0).Make(crowdedSpawner);
    match.Run(2);
    ids = IdsBelow(spawner);
  }
  ASSERT_EQ(ids.size(), 2u);  // the repair and the wrecking of one generator
  // This spawner starts two seconds after the choice was made, so it must take over a choice that
  // was announced before it existed.
  engine::SceneObject* late = match.Client(1).Make(crowdedSpawner);
  match.Run(0.14);
  EXPECT_EQ(IdsBelow(late), ids);
  // The generator's damage processor is registered under its first id with "_HP" added, so the
  // late copy must have taken over that id for its health too.
  EXPECT_EQ(BehaviourBase::HPSystemDispatcher()->GetProcessor(ids[0] + "_HP"),
            late->GetBelow<IDamageProcessor>(true));

  // None of these places anything, and the last is forgotten with the match.
  const std::vector<std::string> two = {"a", "b"};
  // With two points the valid numbers are 0 and 1, so -1 and 2 lie just outside and two billion
  // far outside. The list of two ids is what a generator needs, which leaves the number as the one
  // thing wrong.
  for (const int32_t point : {-1, 2, 2'000'000'000})
    match.Send(0, NetEvent::SpawnObject, {std::string("crowded"), point, two});
  // Now the points exist, but one id is too few for a generator, which needs two.
  for (const int32_t point : {0, 1})
    match.Send(0, NetEvent::SpawnObject, {std::string("crowded"), point, std::vector<std::string>{"a"}});
  match.Send(0, NetEvent::SpawnObject, {std::string("next"), 0, two});
  match.Run(0.2);
  EXPECT_EQ(IdsBelow(late), ids);
  SpawnObjectsContainer::Find()->Reaction(Message::ToHangar, {});
  // The choice for "next" came before its spawner and ToHangar came in between. Had the choice
  // survived that message, a generator with the ids a and b would appear here.
  engine::SceneObject* next = match.Client(1).Make(engine::Text::Replace(crowdedSpawner, "crowded", "next"));
  match.Run(0.3);
  EXPECT_THAT(IdsBelow(next), testing::IsEmpty());
}

TEST(Spawners, ANewMasterPlacesEverythingOnceIfTheOldOneHasNot) {
  for (const bool oldOneHasPlaced : {false, true}) {
    MapMatch match({.characters = {"units.mona", "units.irons", "units.mona"}, .starts = false});
    match.EnterLobby();
    match.FillLobby();
    const auto spawnerOn = [&](int32_t client) {
      const auto on = match.On(client);
      return match.Client(client).scenes.First<SpawnObjects>();
    };
    // The others have loaded the map first, or the master has: one side's clients stand still meanwhile.
    match.RunUntil("the map is being loaded",
                   [&] { return match.OnEach([] { return BehaviourBase::ScenesManager()->InBattle(); }); });
    for (int32_t frame = 0; frame < 60; frame++) {
      for (int32_t client = 0; client < 3; client++) {
        // If the old master is to have placed, just client 0 gets frames; otherwise just clients 1
        // and 2 do. Sixty frames of 0.02 make 1.2 seconds, enough for one side to finish loading.
        if ((client == 0) != oldOneHasPlaced) continue;
        const auto on = match.On(client);
        match.Client(client).Frame(0.02);
      }
    }
    // Confirms that the standstill has split the clients as intended before client 0 quits, since
    // the rest of the round depends on it.
    ASSERT_EQ(spawnerOn(0) != nullptr, oldOneHasPlaced);
    ASSERT_EQ(spawnerOn(1) != nullptr, !oldOneHasPlaced);
    match.Quit(0);
    match.Run(3);

    const auto ids = [&](int32_t client) { return IdsBelow(spawnerOn(client)->object); };
    // Placing again on top of what the old master had placed would give more than eight ids, and
    // separate draws on the two clients could differ.
    EXPECT_EQ(ids(1).size(), 8u) << oldOneHasPlaced;
    EXPECT_EQ(ids(1), ids(2));
  }
}

TEST(Spawners, NewPlayersFindMoreFirstAid) {
  MapMatch match;
  // The text sets an upper limit of 2. It grows by two at 4 battles, by one at 5 and at 9, and by
  // nothing at 10, so the pairs stand on both sides of each step.
  for (const auto& [battles, most] : {std::pair{4, 4}, {5, 3}, {9, 3}, {10, 2}}) {
    ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.battles")->Set(battles);
    const std::string id = "kits" + std::to_string(battles);
    match.Place(
        id,
        R"({"SpawnObjects": {"id": ")" + id +
            R"(", "type": "Heal", "prefab": "Things/FirstAid", "questsCount": [1, 1, 2], "searchForSpawns": "."},
      "children": {"Point": {"template": "Things/Points/FirstAid", "repeat": {"count": 6, "step": [1, 0, 0]}},
                   "Barred": {"Spawn": {"team": -1, "spawnType": ["Heal"], "exclude": ["Heal"]}}}})");
    auto* spawner = match.Get<SpawnObjects>(id);
    // The seventh point, "Barred", both allows and excludes Heal. The exclusion wins, which leaves
    // the six repeated points.
    EXPECT_EQ(spawner->Spawns().size(), 6u);
    EXPECT_EQ(spawner->questsCount->min, 1);
    EXPECT_EQ(spawner->questsCount->max, most);
  }
}

TEST(Spawners, TheSurvivorsGetTwoItemsMoreThanTheHunterAndEachKindHasItsModel) {
  MapMatch match;
  match.Place("items", R"({"template": "Things/Spawners/Items", "children": {"Points": {"children": {"Point":
    {"Spawn": {"team": -1, "spawnPointType": "Barrel"}, "repeat": {"count": 24, "step": [7, 0, 0]}}}}}})");
  const std::vector<SpawnObjectsItems*> spawners = match.Part("items")->GetAllBelow<SpawnObjectsItems>();
  ASSERT_EQ(spawners.size(), 12u);
  std::set<int32_t> huntersItems;
  // The draw is random, so it is repeated until 0, 1 and 2 items for the hunter can be expected to
  // have turned up. The survivors then have 2, 3 or 4.
  for (int32_t draw = 0; draw < 30; draw++) {
    match.Get<SpawnObjectsItemsRandomizer>("items")->Draw();
    int32_t counts[2] = {};
    for (SpawnObjectsItems* spawner : spawners)
      counts[spawner->team] += static_cast<int32_t>(spawner->questsCount->max);
    EXPECT_EQ(counts[0], counts[1] + 2);
    huntersItems.insert(counts[1]);
  }
  EXPECT_THAT(huntersItems, testing::ElementsAre(0, 1, 2));

  // Whatever the last draw gave, each of the twelve spawners now places exactly one item, so that
  // the twelve kinds can be checked together.
  for (SpawnObjectsItems* spawner : spawners) {
    spawner->questsCount->SetAll(1);
    spawner->ChoosePoints();
  }
  match.Run(0.1);
  std::set<std::string> kinds;
  for (auto* item : match.Part("items")->GetAllBelow<InteractiveSimpleProcessorInventoryItem>()) {
    auto* interactive = item->object->Get<InteractiveSimpleBehaviour>();
    kinds.insert(item->inventoryItem.referenceId);
    EXPECT_TRUE(interactive->GetAvailable()) << interactive->textKey;
    EXPECT_TRUE(item->modelLoader->ModelTransform()) << interactive->textKey;
    // A text that comes back equal to its key would mean that the item has no translation.
    EXPECT_NE(ExtensionMethods::Translate(interactive->textKey), interactive->textKey);
    EXPECT_TRUE(interactive->iconBord.ends_with(interactive->team == 1 ? "red" : "green"));
    interactive->onStartInteract(match.Unit(0)->Actor());  // a missing sound is an error
  }
  EXPECT_EQ(kinds.size(), 12u);
}

}  // namespace
}  // namespace Morvik
