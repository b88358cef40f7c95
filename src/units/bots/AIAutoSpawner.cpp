/*
 * Runs a coroutine that lowers the count step by step from the component's start and then ends.
 */
#include "units/bots/AIAutoSpawner.h"

#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "units/navigation/IWays.h"

namespace Morvik {

AIAutoSpawner* AIAutoSpawner::Create(engine::SceneObject* object) { return object->Add<AIAutoSpawner>(); }

Routine AIAutoSpawner::CountDown() {
  // From 5, the first step comes after 10 seconds and the last after 50.
  while (count >= 1) {
    co_await engine::Seconds(10);
    count--;
    if (auto* ways = OptionalServices::Ways()) ways->GetRandom();
  }
}

void AIAutoSpawner::Describe(engine::Type& type) { type.Field("count", &AIAutoSpawner::count); }
ENGINE_TYPE(AIAutoSpawner)

}  // namespace Morvik
