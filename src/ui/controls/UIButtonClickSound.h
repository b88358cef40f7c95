#pragma once

#include <cstdint>

#include "core/services/BehaviourBase.h"
#include "media/sound/SoundGetter.h"

namespace engine {
class Button;
}

namespace Morvik {

// Gives a plain button a sound, and another one for a press while it is locked.
class UIButtonClickSound : public BehaviourBase {
 public:
  int32_t soundOnButtonClick = -1;  // negative: `soundEvent` plays
  Ref<SoundGetter> soundEvent = New<SoundGetter>("ui", "ui_button_click");
  Ref<engine::Button> button;  // none: the one on its object

  engine::Button* CurrentButton();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void PlaySound();
  void PlayRefusal();
};

}  // namespace Morvik
