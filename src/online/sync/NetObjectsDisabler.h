#pragma once

#include <vector>

#include "engine/objects/Ref.h"
#include "engine/scene/Component.h"

namespace Morvik {

// Sets a unit up as the player's own or as anybody else's: its parts, its layer and its name.
class NetObjectsDisabler : public engine::Component {
 public:
  std::vector<Ref<engine::SceneObject>> mineObjects;
  std::vector<Ref<engine::SceneObject>> otherObjects;

  // For whoever has spawned the unit.
  void Init();

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
