/*
 * Exercises four ways of animating a crowd: letting every second model stand still, copying bone
 * rotations from a leader, changing a renderer's material with the clip, and baking clips into
 * textures. Each test builds its own small scene from JSON and judges it from outside, by enabled
 * players, bone rotations, the material worn or the texels read back from disk. Several results
 * depend on the number of frames or on the order in which models appear, so the steps between
 * calls are part of the test.
 */
#include "engine/animation/ClipPlayer.h"
#include "engine/graphics/FloatTexture.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/renderers/SkinnedRenderer.h"
#include "tests/support/ExpectNear.h"
#include "tests/support/ExpectedError.h"
#include "tests/units/Stage.h"
#include "units/animation/crowds/AnimationCloner.h"
#include "units/animation/crowds/AnimationOptimization.h"
#include "units/animation/crowds/GPUAnimationSystem.h"
#include "units/animation/crowds/GUIAnimationSampler.h"
#include "units/controllers/UnitControllerBase.h"
#include "world/cameras/TopDownCamera.h"

namespace Morvik {

namespace {

// Gives one mark per player in the order of the list, '+' for an enabled one: "+-+-" means that
// the second and the fourth stand still.
std::string Playing(const std::vector<Ref<engine::ClipPlayer>>& players) {
  std::string marks;
  for (engine::ClipPlayer* player : players) marks += player->IsEnabled() ? '+' : '-';
  return marks;
}

TEST(AnimationOptimization, EverySecondModelStandsStillWhileTheCameraSaysSo) {
  Stage stage;
  // Three lines match the three changes of mode below, at the zooms 0.7, 0.2 and 1. Going from 0.7
  // to 0.8 changes nothing.
  engine::ExpectedError switches("Enable all animations", 3);
  const char* rig = R"({"TopDownCamera": {"transform": "Rig", "mainCamera": "Rig/Pivot/Eye"},
      "children": {"Rig": {"children": {"Pivot": {"children": {"Eye": {"Camera": {}}}}}}}})";
  auto* camera = stage.Make(rig)->Get<TopDownCamera>();
  stage.Make(R"({"AnimationOptimization": {}})");
  std::vector<Ref<engine::ClipPlayer>> players;
  const char* model = R"({"AnimatorSystemBase": {"animation": "Clips"},
                          "children": {"Clips": {"ClipPlayer": {}}}})";
  // A frame passes after each model, so they join one after another and the pattern can be told
  // from their order.
  const auto add = [&] {
    players.emplace_back(stage.Make(model)->GetBelow<engine::ClipPlayer>());
    stage.Step();
  };
  for (int32_t i = 0; i < 4; i++) add();
  for (const auto& [zoom, playing] :
       {std::pair(0.3f, "++++"), {0.7f, "+-+-"}, {0.8f, "+-+-"}, {0.2f, "++++"}}) {
    camera->SetZoom(zoom);
    EXPECT_EQ(Playing(players), playing) << zoom;
  }

  // Empties the list before the models go, so that it later holds the new ones alone. The player
  // sits on a child, hence the parent is what gets destroyed.
  for (engine::ClipPlayer* player : std::exchange(players, {}))
    engine::Scenes::DestroyNow(player->transform->Parent()->object);
  camera->SetZoom(1);
  add();
  add();
  // Models that join while the camera is already far out are dealt with at once. Here the first of
  // the two stands still, not the second.
  EXPECT_EQ(Playing(players), "-+");
}

TEST(AnimationCloner, CopiesRotationsAtEverySecondUpdateWhileItIsSeen) {
  Stage stage;
  const char* model = R"({"AnimationCloner": {"animation": "Bone", "renderer": "Bone", "bones": ["Bone"]},
                          "children": {"Bone": {"ClipPlayer": {}, "MeshRenderer": {}}}})";
  Ref<AnimationCloner> leader = stage.Make(model)->Get<AnimationCloner>();
  Ref<AnimationCloner> clone = stage.Make(model)->Get<AnimationCloner>();
  stage.Step();
  clone->Receive(leader->Bones());
  EXPECT_FALSE(clone->animation->IsEnabled());
  float yaw = 0;
  const auto copiesInSixFrames = [&] {
    int32_t copies = 0;
    for (int32_t i = 0; i < 6; i++) {
      // The yaw grows by 5 degrees in each frame, so a rotation copied earlier can't pass for a
      // fresh one. Equal rotations mean a copy in this very frame, which happens in 3 of 6.
      leader->bones[0]->SetLocalEulerAngles({0, yaw += 5, 0});
      stage.Step();
      copies += clone->bones[0]->LocalRotation() == leader->bones[0]->LocalRotation();
    }
    return copies;
  };
  EXPECT_EQ(copiesInSixFrames(), 3);

  clone->transform->SetPosition({20, 0, 0});  // out of the camera's view
  EXPECT_EQ(copiesInSixFrames(), 0);
  clone->renderer->SetVisible(true);
  stage.Run(0.2);  // it notices soon
  EXPECT_EQ(copiesInSixFrames(), 3);

  // The clone still holds the bones of a leader that is gone, and has to get through these frames.
  // Clear then gives it back its own animation.
  engine::Scenes::Destroy(leader->object);
  stage.Run(0.1);
  clone->Clear();
  EXPECT_TRUE(clone->animation->IsEnabled());
}

