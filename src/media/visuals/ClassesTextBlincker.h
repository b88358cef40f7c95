#pragma once

#include "core/services/BehaviourBase.h"

namespace engine {
class TextGraphic;
}  // namespace engine

namespace Morvik {

// Lets a caption blink in red and white while it is switched on.
class ClassesTextBlincker : public BehaviourBase {
 public:
  Ref<engine::TextGraphic> captionLabel;

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override { Start(Blink(), &blinking_); }
  void WhenDisabled() override { blinking_.Stop(); }

 private:
  Routine Blink();

  Routine blinking_;
};

}  // namespace Morvik
