/*
 * Registers the size and theme by which the catalogue sorts and picks hideouts.
 */
#include "combat/scenery/Hideout.h"

#include "engine/objects/Type.h"

namespace Morvik {

void Hideout::Describe(engine::Type& type) {
  type.Field("size", &Hideout::size);
  type.Field("theme", &Hideout::theme);
}
ENGINE_TYPE(Hideout)

}  // namespace Morvik
