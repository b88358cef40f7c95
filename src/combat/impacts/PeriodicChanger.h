#pragma once

#include <cstdint>
#include <string>

#include "combat/impacts/Impact.h"
#include "engine/scene/Routine.h"

namespace Morvik {

class Settings;

// Changes stats `count` times, `timer` seconds apart, the first time at once.
class PeriodicChanger final : public Impact {
 public:
  static constexpr int32_t endless = -1;

  explicit PeriodicChanger(Settings* delta, float timer = 1, int32_t count = 3);

  void Begin(const Params& parameters) override;
  std::string ToString() override;

 private:
  engine::Routine Repeat();

  float timer_;
  int32_t count_;
};

}  // namespace Morvik
