/*
 * Shows one text, with or without a picture, for a number of seconds. Reaction fills the parts and
 * starts Show, which opens the view, waits and closes it. The alpha of the group falls to 0 when
 * the view reports the end of Close.
 */
#include "projects/crowd/corvandel/PanelMessageCorvandel.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::CORVANDEL {

void PanelMessageCorvandel::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  UTExtensions::SafeSetComplete(view, this, &PanelMessageCorvandel::OnViewComplete);
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate);
}

// This plays Actuate and not Close, so OnViewComplete leaves the alpha alone.
void PanelMessageCorvandel::WhenDisabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate); }

void PanelMessageCorvandel::Reaction(Message message, const Params& parameters) {
  if (message != Message::BattleMessageRequest) return;
  // The strings are told apart by their order: 0 is the key of the text, 1 the path of the
  // picture. WindowReviveCorvandel sends an empty path and so gets no icon.
  const std::string path = parameters.Get<std::string>(1);
  ExtensionMethods::SafeSetText(textMessage, ExtensionMethods::Translate(parameters.Get<std::string>(0)));
  ExtensionMethods::SafeSetGOstate(icon, !path.empty());
  if (!path.empty()) ExtensionMethods::SafeSetSprite(icon, path);
  Start(Show(parameters.Get<float>()));
}

Routine PanelMessageCorvandel::Show(float seconds) {
  // The last message left the alpha at 0, so it must be raised before the view opens.
  ExtensionMethods::SafeSetAlpha(canvasGroup, 1);
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
  co_await Seconds(seconds);
  // If no animation was started, no completion will follow, and the alpha is cleared here instead.
  if (!UTExtensions::SafeAnimate(view, UIAnimationEvent::Close))
    ExtensionMethods::SafeSetAlpha(canvasGroup, 0);
}

void PanelMessageCorvandel::OnViewComplete(UTView* completed, UIAnimationEvent event) {
  if (completed == view && event == UIAnimationEvent::Close) ExtensionMethods::SafeSetAlpha(canvasGroup, 0);
}

void PanelMessageCorvandel::Describe(engine::Type& type) {
  type.Field("canvasGroup", &PanelMessageCorvandel::canvasGroup);
  type.Field("textMessage", &PanelMessageCorvandel::textMessage);
  type.Field("icon", &PanelMessageCorvandel::icon);
  type.Field("view", &PanelMessageCorvandel::view);
}
ENGINE_TYPE(PanelMessageCorvandel)

}  // namespace Morvik::UI::CORVANDEL
