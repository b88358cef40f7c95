#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"
#include "engine/maths/Vector3.h"
#include "units/spawning/SpawnPointType.h"
#include "units/spawning/SpawnType.h"

namespace Morvik {

// A place where units of a team appear, or where things are put.
class Spawn : public BehaviourBase {
 public:
  int32_t team = 0;                  // -1: neutral
  std::vector<SpawnType> spawnType;  // what may lie here beside that which suits the surface
  std::vector<SpawnType> exclude;    // and what never does
  Morvik::SpawnPointType spawnPointType = Morvik::SpawnPointType::None;
  Ref<engine::SceneObject> customPrefab;  // is put here in place of the usual template
  engine::Vector3 position;               // where it stood at its creation

  int32_t Team() const { return team; }
  void SetTeam(int32_t value) { team = value; }
  const std::vector<SpawnType>& Include() const { return spawnType; }
  const std::vector<SpawnType>& Exclude() const { return exclude; }
  Morvik::SpawnPointType SpawnPointType() const { return spawnPointType; }
  engine::SceneObject* CustomPrefab() const { return customPrefab; }

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  // Between these two the respawn service knows it.
  void WhenStarted() override;
  void WhenDestroyed() override;
};

}  // namespace Morvik
