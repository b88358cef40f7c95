/*
 * Fills one reward entry from a price: its icon, its name and an amount that goes to one of two
 * text fields, depending on whether the price is a resource.
 */
#include "projects/merge/screens/gains/ItemLevelUpAwardDunmarrows.h"

#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "economy/prices/IPrice.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void ItemLevelUpAwardDunmarrows::Initialize(const Params& parameters) {
  auto* price = parameters.Get<IPrice>();
  // The number becomes the ID before the price is tested, so an entry without a price still gets
  // it.
  SetID(parameters.Get<int32_t>());
  if (!price) return;
  ExtensionMethods::SafeSetSprite(icon, price->Icon());
  const bool isResource = price->ResourceType() == ReferenceType::Resources;
  const double amount = price->Amount();
  const std::string none = ExtensionMethods::Translate("none");
  // A resource amount of 0 or less reads as the translated "none". For other kinds only 0 does,
  // and the sign is dropped: -2 is shown as "+2".
  if (isResource) {
    ExtensionMethods::SafeSetText(amountText, amount > 0 ? ExtensionMethods::ToFormatNumber(amount) : none);
  } else {
    // Places on the track are a negative amount.
    ExtensionMethods::SafeSetText(
        specialAmountText, amount != 0 ? "+" + ExtensionMethods::ToFormatNumber(std::abs(amount)) : none);
  }
  // These two states are opposites, so an entry that is filled again with another kind of price
  // does not keep both amounts visible.
  ExtensionMethods::SafeSetGOstate(specialAmountPlace, !isResource);
  ExtensionMethods::SafeSetGOstate(amountText, isResource);
  ExtensionMethods::SafeSetText(awardNameText, ExtensionMethods::Translate(price->TextLeft()));
}

void ItemLevelUpAwardDunmarrows::Describe(engine::Type& type) {
  type.Field("icon", &ItemLevelUpAwardDunmarrows::icon);
  type.Field("backImage", &ItemLevelUpAwardDunmarrows::backImage);
  type.Field("amountText", &ItemLevelUpAwardDunmarrows::amountText);
  type.Field("awardNameText", &ItemLevelUpAwardDunmarrows::awardNameText);
  type.Field("specialAmountText", &ItemLevelUpAwardDunmarrows::specialAmountText);
  type.Field("specialAmountPlace", &ItemLevelUpAwardDunmarrows::specialAmountPlace);
}
ENGINE_TYPE(ItemLevelUpAwardDunmarrows)

}  // namespace Morvik
