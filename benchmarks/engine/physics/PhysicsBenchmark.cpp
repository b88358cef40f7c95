#include <benchmark/benchmark.h>

#include <vector>

#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/SphereCollider.h"
#include "engine/scene/Client.h"

namespace engine {
namespace {

// Ten crowds of 250 members and 330 bystanders, each with a trigger and moved by code.
struct Crowds {
  Client client;
  std::vector<Transform*> units;

  Crowds() {
    for (int i = 0; i < 2830; i++) {
      SceneObject* unit = SceneObject::Create("unit");
      unit->Add<Body>()->SetKinematic(true);
      unit->Add<SphereCollider>()->SetTrigger(true);
      units.push_back(unit->transform);
    }
    Move(0);
    client.Frame(0.02);
  }
  // Each crowd walks as a square of members a metre apart.
  void Move(float time) {
    for (size_t i = 0; i < units.size(); i++) {
      const size_t crowd = i / 250, place = i % 250;
      units[i]->SetPosition(
          {static_cast<float>(crowd * 20 + place % 16) + time, 0,
           static_cast<float>(crowd % 3 * 20 + place / 16) - time * static_cast<float>(crowd)});
    }
  }
};

void StepOfCrowds(benchmark::State& state) {
  Crowds crowds;
  float time = 0;
  for (auto _ : state) {
    crowds.Move(time += 0.02f);
    crowds.client.Frame(0.02);
  }
}
BENCHMARK(StepOfCrowds)->Name("Physics/Crowds")->Unit(benchmark::kMicrosecond);

// Each time one of them has moved before.
void Rays(benchmark::State& state) {
  Crowds crowds;
  size_t unit = 0;
  for (auto _ : state) {
    crowds.units[unit++ % crowds.units.size()]->Move({0.01f, 0, 0});
    benchmark::DoNotOptimize(Physics::CastRay({{-10, 0.2f, -10}, {1, 0, 0.5f}}, 100));
  }
}
BENCHMARK(Rays)->Name("Physics/Ray");

}  // namespace
}  // namespace engine
