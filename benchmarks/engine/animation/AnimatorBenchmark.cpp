/*
 * Times a frame of 0.02 in which 300 animators play the same looping clip, so 9,000 bones turn on
 * two axes. Controller and clip are made once and shared by all units.
 */
#include <benchmark/benchmark.h>

#include "engine/animation/Animator.h"
#include "engine/scene/Client.h"

namespace engine {
namespace {

// 300 units, each with a body of 30 bones that turn all the time.
void Walk(benchmark::State& state) {
  Client client;
  auto* walk = New<AnimationClip>();
  walk->loop = true;
  for (int bone = 0; bone < 30; bone++) {
    AnimationClip::Track track;
    // The children of each unit get these same names below, which is how a track meets its bone.
    track.object = "bone" + std::to_string(bone);
    track.field = "rotation";
    // Starts and ends at 0, so the loop closes without a jump.
    track.x = track.y = Curve({{0, 0}, {0.3f, 20}, {0.6f, -20}, {1, 0}});
    walk->tracks.push_back(track);
  }
  auto* controller = New<AnimatorController>();
  controller->states.emplace_back().clip = walk;
  for (int unit = 0; unit < 300; unit++) {
    SceneObject* object = SceneObject::Create("unit");
    for (const AnimationClip::Track& track : walk->tracks)
      SceneObject::Create(track.object, object->transform);
    object->Add<Animator>()->SetController(controller);
  }
  for (auto _ : state) client.Frame(0.02);
}
BENCHMARK(Walk)->Name("Animator/300 units")->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
