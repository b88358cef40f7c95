#pragma once

#include "core/messages/Message.h"
#include "ui/pages/UIBase.h"

namespace engine {
class Slider;
}

namespace Morvik {

// Sends each value of a slider to everybody.
class UISlider : public UIBase {
 public:
  Message message = Message::ZoomPercent;
  Ref<engine::Slider> slider;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
};

}  // namespace Morvik
