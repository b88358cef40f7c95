/*
 * Checks three parts of the scenery that react to what is around them: hideouts that suit the
 * current map, drawing layers that follow a unit's floor, and a model that spins until a finger
 * takes hold of it. The tests build their objects from JSON in a TestClient, let simulated time
 * run and read the scene. The helper lambdas run the time themselves, so a call changes the scene
 * even where its result is dropped.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "combat/scenery/HideoutSize.h"
#include "combat/scenery/HideoutSpawner.h"
#include "combat/scenery/Hideouts.h"
#include "combat/scenery/ObjectRotation.h"
#include "core/messages/Message.h"
#include "core/services/StaticBehaviour.h"
#include "core/services/StaticType.h"
#include "data/levels/IMapEntity.h"
#include "data/levels/MapTheme.h"
#include "data/levels/MapType.h"
#include "engine/content/Layers.h"
#include "engine/device/Input.h"
#include "engine/scene/SceneObject.h"
#include "projects/samples/levels/HideoutsSignal.h"
#include "tests/support/ExpectNear.h"
#include "tests/support/ServiceRecorders.h"
#include "tests/support/TestClient.h"
#include "world/levels/IScenesManager.h"
#include "world/maps/MapEntity.h"

namespace Morvik {

namespace {

// A scenes manager that is always in battle and whose map a test can exchange while the client
// runs. Until Enter() is called there is no map to hand out.
class CurrentMap : public StaticBehaviour, public virtual IScenesManager {
 public:
  Morvik::StaticType StaticType() override { return StaticType::ScenesManager; }
  bool InBattle() override { return true; }
  IMapEntity* Current() override { return map; }
  std::string GetRandom(MapType, const std::vector<std::string>&) override { return {}; }
  void Enter(MapTheme theme) {
    map = New<MapEntity>();
    map->themes = {theme};
  }

  Ref<MapEntity> map;
};

TEST(Hideouts, FitTheLoadedMapAndOnlyGroupsFromOneOnAreLimited) {
  TestClient client(
      {.files = {{"Cover/Tank.json", "{}"}, {"Cover/Bush.json", "{}"}, {"Cover/Kiosk.json", "{}"}}});
  auto* scenes = ServiceRecorder::Add<CurrentMap>();
  scenes->Enter(MapTheme::Military);
  client.Make(R"({"Hideouts": {"path": "Cover/", "hideouts": [{"id": 1, "resource": "Tank"},
      {"id": 2, "resource": "Bush", "theme": "Common"}, {"id": 3, "resource": "Kiosk", "theme": "Building"}]}})");
  // Hideouts was made on a military map, but what it spawns has to follow the map of the moment.
  // The Building and the Common hideout fit now; the Tank, which names no theme, doesn't.
  scenes->Enter(MapTheme::Building);

  const auto spawn = [&](int32_t group, int32_t places, HideoutSize size) {
    engine::SceneObject* map = engine::SceneObject::Create("Map");
    for (int32_t i = 0; i < places; i++) {
      auto* place = engine::SceneObject::Create("Place", map->transform)->Add<HideoutSpawner>();
      place->group = group;
      place->sizes = {size};
      // No place is left out by chance, so the exact counts below depend on group and size.
      place->probability = 1;
    }
    // The signal comes last, when the places already stand below the map.
    map->Add<Samples::HideoutsSignal>();
    client.Run(0.1);
    std::vector<std::string> names;
    // The places are the first children, so whatever follows them was spawned.
    for (int32_t i = places; i < map->transform->ChildCount(); i++)
      names.push_back(map->transform->Child(i)->object->name);
    return names;
  };
  using testing::Contains;
  // A group from one on gets three hideouts at most, so four places give 3. Group 0 has no limit
  // and fills its 30 places, enough for both fitting kinds to turn up.
  EXPECT_EQ(spawn(1, 4, HideoutSize::Small).size(), 3);
  EXPECT_THAT(spawn(0, 30, HideoutSize::Small),
              testing::AllOf(testing::SizeIs(30), Contains("Bush(Clone)"), Contains("Kiosk(Clone)"),
                             testing::Not(Contains("Tank(Clone)"))));
  EXPECT_TRUE(spawn(2, 2, HideoutSize::Big).empty()) << "nothing fits";
  // The count lasts from one map to the next. The two places where nothing fitted have used up two
  // of the three, and 3 - 2 leaves 1.
  EXPECT_EQ(spawn(2, 3, HideoutSize::Small).size(), 1) << "but both places counted for their group";
}

TEST(Floors, AUnitIsDrawnOnTheUpperLayerWhileItIsUpThere) {
  TestClient client(
      {.files = {
           {"layers.json",
            R"({"class": "LayerTable", "layers": [{"name": "Default"}, {"name": "Unit"}, {"name": "Second Floor"}]})"}}});
  client.Make(
      R"({"Transform": {"position": [0, 5, 0]}, "BoxCollider": {"trigger": true}, "CollidersProcessor": {}, "ObjectFloorSender": {}})");
  engine::SceneObject* unit =
      client.Make(R"({"Body": {"kinematic": true}, "BoxCollider": {}, "ObjectFloorReceiver": {},
      "children": {"Coat": {"layer": "Unit", "MeshRenderer": {}}}})");
  // Reads the layer of the coat, a child, while body, collider and receiver are on the unit
  // itself.
  const auto layerAt = [&](float height) {
    unit->transform->SetPosition({0, height, 0});
    client.Run(0.1);
    return engine::Layers::Name(unit->transform->Child(0)->object->Layer());
  };
  EXPECT_EQ(layerAt(5), "Second Floor");
  EXPECT_EQ(layerAt(0), "Unit");
  layerAt(5);
  // Switched off upstairs, it doesn't leave the trigger by moving. The coat has to get its own
  // layer back all the same.
  unit->SetActive(false);
  EXPECT_EQ(layerAt(5), "Unit");
}

TEST(ObjectRotation, AFingerStopsTheSpinAndTurnsItOnlyInTheUpperHalf) {
  TestClient client;
  auto* model = client.Make(R"({"ObjectRotationByInput": {"euler": [0, 30, 0]}})")->Get<ObjectRotation>();
  // Starts from zero at each call, so the readings don't add up. At 30 degrees a second, half a
  // second gives 15.
  const auto turned = [&] {
    model->transform->SetEulerAngles({});
    client.Run(0.5);
    return model->transform->EulerAngles().y;
  };
  auto& input = client.Of<engine::Input>();
  EXPECT_NEAR(turned(), 15, 1);
  input.BeginTouch(0, {100, 100});
  // The result doesn't matter: the run lets the client take in the touch before the finger moves.
  turned();
  input.MoveTouch(0, {220, 100});
  EXPECT_EQ(turned(), 0);
  // This move goes 120 to the right just as the last one did, so it is the height that makes the
  // difference.
  input.MoveTouch(0, {340, 1500});
  EXPECT_GT(turned(), 5);
  input.EndTouch(0, {340, 1500});
  model->Reaction(Message::PickedUp, {});
  EXPECT_EQ(turned(), 0);
}

}  // namespace

}  // namespace Morvik
