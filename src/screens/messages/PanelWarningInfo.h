#pragma once

#include "ui/windows/PanelBase.h"

namespace engine {
class Button;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class SoundGetter;

// A notice with one button. Its ShowPanel has the keys of caption, description and button, and may have an
// engine::Event<> for the button: that then decides whether the panel closes.
class PanelWarningInfo : public PanelBase {
 public:
  Ref<engine::TextGraphic> textCaption;
  Ref<engine::TextGraphic> textDescription;
  Ref<engine::TextGraphic> textButtonLabel;
  Ref<engine::Button> buttonOk;
  Ref<SoundGetter> soundOk;
  Ref<SoundGetter> soundShow;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDisabled() override;
  void AfterShow(const Params& parameters) override;

 private:
  void OnOk();

  engine::Event<> onButtonClick_;
};

}  // namespace Morvik
