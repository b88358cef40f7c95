#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"

namespace engine {
class Image;
}  // namespace engine

namespace Morvik::Samples {

// Shows from where the player is shot at: marks that turn around the crosshair, towards those who have just
// wounded him. Up is ahead of him.
class AttackMarks : public BehaviourBase {
 public:
  std::vector<Ref<engine::Image>> marks;
  float fadeTime = 2;  // seconds

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;
};

}  // namespace Morvik::Samples
