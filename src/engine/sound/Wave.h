#pragma once

#include <atomic>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace engine {

// The samples of a sound: 16 bits each, left and right in turn where there are two channels. One moment of
// all channels is a frame. Compressed sounds are decoded as they are heard; the thread that plays them reads
// only what is ready.
class Wave {
 public:
  // From the bytes of a WAV or Ogg Vorbis file; raises an exception whose text says what is wrong with it.
  static std::shared_ptr<Wave> Decode(std::string bytes);
  Wave(const std::vector<int16_t>& samples, int32_t channels, int32_t rate);
  // Takes over so many frames as they stand in memory.
  Wave(std::shared_ptr<int16_t[]> samples, int64_t length, int32_t channels, int32_t rate);
  ~Wave();

  static constexpr int64_t maxSamples = 64 << 20;  // 11 minutes of stereo at 48000 frames a second

  const int32_t channels;
  const int32_t rate;    // frames a second
  const int64_t length;  // in frames

  // Decodes what lies before this frame. False when it comes upon a fault: all behind that stays silent.
  bool Prepare(int64_t frame);
  int64_t Ready() const { return ready_.load(std::memory_order_acquire); }
  const int16_t* Samples() const { return samples_.get(); }

 private:
  struct Decoder;
  explicit Wave(std::unique_ptr<Decoder> decoder);

  std::shared_ptr<int16_t[]> samples_;
  std::atomic<int64_t> ready_ = 0;
  std::unique_ptr<Decoder> decoder_;  // none when all is decoded
};

}  // namespace engine
