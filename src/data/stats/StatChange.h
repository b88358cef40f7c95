#pragma once

#include "data/stats/SettingName.h"
#include "engine/objects/Params.h"

namespace Morvik {

// The payload of ParameterChanged: a stat of the player's unit, for the HUD.
struct StatChange {
  SettingName stat;
  float current;
  float limit;  // the most hit points; for the magazine, the ammunition in reserve

  Params Payload() const { return {stat, current, limit}; }
  static StatChange Read(const Params& payload) {
    return {payload.Get<SettingName>(), payload.Get<float>(), payload.Get<float>(1)};
  }
};

}  // namespace Morvik
