#include "projects/hero/data/profile/ReferencePlayerHero.h"

namespace Morvik {

void ReferencePlayerHero::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  keys("jumpSpeed", jumpSpeed);
  keys("jumpMovementDuration", jumpMovementDuration);
}

void ReferencePlayerHero::Describe(engine::Type& type) {
  type.Field("settings", &ReferencePlayerHero::settings);
  type.Field("jumpSpeed", &ReferencePlayerHero::jumpSpeed);
  type.Field("jumpMovementDuration", &ReferencePlayerHero::jumpMovementDuration);
}
ENGINE_TYPE(ReferencePlayerHero)
ENGINE_TYPE(ReferencePlayersHero)

}  // namespace Morvik
