#pragma once

#include <string>
#include <vector>

#include "engine/maths/Vector3.h"
#include "media/effects/EffectTarget.h"
#include "media/sound/RecentPicks.h"

namespace Morvik {

class ISounds;

// What is heard on one occasion, and how often.
class SoundPositioner : public engine::Object {
 public:
  std::string name;
  int32_t uniqueRandomElementsCount = 1;  // so many picks in a row differ
  std::vector<int32_t> randomSounds;
  EffectTarget target = EffectTarget::None;
  float delay = 0;       // seconds before it plays
  float offset = 0.25f;  // seconds that must lie between two plays
  float probability = 1;

  void Play(ISounds* sounds, const engine::Vector3& position);

  static void Describe(engine::Type& type);

 private:
  void Check(std::vector<std::string>& faults) {
    picks_.Check(randomSounds, uniqueRandomElementsCount, faults);
  }

  double lastPlay_ = 0;
  RecentPicks<int32_t> picks_;
};

}  // namespace Morvik
