/*
 * Shows a translated caption and text, and closes itself after a press of OK. The press first
 * tries the view's Click animation: when that plays, the window waits for its end to close, and
 * otherwise it closes at once. Both paths check onScreen, so a window that has already left the
 * screen isn't closed again.
 */
#include "projects/skelvane/screens/hub/WindowUpdates.h"

#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "ui/pages/Page.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowUpdates::WhenCreated() {
  WindowSkelvane::WhenCreated();
  UTExtensions::SafeSetPress(okButton, this, &WindowUpdates::OnOkClick);
  UTExtensions::SafeSetComplete(view, this, &WindowUpdates::OnViewEventEnd);
}

void WindowUpdates::ProcessOpen(const Params& parameters) {
  // A request whose page isn't the first one is dropped here, before the base class can open the
  // window.
  if (parameters.Get<Page>() == FirstPage()) WindowSkelvane::ProcessOpen(parameters);
}

void WindowUpdates::AfterShow(const Params& parameters) {
  WindowSkelvane::AfterShow(parameters);
  ExtensionMethods::SafeSetText(captionText, ExtensionMethods::Translate(parameters.Get<std::string>(0)));
  ExtensionMethods::SafeSetText(messageText, ExtensionMethods::Translate(parameters.Get<std::string>(1)));
}

void WindowUpdates::OnOkClick() {
  if (onScreen && !UTExtensions::SafeAnimate(view, UIAnimationEvent::Click)) Close();
}

void WindowUpdates::OnViewEventEnd(UTView*, UIAnimationEvent event) {
  if (event == UIAnimationEvent::Click && onScreen) Close();
}

void WindowUpdates::Describe(engine::Type& type) {
  type.Field("captionText", &WindowUpdates::captionText);
  type.Field("messageText", &WindowUpdates::messageText);
  type.Field("okButton", &WindowUpdates::okButton);
}
ENGINE_TYPE(WindowUpdates)

}  // namespace Morvik
