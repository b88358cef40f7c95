/*
 * Plays a randomly drawn clip on its source and moves the volume over time. Play and Stop set the
 * starting volume and leave the rest to FadeTo, which runs Fade as a coroutine or, without a
 * coroutine service, jumps to the end. Both ways finish in Arrive.
 */
#include "media/music/MusicSetting.h"

#include "core/routines/ICoroutines.h"
#include "core/services/BehaviourBase.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/sound/SoundSource.h"
#include "media/sound/ISounds.h"

namespace Morvik {

void MusicSetting::Play(float time) {
  int32_t id = sounds.empty()
                   ? 0
                   : sounds[engine::Client::Current().random.Int(0, static_cast<int32_t>(sounds.size()))];
  ISounds* service = BehaviourBase::Sounds();
  engine::Sound* clip = service ? service->GetClip(id) : nullptr;
  if (!clip) return engine::Log::Error(engine::Text::Format("clip '{0}' was not found!", id));
  if (!source) return;
  source->SetClip(clip);
  // Silent before it starts, so that the clip is not heard at the volume left from before.
  source->SetVolume(0);
  source->Play();
  FadeTo(1, time);
}

void MusicSetting::Stop(float time) {
  if (!source) return;
  source->SetVolume(1);
  FadeTo(0, time);
}

void MusicSetting::FadeTo(float target, float time) {
  if (ICoroutines* runner = BehaviourBase::Coroutines()) {
    runner->StartStaticCoroutine(this, Fade(target, time));
  } else {
    Arrive(target);
  }
}

// Each step is a share of the time that is left, so the volume arrives after about two thirds of the time.
Routine MusicSetting::Fade(float target, float time) {
  float direction = target < source->Volume() ? -1 : 1;
  while (time > 0 && source) {
    float delta = engine::Client::Current().clock.Delta();
    // With 0.5 seconds and frames of 0.1, the steps are 0.2, 0.25 and 0.33, and the fourth, 0.5,
    // would pass 1. Arrive sets the exact value at the end.
    source->SetVolume(source->Volume() + delta / time * direction);
    time -= delta;
    co_await NextFrame();
  }
  // The source may have gone during the fade, and Arrive does not check for it.
  if (source) Arrive(target);
}

void MusicSetting::Arrive(float target) {
  source->SetVolume(target);
  if (target == 0) source->Stop();
}

void MusicSetting::Describe(engine::Type& type) {
  type.Field("placement", &MusicSetting::placement);
  type.Field("sounds", &MusicSetting::sounds);
  type.Field("source", &MusicSetting::source);
}
ENGINE_TYPE(MusicSetting)

}  // namespace Morvik
