#pragma once

#include <string>

#include "data/statistics/StatisticParameter.h"

namespace engine {
class Type;
}

namespace Morvik {

// What one whole unit of a statistic earns.
class AwardParameter {
 public:
  // For authors.
  std::string name;
  StatisticParameter parameterType = StatisticParameter::None;
  int32_t experience = 0;
  int32_t credits = 0;

  AwardParameter() = default;
  AwardParameter(int32_t experience, int32_t credits, StatisticParameter parameterType)
      : parameterType(parameterType), experience(experience), credits(credits) {}

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
