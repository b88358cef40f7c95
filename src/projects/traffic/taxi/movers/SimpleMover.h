#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"

namespace engine {
class Animator;
}

namespace Morvik {

class MoveActionBase;
class Way;

// A passer-by: one of several figures, who walks a way or heads for a target.
class SimpleMover : public BehaviourBase {
 public:
  Ref<Way> way;
  Ref<engine::Transform> target;
  float speed = 3;
  float rotationSpeed = 5;
  std::vector<Ref<engine::SceneObject>> randomObjects;
  int32_t defaultPoint = -1;  // where on the way it begins; -1: anywhere

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  void PlaceOnWay(engine::Transform* figure);
  // At a point of the way, for somebody to touch the menu again. Who walks there takes much time to draw.
  bool Waits() const;

  Ref<engine::Animator> animator_;
  Ref<MoveActionBase> move_;
};

}  // namespace Morvik
