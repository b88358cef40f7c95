#pragma once

#include <string>

#include "core/messages/Subscriber.h"
#include "ui/pages/UIBase.h"

namespace engine {
class TextGraphic;
}  // namespace engine

namespace Morvik {

// The clock of a match alone. HidePanels hides it. Until the first second has passed, it shows the text that
// it was made with, not the end of the last match.
class PanelTimer : public UIBase, public Subscriber {
 public:
  Ref<engine::TextGraphic> timer;

  void Reaction(Message message, const Params& parameters) override;
  std::string Description() override { return "PanelTimer"; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  std::string wholeTime_;  // its text before the first match
};

}  // namespace Morvik
