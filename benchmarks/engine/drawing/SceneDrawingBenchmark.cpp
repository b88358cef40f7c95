#include <benchmark/benchmark.h>

#include "engine/device/Screen.h"
#include "engine/drawing/Drawing.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/MeshRenderer.h"
#include "engine/scene/Client.h"

namespace engine {
namespace {

// A crowd of capsules on a field, seen from above at 540 x 960.
void ShowCrowd(benchmark::State& state) {
  Client client;
  client.Of<Screen>().width = 540;
  client.Of<Screen>().height = 960;
  auto* camera = SceneObject::Create("camera")->Add<Camera>();
  camera->transform->SetPosition({0, 30, -30});
  camera->transform->SetEulerAngles({45, 0, 0});
  Ref<Mesh> capsule = Mesh::Read("content/common/Meshes/capsule.obj");
  for (int i = 0; i < state.range(0); i++) {
    auto* renderer = SceneObject::Create("unit")->Add<MeshRenderer>();
    renderer->mesh = capsule;
    renderer->transform->SetPosition({static_cast<float>(i % 20) - 10, 0, static_cast<float>(i / 20) - 20});
  }
  client.Frame(0.02);
  for (auto _ : state) client.Of<Drawing>().Draw();
}
BENCHMARK(ShowCrowd)->Arg(100)->Arg(1000)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine
