#pragma once

#include "data/statistics/StatisticParameter.h"
#include "engine/objects/Params.h"

namespace Morvik {

// The payload of StatisticUpdate.
struct StatisticChange {
  StatisticParameter parameter;
  float value;
  bool isAdded = true;  // or else it replaces the value so far

  Params Payload() const { return {parameter, value, isAdded}; }
  static StatisticChange Read(const Params& payload) {
    return {payload.Get<StatisticParameter>(), payload.Get<float>(), payload.Get<bool>()};
  }
};

}  // namespace Morvik
