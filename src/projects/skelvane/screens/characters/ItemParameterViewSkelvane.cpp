/*
 * Shows one stat as a caption, a number and a bar, with a glow reaching to the value it would grow
 * to. ParametersFor packs the values of a row and Initialize unpacks them for UpdateItem, so these
 * three must agree on their order. UpdateItem also keeps both values and the description, which
 * the animations and the tap use later.
 */
#include "projects/skelvane/screens/characters/ItemParameterViewSkelvane.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "data/stats/SettingName.h"
#include "engine/maths/Color.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "projects/skelvane/screens/characters/DescriptionRequest.h"
#include "screens/wallet/ItemSkelvane.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"

namespace Morvik {

// Initialize picks values by type and by their place among values of that type, so the order of
// the strings, floats and bools here must stay. A stat that prints as Abc gives the key
// param.abc.name, in lower case, but the icon path UI/Icons/Stats/Abc, with its case kept.
Params ItemParameterViewSkelvane::ParametersFor(SettingName stat, float value, float nextValue, int32_t index,
                                                const engine::Color& tint) {
  const std::string key = "param." + engine::Text::ToLower(engine::ToText(stat));
  return {ExtensionMethods::Translate(key + ".name"),
          value,
          nextValue,
          "UI/Icons/Stats/" + engine::ToText(stat),
          index,
          tint,
          index % 2 == 0,
          ExtensionMethods::Translate(key + ".description"),
          true};
}

void ItemParameterViewSkelvane::WhenCreated() {
  ItemSkelvane::WhenCreated();
  UTExtensions::SafeSetPress(button, this, &ItemParameterViewSkelvane::OnClickButton);
  UTExtensions::SafeSetComplete(viewPanel, this, &ItemParameterViewSkelvane::OnViewEnds);
}

void ItemParameterViewSkelvane::WhenEnabled() {
  // Set before Open starts, so that the view already knows the row's present place among its
  // siblings when it animates.
  if (viewPanel) viewPanel->index = transform->SiblingIndex();
  UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Open);
}

void ItemParameterViewSkelvane::WhenDisabled() {
  UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Actuate);
}

// The second float is the next value; the strings are caption, icon path and description; the
// bools are the alternate background and the glow. The caption is translated here but the
// description is not, so that one must arrive already translated.
void ItemParameterViewSkelvane::Initialize(const Params& parameters) {
  UpdateItem(ExtensionMethods::Translate(parameters.Get<std::string>()), parameters.Get<float>(),
             parameters.Get<float>(1), parameters.Get<std::string>(1), parameters.Get<int32_t>(),
             parameters.Get<engine::Color>(), parameters.Get<bool>(), parameters.Get<std::string>(2),
             parameters.Get<bool>(1));
}

void ItemParameterViewSkelvane::UpdateItem(const std::string& caption, float currentValue, float nextValue,
                                           const std::string& iconPath, int32_t id,
                                           const engine::Color& nextValColor, bool alternate,
                                           const std::string& description, bool withGlow) {
  // As fractions of the bar: a difference up to half a percent counts as no bonus, and a real gain
  // glows over at least 7 percent so that it can be seen.
  constexpr float leastBonus = 0.005f, leastGlow = 0.07f;
  curValue_ = currentValue;
  nextValue_ = nextValue;
  description_ = description;
  SetIndex(id);

  ExtensionMethods::SafeSetText(textCaption, caption);
  // The number is the greater of both values in percent: 0.42 and 0.5 show 50.
  ExtensionMethods::SafeSetText(
      textValue, engine::ToText(engine::Maths::RoundToInt32(std::max(currentValue, nextValue) * 100)));
  // An empty path leaves the present icon in place.
  if (!iconPath.empty()) ExtensionMethods::SafeSetSprite(statIcon, iconPath);
  if (nextValColor.a > 0) {
    ExtensionMethods::SafeSetColor(textAddValue, nextValColor);
    ExtensionMethods::SafeSetColor(nextValueImg, nextValColor);
  }
  ExtensionMethods::SafeSetFill(currentValueImg, currentValue);
  const float bonus = nextValue - currentValue;
  // Going from 0.5 to 0.52 adds only 0.02, so the glow is drawn up to 0.57. Going from 0.5 to 0.7
  // it ends at 0.7.
  ExtensionMethods::SafeSetFill(
      glowValueImg, std::abs(bonus) > leastBonus ? currentValue + std::max(bonus, leastGlow) : nextValue);
  ExtensionMethods::SafeSetGOstate(glowValueImg, withGlow);
  ExtensionMethods::SafeSetGOstate(alternateImage, alternate);
}

// Sends the stored description with the caption as it is shown now, or an empty name if the row
// has no caption.
void ItemParameterViewSkelvane::OnClickButton() {
  DescriptionRequest{.anchor = rectTransform,
                     .text = description_,
                     .seconds = DescriptionRequest::ReadingTime(description_),
                     .name = textCaption ? textCaption->Text() : ""}
      .Send();
}

// After Open, a row whose two values are equal goes straight to Hold. One with a change plays
// Click first, and the end of Click leads to Hold.
void ItemParameterViewSkelvane::OnViewEnds(UTView* ended, UIAnimationEvent event) {
  if (event == UIAnimationEvent::Click) ended->PlayAnimation(UIAnimationEvent::Hold);
  if (event == UIAnimationEvent::Open)
    ended->PlayAnimation(curValue_ == nextValue_ ? UIAnimationEvent::Hold : UIAnimationEvent::Click);
}

void ItemParameterViewSkelvane::Describe(engine::Type& type) {
  type.Field("textCaption", &ItemParameterViewSkelvane::textCaption);
  type.Field("textValue", &ItemParameterViewSkelvane::textValue);
  type.Field("textAddValue", &ItemParameterViewSkelvane::textAddValue);
  type.Field("currentValueImg", &ItemParameterViewSkelvane::currentValueImg);
  type.Field("nextValueImg", &ItemParameterViewSkelvane::nextValueImg);
  type.Field("glowValueImg", &ItemParameterViewSkelvane::glowValueImg);
  type.Field("alternateImage", &ItemParameterViewSkelvane::alternateImage);
  type.Field("statIcon", &ItemParameterViewSkelvane::statIcon);
  type.Field("button", &ItemParameterViewSkelvane::button);
  type.Field("viewPanel", &ItemParameterViewSkelvane::viewPanel);
}
ENGINE_TYPE(ItemParameterViewSkelvane)

}  // namespace Morvik
