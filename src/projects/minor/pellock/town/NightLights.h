#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik::PELLOCK {

// Switches on what shines only by night, such as lamps and the lights of cars. A sky with the tag "Night"
// says when that is.
class NightLights : public BehaviourBase {
 public:
  Ref<engine::SceneObject> lights;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik::PELLOCK
