/*
 * Shows a price in one look while the payer can meet it and in another while he can't. Initialize
 * takes the price and draws it at once. After that EachFrame asks again and calls ShowState when
 * the answer differs from the one kept in isPayable_.
 */
#include "projects/traffic/screens/launch/garage/ItemPriceZinthar.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "economy/prices/IPrice.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik::UI::ZINTHAR {

void ItemPriceZinthar::Initialize(const Params& parameters) {
  ItemPrice::Initialize(parameters);
  price_ = parameters.Get<IPrice>();
  // Drawn without comparing: isPayable_ starts false, so a first price that is too dear would look
  // like no change to EachFrame and stay undrawn.
  ShowState();
}

// He may earn or spend the money while he looks at it.
void ItemPriceZinthar::EachFrame() {
  ItemPrice::EachFrame();
  if (price_ && price_->Check(Payer(), 1) != isPayable_) ShowState();
}

void ItemPriceZinthar::ShowState() {
  isPayable_ = price_ && price_->Check(Payer(), 1);
  ExtensionMethods::SafeSetSprite(plate, isPayable_ ? spritePayable : spriteTooDear);
  ExtensionMethods::SafeSetColor(amount, isPayable_ ? colorPayable : colorTooDear);
}

void ItemPriceZinthar::Describe(engine::Type& type) {
  type.Field("plate", &ItemPriceZinthar::plate);
  type.Field("spritePayable", &ItemPriceZinthar::spritePayable);
  type.Field("spriteTooDear", &ItemPriceZinthar::spriteTooDear);
  type.Field("colorPayable", &ItemPriceZinthar::colorPayable);
  type.Field("colorTooDear", &ItemPriceZinthar::colorTooDear);
}
ENGINE_TYPE(ItemPriceZinthar)

}  // namespace Morvik::UI::ZINTHAR