TEST(GPUAnimationSystem, WearsTheClipsOfItsTeamBySpeed) {
  const std::string material = R"({"class": "Material"})";
  TestClient client({.files = {{"Materials/mat_char1_idle_team_2.json", material},
                               {"Materials/mat_char1_run_team_2.json", material}}});
  engine::SceneObject* object = client.Make(R"({
    "GPUAnimationSystem": {"renderer": "Mesh", "defaultAnimation": "idle", "animations": [["idle", "World/Materials/Red"]]},
    "GPUAnimationRandomizer": {"meshFilter": "Mesh"}, "children": {"Mesh": {"MeshRenderer": {"mesh": "Meshes/box"}}}})");
  auto* system = object->Get<GPUANIMATION::GPUAnimationSystem>();
  auto* unit = object->Add<UnitControllerBase>();
  // The team has to be known before InitSimple, as it becomes part of the material's name: "idle"
  // for team 2 is mat_char1_idle_team_2. Until then the object wears the default from its own
  // list.
  unit->SetTeam(2);
  client.Frame(0.02);
  const auto worn = [&] { return system->renderer->SharedMaterial()->name; };
  EXPECT_EQ(worn(), "Red");
  system->InitSimple(unit);
  EXPECT_EQ(worn(), "mat_char1_idle_team_2");
  system->Move({}, 0.2f);
  // There is no material for this clip, so Play refuses and the one for running stays on.
  EXPECT_FALSE(system->Play("dance"));
  EXPECT_EQ(worn(), "mat_char1_run_team_2");
  system->Move({}, 0);
  EXPECT_EQ(worn(), "mat_char1_idle_team_2");

  const engine::Mesh* mesh = object->GetBelow<engine::MeshRenderer>()->mesh;
  // The second UV set gives a vertex its own column, at the middle of the texel: vertex 1 of 24
  // would be at 1.5 / 24 = 0.0625.
  EXPECT_FLOAT_EQ(mesh->uv2.at(1).x, 1.5f / static_cast<float>(mesh->vertices.size()));
  EXPECT_GE(mesh->uv2[0].y, 0.5f);
  // The loaded mesh is shared, so the UVs must go into a copy and leave it as it was.
  EXPECT_TRUE(engine::Resources::Load<engine::Mesh>("Meshes/box")->uv2.empty());
}

TEST(GUIAnimationSampler, BakesFramesIntoRowsFromTheLastUpAndAStillClipIntoZeros) {
  TestClient client(
      {.files = {
           {"rise.json",
            R"({"class": "AnimationClip", "tracks": [{"object": "Bone", "field": "position", "y": [[0, 0], [1, 4]]}]})"},
           {"still.json",
            R"({"class": "AnimationClip", "tracks": [{"object": "Bone", "field": "position", "y": [[0, 0], [1, 0]]}]})"},
           {"Sail.obj", "v 0 0 0\nv 1 0 0\nv 0 1 0\ng Bone\nf 1 2 3\n"}}});
  engine::SceneObject* object = client.Make(R"({"ClipPlayer": {"clips": ["rise", "still"]},
    "GUIAnimationSampler": {"referenceMesh": "Sail", "framesCount": 4},
    "children": {"Sail": {"SkinnedRenderer": {"mesh": "Sail"}}, "Bone": {}}})");
  // The name without a clip is passed over: two clips are reported as done, not three.
  object->Get<GPUANIMATION::GUIAnimationSampler>()->Init({"rise", "missing", "still"});
  engine::LogRecorder log;
  client.Run(2);
  EXPECT_EQ(log.Count("rise: 0<--->3"), 1);
  EXPECT_EQ(log.Count(" compete!"), 2);

  engine::FloatTexture* rise =
      engine::FloatTexture::Read(client.settings.dataFolder + "/Tavren/Sail_rise.exr");
  ASSERT_EQ(rise->width, 3);
  // Frame 0 is in row 0, and frames 1, 2 and 3 follow in rows 3, 2 and 1. The rise of 4 units is
  // stored as 0 to 1, so the frames are a third apart. It lies in the third channel, though the
  // bone moves along y.
  for (const auto& [row, height] : {std::pair(0, 0.0f), {3, 1 / 3.0f}, {2, 2 / 3.0f}, {1, 1.0f}}) {
    const engine::Color& texel = rise->At(2, row);
    ExpectNear(engine::Vector3{texel.r, texel.g, texel.b}, {0, 0, height}, 0.002f);
  }
  EXPECT_THAT(engine::FloatTexture::Read(client.settings.dataFolder + "/Tavren/Sail_still.exr")->texels,
              testing::Each(engine::Color{0, 0, 0, 1}));
}

}  // namespace

}  // namespace Morvik
