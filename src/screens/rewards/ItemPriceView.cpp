/*
 * Draws a price as two labels with backdrops, an icon and a font that tells whether the item is
 * enabled. Initialize stores the label order, the options and the button before it calls
 * UpdateItem, which reads the first two; a later UpdateItem draws another price by the same
 * settings. Fonts go their own way: they follow the button at Initialize and change again only
 * through UpdateFonts or EnableFont.
 */
#include "screens/rewards/ItemPriceView.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "economy/prices/IPrice.h"
#include "engine/graphics/Font.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"

namespace Morvik {

void ItemPriceView::Initialize(const Params& parameters) {
  reverseTextPositions = parameters.Get<bool>();
  option = parameters.Get<std::vector<PriceViewOption>>();
  relatedButton = parameters.Get<engine::Button>();
  UpdateFonts();
  UpdateItem(parameters.Get<IPrice>());
}

void ItemPriceView::UpdateItem(IPrice* shown) {
  // A null price is logged and changes nothing, so the item goes on showing the former one.
  if (!shown)
    return engine::Log::Error("Error of update ItemPriceView by null IPrice for item " + object->name, this);
  // Has to be set before the labels are written, since WriteLabel takes the colour from it.
  price = shown;
  object->name = engine::ToText(itemType) + "[" + price->Id() + "]";
  iconPath = price->Icon();

  std::string amount = price->GetAmountString(Payer());
  // The translated TextRight is a format that receives the amount, so a price can put words around
  // its number. Without it the amount stands alone.
  if (!price->TextRight().empty())
    amount = engine::Text::Format(ExtensionMethods::Translate(price->TextRight()), amount);
  WriteLabel(reverseTextPositions ? textLeft : textRight, amount);
  WriteLabel(reverseTextPositions ? textRight : textLeft, ExtensionMethods::Translate(price->TextLeft()));
  // An option that isn't listed counts 0, so an empty list shows both backdrops.
  ExtensionMethods::SafeSetGOstate(textRightBack, !std::ranges::count(option, PriceViewOption::HideRight));
  ExtensionMethods::SafeSetGOstate(textLeftBack, !std::ranges::count(option, PriceViewOption::HideLeft));

  ExtensionMethods::SafeSetSprite(valutaIcon, iconPath.empty() ? iconByDefault : iconPath);
  if (imageIconBG) ExtensionMethods::SafeSetSprite(imageIconBG, price->GetSprite({"back"}));
}

void ItemPriceView::WriteLabel(engine::TextGraphic* label, const std::string& text) {
  if (!label) return;
  // An empty text switches the label's object off, and the next one with content brings it back,
  // so an item can be filled again with another price.
  label->object->SetActive(!text.empty());
  label->SetText(text);
  label->color = price->Color();
}

// Goes past WriteLabel: colour and visibility stay as they are, so a label that was switched off
// for an empty text stays unseen. The next UpdateItem writes over both.
void ItemPriceView::SetValue(const std::string& text) {
  ExtensionMethods::SafeSetText(textRight, text);
  ExtensionMethods::SafeSetText(textLeft, text);
}

// Without a related button the item counts as enabled.
void ItemPriceView::UpdateFonts() { EnableFont(!relatedButton || relatedButton->interactable); }

void ItemPriceView::EnableFont(bool enable) {
  // With one font missing nothing is changed, or a label could take the disabled font and have no
  // main one to return to.
  if (!disabledFontAsset || !mainLeftFontAsset || !mainRightFontAsset) return;
  if (textLeft) textLeft->SetFont(enable ? mainLeftFontAsset : disabledFontAsset);
  if (textRight) textRight->SetFont(enable ? mainRightFontAsset : disabledFontAsset);
}

void ItemPriceView::Describe(engine::Type& type) {
  type.Field("textRight", &ItemPriceView::textRight);
  type.Field("textLeft", &ItemPriceView::textLeft);
  type.Field("reverseTextPositions", &ItemPriceView::reverseTextPositions);
  type.Field("valutaIcon", &ItemPriceView::valutaIcon);
  type.Field("itemType", &ItemPriceView::itemType);
  type.Field("textRightBack", &ItemPriceView::textRightBack);
  type.Field("textLeftBack", &ItemPriceView::textLeftBack);
  type.Field("iconByDefault", &ItemPriceView::iconByDefault);
  type.Field("imageIconBG", &ItemPriceView::imageIconBG);
  type.Field("disabledFontAsset", &ItemPriceView::disabledFontAsset);
  type.Field("mainLeftFontAsset", &ItemPriceView::mainLeftFontAsset);
  type.Field("mainRightFontAsset", &ItemPriceView::mainRightFontAsset);
}
ENGINE_TYPE(ItemPriceView)

}  // namespace Morvik
