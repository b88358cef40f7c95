/*
 * Loads the clip of a numbered sound when it is first needed and keeps it for later calls.
 */
#include "media/sound/SFXEffect.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/BehaviourBase.h"
#include "engine/objects/Type.h"
#include "engine/sound/Sound.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik {

engine::Sound* SFXEffect::Clip() {
  if (clip_) return clip_;
  if (IResourcesLoader* loader = BehaviourBase::ResourcesLoader())
    clip_ = loader->Load<engine::Sound>("Sounds/" + path);
  // A failed load leaves clip_ empty, so the next call loads again, and logs again if that fails
  // too.
  if (!clip_)
    engine::Log::Error(ExtensionMethods::Color("The clip 'Sounds/" + path + "' was not found", "magenta"));
  return clip_;
}

void SFXEffect::Describe(engine::Type& type) {
  type.Field("path", &SFXEffect::path);
  type.Field("mixer", &SFXEffect::mixer);
}
ENGINE_TYPE(SFXEffect)

}  // namespace Morvik
