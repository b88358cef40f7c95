/*
 * Hands the state of a kill mark to its toggle, or drops it when there is none.
 */
#include "screens/hud/ItemFrag.h"

#include "engine/objects/Type.h"
#include "engine/ui/widgets/Toggle.h"

namespace Morvik {

void ItemFrag::On(bool value) {
  if (toggle) toggle->SetValue(value);
}

void ItemFrag::Describe(engine::Type& type) { type.Field("toggle", &ItemFrag::toggle); }
ENGINE_TYPE(ItemFrag)

}  // namespace Morvik
