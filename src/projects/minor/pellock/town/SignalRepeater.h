#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik::PELLOCK {

// Shows in the HUD what the lights of all crossings show: the first cars soon reach some that are out of the
// picture. A road without lights hides it.
class SignalRepeater : public BehaviourBase {
 public:
  Ref<engine::SceneObject> place;       // of both
  Ref<engine::SceneObject> red, green;  // when they are lit

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;

 private:
  Link<engine::Transform> lamp_;  // the red one of some crossing
};

}  // namespace Morvik::PELLOCK
