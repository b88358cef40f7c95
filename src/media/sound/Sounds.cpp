/*
 * Runs the pool of sources and the levels of the mixer groups. A request by number goes from the
 * sound's entry to its clip, then to the template for its mixer, whose settings are copied onto a
 * pooled or new source; StartSource plays it and, unless the caller keeps it, starts a routine
 * that brings it back. That routine raises the return count, which cuts off the HeldSources of the
 * finished play. Messages about the profile and the options drive the volumes, and a lookup near
 * the end lets content name a sound by its path.
 */
#include "media/sound/Sounds.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/options/IOptionEntity.h"
#include "data/options/IOptions.h"
#include "data/profile/IProfileCommon.h"
#include "engine/content/NamedNumbers.h"
#include "engine/content/Resources.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/Sound.h"
#include "media/sound/AudioMixerSource.h"
#include "media/sound/MixerSetting.h"
#include "media/sound/PooledSource.h"
#include "media/sound/SFXEffect.h"

namespace Morvik {

namespace {

constexpr std::string_view interfaceMixer = "UI";

}  // namespace

void Sounds::WhenStarted() {
  ResourcesContainer::WhenStarted();
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  ExtensionsBase::AddSubscriber(StaticType::ProfileCommon, this);
  // Until his options are known, since the player may have switched the sounds off.
  if (OptionalServices::Profile()) SetLevels(-80);
}

void Sounds::WhenDestroyed() {
  ResourcesContainer::WhenDestroyed();
  // The records would otherwise go on calling a service that is gone.
  LeaveOptions();
}

void Sounds::Reaction(Message message, const Params& parameters) {
  if (message == Message::ProfileLocalLoaded || message == Message::ProfileLoaded) {
    FollowOptions();
  } else if (message == Message::OptionChanged) {
    SetOption(parameters.Get<OptionType>(), parameters.Get<float>());
  } else if (message == Message::OptionApply) {
    // No control tells of a value that was stored, or restored by a cancel.
    for (auto [type, option] : parameters.Get<OptionMap>()) SetOption(type, option->Value()->current);
  }
}

void Sounds::SetOption(OptionType type, float value) {
  // No early exit: several settings may follow one option.
  for (MixerSetting* setting : settings) {
    if (setting && setting->parameter == type) setting->Set(value);
  }
}

engine::SoundSource* Sounds::Play(int32_t id, const Params& parameters) {
  SFXEffect* sound = FindSound(id);
  if (!sound) {
    std::string text =
        engine::Text::Format("Звук с таким ID: {0} - не найден! Скорее всего, ты ошибся в пути файла", id);
    engine::Log::Warning(ExtensionMethods::Color(text, "magenta"), this);
    return nullptr;
  }
  if (debug && !engine::Text::Contains(sound->path, "foot"))
    engine::Log::Error("Play Sound: " + sound->path + "; Id: " + std::to_string(id), this);
  engine::Sound* clip = sound->Clip();
  if (!clip) return nullptr;
  auto* source = parameters.Get<engine::SoundSource>();
  const bool keep = parameters.Get<bool>();
  if (source) {
    // The given source may be idle in the pool, from where TakeSource would hand it out again
    // while it plays.
    std::erase(dynamicSources_, source);
  } else if (keep || sound->mixer != interfaceMixer) {
    // A kept source is its caller's own, so it isn't shared with other requests in the same frame.
    source = Prepare(clip, sound->mixer);
  } else {
    // Several parts of a page may ask for it at once, which would be heard as a crack.
    InterfaceStart& last = interfaceStarts_[id];
    const int64_t frame = engine::Client::Current().clock.Frame();
    // The frame is noted here even if the other tests fail. If sound 7 is asked for twice in frame
    // 100, the first call starts a source and the second gets the same one back, without a
    // restart; in frame 101 it starts anew. The clip is compared because the source may have gone
    // on to another sound.
    if (std::exchange(last.frame, frame) == frame && last.source && last.source->Clip() == clip &&
        last.source->IsPlaying())
      return last.source;
    last.source = source = Prepare(clip, sound->mixer);
  }
  if (source) StartSource(source, clip, parameters.Get<engine::Vector3>(), keep);
  return source;
}

engine::SoundSource* Sounds::Play(engine::Sound* clip, const Params& parameters) {
  engine::SoundSource* source = clip ? Prepare(clip, parameters.Get<std::string>()) : nullptr;
  if (source) StartSource(source, clip, parameters.Get<engine::Vector3>(), false);
  return source;
}

engine::Sound* Sounds::GetClip(int32_t id) {
  SFXEffect* sound = FindSound(id);
  return sound ? sound->Clip() : nullptr;
}

std::vector<Ref<IResource>> Sounds::GetResources() { return {sounds.begin(), sounds.end()}; }

SFXEffect* Sounds::FindSound(int32_t id) {
  const Ref<IResource>* found = Dictionary().find(id);
  return found ? As<SFXEffect>(found->Get()) : nullptr;
}

AudioMixerSource* Sounds::FindTemplate(const std::string& mixer) {
  if (!sourcesByMixer_) {
    sourcesByMixer_.emplace();
    for (AudioMixerSource* source : sources) {
      // The first template of a mixer wins, and only those in the map get Init. The map is built
      // once, so later changes to the list have no effect.
      if (!source || sourcesByMixer_->contains(source->mixer)) continue;
      sourcesByMixer_->set(source->mixer, source);
      source->Init();
    }
  }
  if (Ref<AudioMixerSource>* found = sourcesByMixer_->find(mixer)) return *found;
  if (debug) engine::Log::Error("Source with mixer '" + mixer + "' - not found", this);
  if (Ref<AudioMixerSource>* found = sourcesByMixer_->find("none")) return *found;
  engine::Log::Error(ExtensionMethods::Color("Не назначен дефолтный микшер 'None'!!!", "magenta"), this);
  return nullptr;
}

engine::SoundSource* Sounds::Prepare(engine::Sound* clip, const std::string& mixer) {
  AudioMixerSource* pattern = FindTemplate(mixer);
  // Tested before TakeSource, so that no source leaves the pool for nothing.
  if (!pattern || !pattern->source) return nullptr;
  engine::SoundSource* source = TakeSource(clip->name);
  pattern->CopyTo(source);
  return source;
}

engine::SoundSource* Sounds::TakeSource(const std::string& name) {
  while (!dynamicSources_.empty()) {
    engine::SoundSource* source = dynamicSources_.front();
    dynamicSources_.pop_front();
    // The link reads none if the source was destroyed while idle.
    if (!source) continue;
    source->object->name = name;
    return source;
  }
  auto* source = engine::SceneObject::Create(name)->Add<engine::SoundSource>();
  // Else SetActive in StartSource could start it ahead of Play.
  source->playOnEnable = false;
  return source;
}

void Sounds::StartSource(engine::SoundSource* source, engine::Sound* clip, const engine::Vector3& position,
                         bool keep) {
  source->SetClip(clip);
  source->transform->SetPosition(position);
  source->object->SetActive(true);
  source->Play();
  // Must be there before the HeldSource is made, which reads the return count from it.
  auto* pooled = ExtensionMethods::GetOrAdd<PooledSource>(source->object);
  pooled->watch.Stop();  // of the sound that it has played until now
  // A kept source gets no watch, so nothing here returns it to the pool.
  if (!keep) Start(ReturnToPool(HeldSource(source)), &pooled->watch);
}

Routine Sounds::ReturnToPool(HeldSource source) {
  // In real time, as sounds play: the clicks of a paused game come back too.
  while (source.IsPlaying()) co_await RealSeconds(1);
  // Fetched before the count goes up, since `source` reads none afterwards. It is none here
  // already if the source was destroyed.
  engine::SoundSource* idle = source;
  if (!idle) co_return;
  idle->object->Get<PooledSource>()->returns++;
  idle->object->SetActive(false);
  // A caller may have put it under another object, whose end would take the idle source along.
  idle->transform->SetParent(transform);
  dynamicSources_.push_back(idle);
}

void Sounds::Check(engine::Faults& faults) {
  for (SFXEffect* sound : sounds) {
    if (sound && !engine::Resources::Load<engine::Sound>("Sounds/" + sound->path))
      faults.push_back("There is no sound \"Sounds/" + sound->path + "\"");
  }
}

namespace {

// Content names a sound by the path of its clip in the project's list.
std::optional<int32_t> FindSoundId(std::string_view path) {
  using engine::Resources;
  auto* all = Resources::Cast<Sounds>(
      engine::Client::Current().Of<Resources>().Find("System/Sounds", typeid(Sounds)));
  if (!all) return {};
  const auto found = std::ranges::find(all->sounds, path, [](SFXEffect* sound) { return sound->path; });
  return found == all->sounds.end() ? std::nullopt : std::optional((*found)->id);
}

// Registers the lookup while the program's statics are initialised; the variable exists only for
// that.
[[maybe_unused]] const bool soundsHaveNames = engine::NamedNumbers::Register("a sound", FindSoundId);

}  // namespace

void Sounds::Describe(engine::Type& type) {
  type.Field("debug", &Sounds::debug);
  type.Field("sources", &Sounds::sources);
  type.Field("sounds", &Sounds::sounds);
  type.Field("settings", &Sounds::settings);
  type.Field("master", &Sounds::master);
  type.Field("dataSoundBool", &Sounds::dataSoundBool);
  type.Field("dataSoundVolume", &Sounds::dataSoundVolume);
  type.Field("dataMusicVolume", &Sounds::dataMusicVolume);
  type.Rule<&Sounds::Check>();
}
ENGINE_TYPE(Sounds)

}  // namespace Morvik
