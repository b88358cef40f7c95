#pragma once

#include <cstdint>

#include "ui/controls/UIButtonBase.h"

namespace engine {
class PointerEvents;
}

namespace Morvik {

enum class ButtonKey : int32_t;
enum class ButtonMode : int32_t;

// A button of the game on the screen: the input service's subscribers hear it like a key.
class UIButtonInput : public UIButtonBase {
 public:
  ButtonKey buttonKey{-1};
  Ref<engine::PointerEvents> trigger;  // none: that of its object, which is added where it is missing
  bool sendDowm = true;
  bool sendPress = true;  // in each frame while it is held
  bool sendUp = true;

  void Init() override;
  void OnDown();
  void OnUp();

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;
  // Hidden under the finger, it would never hear of the release.
  void WhenDisabled() override { OnUp(); }

 private:
  void Send(ButtonMode mode);

  bool pressed_ = false;
};

}  // namespace Morvik
