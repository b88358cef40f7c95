#include "media/effects/FXEffect.h"

#include "engine/objects/Type.h"

namespace Morvik {

void FXEffect::Describe(engine::Type& type) { type.Field("rotateEffect", &FXEffect::rotateEffect); }
ENGINE_TYPE(FXEffect)

}  // namespace Morvik
