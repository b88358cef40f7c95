#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik::WENDRAKE {

// Tells the player why nobody moves, once he has kept his finger off the screen for a while.
class HoldHint : public BehaviourBase {
 public:
  Ref<engine::SceneObject> hint;
  float patience = 4;  // seconds

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override { idle_ = 0; }
  void EachFrame() override;

 private:
  float idle_ = 0;
};

}  // namespace Morvik::WENDRAKE
