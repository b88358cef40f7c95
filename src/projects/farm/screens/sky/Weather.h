#pragma once

#include <string>

namespace Morvik {

class Clamper;
class DataTimeBonus;
enum class SettingName : int32_t;

// What the windows of sun and rain have in common.
class Weather {
 public:
  // How many times as fast all tweens run while the sun shines.
  static constexpr float hurry = 3;

  static Clamper* Stat(DataTimeBonus* bonus, SettingName stat);
  // One more sun or rain, and one more change of the weather, in the statistics.
  static void Count(const std::string& resourceId);
};

}  // namespace Morvik
