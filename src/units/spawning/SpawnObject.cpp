/*
 * Draws what appears at a place: CheckProbability decides whether anything does, and GetOne picks
 * an item by weight. The two are separate draws from the client's random source, and neither calls
 * the other. GetItem turns the index into the item, and gives null for the -1 of an empty list.
 */
#include "units/spawning/SpawnObject.h"

#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void SpawnSettings::Describe(engine::Type& type) {
  type.Field("name", &SpawnSettings::name);
  type.Field("spawnObject", &SpawnSettings::spawnObject);
  type.Field("weight", &SpawnSettings::weight);
}
ENGINE_TYPE(SpawnSettings)

bool SpawnObject::CheckProbability() const {
  return engine::Client::Current().random.Fraction() < probability;
}

int32_t SpawnObject::GetOne() const {
  int64_t sum = 0;
  for (const Ref<SpawnSettings>& item : items) sum += item->weight;
  float rest = engine::Client::Current().random.Float(0, static_cast<float>(sum));
  for (int32_t i = 0; i < std::ssize(items); i++) {
    // With weights 1 and 3 and a draw of 2.5, the rest goes to 1.5 and then to -1.5, so index 1 is
    // taken.
    rest -= static_cast<float>(items[i]->weight);
    if (rest <= 0) return i;
  }
  return -1;
}

SpawnSettings* SpawnObject::GetItem(int32_t index) const {
  return index >= 0 && index < std::ssize(items) ? items[index].Get() : nullptr;
}

void SpawnObject::Describe(engine::Type& type) {
  type.Field("name", &SpawnObject::name);
  type.Field("probability", &SpawnObject::probability);
  type.Field("point", &SpawnObject::point);
  type.Field("items", &SpawnObject::items);
}
ENGINE_TYPE(SpawnObject)

}  // namespace Morvik
