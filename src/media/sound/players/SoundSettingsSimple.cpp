/*
 * Turns an occasion into sounds by walking a list of positioners and playing those whose target
 * matches. Requests come by message or by direct call, and waiting is done in routines of this
 * component. Whether a match is heard is then up to the positioner's own Play().
 */
#include "media/sound/players/SoundSettingsSimple.h"

#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "media/sound/ISounds.h"
#include "media/sound/players/SoundPositioner.h"

namespace Morvik {

void SoundSettingsSimple::Play(EffectTarget target) {
  for (SoundPositioner* positioner : selectors) {
    if (!positioner || positioner->target != target) continue;
    if (positioner->delay != 0) {
      // The position is taken now, so a late sound stays where the object stood at the call.
      Start(PlayLater(positioner, transform->Position()));
    } else {
      positioner->Play(Sounds(), transform->Position());
    }
  }
}

void SoundSettingsSimple::Play(EffectTarget target, const engine::Vector3& position) {
  for (SoundPositioner* positioner : selectors) {
    if (positioner && positioner->target == target) Start(PlayLater(positioner, position));
  }
}

// Takes a Ref and a position by value, as the caller's loop and arguments may be gone after the
// wait.
Routine SoundSettingsSimple::PlayLater(Ref<SoundPositioner> positioner, engine::Vector3 position) {
  co_await Seconds(positioner->delay);
  positioner->Play(Sounds(), position);
}

void SoundSettingsSimple::Reaction(Message message, const Params& parameters) {
  if (message == Message::SoundRequest) Play(parameters.Get<EffectTarget>());
}

void SoundSettingsSimple::Describe(engine::Type& type) {
  type.Field("selectors", &SoundSettingsSimple::selectors);
  type.Method("PlayFootStepAudio", &SoundSettingsSimple::PlayFootStepAudio);
}
ENGINE_TYPE(SoundSettingsSimple)

}  // namespace Morvik
