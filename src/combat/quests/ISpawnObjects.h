#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/objects/Ref.h"

namespace engine {
class Transform;
}  // namespace engine

namespace Morvik {

class Clamper;
enum class SpawnType : int32_t;

// Puts items of one kind on some of its points.
class ISpawnObjects : public virtual engine::Interface {
 public:
  virtual std::string Id() = 0;
  virtual std::vector<Ref<engine::Transform>> Spawns() = 0;
  // For which the items are.
  virtual std::string QuestID() = 0;
  virtual SpawnType Type() = 0;
  virtual int32_t Team() = 0;
  // How many items it puts.
  virtual Clamper* QuestsCount() = 0;
  virtual void SetQuestsCount(Clamper* count) = 0;
  virtual void Spawn(int32_t pointIndex, const std::vector<std::string>& id) = 0;
};

}  // namespace Morvik
