#pragma once

#include "ui/windows/Window.h"

namespace engine {
class TextGraphic;
}  // namespace engine

namespace Morvik {

// Says what it costs to unlock an entry, when an EntityUpdated names a locked one.
class WindowLock : public Window {
 public:
  Ref<engine::TextGraphic> label;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
