/*
 * Follows a play by the clock, whether or not anybody hears it. A source remembers a position and
 * the time at which it was true; Settle() moves both to the present when someone asks, or before
 * pitch or loop change. SoundOutput learns from IsPlaying() what to play and from HeardFrom() how
 * loud it is in each ear.
 */
#include "engine/sound/SoundSource.h"

#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundOutput.h"

namespace engine {

namespace {

// Frame times don't add up exactly: a clip of 0.1 s ends with the fifth frame of 0.02 s.
constexpr double tolerance = 1e-6;

}  // namespace

void SoundSource::SetClip(Sound* clip) {
  if (clip == clip_.Get()) return;
  Stop();
  clip_ = clip;
}

float SoundSource::Volume() const { return Maths::Clamp01(volume_); }

// Settled first, because the past ran at the old pitch: 2 seconds in at pitch 1, a change to 2
// leaves the position at 2, not 4.
void SoundSource::SetPitch(float pitch) {
  Settle();
  pitch_ = pitch;
}

void SoundSource::SetLoop(bool loop) {
  Settle();
  loop_ = loop;
}

void SoundSource::PlayDelayed(float seconds) {
  if (!IsOn() || !clip_) return;
  playing_ = true;
  // Makes the output take this for another play, even of the same clip: the old voice ends and a
  // new one begins.
  plays_++;
  position_ = 0;
  // A time ahead makes Settle() return early, so the position stays 0 until the delay is over.
  settled_ = Client::Current().clock.RealNowExact() + std::max(seconds, 0.0f);
  heardFrom_ = -1;
}

void SoundSource::Stop() { playing_ = false; }

bool SoundSource::IsPlaying() {
  Settle();
  return playing_;
}

bool SoundSource::IsWaiting() const { return playing_ && settled_ > Client::Current().clock.RealNowExact(); }

double SoundSource::Speed() const { return std::max(0.0f, std::min(pitch_, 1000.0f)); }

void SoundSource::Settle() {
  const double now = Client::Current().clock.RealNowExact();
  if (!playing_ || now <= settled_) return;
  position_ += (now - settled_) * Speed();
  settled_ = now;
  const double length = clip_->Length();
  if (position_ < length - tolerance) return;
  if (loop_) {
    // A long gap can span several rounds: 4.5 seconds into a clip of 2 leave 0.5.
    position_ = std::fmod(position_, length);
  } else {
    playing_ = false;
  }
}

SoundSource::Heard SoundSource::HeardFrom(const Transform* listener) const {
  float volume = Volume();
  if (group) volume *= std::pow(10.0f, group->Decibels() / 20);
  if (!listener) return {volume, volume, 0, 0};

  const Vector3 way = listener->DirectionToLocal(transform->Position() - listener->Position());
  const float distance = way.Length();
  const float part = maxDistance > 0 ? distance / maxDistance : 1;
  const auto value = [&](const Curve& curve, float setting) {
    return curve.Keys().empty() ? setting : curve.At(part);
  };

  // Ten metres away leaves 0.1. Within one metre it gets no louder, and the inner max keeps the
  // range in order when `maxDistance` is below 1.
  float near = 1 / Maths::Clamp(distance, 1.0f, std::max(maxDistance, 1.0f));
  if (rollOff == RollOff::Linear) near = Maths::Clamp01(1 - part);
  if (rollOff == RollOff::Custom) near = Maths::Clamp01(value(rollOffCurve, near));
  // -1 is left, 1 is right. The wider it is spread the less it has a side, and beyond 180 degrees the other.
  float side = distance > 0 ? way.x / distance : 0;
  // Half the spread is the angle: 180 gives a cosine of 0 and so no side, 360 gives -1 and swaps
  // left and right.
  side *= std::cos(Maths::Clamp(value(spreadCurve, spread), 0.0f, 360.0f) / 2 * Maths::degreesToRadians);

  const float blend = Maths::Clamp01(value(spatialBlendCurve, spatialBlend));
  // Wholly on the right `side` is 1: the right ear gets all of `near`, the left one nothing.
  // Straight ahead both get all of it. The blend goes from 1, alike everywhere, to that value.
  const auto ear = [&](float side) {
    return volume * Maths::Lerp(1.0f, near * std::min(1.0f, 1 + side), blend);
  };
  return {ear(-side), ear(side), distance, blend * dopplerLevel};
}

void SoundSource::WhenEnabled() {
  Client::Current().Of<SoundOutput>().Add(this);
  if (playOnEnable) Play();
}

// The output holds plain pointers, so a source has to leave it here.
void SoundSource::WhenDisabled() {
  Client::Current().Of<SoundOutput>().Remove(this);
  Stop();
}

void SoundSource::Describe(engine::Type& type) {
  type.Field("clip", &SoundSource::clip_);
  type.Field("volume", &SoundSource::volume_);
  type.Field("pitch", &SoundSource::pitch_);
  type.Field("loop", &SoundSource::loop_);
  type.Field("group", &SoundSource::group);
  type.Field("playOnEnable", &SoundSource::playOnEnable);
  type.Field("spatialBlend", &SoundSource::spatialBlend);
  type.Field("rollOff", &SoundSource::rollOff);
  type.Field("maxDistance", &SoundSource::maxDistance);
  type.Field("spread", &SoundSource::spread);
  type.Field("dopplerLevel", &SoundSource::dopplerLevel);
  type.Field("rollOffCurve", &SoundSource::rollOffCurve);
  type.Field("spreadCurve", &SoundSource::spreadCurve);
  type.Field("spatialBlendCurve", &SoundSource::spatialBlendCurve);
  type.Field("reverbCurve", &SoundSource::reverbCurve);
  type.Method("Play", &SoundSource::Play);
  type.Method("Stop", &SoundSource::Stop);
}
ENGINE_TYPE(SoundSource)

}  // namespace engine
