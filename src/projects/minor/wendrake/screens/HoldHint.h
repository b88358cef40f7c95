#pragma once

#include "core/services/BehaviourBase.h"
#include "data/references/ReferenceGetter.h"

namespace engine {
class TextGraphic;
}

namespace Morvik::WENDRAKE {

// Tells the player how to move: when a run begins, until he has brought somebody across, and whenever he has
// kept his finger off the screen for a while. At a railway it speaks of trains, and at the first one the
// player reads it as soon as he lets go.
class HoldHint : public BehaviourBase {
 public:
  Ref<engine::SceneObject> hint;
  float patience = 4;             // seconds
  ReferenceGetter crossed;        // how many animals at most: none for a beginner
  Ref<engine::TextGraphic> text;  // none: the hint is the same on all roads

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void EachFrame() override;

 private:
  void LookAhead();

  float idle_ = 0;
  int32_t stage_ = -1;  // where the herd stands
  bool isAtRailway_ = false, knowsTrains_ = false;
};

}  // namespace Morvik::WENDRAKE
