/*
 * Checks how maps are drawn at random, what the data of a map answers, and that a map point keeps
 * its marker. The rotation gets scripted draws so that its weights can be followed by hand, while
 * the DataScenes tests draw freely from ready content.
 */
#include "data/levels/ReferenceScene.h"
#include "engine/objects/NotImplemented.h"
#include "tests/world/Listening.h"
#include "world/maps/DataScenesBase.h"
#include "world/maps/MapPointMono.h"

namespace Morvik {

namespace {

std::vector<float> WeightsOf(const WeightRotation& rotation) {
  std::vector<float> weights;
  for (auto [id, item] : rotation.weights) weights.push_back(item.Weight);
  return weights;
}

TEST(WeightRotation, RaisesAllButTheWinner) {
  engine::Client client;
  WeightRotation rotation;
  for (const char* id : {"A", "B", "C"}) rotation.AddItem(id);
  // Weights start at 100; the winner keeps its own and the others gain 100. With 100, 100, 100
  // laid end to end the draw 150 falls on B, and with 200, 100, 200 the same draw falls on A.
  client.random.Script({150, 150, 0, 500});
  EXPECT_EQ(rotation.GetRandom({}), "B");
  EXPECT_THAT(WeightsOf(rotation), ElementsAre(200, 100, 200));
  EXPECT_EQ(rotation.GetRandom({}), "A");
  EXPECT_THAT(WeightsOf(rotation), ElementsAre(200, 200, 300));

  EXPECT_EQ(rotation.GetRandom({"C", "B"}), "B") << "the least draw gives the first that may be chosen";
  // A has 300 and B 200 by now, so 500 is the upper end and still belongs to B.
  EXPECT_EQ(rotation.GetRandom({"A", "B"}), "B") << "the greatest gives the last";
  EXPECT_EQ(rotation.GetRandom({"D"}), std::nullopt);
  // The draw without a winner raised all three, from 400, 200, 500.
  EXPECT_THAT(WeightsOf(rotation), ElementsAre(500, 300, 600));
}

TEST(DataScenes, ChooseAmongTheMapsThatWereEverOpen) {
  TestClient client({.content = "maps"});
  client.Run(0.5);
  auto* scenes = ExtensionsBase::GetDatas<DataScenesBase>(ReferenceType::Scenes);
  const auto drawn = [&] {
    std::set<std::string> ids;
    for (int i = 0; i < 30; i++) ids.insert(scenes->GetRandom(MapType::Battle)->ReferenceId());
    return ids;
  };
  EXPECT_THAT(drawn(), ElementsAre("A", "B", "C"));
  scenes->GetItem<DataSceneBase>("A")->Reference()->isAvailable = false;
  EXPECT_THAT(drawn(), ElementsAre("A", "B", "C"));

  engine::LogRecorder log;
  // An unknown id costs a warning and an available map is drawn instead; a type without maps gives
  // null.
  EXPECT_TRUE(scenes->GetRandom(MapType::Battle, {"unknown"})->IsAvailable());
  EXPECT_EQ(scenes->GetRandom(MapType::Tutorial), nullptr);
  EXPECT_THAT(log.Texts(), ElementsAre("Warning: Scene ID Battle is null by weight!!!",
                                       "Error: Map type: Tutorial was not found!"));
}

TEST(DataScenes, AnswerAsMaps) {
  TestClient client({.content = "maps"});
  client.Run(0.5);
  IMapEntity* map = ExtensionsBase::GetData<DataSceneBase>(ReferenceType::Scenes, "B");
  EXPECT_EQ(map->ReferenceId(), "B");
  EXPECT_EQ(map->PictureSprite(), "UI/Icons/Star_map");
  EXPECT_NE(map->IconSprite(), nullptr);
  EXPECT_THROW(map->Themes(), engine::NotImplemented);
  EXPECT_FALSE(ExtensionsBase::GetData<DataSceneBase>(ReferenceType::Scenes, "locked")->IsAvailable());
}

TEST(MapPoint, KeepsItsMarkerWhileItIsSwitchedOff) {
  TestClient client;
  // Has to listen before the point exists, or its marker could go uncounted.
  MessageRecorder messages(StaticType::UI);
  auto* point = client.Make(R"({"MapPointMono": {}})")->Get<MapPointMono>();
  int32_t ends = 0;
  point->OnDestroyObject().Add(point, [&] { ends++; });
  client.Run(0.1);
  for (const bool isOn : {false, true}) {
    point->object->SetActive(isOn);
    client.Run(0.1);
  }
  EXPECT_EQ(messages.Count(Message::CreateMapPoint), 1);
  EXPECT_EQ(ends, 0);
}

}  // namespace

}  // namespace Morvik
