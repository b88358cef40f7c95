/*
 * Leads a click through a scale tween to OnTweenComplete, where derived buttons act. The key calls
 * OnTweenComplete directly.
 */
#include "ui/controls/UIButtonBase.h"

#include "engine/device/Input.h"
#include "engine/objects/Type.h"
#include "engine/ui/widgets/Button.h"
#include "media/tweens/TweenExtensions.h"

namespace Morvik {

void UIButtonBase::Init() {
  UIBase::Init();
  if (!button) button = object->Get<engine::Button>();
  if (!button || !IsPlaying()) return;
  // Cleared first, so a second Init doesn't make one click count twice.
  button->clicked.Clear();
  button->clicked.Add(this, &UIButtonBase::OnClick);
}

void UIButtonBase::OnClick() {
  // Without a button the tween scales this component's own transform.
  TweenExtensions::TweenScale(button ? button->transform : transform, {this, &UIButtonBase::OnTweenComplete});
}

void UIButtonBase::EachFrame() {
  if (!key.empty() && engine::Client::Current().Of<engine::Input>().WasPressed(key)) OnTweenComplete();
}

void UIButtonBase::Describe(engine::Type& type) {
  type.Field("button", &UIButtonBase::button);
  type.Field("soundOnButtonClick", &UIButtonBase::soundOnButtonClick);
  type.Field("key", &UIButtonBase::key);
}
ENGINE_TYPE(UIButtonBase)

}  // namespace Morvik
