#pragma once

#include "core/services/BehaviourBase.h"
#include "data/references/ReferenceGetter.h"

namespace Morvik::WENDRAKE {

// Tells the player how to move: when a run begins, until he has brought somebody across, and whenever he has
// kept his finger off the screen for a while.
class HoldHint : public BehaviourBase {
 public:
  Ref<engine::SceneObject> hint;
  float patience = 4;       // seconds
  ReferenceGetter crossed;  // how many animals at most: none for a beginner

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void EachFrame() override;

 private:
  float idle_ = 0;
};

}  // namespace Morvik::WENDRAKE
