/*
 * Checks two level loaders through their messages: SimpleScenesManager on ready content, and
 * Scenes on a handful of maps written out in its fixture. A test publishes a request or a cheat,
 * lets the client run and compares the announcements; Take also removes what it returns, so the
 * next call shows only what is new. Loads span several frames, so the time run between steps
 * decides what is seen.
 */
#include "world/levels/Scenes.h"

#include <set>

#include "core/console/Cheat.h"
#include "tests/world/Listening.h"
#include "ui/pages/Page.h"
#include "world/levels/SimpleScenesManager.h"
#include "world/maps/DataSceneBase.h"

namespace Morvik {

// Only a null reference to a player is used, so the declaration is enough.
class IPlayer;

namespace {

const std::vector<Message> protocol = {Message::RequestPage, Message::ToBattle, Message::LevelLoading,
                                       Message::LevelLoaded};

class SimpleScenesTest : public testing::Test {
 protected:
  SimpleScenesTest() { client.Run(0.5); }

  TestClient client{{.content = "maps"}};
  Ref<SimpleScenesManager> manager = SceneObject::Create("Scenes")->Add<SimpleScenesManager>();
  MessageRecorder messages{StaticType::UI};
};

TEST_F(SimpleScenesTest, LeadsIntoAMatch) {
  using Players = engine::Map<std::string, Ref<IPlayer>>;
  Publish(Message::LoadLevelRequest, {MapType::Battle, "B", Players{{"anna", nullptr}}});
  EXPECT_TRUE(messages.Last(Message::RequestPage).Get<Players>().contains("anna"));
  EXPECT_THAT(Take(messages, protocol), ElementsAre(testing::StartsWith("RequestPage Loading, B, ")));
  // The load waits a while after the page is asked for, so 0.08 seconds bring no progress yet.
  client.Run(0.08);
  EXPECT_THAT(Take(messages, protocol), IsEmpty());

  client.Run(0.5);
  EXPECT_THAT(Take(messages, protocol),
              ElementsAre("LevelLoading 0", "LevelLoading 0", "LevelLoading 0.45", "LevelLoaded B, Battle"));
  EXPECT_EQ(client.scenes.Name(), "b");
  EXPECT_TRUE(manager->InBattle());

  Publish(Message::LoadLevelRequest, {MapType::Hangar});
  client.Run(0.5);
  EXPECT_THAT(Take(messages, {Message::LevelLoaded}), ElementsAre("LevelLoaded hangar, Hangar"));
  EXPECT_FALSE(manager->InBattle());
}

TEST_F(SimpleScenesTest, ASecondRequestChangesOnlyWhatIsAnnounced) {
  manager->changePages = false;
  Publish(Message::LoadLevelRequest, {"B"});
  Publish(Message::LoadLevelRequest, {"A"});
  client.Run(0.5);
  // A is announced although b was already on its way and is what opens. No page is requested, as
  // changePages is off.
  EXPECT_THAT(Take(messages, {Message::RequestPage, Message::LevelLoaded}),
              ElementsAre("LevelLoaded A, Battle"));
  EXPECT_EQ(client.scenes.Name(), "b");
}

TEST_F(SimpleScenesTest, ACheatChoosesTheMapOfRandomBattles) {
  const auto drawn = [&] {
    std::set<std::string> maps;
    for (int i = 0; i < 30; i++) maps.insert(manager->GetRandom(MapType::Battle, {}));
    return maps;
  };
  Publish(Message::Cheat, {Cheat::SetMap, 2.0f});
  EXPECT_THAT(drawn(), ElementsAre("B"));
  // The locked map cannot be drawn, so the choice falls back to all the available ones, not to the
  // B of the cheat before.
  Publish(Message::Cheat, {Cheat::SetMap, 5.0f});
  EXPECT_THAT(drawn(), ElementsAre("A", "B", "C")) << "that map is still locked";
}

TEST_F(SimpleScenesTest, GoesOnAfterALoadThatBrokeOff) {
  {
    ExpectedError missing("There is no scene"), path("Level 'nowhere' was not loaded");
    Publish(Message::LoadLevelRequest, {"lost"});
    client.Run(0.3);
  }
  Publish(Message::LoadLevelRequest, {"A"});
  // The load of A is cut off here. A leftover mark of it would turn B into a second request,
  // which, as tested above, would not change the scene.
  manager->object->SetActive(false);  // which ends its routine
  manager->object->SetActive(true);
  Publish(Message::LoadLevelRequest, {"B"});
  client.Run(0.5);
  EXPECT_EQ(client.scenes.Name(), "b");
}

class ScenesListTest : public testing::Test {
 protected:
  ScenesListTest() {
    scenes = SceneObject::Create("Scenes")->Add<Scenes>();
    client.Make(R"({"GameOrderLogic": {}})");
    client.driver.Frame();
    // Scenes sends its progress to its own subscribers; through the UI instance it reaches the
    // recorder as well.
    scenes->AddSubscriber(ExtensionsBase::Instance(StaticType::UI));
  }
  static std::string Map(int id, const std::string& path, bool isBattle) {
    return engine::Text::Format(R"({{"class": "MapEntity", "id": {0}, "path": "{1}", "isBattle": {2}}})", id,
                                path, isBattle ? "true" : "false");
  }

