/*
 * Fills a row with a caption, a value and optional extras from one mixed parameter list, and asks
 * the UI for a longer description when its button is clicked. Initialize picks the parameters by
 * type and by position within that type, and keeps the description for later. A click passes
 * through a scale tween to OnClickButton, which sends the text with a display time.
 */
#include "projects/merge/screens/career/ItemParameterViewDunmarrows.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "media/tweens/TweenExtensions.h"

namespace Morvik {

void ItemParameterViewDunmarrows::WhenStarted() {
  if (button) button->clicked.Add(this, &ItemParameterViewDunmarrows::TweenButton);
  ExtensionMethods::SafeSetGOstate(descriptor, false);
}

void ItemParameterViewDunmarrows::Initialize(const Params& parameters) {
  // The index counts the strings alone: 0 caption, 1 value, 2 icon, 3 additional value, 4
  // description. Numbers and flags between them don't shift it.
  const auto text = [&](int32_t n) { return parameters.Get<std::string>(n); };
  ExtensionMethods::SafeSetText(textCaption, ExtensionMethods::Translate(text(0)));
  ExtensionMethods::SafeSetText(textValue, ExtensionMethods::Translate(text(1)));
  // This is the second flag; the first one, read below, is for the alternate image.
  ExtensionMethods::SafeSetColor(textValue, parameters.Get<bool>(1) ? extraValueColor : defaultColor);
  // An empty path leaves the icon as it is.
  if (!text(2).empty()) ExtensionMethods::SafeSetSprite(icon, text(2));
  SetID(parameters.Get<int32_t>());
  ExtensionMethods::SafeSetGOstate(alternateImage, parameters.Get<bool>());
  // Must follow the setting of textValue, because the additional value may be appended to the text
  // that stands there.
  ShowAdditional(text(3));
  description_ = text(4);
}

void ItemParameterViewDunmarrows::ShowAdditional(const std::string& value) {
  const std::string colored = value.empty() ? "" : ExtensionMethods::Color(value, extraValueColor);
  // A field of its own takes the empty string too, which clears an old addition. Otherwise the
  // addition goes behind the value: "120" and "+5" read "120 +5", with the second part in
  // extraValueColor.
  if (additionalText) return additionalText->SetText(colored);
  if (textValue && !colored.empty()) textValue->SetText(textValue->Text() + " " + colored);
}

void ItemParameterViewDunmarrows::TweenButton() {
  TweenExtensions::TweenScale(button->transform, {this, &ItemParameterViewDunmarrows::OnClickButton});
}

void ItemParameterViewDunmarrows::OnClickButton() {
  constexpr float charactersASecond = 18;
  // The time grows with the length: 90 characters give 5 seconds, an empty description gives 0.
  const auto seconds = static_cast<float>(engine::Text::Length(description_)) / charactersASecond;
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowDescription,
                           {rectTransform.Get(), description_, seconds, ItemType(),
                            textCaption ? textCaption->Text() : std::string()});
}

void ItemParameterViewDunmarrows::Describe(engine::Type& type) {
  type.Field("textCaption", &ItemParameterViewDunmarrows::textCaption);
  type.Field("textValue", &ItemParameterViewDunmarrows::textValue);
  type.Field("additionalText", &ItemParameterViewDunmarrows::additionalText);
  type.Field("icon", &ItemParameterViewDunmarrows::icon);
  type.Field("alternateImage", &ItemParameterViewDunmarrows::alternateImage);
  type.Field("button", &ItemParameterViewDunmarrows::button);
  type.Field("descriptor", &ItemParameterViewDunmarrows::descriptor);
  type.Field("descriptorText", &ItemParameterViewDunmarrows::descriptorText);
  type.Field("defaultColor", &ItemParameterViewDunmarrows::defaultColor);
  type.Field("extraValueColor", &ItemParameterViewDunmarrows::extraValueColor);
}
ENGINE_TYPE(ItemParameterViewDunmarrows)

}  // namespace Morvik
