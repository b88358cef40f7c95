#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace engine {
class SceneObject;
}  // namespace engine

namespace Morvik {

// The 3D model of the box that is being opened.
class LootBoxReward : public engine::Component {
 public:
  std::vector<Ref<engine::SceneObject>> rewards;  // one model for each kind of box

  // Switches that model on, or the last for a larger index. -1 switches all off.
  void SetReward(int32_t index);

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
