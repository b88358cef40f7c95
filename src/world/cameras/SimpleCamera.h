#pragma once

#include "core/services/BehaviourBase.h"
#include "world/cameras/SwitchableCamera.h"

namespace engine {
class Camera;
}

namespace Morvik {

// A fixed view, which is off until the switcher comes to it.
class SimpleCamera : public BehaviourBase, public SwitchableCamera {
 public:
  // That of its object; one is added where there is none.
  engine::Camera* Camera();
  bool IsMain() override { return false; }
  void Activate(bool on) override;

 protected:
  void WhenCreated() override { Activate(false); }
  void WhenStarted() override { RegisterInSwitcher(); }
  void WhenDisabled() override;
  void WhenDestroyed() override { UnRegisterInSwitcher(); }
};

}  // namespace Morvik
