/*
 * Turns the sources that play into stereo samples. Once a frame Update() asks VoiceOf() how each
 * is heard, which also has its wave decoded ahead, and matches the results with the voices there
 * are. Mix(), called from the device's thread, adds the voices up and moves them on. Both hold the
 * mutex while they touch the voices and the volume. Until a rate is set Update() does nothing, so
 * there are no voices.
 */
#include "engine/sound/SoundOutput.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <cmath>

#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/scene/Client.h"
#include "engine/scene/Transform.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundListener.h"
#include "engine/sound/SoundSource.h"
#include "engine/sound/Wave.h"

namespace engine {

namespace {

constexpr float speedOfSound = 343;  // metres a second

}  // namespace

// Closing the device ends its callbacks, which must be over before the voices and the mutex that
// Mix() uses are destroyed.
SoundOutput::~SoundOutput() {
  if (!device_) return;
  SDL_CloseAudioDevice(device_);
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void SoundOutput::Open() {
  if (device_) return;
  SDL_AudioSpec wanted = {};
  wanted.freq = 48000;
  wanted.format = AUDIO_F32SYS;
  wanted.channels = 2;
  wanted.samples = 1024;
  wanted.userdata = this;
  wanted.callback = [](void* output, uint8_t* samples, int bytes) {
    static_cast<SoundOutput*>(output)->Mix(reinterpret_cast<float*>(samples), bytes / int{2 * sizeof(float)});
  };
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) {
    return Log::Warning(Text::Format("No sound can be heard: {0}", SDL_GetError()));
  }
  // Asked first, since opening a device where there is none makes the system's library print a page.
  if (SDL_GetNumAudioDevices(false) != 0) device_ = SDL_OpenAudioDevice(nullptr, false, &wanted, nullptr, 0);
  if (!device_) {
    const std::string reason =
        SDL_GetNumAudioDevices(false) == 0 ? "there is no sound device" : SDL_GetError();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return Log::Warning(Text::Format("No sound can be heard: {0}", reason));
  }
  // Opening allowed no changes to the wanted format, so SDL converts for the device and this rate
  // holds. It is set while the device is still paused.
  rate_ = wanted.freq;
  SDL_PauseAudioDevice(device_, false);
}

void SoundOutput::SetPaused(bool paused) {
  std::lock_guard lock(mutex_);
  paused_ = paused;
}

double SoundOutput::SecondsHeard(const SoundSource* source) const {
  std::lock_guard lock(mutex_);
  for (const Voice& voice : voices_) {
    if (voice.source == source && voice.play == source->plays_) return voice.position / voice.wave->rate;
  }
  return 0;
}

// Must run without the mutex held, since SecondsHeard() locks it. It also moves `heardFrom_` on,
// so it is to be called once a frame for each source.
SoundOutput::Voice SoundOutput::VoiceOf(SoundSource* source) const {
  Sound* clip = source->Clip();
  const std::shared_ptr<Wave>& wave = clip->Wave();
  const SoundListener* listener = SoundListener::Current();
  const SoundSource::Heard heard = source->HeardFrom(listener ? listener->transform : nullptr);

  double pitch = source->Speed();
  const float approach = source->heardFrom_ - heard.distance;
  // Positive when the source comes nearer. At 34.3 metres a second and full effect the pitch is
  // divided by 0.9, so it is about 1.11 times as high. A frame time of 0 gives no finite speed,
  // which fails the test below and leaves the pitch alone.
  const float speed = approach / Client::Current().clock.RealDelta();
  // Who is faster has jumped.
  if (source->heardFrom_ >= 0 && std::abs(speed) < speedOfSound / 2) {
    pitch /= Maths::Clamp(1 - heard.doppler * speed / speedOfSound, 0.5f, 2.0f);
  }
  source->heardFrom_ = heard.distance;

  // A second ahead: enough for the longest frame that nobody complains about.
  const double ahead = SecondsHeard(source) + std::max(pitch, 1.0);
  // After a failure the wave counts as ready to its end, so the error is logged once and not each
  // frame.
  if (!wave->Prepare(static_cast<int64_t>(ahead * wave->rate))) {
    Log::Error(Text::Format("{0}: the sound is broken, and its rest stays silent", clip->path));
  }
  return {.source = source,
          .play = source->plays_,
          .wave = wave,
          .left = heard.left,
          .right = heard.right,
          .toLeft = heard.left,
          .toRight = heard.right,
          .step = pitch * wave->rate / rate_,
          .loop = source->Loops()};
}

void SoundOutput::Update() {
  if (!rate_) return;
  std::vector<Voice> wanted;
  for (SoundSource* source : sources_) {
    if (source->IsPlaying() && !source->IsWaiting()) wanted.push_back(VoiceOf(source));
  }

  std::lock_guard lock(mutex_);
  for (Voice& voice : voices_) {
    auto now = std::find_if(wanted.begin(), wanted.end(), [&](const Voice& other) {
      return other.source == voice.source && other.play == voice.play;
    });
    // A known play only gets new targets: its position and present volumes belong to Mix(), which
    // glides on from there. What is left in `wanted` is new and starts at its full volume.
    if (now != wanted.end()) {
      voice.toLeft = now->toLeft;
      voice.toRight = now->toRight;
      voice.step = now->step;
      voice.loop = now->loop;
      wanted.erase(now);
      continue;
    }
    // What the player hears is a little behind: a sound that has ended by itself goes on to its last tone.
    voice.source = nullptr;
    voice.loop = false;
    // At a rate of 48000, fewer than 4800 frames may play out. With more left the sound was cut
    // off, and it glides to silence within the next mix.
    if (static_cast<double>(voice.wave->length) - voice.position < 0.1 * voice.wave->rate) continue;
    voice.ends = true;
    voice.toLeft = voice.toRight = 0;
  }
  // The device takes whole buffers, so a voice may be over before its source. It stays as long as that one
  // plays, or the sound would begin again. While nothing is heard the voices stand still, and end with their
  // sources.
  std::erase_if(voices_,
                [&](const Voice& voice) { return !voice.source && (volume_ == 0 || voice.IsOver()); });
  voices_.insert(voices_.end(), wanted.begin(), wanted.end());
}

void SoundOutput::Mix(float* samples, int32_t frames) {
  std::fill_n(samples, 2 * frames, 0.0f);
  std::lock_guard lock(mutex_);
  const float from = std::exchange(volume_, paused_ ? 0.0f : 1.0f);
  if (from == 0 && volume_ == 0) return;  // and the voices stand still
  for (Voice& voice : voices_) voice.Mix(samples, frames);
  for (int32_t i = 0; i < 2 * frames; i++) {
    const float part = static_cast<float>(i / 2 + 1) / static_cast<float>(frames);
    samples[i] = Maths::Clamp(samples[i], -1.0f, 1.0f) * Maths::Lerp(from, volume_, part);
  }
}

bool SoundOutput::Voice::IsOver() const {
  return ends ? left == 0 && right == 0 : !loop && position >= static_cast<double>(wave->length);
}

void SoundOutput::Voice::Mix(float* samples, int32_t frames) {
  constexpr float scale = 1.0f / 32768;
  const auto length = static_cast<double>(wave->length);
  const int64_t ready = wave->Ready();
  const int16_t* data = wave->Samples();
  const int32_t channels = wave->channels;
  const float glideLeft = (toLeft - left) / static_cast<float>(frames);
  const float glideRight = (toRight - right) / static_cast<float>(frames);
  for (int32_t i = 0; i < frames; i++, position += step) {
    if (position >= length) {
      if (!loop) break;
      // A remainder, since one step can be longer than a whole short wave: at length 100, position
      // 350 becomes 50.
      position = std::fmod(position, length);
    }
    const auto frame = static_cast<int64_t>(position);
    // Samples are interpolated between two frames: position 10.25 between values of 100 and 200
    // gives 125. Behind the last frame comes the first in a loop, else the last again.
    const int64_t next = frame + 1 < wave->length ? frame + 1 : loop ? 0 : frame;
    left += glideLeft;
    right += glideRight;
    // Not decoded yet: silent, but the position goes on, so that the sound stays in time.
    if (frame >= ready || next >= ready) continue;
    const auto part = static_cast<float>(position - static_cast<double>(frame));
    const auto sample = [&](int32_t channel) {
      const float from = data[frame * channels + channel];
      return (from + (data[next * channels + channel] - from) * part) * scale;
    };
    samples[2 * i] += sample(0) * left;
    samples[2 * i + 1] += sample(channels - 1) * right;
  }
  // Set exactly: the added glides are rounded and the break leaves them short, while IsOver()
  // compares with 0.
  left = toLeft;
  right = toRight;
}

}  // namespace engine
