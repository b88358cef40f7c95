/*
 * Keeps a toggle, a slider, an image and a text in step with one bool. A choice of the player goes
 * through `Choose`, which sends the message, writes the record and then redraws; a change of the
 * record from elsewhere comes in through `UpdateState` and only redraws. Both meet in
 * `UpdateData`, where `isWriting_` keeps the widgets' own reports from being taken for new
 * choices. Without a record, `shown_` alone holds the state.
 */
#include "ui/controls/UIToggle.h"

#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "data/values/DataBool.h"
#include "engine/graphics/Font.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Slider.h"
#include "engine/ui/widgets/Toggle.h"

namespace Morvik {

void UIToggle::WhenCreated() {
  UIBase::WhenCreated();
  ExtensionsBase::AddSubscriber(StaticType::Localization, this);
}

void UIToggle::WhenStarted() {
  data_ = GetData<DataBool>(ReferenceType::Bools, dataBoolId);
  shown_ = data_ ? data_->Value() : toggle && toggle->Value();
  // The widgets get their first value before their listeners are added below, so this isn't
  // mistaken for a choice and sends no message.
  if (data_) {
    if (toggle) toggle->SetValue(shown_);
    if (slider) slider->SetValue(shown_ ? 1 : 0);
    if (button) button->clicked.Add(this, &UIToggle::OnButtonClick);
    data_->OnChangedItem.Add(this, &UIToggle::UpdateState);
  }
  if (toggle) toggle->changed.Add(this, &UIToggle::OnToggleChange);
  if (slider) slider->changed.Add(this, &UIToggle::OnSliderChange);
  UpdateSprite();
  UpdateText();
}

void UIToggle::WhenDestroyed() {
  // Otherwise the record would go on calling an object that is gone.
  if (data_) data_->OnChangedItem.Remove(this, &UIToggle::UpdateState);
}

void UIToggle::Reaction(Message heard, const Params&) {
  if (heard == Message::TranslateAll) UpdateText();
}

// What the player does

void UIToggle::OnButtonClick() {
  Choose(!(data_ ? data_->Value() : shown_));
  PlaySound(soundOnButtonClick);
}

void UIToggle::OnToggleChange(bool state) {
  if (!isWriting_) Choose(state);
}

void UIToggle::OnSliderChange(float value) {
  if (isWriting_) return;
  // Exactly 0.5 counts as off. A slider without a toggle that is dragged to 0.7 turns the state on
  // and stays at 0.7; with a toggle beside it, it jumps to 1.
  Choose(value > 0.5f);
  PlaySound(soundOnButtonClick);
}

void UIToggle::Choose(bool state) {
  ProcessData(state);
  // Needed for a widget without a record, where no change of data would lead to a redraw.
  UpdateData(state);
}

void UIToggle::ProcessData(bool state) {
  if (message != Message::None) ExtensionsBase::Reaction(StaticType::UI, message, {state});
  if (data_) data_->Set(state);
}

// What he sees

void UIToggle::UpdateState() {
  // `WhenEnabled` calls this too, and before `WhenStarted` there is no record to show yet.
  if (data_) UpdateData(data_->Value());
}

void UIToggle::UpdateData(bool state) {
  shown_ = state;
  if (targetImage && setActive) {
    targetImage->object->SetActive(state);
  } else {
    UpdateSprite();
  }
  // The old value is kept, not just cleared afterwards, so that a nested update can't reopen the
  // widgets' listeners while an outer one is still writing.
  const bool wasWriting = std::exchange(isWriting_, true);
  engine::Log::Guard(this, [&] {
    if (toggle) toggle->SetValue(state);
    // A slider on its own stays under the finger, as long as it is on the right side.
    if (slider && (toggle || (slider->Value() > 0.5f) != state)) slider->SetValue(state ? 1 : 0);
  });
  isWriting_ = wasWriting;
  UpdateText();
}

void UIToggle::UpdateSprite() {
  // An on state without its own sprite falls back to the off sprite and the off colour. If that is
  // missing too, image and colour stay as they are.
  const bool isOn = shown_ && onOptionSprite;
  if (!targetImage || (!isOn && !offOptionSprite)) return;
  targetImage->SetSprite(isOn ? onOptionSprite : offOptionSprite);
  targetImage->color = isOn ? onSpriteColor : offSpriteColor;
}

void UIToggle::UpdateText() {
  if (!targetTextContainer) return;
  targetTextContainer->SetText(ExtensionMethods::Translate(shown_ ? onTextKey : offTextKey));
  // A state without a font keeps the one in use.
  if (engine::Font* font = shown_ ? onFont : offFont) targetTextContainer->SetFont(font);
}

void UIToggle::Describe(engine::Type& type) {
  type.Field("toggle", &UIToggle::toggle);
  type.Field("button", &UIToggle::button);
  type.Field("slider", &UIToggle::slider);
  type.Field("dataBoolId", &UIToggle::dataBoolId);
  type.Field("message", &UIToggle::message);
  type.Field("soundOnButtonClick", &UIToggle::soundOnButtonClick);
  type.Field("targetImage", &UIToggle::targetImage);
  type.Field("setActive", &UIToggle::setActive);
  type.Field("onOptionSprite", &UIToggle::onOptionSprite);
  type.Field("offOptionSprite", &UIToggle::offOptionSprite);
  type.Field("onSpriteColor", &UIToggle::onSpriteColor);
  type.Field("offSpriteColor", &UIToggle::offSpriteColor);
  type.Field("targetTextContainer", &UIToggle::targetTextContainer);
  type.Field("onTextKey", &UIToggle::onTextKey);
  type.Field("offTextKey", &UIToggle::offTextKey);
  type.Field("onFont", &UIToggle::onFont);
  type.Field("offFont", &UIToggle::offFont);
}
ENGINE_TYPE(UIToggle)

}  // namespace Morvik
