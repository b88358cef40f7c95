#pragma once

#include <cstdint>
#include <memory>
#include <mutex>
#include <vector>

namespace engine {

class SoundSource;
class Wave;

// Makes the sounds of a client heard: Client::Current().Of<SoundOutput>(). Until it is opened they play in
// silence.
class SoundOutput {
 public:
  SoundOutput() = default;
  ~SoundOutput();
  SoundOutput(const SoundOutput&) = delete;

  // Plays aloud from now on. Where there is no device it says so in the log, and everything goes on.
  void Open();
  // Prepares sound for Mix() in place of a device, at this many frames a second.
  void OpenSilently(int32_t rate) { rate_ = rate; }
  // While the application is in the background. The sound fades, since a device that stops in the middle of a
  // wave clicks.
  void SetPaused(bool paused);

  // The next frames of what is heard, each with a sample for the left and one for the right ear. The device
  // calls it from a thread of its own.
  void Mix(float* samples, int32_t frames);

  // Brings what is heard in line with the sources. Each frame does it.
  void Update();

  // Sources are in it while they are switched on.
  void Add(SoundSource* source) { sources_.push_back(source); }
  void Remove(SoundSource* source) { std::erase(sources_, source); }

 private:
  // One sound that is heard.
  struct Voice {
    const SoundSource* source;  // who started it, and with which play: only to tell voices apart
    int32_t play;
    std::shared_ptr<Wave> wave;
    double position = 0;  // in frames of the wave
    float left, right;    // volumes
    // Towards which these glide.
    float toLeft, toRight;
    double step;  // frames of the wave for each frame that is heard
    bool loop;
    bool ends = false;  // once it is silent

    bool IsOver() const;
    void Mix(float* samples, int32_t frames);
  };
  Voice VoiceOf(SoundSource* source) const;
  // How far its voice has come. The source itself goes by the clock, also while this is paused.
  double SecondsHeard(const SoundSource* source) const;

  std::vector<SoundSource*> sources_;
  int32_t rate_ = 0;  // 0 while nobody hears anything
  uint32_t device_ = 0;
  mutable std::mutex mutex_;  // for all that follows
  std::vector<Voice> voices_;
  bool paused_ = false;
  float volume_ = 1;  // at the end of the last mix
};

}  // namespace engine
