#pragma once

#include "ui/views/UTView.h"
#include "ui/windows/Window.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class MessageBoxParams;

// A question over whatever page is open, from an Alert with a MessageBoxParams. It stands outside the page
// state: no change of the page closes it, only one of its buttons or the payload's time.
class WindowAlert : public Window {
 public:
  Ref<engine::TextGraphic> warningText;  // shows the title
  Ref<engine::Button> button1;
  Ref<engine::Button> button2;
  Ref<engine::Image> imageButton1;
  Ref<engine::Image> imageButton2;
  Ref<engine::TextGraphic> textButton1;
  Ref<engine::TextGraphic> textButton2;
  Ref<engine::Image> imageIconButton1;
  Ref<engine::Image> imageIconButton2;
  Ref<engine::Image> timeLeft;  // empties until the box closes by itself, and is hidden when it stays
  Ref<UTView> view;             // plays Open; Close and Actuate, after which the box hides

  void Reaction(Message message, const Params& parameters) override;
  // Only with its own page among the parameters.
  void Show(bool show, const Params& parameters = {}) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenStarted() override;
  void ProcessClose(const Params& parameters) override;

 private:
  void ShowBox();
  void Answer(size_t index);
  void CloseBox();
  Routine CloseBoxAfter(float seconds);
  void OnViewEnds(UTView* reporting, UIAnimationEvent event);

  Ref<MessageBoxParams> warning_;
  Routine showPlay_;
  Params tmpParameters_;  // of the hide that is under way
};

}  // namespace Morvik
