/*
 * Fills a notice from the parameters of its showing and handles its one button. AfterShow stores
 * the action that came with the notice, and OnOk later runs it or, if there is none, closes the
 * panel.
 */
#include "screens/messages/PanelWarningInfo.h"

#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "media/sound/SoundGetter.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"

namespace Morvik {

void PanelWarningInfo::WhenStarted() {
  PanelBase::WhenStarted();
  UTExtensions::SafeSetPress(buttonOk, this, &PanelWarningInfo::OnOk);
}

void PanelWarningInfo::WhenDisabled() {
  PanelBase::WhenDisabled();
  // Done on disabling, so the views get their Close event whichever way the panel went away.
  UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Close);
  UTExtensions::SafeAnimate(managedViews, UIAnimationEvent::Close);
}

void PanelWarningInfo::AfterShow(const Params& parameters) {
  PanelBase::AfterShow(parameters);
  // The numbers count the strings among the parameters: 0 is the caption, 1 the description, 2 the
  // button's label.
  ExtensionMethods::SafeSetText(textCaption, ExtensionMethods::Translate(parameters.Get<std::string>(0)));
  ExtensionMethods::SafeSetText(textDescription, ExtensionMethods::Translate(parameters.Get<std::string>(1)));
  ExtensionMethods::SafeSetText(textButtonLabel, ExtensionMethods::Translate(parameters.Get<std::string>(2)));
  // Assigned at each showing, so the action of an earlier notice is not kept for this one.
  onButtonClick_ = parameters.Get<engine::Event<>>();
  ExtensionMethods::SafePlay(soundShow);
}

void PanelWarningInfo::OnOk() {
  ExtensionMethods::SafePlay(soundOk);
  // With an action the panel does not hide itself; the action has to do that if it is wanted.
  if (onButtonClick_.IsEmpty()) return Show(false);
  onButtonClick_();
}

void PanelWarningInfo::Describe(engine::Type& type) {
  type.Field("textCaption", &PanelWarningInfo::textCaption);
  type.Field("textDescription", &PanelWarningInfo::textDescription);
  type.Field("textButtonLabel", &PanelWarningInfo::textButtonLabel);
  type.Field("buttonOk", &PanelWarningInfo::buttonOk);
  type.Field("soundOk", &PanelWarningInfo::soundOk);
  type.Field("soundShow", &PanelWarningInfo::soundShow);
}
ENGINE_TYPE(PanelWarningInfo)

}  // namespace Morvik
