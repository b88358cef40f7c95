/*
 * Starts the traffic of a laid road and decorates its waiting places. On start Init collects the
 * spawns first, since StartSpawn goes through that list. SetProps needs the stages that Generate
 * has laid.
 */
#include "projects/minor/wendrake/road/LevelResque.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"

namespace Morvik::WENDRAKE {

void LevelResque::WhenStarted() {
  Init();
  StartSpawn();
}

void LevelResque::StartSpawn() {
  for (SpawnResque* spawn : spawns) {
    if (spawn->team == SpawnResque::traffic) spawn->Spawn();
  }
}

engine::Transform* LevelResque::GetLastBlock(int32_t stage) {
  const Objects* places = BlocksOf(stage, "neutral");
  return places ? places->back()->transform->Find("target_point") : nullptr;
}

void LevelResque::SetProps(const Objects& props) {
  if (props.empty()) return;
  constexpr double share = 0.6;
  engine::Random& random = engine::Client::Current().random;
  for (int32_t stage = 0; stage < std::ssize(instantiated); stage++) {
    // Of 5 places only 1, 2 and 3 can get a prop. The farm has no neutral places, so its count of
    // 0 skips the loop and BlocksOf isn't dereferenced.
    for (int32_t place = 1; place < GetNeutralCount(stage) - 1; place++) {
      // About 60% of the places get a prop.
      if (random.Fraction() > share) continue;
      engine::SceneObject* block = (*BlocksOf(stage, "neutral"))[place];
      const auto& points = block->transform->Find("props_points")->Children();
      engine::Transform* point = ExtensionMethods::RandomElement(points);
      engine::SceneObject* prop = engine::Instantiate(ExtensionMethods::RandomElement(props), point);
      prop->transform->SetLocalPosition({});
      prop->transform->SetLocalRotation(engine::Quaternion::Identity());
    }
  }
}

ENGINE_TYPE(LevelResque)

}  // namespace Morvik::WENDRAKE
