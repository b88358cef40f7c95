#pragma once

#include <cstdint>

#include "core/services/IStatic.h"

namespace Morvik {

class DataBonusSummary;
enum class SettingName : int32_t;

// Knows what a game's bonuses add up to.
class ISummaryInfo : public virtual IStatic {
 public:
  // None for a stat without one.
  virtual DataBonusSummary* GetSummary(SettingName setting) = 0;
};

}  // namespace Morvik
