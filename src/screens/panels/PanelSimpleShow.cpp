/*
 * Shows a caption when ShowSimplePanel comes and hides it by a timer, by message or by its button.
 * Reaction writes the caption, then either hides the panel or shows it with a sound and, if
 * seconds are given and useHideRoutine is set, starts HideLater in timer_. Every way of hiding
 * goes through Hide, which also stops that timer.
 */
#include "screens/panels/PanelSimpleShow.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "ui/pages/Page.h"
#include "ui/pages/UIBase.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void PanelSimpleShow::WhenCreated() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  Hide();
  if (withTween) {
    UTExtensions::SafeSetPress(buttonClose, this, &PanelSimpleShow::HidePanel);
  } else {
    UTExtensions::SafeSetComplete(buttonClose, this, &PanelSimpleShow::HidePanel);
  }
}

void PanelSimpleShow::WhenStarted() {
  // Moves it to the last place among its siblings, index 3 of 4; an object without a parent is
  // left where it is.
  if (engine::Transform* parent = transform->Parent()) transform->SetSiblingIndex(parent->ChildCount() - 1);
}

void PanelSimpleShow::Reaction(Message message, const Params& parameters) {
  if (message != Message::ShowSimplePanel) return;
  // An empty text keeps the former caption, and a text that comes with the hide flag is still
  // written.
  if (const std::string text = parameters.Get<std::string>(); !text.empty())
    ExtensionMethods::SafeSetText(caption, text);
  if (parameters.Get<bool>()) return Hide();

  const int32_t length = parameters.Get<int32_t>();
  if (length >= 1 && timer_) Hide();  // it comes anew
  // An old timer would cut the new showing short: if 5 seconds are asked for again after 3, it
  // would hide the panel 2 seconds later. It stops without new seconds too, so a timed panel then
  // stays until it is closed.
  timer_.Stop();
  ExtensionMethods::SafeSetGOstate(selfRect, true);
  UIBase::PlaySound(soundShow);
  if (length >= 1 && useHideRoutine) Start(HideLater(length), &timer_);
}

void PanelSimpleShow::HidePanel() {
  Hide();
  // Only this way of closing asks for a page; the timer and the hide flag leave the page alone.
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Base});
}

void PanelSimpleShow::Hide() {
  timer_.Stop();
  ExtensionMethods::SafeSetGOstate(selfRect, false);
}

Routine PanelSimpleShow::HideLater(int32_t length) {
  co_await Seconds(static_cast<float>(length));
  Hide();
}

void PanelSimpleShow::Describe(engine::Type& type) {
  type.Field("selfRect", &PanelSimpleShow::selfRect);
  type.Field("buttonClose", &PanelSimpleShow::buttonClose);
  type.Field("withTween", &PanelSimpleShow::withTween);
  type.Field("caption", &PanelSimpleShow::caption);
  type.Field("useHideRoutine", &PanelSimpleShow::useHideRoutine);
  type.Field("soundShow", &PanelSimpleShow::soundShow);
  type.Method("HidePanel", &PanelSimpleShow::HidePanel);
}
ENGINE_TYPE(PanelSimpleShow)

}  // namespace Morvik
