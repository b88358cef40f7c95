/*
 * Passes play, stop and parameter changes on to a SoundGetter, and does nothing while none is set.
 */
#include "media/music/MusicSettingNode.h"

#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"

namespace Morvik {

void MusicSettingNode::Play(engine::Transform* transform) {
  // With a sound set, the transform must not be null; MusicControllerNodes passes its own.
  if (sound) sound->Play(transform->object, {transform, transform->Position()});
}

void MusicSettingNode::Stop() {
  if (sound) sound->Stop();
}

void MusicSettingNode::UpdateParameter(const Params& parameters) {
  if (sound) sound->UpdateParameter(parameters);
}

void MusicSettingNode::Describe(engine::Type& type) {
  type.Field("placement", &MusicSettingNode::placement);
  type.Field("sound", &MusicSettingNode::sound);
}
ENGINE_TYPE(MusicSettingNode)

}  // namespace Morvik
