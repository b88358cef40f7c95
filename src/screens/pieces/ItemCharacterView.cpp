/*
 * Shows one stat as a name, an amount and a bar. Initialize hands the stat to UpdateItem, which
 * keeps it, writes both texts and calls UpdateValues; that can also be called alone to refresh the
 * bar for the same stat. The segments live in values_, are made when first needed and are reused
 * afterwards. Without a stat nothing is redrawn, and the old texts stay.
 */
#include "screens/pieces/ItemCharacterView.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/values/Clamper.h"
#include "data/stats/Setting.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "screens/pieces/ItemImage.h"

namespace Morvik {

void ItemCharacterView::Initialize(const Params& parameters) { UpdateItem(parameters.Get<Setting>()); }

void ItemCharacterView::UpdateItem(Setting* setting) {
  setting_ = setting;
  if (!setting) return;
  ExtensionMethods::SafeSetText(textName, ExtensionMethods::Translate(setting->GetString({"name"})));
  ExtensionMethods::SafeSetText(textAmount, AmountText());
  UpdateValues();
}

std::string ItemCharacterView::AmountText() {
  const std::string amount = engine::ToText(ExtensionMethods::Round(setting_->value->current, 0));
  // For these stats the rounded number is itself the part that GetString gets for the key, so each
  // value that occurs needs a text of its own.
  if (std::ranges::count(needsTranslateValues, setting_->settingName) > 0)
    return ExtensionMethods::Translate(setting_->GetString({amount}));
  if (stringPostfixKey.empty()) return amount + " ";
  return amount + " " + ExtensionMethods::Translate(setting_->GetString({stringPostfixKey}));
}

void ItemCharacterView::UpdateValues() {
  if (!setting_) return;
  const float percent = setting_->value->Percent();
  ExtensionMethods::SafeSetFill(imageValuePercent, percent);
  if (!rectValues) return;

  // A negative count would become a huge size_t, hence the floor of 0.
  const auto count = static_cast<size_t>(std::max(maxValuesItems, 0));
  for (size_t place = count; place < values_.size(); place++) {
    if (values_[place]) values_[place]->DestroySelf();
  }
  values_.resize(count);
  for (size_t place = 0; place < count; place++) {
    Ref<ItemImage>& segment = values_[place];
    if (!segment) {
      segment = ExtensionMethods::Create<ItemImage>(UIItemType::ItemImage, rectValues);
      if (!segment) return;
      // A segment that fills a gap takes the sibling index of the next one, so the bar keeps its
      // order.
      if (place + 1 < count && values_[place + 1])
        segment->transform->SetSiblingIndex(values_[place + 1]->transform->SiblingIndex());
      segment->SetMode(true);
      segment->SetSprites(spriteValueOn, spriteValueOff);
    }
    // With five segments and a share of 0.5, 2.5 is compared with the places 0 to 4, so three are
    // lit. From 0.8 on all five are.
    segment->SetState(percent * static_cast<float>(count) >= static_cast<float>(place), "");
  }
}

void ItemCharacterView::Describe(engine::Type& type) {
  type.Field("textName", &ItemCharacterView::textName);
  type.Field("textAmount", &ItemCharacterView::textAmount);
  type.Field("stringPostfixKey", &ItemCharacterView::stringPostfixKey);
  type.Field("rectValues", &ItemCharacterView::rectValues);
  type.Field("imageValuePercent", &ItemCharacterView::imageValuePercent);
  type.Field("maxValuesItems", &ItemCharacterView::maxValuesItems);
  type.Field("spriteValueOn", &ItemCharacterView::spriteValueOn);
  type.Field("spriteValueOff", &ItemCharacterView::spriteValueOff);
  type.Field("needsTranslateValues", &ItemCharacterView::needsTranslateValues);
}
ENGINE_TYPE(ItemCharacterView)

}  // namespace Morvik
