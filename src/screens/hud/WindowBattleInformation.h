#pragma once

#include "ui/windows/Window.h"

namespace engine {
class TextGraphic;
}  // namespace engine

namespace Morvik {

// A line with the text of the last BattleInformation; one without a text hides it.
class WindowBattleInformation : public Window {
 public:
  Ref<engine::TextGraphic> label;

  void Init() override;
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
