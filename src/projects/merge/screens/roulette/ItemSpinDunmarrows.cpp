/*
 * Shows one reward of the wheel as an icon and an amount, both taken once from the price it is
 * given.
 */
#include "projects/merge/screens/roulette/ItemSpinDunmarrows.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "economy/prices/IPrice.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

// The parameters must hold a price, which is used unchecked. The amount is worked out for the
// current payer, and its string goes through translation before it is shown.
void ItemSpinDunmarrows::Initialize(const Params& parameters) {
  auto* price = parameters.Get<IPrice>();
  object->name = engine::Text::Format("ItemSpin[{0}]", price->Id());
  SetValue(ExtensionMethods::Translate(price->GetAmountString(Payer())));
  ExtensionMethods::SafeSetSprite(valutaIcon, price->Icon());
}

void ItemSpinDunmarrows::SetValue(const std::string& text) { ExtensionMethods::SafeSetText(priceText, text); }

void ItemSpinDunmarrows::Describe(engine::Type& type) {
  type.Field("priceText", &ItemSpinDunmarrows::priceText);
  type.Field("valutaIcon", &ItemSpinDunmarrows::valutaIcon);
}
ENGINE_TYPE(ItemSpinDunmarrows)

}  // namespace Morvik
