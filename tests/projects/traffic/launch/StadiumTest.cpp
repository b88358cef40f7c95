/*
 * Checks that the stadium shows the right things for each stage and that what the player sees
 * agrees with the rules and the physics. The first two tests build small scenes of their own, in
 * which every list of a stage is known. The others use the real game: they throw the driver or
 * read the places of lines, boards and spectators. Their limits come from the layout of the scene,
 * so moving a part of it may call for new numbers here.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <utility>

#include "core/values/Clamper.h"
#include "engine/device/Input.h"
#include "engine/graphics/renderers/DetailGroup.h"
#include "engine/graphics/renderers/MeshRenderer.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/physics/Body.h"
#include "engine/scene/SceneObject.h"
#include "projects/traffic/launch/driver/RagdollController.h"
#include "projects/traffic/launch/run/StatisticDataVelkarro.h"
#include "projects/traffic/launch/stages/StadiumController.h"
#include "projects/traffic/launch/stages/StageLogic.h"
#include "projects/traffic/launch/vehicle/VehicleVelkarro.h"
#include "tests/projects/traffic/launch/LaunchGame.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestClient.h"

namespace Morvik {
namespace {

TEST(Stadium, ShowsOnlyWhatBelongsToTheStage) {
  TestClient client;
  engine::SceneObject* root = client.Make(R"({
    "StadiumController": {"stages": ["Jump", "Pool", "Twin"]},
    "children": {
      "Jump": {"StageLogic": {"enableObjects": ["Ramp"], "disableObjects": ["Grass", "Flag"], "disableComponents": ["Stand"]}},
      "Pool": {"StageLogic": {"enableObjects": ["Water"]}},
      "Twin": {"StageLogic": {"enableObjects": ["Ramp", "Flag"], "disableObjects": ["Flag"], "enableComponents": ["Stand"]}},
      "Ramp": {}, "Water": {}, "Grass": {}, "Flag": {}, "Stand": {"DetailGroup": {}}
    }
  })");
  // Children are keyed by name, so two stages of one name can only be made by renaming one
  // afterwards.
  client.scenes.Find("Twin")->name = "Pool";
  auto* stadium = root->Get<StadiumController>();
  // Lists what is active in a fixed order, so one string tells both what is shown and what is
  // hidden.
  const auto shown = [&] {
    std::string names;
    for (const char* name : {"Ramp", "Water", "Grass", "Flag"}) {
      if (root->transform->Find(name)->object->IsActive()) names += std::string(name) + " ";
    }
    return names + (root->GetBelow<engine::DetailGroup>()->IsEnabled() ? "and details" : "");
  };
  StageLogic* jump = stadium->GetStage("Jump");
  // Water is hidden although this stage doesn't name it, because another stage enables it.
  EXPECT_EQ(shown(), "Ramp ");
  EXPECT_TRUE(jump->IsCurrent());

  // Of two stages with one name it is the later one.
  StageLogic* pool = stadium->GetStage("Pool");
  EXPECT_EQ(pool, stadium->stages.back());
  EXPECT_FALSE(stadium->stages[1]->IsCurrent() || jump->IsCurrent());
  // Grass is back, as only the first stage hides it. Flag stands in both lists of this stage, and
  // there hiding wins.
  EXPECT_EQ(shown(), "Ramp Grass and details");

  engine::ExpectedError error("STAGE LOGIC Moon was not found!");
  EXPECT_EQ(stadium->GetStage("Moon"), nullptr);
  // An unknown name still takes the current stage away, so no stage is left as current.
  EXPECT_FALSE(pool->IsCurrent());
}

TEST(Stadium, NamesTheStageWithAHoleInItsLists) {
  TestClient client;
  auto* stage = client.Make(R"({"StageLogic": {"enableObjects": ["Ramp"]}, "children": {"Ramp": {}}})")
                    ->Get<StageLogic>();
  stage->object->name = "Pool";
  // An empty entry goes to the front and Ramp moves behind it, which shows that the loop goes on
  // after the hole.
  stage->enableObjects.emplace(stage->enableObjects.begin());
  engine::ExpectedError error("[StageLogic]->Pool");
  stage->Enable(false);
  // Ramp comes after the empty entry and must be switched off all the same.
  EXPECT_FALSE(stage->enableObjects.back()->IsActive());
}

// What he has to do is to aim at the pad: the rest isn't luck.
TEST(TrickShot, WhoeverIsThrownOnThePadReachesTheSkittles) {
  for (const float angle : {10, 20, 30, 40, 50}) {
    LaunchGame game(4);
    game.Start();
    ASSERT_TRUE(game.DriveTo(104));
    game.Throw(angle);
    // The best score on the way is kept, read every 0.1 s while the attempt goes on.
    float score = 0;
    while (!game.RunToResult(0.1)) score = std::max(score, game.Score()->ResultCurrent());
    EXPECT_GE(score, 4) << angle;
  }
}

// The boards are only a picture before the stands.
TEST(Stadium, NobodyWhoFallsFromTheStandsLiesInsideTheBoards) {
  // From straight down to a fast fall towards the lawn, so that he lands on both sides of the
  // boards and near them.
  for (const float fall : {0, -4, -9}) {
    LaunchGame game;
    game.Start();
    ASSERT_TRUE(game.DriveTo(104));
    game.Throw(45);
    game.client.Run(1.2);
    game.Driver()->rigidbody->SetPosition({48, 9, 180});
    game.Driver()->rigidbody->SetVelocity({fall, -5, 0});
    ASSERT_TRUE(game.RunToResult());
    const engine::Vector3 place = game.Place();
    // Either he lies on the lawn before the boards or he is higher than they are. Anything else
    // would be inside the picture.
    EXPECT_TRUE(place.x < 42.4f || place.y > 1.2f) << place.x << ", " << place.y;
  }
}

// He is told to aim at it.
TEST(Stadium, APinkLineLiesWhereTheTargetIs) {
  LaunchGame jump(0);
  jump.Start();
  const auto* line = jump.client.scenes.Find("stages.longjump.first")->Get<StageLogic>();
  EXPECT_NEAR(line->goal->Position().z - line->DistanceEnd()->Position().z, line->Target(), 0.01);
  // The two places on the ramp differ in height, and the line has to follow the height of the
  // throw instead of standing still.
  for (float ramp : {94, 106}) {
    LaunchGame wall(2);
    wall.Start();
    const auto* height = wall.client.scenes.Find("stages.highjump.first")->Get<StageLogic>();
    ASSERT_TRUE(wall.DriveTo(ramp));
    // Taken before the throw, as the target counts from where he leaves.
    const float start = wall.Place().y;
    wall.Throw(45);
    EXPECT_NEAR(height->goal->Position().y, start + height->Target(), 0.3) << ramp;
  }
}

// The top of a picture is where its plane ends towards the back.
TEST(Stadium, ItsSpectatorsStandOnTheirFeetAndLookAtTheLawn) {
  LaunchGame game;
  for (const char* name : {"Spectators/Front", "Spectators/Back", "Boards"}) {
    const auto rows = game.client.scenes.Find("Stadium")->transform->Find(name)->object;
    ASSERT_FALSE(rows->GetAllBelow<engine::MeshRenderer>().empty());
    for (const auto* row : rows->GetAllBelow<engine::MeshRenderer>()) {
      EXPECT_GT(-row->transform->Forward().y, 0.99f) << name;
      // The way is taken at the row's own height, so only its turn about the vertical is compared,
      // towards the middle of the lawn at z = 160.
      const engine::Vector3 way =
          engine::Vector3{0, row->transform->Position().y, 160} - row->transform->Position();
      EXPECT_GT(row->transform->Up().Dot(way.Normalized()), 0.99f) << name;
    }
  }
}

TEST(Stadium, ItsSpectatorsCalmDownWhileNobodyTouchesTheGame) {
  LaunchGame game;
  const engine::Transform* row = game.client.scenes.Find("Spectators")->transform->Find("Front");
  auto* camera = game.client.scenes.Find("FlashesRight")->Get<engine::ParticleSystem>();
  // Six seconds in steps of 0.1 s. Cheering and flashes come and go, so it is enough to see each
  // of them once.
  const auto watch = [&] {
    std::pair<bool, bool> seen;  // cheering, flashes
    for (int32_t i = 0; i < 60; i++) {
      game.client.Run(0.1);
      seen.first |= row->LocalPosition().y != 0;
      seen.second |= !camera->Particles().empty();
    }
    return seen;
  };
  // Twenty seconds without any input are enough for the crowd to calm down.
  game.client.Run(20);
  EXPECT_EQ(watch(), std::pair(false, false));
  // One turn of the wheel counts as a touch and must bring both back.
  game.client.Of<engine::Input>().TurnWheel({0, 1});
  EXPECT_EQ(watch(), std::pair(true, true));
}

}  // namespace
}  // namespace Morvik
