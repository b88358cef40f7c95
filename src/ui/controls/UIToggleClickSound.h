#pragma once

#include <cstdint>

#include "core/services/BehaviourBase.h"

namespace engine {
class Toggle;
}

namespace Morvik {

// Plays a sound when a toggle turns on.
class UIToggleClickSound : public BehaviourBase {
 public:
  int32_t soundOnButtonClick = 12;  // negative: none
  bool on = false;                  // the value that it saw last
  Ref<engine::Toggle> button;       // none: the one on its object

  engine::Toggle* CurrentToggle();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void OnChange(bool value);
};

}  // namespace Morvik
