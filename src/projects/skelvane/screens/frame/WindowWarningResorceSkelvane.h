#pragma once

#include "screens/messages/WindowWarning.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class MessageBoxParams;
class MessageButton;

// Answers NoResource: says what is missing, and offers the way to the shop with the payload's second button.
// It lies over the page without changing it, and leaves only by its buttons or when its time is over.
class WindowWarningResorceSkelvane : public WindowWarning {
 public:
  Ref<engine::Button> payButton;
  Ref<engine::TextGraphic> payButtonText;
  Ref<engine::Image> payButtonResourceIcon, noResourceIcon;

  void Reaction(Message message, const Params& parameters) override;
  void Warning(MessageBoxParams* payload) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;
  void ProcessClose(const Params& parameters) override;

 private:
  void ShowOverPage(const Params& parameters);
  MessageButton* PayAction() const;
  void OnPayClick();

  bool isOverPage_ = false;
};

}  // namespace Morvik
