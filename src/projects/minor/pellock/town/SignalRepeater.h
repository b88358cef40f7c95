#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik::PELLOCK {

// Shows in the HUD what the lights of all crossings show: the first cars soon reach some that are out of the
// picture.
class SignalRepeater : public BehaviourBase {
 public:
  Ref<engine::SceneObject> red, green;

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;

 private:
  Link<engine::Transform> lamp_;  // the red one of some crossing
};

}  // namespace Morvik::PELLOCK
