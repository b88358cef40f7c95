#pragma once

#include <cstdint>
#include <deque>
#include <optional>

#include "data/references/ReferenceGetter.h"
#include "data/references/ReferenceType.h"
#include "media/resources/ResourcesContainer.h"
#include "media/sound/HeldSource.h"
#include "media/sound/ISounds.h"

namespace engine {
class Mixer;
}  // namespace engine

namespace Morvik {

class AudioMixerSource;
class MixerSetting;
class SFXEffect;
enum class OptionType : int32_t;

// Plays clips on pooled sources, and keeps the volumes of the master mixer as the player has set them.
class Sounds : public ResourcesContainer, public virtual ISounds {
 public:
  bool debug = true;  // an error line for each sound
  std::vector<Ref<AudioMixerSource>> sources;
  std::vector<Ref<SFXEffect>> sounds;
  std::vector<Ref<MixerSetting>> settings;
  Ref<engine::Mixer> master;  // with "SoundVolume" and "MusicVolume"
  // The switch only counts where the player has no record of the sounds' volume.
  ReferenceGetter dataSoundBool{ReferenceType::Bools, "bools.settings.sound"};
  ReferenceGetter dataSoundVolume{ReferenceType::Resources, "resources.settings.sounds.volume"};
  ReferenceGetter dataMusicVolume{ReferenceType::Resources, "resources.settings.music.volume"};

  Morvik::StaticType StaticType() override { return StaticType::Sounds; }
  void Reaction(Message message, const Params& parameters) override;

  engine::SceneObject* SceneObject() override { return object; }
  // A text among the parameters names the mixer, a Vector3 the place.
  virtual engine::SoundSource* Play(engine::Sound* clip, const Params& parameters);
  engine::Sound* GetClip(int32_t id) override;
  engine::SoundSource* Play(int32_t id, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  std::vector<Ref<IResource>> GetResources() override;
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  SFXEffect* FindSound(int32_t id);
  AudioMixerSource* FindTemplate(const std::string& mixer);
  engine::SoundSource* Prepare(engine::Sound* clip, const std::string& mixer);
  engine::SoundSource* TakeSource(const std::string& name);
  void StartSource(engine::SoundSource* source, engine::Sound* clip, const engine::Vector3& position,
                   bool keep);
  Routine ReturnToPool(HeldSource source);
  void Check(std::vector<std::string>& faults);

  void SetOption(OptionType type, float value);
  void FollowOptions();
  bool Follow(ReferenceGetter& option, void (Sounds::*apply)());
  void LeaveOptions();
  void SetSounds();
  void SetSoundsVolume() { SetVolume("SoundVolume", dataSoundVolume); }
  void SetMusicVolume() { SetVolume("MusicVolume", dataMusicVolume); }
  void SetVolume(std::string_view parameter, ReferenceGetter& option);
  void SetLevels(float decibels);  // of the sounds and the music
  void SetLevel(std::string_view parameter, float decibels);

  struct InterfaceStart {
    int64_t frame = -1;
    Link<engine::SoundSource> source;
  };

  std::deque<Link<engine::SoundSource>> dynamicSources_;  // idle, the oldest first
  engine::Map<int32_t, InterfaceStart> interfaceStarts_;  // the last one of each sound
  std::vector<Link<Data>> followed_;
  std::optional<engine::Map<std::string, Ref<AudioMixerSource>>> sourcesByMixer_;
};

}  // namespace Morvik
