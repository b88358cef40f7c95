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

// Shows the first reward of the MessageBoxParams in its request, and grants nothing. Who builds that payload
// sets its rewards, or the default ones are shown.
class WindowReward : public Window {
 public:
  Ref<engine::Button> okButton;
  Ref<engine::Image> rewardIcon;
  Ref<engine::TextGraphic> captionText;
  Ref<engine::TextGraphic> messageText;  // optional
  Ref<engine::TextGraphic> amountText;
  Ref<engine::TextGraphic> buttonText;
  Ref<UTView> view;  // plays Open, and Actuate between the click and the close

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  void UpdateData();
  void Accept();
  void Finish();

  Ref<MessageBoxParams> reward_;
  bool isAccepted_ = false;  // a second click must not run the callbacks again: they may grant the reward
};

}  // namespace Morvik
