#pragma once

#include "ui/windows/UTWindow.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class MessageBoxParams;

// A page of warning over the one that is open, from a ShowWarning or a Warning; it leads back to that page.
// PanelWarning answers ShowWarning too: a project places one of the two.
class WindowWarning : public UTWindow {
 public:
  Ref<engine::TextGraphic> header;
  Ref<engine::TextGraphic> warningText;
  Ref<engine::TextGraphic> aceptButtonText;
  Ref<engine::Button> okButton;
  Ref<engine::Button> missKlickButton;  // covers the screen behind the box
  Ref<engine::Image> icon;
  Ref<MessageBoxParams> defaultWarning;  // for a message without a payload

  void Reaction(Message message, const Params& parameters) override;
  // Draws the payload and starts its time.
  virtual void Warning(MessageBoxParams* payload);
  // Both close it and then run the payload's first button.
  void OnClickOk();
  void OnClickCancel() { OnClickOk(); }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDisabled() override;
  void AfterShow(const Params& parameters) override;

  Ref<MessageBoxParams> warningMsg;  // the one that is shown
};

}  // namespace Morvik
