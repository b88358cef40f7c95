/*
 * Shows one stat of a car as a row of up to three cells, with a hint that opens on a click.
 * Initialize looks up how far the cells are filled for the value and, when an upgrade is shown,
 * fills a second set for the value before. It ends by starting an animation, and OnViewComplete
 * picks the next one from isDelta_. Rows share the UI messages, so opening one hint closes those
 * of the others.
 */
#include "projects/traffic/screens/garage/ItemCharacterViewTraffic.h"

#include <algorithm>
#include <array>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::TRAFFIC {

void ItemCharacterViewTraffic::WhenStarted() {
  UTExtensions::SafeSetComplete(itemButton, this, &ItemCharacterViewTraffic::OnItemClick);
  UTExtensions::SafeSetComplete(view, this, &ItemCharacterViewTraffic::OnViewComplete);
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
}

void ItemCharacterViewTraffic::WhenDisabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate); }

void ItemCharacterViewTraffic::Initialize(const Params& parameters) {
  constexpr float longestHint = 2, secondsPerLetter = 0.6f;
  // Parameters are told apart by type and then by place: the first float is the value now, the
  // second the one before, the first string the icon, the second the key of the hint.
  const float value = parameters.Get<float>(), before = parameters.Get<float>(1);
  const auto icon = parameters.Get<std::string>(), hint = parameters.Get<std::string>(1);
  const auto stat = parameters.Get<SettingName>();
  isDelta_ = parameters.Get<bool>();
  if (view) view->index = transform->SiblingIndex();
  if (!icon.empty()) ExtensionMethods::SafeSetSprite(image, icon);

  // Used below without a test for null, so defaultOption has to be set for values that no option
  // covers.
  const FillOption* option = GetFillOption(stat, value);
  SetFillCount(valueThings, option);
  for (engine::Image* cell : valueThings) ExtensionMethods::SafeSetColor(cell, option->colorFill);
  if (isDelta_) SetFillCount(valueDeltaThings, GetFillOption(stat, before));
  const engine::Color unseen{1, 1, 1, 0};
  // Without a delta these cells keep their old fill, so they are made fully transparent instead.
  for (engine::Image* cell : valueDeltaThings)
    ExtensionMethods::SafeSetColor(cell, isDelta_ ? prefilledColor : unseen);
  if (!hint.empty()) {
    ExtensionMethods::SafeSetText(hintCharacterName, ExtensionMethods::Translate(hint));
    // Counted on the key of the hint: 3 letters give 1.8 seconds, and from 4 on the limit of 2
    // holds.
    showTime_ = std::min(longestHint, secondsPerLetter * static_cast<float>(hint.size()));
  }
  // The cast drops the fraction, so a rise from 5 to 7.5 reads +2.
  ExtensionMethods::SafeSetText(deltaAmountText,
                                isDelta_ ? "+" + std::to_string(static_cast<int32_t>(value - before)) : "");
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate);
}

// Takes the highest step that the value has reached, whatever the order of the list. With steps at
// 10, 20 and 30, a value of 25 gets the one at 20, and 5 gets the default.
FillOption* ItemCharacterViewTraffic::GetFillOption(SettingName paramName, float value) {
  FillOption* best = nullptr;
  for (FillOption* option : fillOptions) {
    if (option->paramName != paramName || option->value > value) continue;
    if (!best || option->value > best->value) best = option;
  }
  return best ? best : defaultOption.Get();
}

void ItemCharacterViewTraffic::SetFillCount(const std::vector<Ref<engine::Image>>& images,
                                            const FillOption* option) {
  const float filled = option->percentFill;
  // The first cell is full at any fill, the others go in halves: 1.2 gives 1, 0.5, 0 and 2.3 gives
  // 1, 1, 0.5. Images past the third aren't touched.
  const std::array<float, 3> cells = {1,
                                      filled > 1.5f ? 1
                                      : filled > 1  ? 0.5f
                                                    : 0,
                                      filled > 2.5f ? 1
                                      : filled > 2  ? 0.5f
                                                    : 0};
  for (size_t i = 0; i < std::min(images.size(), cells.size()); i++) {
    if (images[i]) images[i]->SetFillAmount(cells[i]);
  }
}

void ItemCharacterViewTraffic::OnItemClick() {
  // The id goes along so that Reaction closes the hints of other rows and leaves this one.
  ExtensionsBase::Reaction(StaticType::UI, Message::HideHint, {InstanceId()});
  // Otherwise the routine of an earlier click would hide the hint before its new time is up.
  hint_.Stop();
  Start(ShowHint(), &hint_);
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Click);
}

Routine ItemCharacterViewTraffic::ShowHint() {
  ExtensionMethods::SafeSetGOstate(hintPlace, true);
  co_await Seconds(showTime_);
  ExtensionMethods::SafeSetGOstate(hintPlace, false);
}

void ItemCharacterViewTraffic::Reaction(Message message, const Params& parameters) {
  if (message == Message::ItemClick ||
      (message == Message::HideHint && parameters.Get<int32_t>() != InstanceId()))
    ExtensionMethods::SafeSetGOstate(hintPlace, false);
}

void ItemCharacterViewTraffic::OnViewComplete(UTView* source, UIAnimationEvent event) {
  // WhenDisabled plays Actuate too, and a row that is switched off mustn't go on to its next
  // animation.
  if (event == UIAnimationEvent::Actuate && object->IsActive())
    source->PlayAnimation(isDelta_ ? UIAnimationEvent::Custom1 : UIAnimationEvent::Open);
}

void ItemCharacterViewTraffic::Describe(engine::Type& type) {
  using Item = ItemCharacterViewTraffic;
  type.Field("defaultOption", &Item::defaultOption);
  type.Field("fillOptions", &Item::fillOptions);
  type.Field("image", &Item::image);
  type.Field("valueThings", &Item::valueThings);
  type.Field("valueDeltaThings", &Item::valueDeltaThings);
  type.Field("prefilledColor", &Item::prefilledColor);
  type.Field("itemButton", &Item::itemButton);
  type.Field("hintPlace", &Item::hintPlace);
  type.Field("hintCharacterName", &Item::hintCharacterName);
  type.Field("deltaAmountText", &Item::deltaAmountText);
  type.Field("view", &Item::view);
}
ENGINE_TYPE(ItemCharacterViewTraffic)

}  // namespace Morvik::UI::TRAFFIC
