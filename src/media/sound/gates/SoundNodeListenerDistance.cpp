/*
 * Passes a play request on only when its place lies within `distance` of the listener.
 */
#include "media/sound/gates/SoundNodeListenerDistance.h"

#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "engine/sound/SoundListener.h"

namespace Morvik {

HeldSources SoundNodeListenerDistance::Play(const Params& parameters) {
  // Found on the first request, then kept.
  if (!listener) listener = engine::SoundListener::Current();
  if (!listener) {
    Complain("{0} listener is null!");
    return {};
  }
  // The limit itself still counts as near: with 50, a place 50 away plays and one 51 away doesn't.
  if ((parameters.Get<engine::Vector3>() - listener->transform->Position()).Length() > distance) return {};
  return PlayOutput(parameters);
}

void SoundNodeListenerDistance::Describe(engine::Type& type) {
  type.Field("distance", &SoundNodeListenerDistance::distance);
  type.Field("listener", &SoundNodeListenerDistance::listener);
}
ENGINE_TYPE(SoundNodeListenerDistance)

}  // namespace Morvik
