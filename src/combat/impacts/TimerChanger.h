#pragma once

#include <string>

#include "combat/impacts/Impact.h"
#include "engine/scene/Routine.h"

namespace Morvik {

class Settings;

// Changes stats for `timer` seconds. Then all stats of the target are as they were before, whatever else has
// happened to them meanwhile.
class TimerChanger final : public Impact {
 public:
  explicit TimerChanger(Settings* delta, float timer = 1);

  void SetTarget(Settings* target) override;
  void Begin(const Params& parameters) override;
  std::string ToString() override;

 private:
  engine::Routine ApplyForAWhile();

  float timer_;
  Ref<Settings> baseSettings_;
};

}  // namespace Morvik
