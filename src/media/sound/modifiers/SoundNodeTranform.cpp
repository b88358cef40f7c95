/*
 * Hangs each source that has a clip under the Transform among the parameters and plays it there;
 * others are reported and left as they are.
 */
#include "media/sound/modifiers/SoundNodeTranform.h"

#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"

namespace Morvik {

HeldSources SoundNodeTranform::Attach(HeldSources sources, const Params& parameters) {
  for (engine::SoundSource* source : sources) {
    if (!source) {
      Complain("Source is null! {0}");
    } else if (!source->Clip()) {
      Complain("Source clip is null! {0}");
    } else {
      // The parent comes first, since the position and rotation below are relative to it.
      source->transform->SetParent(parameters.Get<engine::Transform>());
      source->transform->SetLocalPosition({});
      source->transform->SetLocalRotation(engine::Quaternion::Identity());
      source->Play();
    }
  }
  return sources;
}

ENGINE_TYPE(SoundNodeTranform)

}  // namespace Morvik
