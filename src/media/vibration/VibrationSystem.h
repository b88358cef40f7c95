#pragma once

#include <string>
#include <vector>

#include "core/services/StaticBehaviour.h"
#include "media/vibration/IVibrationSystem.h"
#include "media/vibration/VibroPattern.h"

namespace Morvik {

class DataBool;

// Only Android has a vibrator. Until the profile has loaded, vibration is on.
class VibrationSystem : public StaticBehaviour, public virtual IVibrationSystem {
 public:
  std::string dataBoolId = "bools.settings.vibration";

  Morvik::StaticType StaticType() override { return StaticType::VibrationSystem; }
  void Reaction(Message message, const Params& parameters) override;

  // At least 30 ms.
  void Vibrate(int64_t milliseconds) override;
  // Timed in game time. Without any: one pulse of 100 ms.
  void Vibrate(const std::vector<VibroPattern>& patterns) override;
  // Pauses and pulses in turn, timed by the device; again and again from the place `repeat`, unless that is
  // -1.
  void Vibrate(std::vector<int64_t> pattern, int32_t repeat);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  bool MayVibrate() const;
  Routine PlayPattern(std::vector<VibroPattern> steps);

  Link<DataBool> option_;
  Routine pattern_;
};

}  // namespace Morvik
