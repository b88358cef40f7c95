/*
 * Registers the settings and the two jump numbers by name with the engine, and makes both the
 * reference and its collection known as types.
 */
#include "projects/hero/data/profile/ReferencePlayerHero.h"

namespace Morvik {

void ReferencePlayerHero::Describe(engine::Type& type) {
  type.Field("settings", &ReferencePlayerHero::settings);
  type.Stored("jumpSpeed", &ReferencePlayerHero::jumpSpeed);
  type.Stored("jumpMovementDuration", &ReferencePlayerHero::jumpMovementDuration);
}
ENGINE_TYPE(ReferencePlayerHero)
ENGINE_TYPE(ReferencePlayersHero)

}  // namespace Morvik
