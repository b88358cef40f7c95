/*
 * Plays the event behind a sound getter and keeps the sources of the last play, so that they can
 * be faded out when the component goes. Start, enabling and a loaded profile all lead to Play(),
 * the first two through Begin(), which may also start the sweep of one parameter. hasPlayed_ ties
 * Stop() to an earlier Play().
 */
#include "media/sound/players/SoundEventPlayer.h"

#include "core/messages/Message.h"
#include "core/routines/ICoroutines.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "media/sound/ISounds.h"

namespace Morvik {

void SoundEventPlayer::Play() {
  if (!soundGetter || !Sounds()) return;
  sources_ = soundGetter->Play(object, {transform->Position(), transform});
  hasPlayed_ = true;
}

void SoundEventPlayer::Stop() {
  // Before its first play the getter has no container of its own, and would stop the event that all others
  // share. After a stop, an event of its own is gone.
  if (std::exchange(hasPlayed_, false)) soundGetter->Stop();
}

void SoundEventPlayer::UpdateParameter(const Params& parameters) {
  Params all{transform};
  all.Append(parameters);
  if (soundGetter) soundGetter->UpdateParameter(object, all);
}

void SoundEventPlayer::Reaction(Message message, const Params&) {
  // Goes past Begin(), so a loaded profile alone starts no sweep.
  if (message == Message::ProfileLoaded) Play();
}

void SoundEventPlayer::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  if (playOnStart) Begin();
}

void SoundEventPlayer::WhenEnabled() {
  if (playOnEnable) Begin();
}

void SoundEventPlayer::WhenDisabled() { Stop(); }

void SoundEventPlayer::WhenDestroyed() {
  // FadeOut() is static and takes its list by value, so it needs no member of the player that is
  // going away.
  if (!sources_.empty() && Coroutines()) Coroutines()->StartStaticCoroutine(this, FadeOut(sources_));
}

void SoundEventPlayer::Begin() {
  Play();
  // Start and enabling can both lead here; a running sweep is kept, not doubled.
  if (!debugParameter.empty() && !sweep_.IsRunning()) Start(Sweep(), &sweep_);
}

// Moves one unit per second: with values from 2 to 4 the first step jumps from 0 to 2 and rests,
// then the climb to 4 takes about two seconds. The bound itself is sent before each rest.
Routine SoundEventPlayer::Sweep() {
  for (;;) {
    sweepValue_ += engine::Client::Current().clock.Delta() * sweepDirection_;
    float pause = 0;
    if (sweepValue_ > debugValues.max) {
      sweepValue_ = debugValues.max;
      sweepDirection_ = -1;
      pause = debugFreeze.max;
    } else if (sweepValue_ < debugValues.min) {
      sweepValue_ = debugValues.min;
      sweepDirection_ = 1;
      pause = debugFreeze.min;
    }
    UpdateParameter({debugParameter, sweepValue_});
    if (pause > 0) co_await Seconds(pause);
    co_await NextFrame();
  }
}

Routine SoundEventPlayer::FadeOut(HeldSources sources) {
  constexpr float time = 0.5f;
  std::vector<float> volumes;
  // Null entries get a 0, which keeps both lists in step by index. The fade scales these first
  // volumes: 0.8 becomes 0.4 when 0.25 of the 0.5 seconds are left.
  for (engine::SoundSource* source : sources) volumes.push_back(source ? source->Volume() : 0);
  for (float left = time; left > 0;) {
    left -= engine::Client::Current().clock.Delta();
    for (size_t i = 0; i < sources.size(); i++) {
      if (sources[i]) sources[i]->SetVolume(volumes[i] * left / time);
    }
    co_await NextFrame();
  }
  for (engine::SoundSource* source : sources) {
    if (source) engine::Scenes::Destroy(source->object);
  }
}

void SoundEventPlayer::Describe(engine::Type& type) {
  type.Field("soundGetter", &SoundEventPlayer::soundGetter);
  type.Field("playOnStart", &SoundEventPlayer::playOnStart);
  type.Field("playOnEnable", &SoundEventPlayer::playOnEnable);
  type.Field("debugParameter", &SoundEventPlayer::debugParameter);
  type.Field("debugValues", &SoundEventPlayer::debugValues);
  type.Field("debugFreeze", &SoundEventPlayer::debugFreeze);
  type.Method("Play", &SoundEventPlayer::Play);
  type.Method("Stop", &SoundEventPlayer::Stop);
}
ENGINE_TYPE(SoundEventPlayer)

}  // namespace Morvik
