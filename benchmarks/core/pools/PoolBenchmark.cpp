/*
 * Compares two ways to get a short-lived object: borrowing it from a pool under a key, and making
 * a copy that is destroyed at once. Both start from the same car.
 */
#include "Compare.h"
#include "core/pools/PoolManager.h"
#include "engine/graphics/renderers/MeshRenderer.h"
#include "engine/scene/Instantiate.h"

namespace Morvik {
namespace {

using engine::SceneObject;

// A car of five objects: taken and given back, beside copied and destroyed.
void TakeFromPoolAndReturn(benchmark::State& state) {
  constexpr int calls = 200;
  engine::Client client;
  IPool* pool = SceneObject::Create("Pool")->Add<PoolManager>();
  auto* car = SceneObject::Create("Car")->Add<engine::MeshRenderer>();
  // The wheels hang below the car, so each copy has to make all five objects.
  for (int i = 0; i < 4; i++) SceneObject::Create("Wheel", car->transform)->Add<engine::MeshRenderer>();
  const std::string key = "car";
  Compare(
      state, calls,
      [&] {
        for (int i = 0; i < calls; i++) {
          engine::MeshRenderer* taken = pool->Get(key, car);
          taken->transform->SetParent(nullptr);
          pool->PutIntoPool(key, taken);
        }
        // Both sides end with one frame, whose cost is spread over 200 calls.
        client.Frame(0);
      },
      [&] {
        for (int i = 0; i < calls; i++) engine::Scenes::Destroy(engine::Instantiate(car)->object);
        client.Frame(0);
      });
}
COMPARISON(TakeFromPoolAndReturn);

}  // namespace
}  // namespace Morvik
