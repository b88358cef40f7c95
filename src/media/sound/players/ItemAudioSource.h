/*
 * Joins a scene component to a message sender, so that a source placed in content can make itself
 * known.
 */
#pragma once

#include <string>

#include "core/messages/Sender.h"
#include "engine/scene/Component.h"
#include "media/sound/players/IItemAudioSource.h"

namespace Morvik {

// At its start it tells its subscribers SetAudioSource [source, type, itself].
class ItemAudioSource : public engine::Component, public Sender, public virtual IItemAudioSource {
 public:
  AudioSourceType type = AudioSourceType::None;
  Ref<engine::SoundSource> audioSource;

  AudioSourceType Type() override { return type; }
  // Null while content has set no source.
  engine::SoundSource* Audio() override { return audioSource; }
  std::string Description() override;
  // Drops the text, since Description() is built from the object's name.
  void SetDescription(const std::string&) override {}

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
