/*
 * Shows a question with up to two buttons and closes it on a click or when its time runs out. An
 * Alert stores its payload in warning_, ShowBox draws it and starts the countdown, and both Answer
 * and the countdown end in CloseBox. Once the first hide is over, hiding takes two steps:
 * ProcessClose keeps the parameters and plays Actuate, and OnViewEnds finishes the hide when that
 * animation completes. onScreen separates an open box from a closing one, so late clicks and late
 * animation ends are ignored.
 */
#include "screens/messages/WindowAlert.h"

#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "data/references/ReferenceIcon.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/MessageBoxParams.h"
#include "ui/windows/MessageButton.h"

namespace Morvik {

namespace {

void DrawAnswer(MessageButton* answer, engine::Image* back, engine::TextGraphic* label, engine::Image* icon) {
  ExtensionMethods::SafeSetColor(back, answer->ColorBG());
  ExtensionMethods::SafeSetText(label, ExtensionMethods::Translate(answer->Text()));
  if (!icon || answer->Icon().empty()) return;
  auto* sprite = ReferenceIcon::Load<engine::Sprite>(answer->Icon());
  ExtensionMethods::SafeSetSprite(icon, sprite);
  // A null sprite switches the object off, so no empty picture is left beside the text.
  icon->object->SetActive(sprite);
}

}  // namespace

void WindowAlert::WhenEnabled() {
  // A Close that is still playing would otherwise run on beside Open.
  UTExtensions::SafeKillAnimations(view);
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
}

void WindowAlert::WhenStarted() {
  Window::WhenStarted();
  UTExtensions::SafeSetPress(button1, this, [this] { Answer(0); });
  UTExtensions::SafeSetPress(button2, this, [this] { Answer(1); });
  UTExtensions::SafeSetComplete(view, this, &WindowAlert::OnViewEnds);
}

void WindowAlert::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message != Message::Alert) return;
  // An Alert without a payload clears warning_ and draws nothing. A box that is still open then
  // closes on a click without running a callback.
  warning_ = parameters.Get<MessageBoxParams>();
  if (warning_) ShowBox();
}

void WindowAlert::ShowBox() {
  const auto& answers = warning_->Buttons();
  ExtensionMethods::SafeSetText(warningText, ExtensionMethods::Translate(warning_->Title()));
  ExtensionMethods::SafeSetGOstate(button1, answers.size() > 0);
  ExtensionMethods::SafeSetGOstate(button2, answers.size() > 1);
  if (answers.size() > 0) DrawAnswer(answers[0], imageButton1, textButton1, imageIconButton1);
  if (answers.size() > 1) {
    // DrawAnswer leaves the icon's object alone when the answer names no icon, so it is hidden
    // first and shown again only with a sprite.
    ExtensionMethods::SafeSetGOstate(imageIconButton2, false);
    DrawAnswer(answers[1], imageButton2, textButton2, imageIconButton2);
  }

  const float showTime = warning_->ShowTime();
  ExtensionMethods::SafeSetGOstate(timeLeft, showTime > 0);
  // The object is still active here, so switching it on would be no change and Open has to be
  // started by hand.
  if (!onScreen && object->IsActive()) WhenEnabled();  // it was just closing
  Show(true, {FirstPage()});
  // The countdown of the previous question would close this one early. With a time of 0 or less no
  // new one starts, and the box waits for a click.
  showPlay_.Stop();
  if (showTime > 0 && object->IsActive()) Start(CloseBoxAfter(showTime), &showPlay_);
}

void WindowAlert::Answer(size_t index) {
  if (!onScreen) return;  // a second click while it closes
  // Held in a local Ref because the callback can bring another Alert that replaces warning_. In
  // that case the box stays open for the new question.
  const Ref<MessageBoxParams> answered = warning_;
  if (answered && index < answered->Buttons().size()) answered->Buttons()[index]->OnClick()();
  // The callback may have asked the next question.
  if (!warning_ || warning_ == answered) CloseBox();
}

Routine WindowAlert::CloseBoxAfter(float seconds) {
  // With 4 seconds and frames of 0.5 the fill goes 1, 0.875, 0.75 and so on, and the loop ends
  // after eight frames. The division needs seconds above 0, which ShowBox checks before it starts
  // this.
  for (float left = seconds; left > 0; left -= engine::Client::Current().clock.Delta()) {
    ExtensionMethods::SafeSetFill(timeLeft, left / seconds);
    co_await NextFrame();
  }
  if (onScreen) CloseBox();
}

void WindowAlert::CloseBox() {
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Close);
  Show(false, {FirstPage()});
}

void WindowAlert::Show(bool show, const Params& parameters) {
  // A call must name this window's own page to reach the base, which is why ShowBox and CloseBox
  // pass FirstPage. A hide before the first one is complete gets through with any page.
  if (parameters.Get<Page>() == FirstPage() || (!show && !firstHideComplete)) Window::Show(show, parameters);
}

void WindowAlert::ProcessClose(const Params& parameters) {
  // Without a view no animation would ever report its end, so the base has to close directly.
  if (!view || !firstHideComplete) return Window::ProcessClose(parameters);
  tmpParameters_ = parameters;
  view->PlayAnimation(UIAnimationEvent::Actuate);
}

void WindowAlert::OnViewEnds(UTView* reporting, UIAnimationEvent event) {
  // If the box was shown again while Actuate played, its end must not close the new question. The
  // exchange leaves the stored parameters empty for the next hide.
  if (reporting == view && event == UIAnimationEvent::Actuate && !onScreen)
    Window::ProcessClose(std::exchange(tmpParameters_, {}));
}

void WindowAlert::Describe(engine::Type& type) {
  type.Field("warningText", &WindowAlert::warningText);
  type.Field("button1", &WindowAlert::button1);
  type.Field("button2", &WindowAlert::button2);
  type.Field("imageButton1", &WindowAlert::imageButton1);
  type.Field("imageButton2", &WindowAlert::imageButton2);
  type.Field("textButton1", &WindowAlert::textButton1);
  type.Field("textButton2", &WindowAlert::textButton2);
  type.Field("imageIconButton1", &WindowAlert::imageIconButton1);
  type.Field("imageIconButton2", &WindowAlert::imageIconButton2);
  type.Field("timeLeft", &WindowAlert::timeLeft);
  type.Field("view", &WindowAlert::view);
}
ENGINE_TYPE(WindowAlert)

}  // namespace Morvik
