/*
 * Checks how the figure from the content looks when posed by its clips. PosedFigure freezes a
 * figure at one moment of a clip, and LowestPointOf bakes its skinned parts to find how far down
 * they reach. With these the tests hold every clip to the ground and draw sheets for viewing; two
 * further tests watch the eyes and the size of the crowd model.
 */
#include <gmock/gmock.h>

#include "engine/animation/AnimationClip.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/renderers/SkinnedRenderer.h"
#include "tests/units/Stage.h"

namespace engine {
namespace {

// A figure that shows one moment of a clip.
SceneObject* PosedFigure(Morvik::Stage& stage, AnimationClip* clip, float time, const Vector3& place = {},
                         float yaw = 0) {
  SceneObject* figure = stage.Put("Figure/Figure", place, yaw);
  // Without its Animator nothing in later frames replaces the pose shown here. It goes at once,
  // before the clip is applied.
  Scenes::DestroyNow(figure->Get<Animator>());
  Playback playback;
  playback.Begin(clip, figure->transform, 0);
  // Seek takes a fraction of the clip, so the time is divided by the length: 0.6 s of a clip of
  // 1.5 s is 0.4.
  playback.Seek(time / clip->Length());
  playback.Show();
  return figure;
}

float LowestPointOf(SceneObject* figure, std::initializer_list<const char*> parts) {
  float lowest = 9;
  for (const char* part : parts) {
    for (const Vector3& vertex :
         figure->transform->Find(part)->object->Get<SkinnedRenderer>()->Bake()->vertices) {
      lowest = std::min(lowest, vertex.y);
    }
  }
  return lowest;
}

TEST(Figure, KeepsAFootOnTheGroundAndNothingBelowIt) {
  Morvik::Stage stage;
  // These clips may lift the soles off the ground; the lower limit applies to them as well.
  const std::vector<std::string> leaping = {"Run",         "Jump",  "Cheer",  "Fall",
                                            "FallForward", "Crawl", "Carried"};
  const auto clips = Resources::LoadAll<AnimationClip>("Figure/Clips");
  // Keeps the test from passing with no clips loaded, or with none beyond the leaping ones.
  ASSERT_GT(clips.size(), leaping.size());
  for (AnimationClip* clip : clips) {
    for (float part : {0.f, 0.15f, 0.35f, 0.6f, 0.8f, 1.f}) {
      SCOPED_TRACE(Text::Format("{0} at {1}", clip->name, part));
      SceneObject* figure = PosedFigure(stage, clip, part * clip->Length());
      const float soles = LowestPointOf(figure, {"Shoes"});
      EXPECT_GT(std::min(soles, LowestPointOf(figure, {"Skin", "Trousers"})), -0.05f);
      if (std::ranges::count(leaping, clip->name) == 0) {
        EXPECT_LT(soles, 0.02f);
      }
      Scenes::DestroyNow(figure);
    }
  }
}

TEST(Figure, HasASheetOfItsClipsFromTheFrontAndTheSide) {
  Morvik::Stage stage;
  const auto clips = Resources::LoadAll<AnimationClip>("Figure/Clips");
  for (size_t first = 0; first < clips.size(); first += 3) {
    std::vector<Ref<SceneObject>> figures;
    for (size_t i = first; i < std::min(first + 3, clips.size()); i++) {
      for (float yaw : {180.f, 90.f}) {
        // Three clips in two views make six figures, 1.1 apart from -2.75 to 2.75, centred on the
        // middle.
        const Vector3 place = {static_cast<float>(figures.size()) * 1.1f - 2.75f, 0, 0.8f};
        figures.emplace_back(PosedFigure(stage, clips[i], 0.4f * clips[i]->Length(), place, yaw));
      }
    }
    stage.Picture(Text::Format("figure_{0}", first / 3));
    for (SceneObject* figure : figures) Scenes::DestroyNow(figure);
  }
}

TEST(Figure, BlinksWhileItStands) {
  Morvik::Stage stage;
  const Transform* eyes = stage.Put("Figure/Figure")->transform->FindBelow("Eyeballs");
  int32_t shut = 0;
  for (int32_t frame = 0; frame < 300; frame++) {
    stage.Step();
    // Adds one for each frame in which the eyes are less than half open.
    shut += eyes->LocalScale().y < 0.5f;
  }
  EXPECT_GT(shut, 2);
  EXPECT_LT(shut, 20);
}

TEST(Figure, HasAtMost200TrianglesInACrowd) {
  Morvik::Stage stage;
  const auto* look = stage.Put("Figure/Crowd")->GetBelow<SkinnedRenderer>();
  // The list holds three indices for each triangle, so 200 triangles are 600 entries.
  EXPECT_LE(look->mesh->triangles.size(), 3 * 200);
  EXPECT_THAT(look->bones, testing::Each(testing::IsTrue()));
}

}  // namespace
}  // namespace engine
