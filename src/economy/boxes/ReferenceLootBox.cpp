/*
 * Registers the roulette's fields under text names in the engine's type description, and registers
 * the box and its collection as engine types; the defaults stand in the header.
 */
#include "economy/boxes/ReferenceLootBox.h"

namespace Morvik {

void ReferenceLootBox::Describe(engine::Type& type) {
  type.Field("price", &ReferenceLootBox::price);
  type.Field("adsPrice", &ReferenceLootBox::adsPrice);
  type.Field("rewards", &ReferenceLootBox::rewards);
  type.Field("resourceTimer", &ReferenceLootBox::resourceTimer);
  type.Field("maxADS", &ReferenceLootBox::maxADS);
  type.Field("instant", &ReferenceLootBox::instant);
}
ENGINE_TYPE(ReferenceLootBox)
ENGINE_TYPE(ReferenceLootBoxes)

}  // namespace Morvik
