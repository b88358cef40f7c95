/*
 * Announces a sound source when its component starts: the message carries the source, its kind and
 * the component, in that order, and it goes out even if no source is set.
 */
#include "media/sound/players/ItemAudioSource.h"

#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/sound/SoundSource.h"

namespace Morvik {

std::string ItemAudioSource::Description() { return "[ItemAudioSource] " + object->name; }

void ItemAudioSource::WhenStarted() { Event(Message::SetAudioSource, {audioSource, type, this}); }

void ItemAudioSource::Describe(engine::Type& type) {
  type.Field("type", &ItemAudioSource::type);
  type.Field("audioSource", &ItemAudioSource::audioSource);
}
ENGINE_TYPE(ItemAudioSource)

}  // namespace Morvik
