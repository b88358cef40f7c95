#pragma once

#include "projects/skelvane/screens/frame/WindowSkelvane.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// Tells what is new after an update. The request of its page brings the keys of a caption and of a text.
class WindowUpdates : public WindowSkelvane {
 public:
  Ref<engine::TextGraphic> captionText, messageText;
  Ref<engine::Button> okButton;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void ProcessOpen(const Params& parameters) override;
  void AfterShow(const Params& parameters) override;

 private:
  void OnOkClick();
  void OnViewEventEnd(UTView* completed, UIAnimationEvent event);
};

}  // namespace Morvik
