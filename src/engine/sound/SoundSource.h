#pragma once

#include <cstdint>

#include "engine/maths/Curve.h"
#include "engine/objects/Enum.h"
#include "engine/objects/Ref.h"
#include "engine/scene/Component.h"

namespace engine {

class MixerGroup;
class Sound;

// How a sound in the world grows quieter with its distance from the listener.
ENGINE_ENUM(RollOff, int32_t, Logarithmic, Linear, Custom)

// Plays a sound, in real time whatever the game's time scale. What it plays begins, goes on and ends in the
// same way when nobody hears it. It falls silent when it is switched off.
class SoundSource : public Component {
 public:
  Ref<MixerGroup> group;     // none: nothing but its own volume counts
  bool playOnEnable = true;  // begins each time it is switched on

  // 0: heard alike everywhere; 1: heard from its place in the world.
  float spatialBlend = 0;
  RollOff rollOff = RollOff::Logarithmic;
  float maxDistance = 500;  // metres; beyond it a sound gets no quieter, or with a linear roll-off is silent
  float spread = 0;         // degrees around the listener over which it is heard; 180 comes from everywhere
  float dopplerLevel = 1;   // how much its pitch rises as it comes nearer; 0 for not at all

  // Over the distance in parts of `maxDistance`. Each with keys counts in place of the setting above it is
  // named after; the last one is kept for those who copy settings from source to source.
  Curve rollOffCurve;
  Curve spreadCurve;
  Curve spatialBlendCurve;
  Curve reverbCurve;

  Sound* Clip() const { return clip_; }
  void SetClip(Sound* clip);  // stops another one
  float Volume() const;
  void SetVolume(float volume) { volume_ = volume; }  // clamped to 0..1
  // How many times faster than it was recorded. At 0 or below it stands still.
  float Pitch() const { return pitch_; }
  void SetPitch(float pitch);
  bool Loops() const { return loop_; }
  void SetLoop(bool loop);

  // From the beginning, also when it is playing already. Nothing while it is off or has no clip.
  void Play() { PlayDelayed(0); }
  void PlayDelayed(float seconds);
  void Stop();
  // Also while a delayed play waits for its time.
  bool IsPlaying();
  bool IsWaiting() const;

  // How it arrives at a listener's place.
  struct Heard {
    float left, right;  // volumes with that of its group; at 1 it is as loud as recorded
    float distance;     // metres
    float doppler;      // how much of the Doppler effect there is
  };
  Heard HeardFrom(const Transform* listener) const;

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  friend class SoundOutput;

  // Brings `position_` up to the present. To be called before anything changes on which it depends.
  void Settle();
  double Speed() const;  // its pitch, within bounds that positions can follow

  Ref<Sound> clip_;
  float volume_ = 1;
  float pitch_ = 1;
  bool loop_ = false;
  bool playing_ = false;
  int32_t plays_ = 0;     // tells one play from the next
  double position_ = 0;   // seconds into the clip at the time `settled_`
  double settled_ = 0;    // lies ahead while a delayed play waits
  float heardFrom_ = -1;  // its last distance from the listener; -1 when nobody has heard this play yet
};

}  // namespace engine
