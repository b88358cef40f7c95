/*
 * Registers the two switches that FXEffect adds; those of Resource are not named here.
 */
#include "media/effects/FXEffect.h"

#include "engine/objects/Type.h"

namespace Morvik {

void FXEffect::Describe(engine::Type& type) {
  type.Field("rotateEffect", &FXEffect::rotateEffect);
  type.Field("onUI", &FXEffect::onUI);
}
ENGINE_TYPE(FXEffect)

}  // namespace Morvik
