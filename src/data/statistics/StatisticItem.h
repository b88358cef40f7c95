#pragma once

#include <string>

#include "data/statistics/StatisticParameter.h"
#include "engine/objects/Object.h"

namespace Morvik {

// One row of a match's result.
class StatisticItem : public engine::Object {
 public:
  std::string name = "Item 0";
  StatisticParameter parameter = StatisticParameter::None;
  float value = 0;

  StatisticItem() = default;
  StatisticItem(StatisticParameter parameter, float value)
      : name(engine::ToText(parameter)), parameter(parameter), value(value) {}

  StatisticParameter Parameter() const { return parameter; }
  // As it is shown: accuracy, which is set as a share, in per cent.
  float Value() const { return parameter == StatisticParameter::Accuracy ? value * 100 : value; }
  void SetValue(float number) { value = number; }
  std::string Postfix() const {
    return parameter == StatisticParameter::Accuracy  ? "%"
           : parameter == StatisticParameter::Credits ? "$"
                                                      : "";
  }
};

}  // namespace Morvik
