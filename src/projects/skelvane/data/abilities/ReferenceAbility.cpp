#include "projects/skelvane/data/abilities/ReferenceAbility.h"

#include "engine/objects/Type.h"

namespace Morvik {

void ReferenceAbility::Describe(engine::Type& type) {
  type.Field("logic", &ReferenceAbility::logic);
  type.Field("settingsForLoc", &ReferenceAbility::settingsForLoc);
  type.Field("team", &ReferenceAbility::team);
  type.Field("settings", &ReferenceAbility::settings);
}
ENGINE_TYPE(ReferenceAbility)

}  // namespace Morvik