  // Twin's path differs from Pit's only in case, but it is no battle map. Only Pit has a scene
  // file.
  TestClient client{{.files = {{"Entities/Maps/Hall.json", Map(0, "hall", false)},
                               {"Entities/Maps/Pit.json", Map(1, "pit", true)},
                               {"Entities/Maps/Quay.json", Map(2, "quay", true)},
                               {"Entities/Maps/Twin.json", Map(3, "PIT", false)},
                               {"Scenes/pit.json", R"({"objects": {"Floor": {}}})"}}}};
  Ref<Scenes> scenes;
  MessageRecorder messages{StaticType::UI};
};

TEST_F(ScenesListTest, LoadsAMapByItsName) {
  EXPECT_FALSE(scenes->InBattle());
  Publish(Message::LoadLevelRequest, {"pit", true});
  client.Run(0.2);
  EXPECT_THAT(Take(messages, protocol), ElementsAre("ToBattle pit, Pit", "LevelLoading 0", "LevelLoading 1",
                                                    "LevelLoaded 1, pit, True, Pit"));
  EXPECT_TRUE(scenes->InBattle());

  ExpectedError error("Scene by name 'PIT' is not found!");
  Publish(Message::LoadLevelRequest, {"PIT", true});
  EXPECT_THAT(Take(messages, protocol), IsEmpty());
}

TEST_F(ScenesListTest, ACheatNarrowsTheRandomChoice) {
  // The fraction is cut off, not rounded: 2.7 means the id 2, Quay, where 3 would be Twin.
  Publish(Message::Cheat, {Cheat::SetMap, 2.7f});
  Publish(Message::ToBattle, {""});
  // The recorder hears the request itself too, and its place among the answers is left open.
  EXPECT_THAT(Take(messages, protocol),
              testing::UnorderedElementsAre("ToBattle ", "ToBattle quay, Quay", "LevelLoading 0.85",
                                            "LevelLoading 0.95"));

  ExpectedError error("Scene by name '' is not found!");
  Publish(Message::Cheat, {Cheat::SetMap, -0.5f});  // the id 0, which is no battle
  Publish(Message::LoadLevelRequest);

  // Lifts the cheat, and the draw after it brings back the full list of battles. The -0.5 above
  // was cut toward zero, so it did not count as this value.
  Publish(Message::Cheat, {Cheat::SetMap, -1.0f});
  scenes->GetRandomMap();
  EXPECT_THAT(scenes->BattleScenes(), ElementsAre("pit", "quay"));
}

}  // namespace

}  // namespace Morvik
