#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/content/Asset.h"

namespace engine {

class Wave;

// Something to be heard, from a .wav or .ogg file. A SoundSource plays it.
class Sound : public Asset {
 public:
  explicit Sound(std::shared_ptr<engine::Wave> wave);

  // In seconds, at its usual pitch.
  double Length() const;
  const std::shared_ptr<engine::Wave>& Wave() const { return wave_; }

  // Raises an exception for a file that is missing, broken or too large.
  static Sound* Read(const std::string& file);
  // From samples; those of two channels stand in turn.
  static Sound* Create(const std::vector<int16_t>& samples, int32_t channels = 1, int32_t rate = 48000);

 private:
  std::shared_ptr<engine::Wave> wave_;
};

}  // namespace engine
