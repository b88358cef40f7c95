#pragma once

#include <cstdint>
#include <string>

#include "ui/pages/UIBase.h"

namespace engine {
class Button;
}

namespace Morvik {

// Base of the buttons with an action: a click plays the press, then comes OnTweenComplete.
class UIButtonBase : public UIBase {
 public:
  Ref<engine::Button> button;       // none: the one on its object. It loses all other listeners
  int32_t soundOnButtonClick = 12;  // negative: none
  std::string key;                  // the name of an input button that acts at once, without the press

  void Init() override;
  engine::Button* ButtonObject() const { return button; }

  virtual void OnClick();
  // Plays the sound. Who overrides it calls this one, then acts.
  virtual void OnTweenComplete() { PlaySound(soundOnButtonClick); }

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;
};

}  // namespace Morvik
