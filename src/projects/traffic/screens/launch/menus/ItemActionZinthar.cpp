/*
 * Fills the row of a store offer on top of what the base class writes: a plus before the amount,
 * and the price read through the offer's reference.
 */
#include "projects/traffic/screens/launch/menus/ItemActionZinthar.h"

#include "core/helpers/ExtensionMethods.h"
#include "economy/offers/DataAction.h"
#include "economy/offers/ReferenceActionBase.h"
#include "economy/prices/IPrice.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "screens/rewards/ItemPrice.h"

namespace Morvik::UI::ZINTHAR {

void ItemActionZinthar::Initialize(const Params& parameters) {
  ItemActionInfo::Initialize(parameters);
  auto* action = parameters.Get<DataAction>();
  if (!action) return;
  // Reads back what the label holds after the base call, so 50 becomes +50.
  if (textAmount) textAmount->SetText("+" + textAmount->Text());
  if (price) price->Initialize({action->Reference()->Price()});
}

void ItemActionZinthar::Describe(engine::Type& type) { type.Field("price", &ItemActionZinthar::price); }
ENGINE_TYPE(ItemActionZinthar)

}  // namespace Morvik::UI::ZINTHAR
