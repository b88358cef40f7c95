#pragma once

#include <string>

#include "ui/pages/Page.h"
#include "ui/windows/Window.h"

namespace engine {
class TextGraphic;
}  // namespace engine

namespace Morvik {

// Asks before the player leaves, after an ApplyExitWindow with a question and a page. Its buttons send
// ApplyWindowApply and ApplyWindowCancel; a yes is passed on as ApplyWindowApply with that page and true.
class WindowApplyExit : public Window {
 public:
  Ref<engine::TextGraphic> captionText;

  void Reaction(Message message, const Params& parameters) override;
  std::string Description() override { return "[WindowApplyExit] " + object->name; }
  void Show(bool show, const Params& parameters = {}) override;

  static void Describe(engine::Type& type);

 private:
  Page windowAfterApply_ = Page::Base;
};

}  // namespace Morvik
