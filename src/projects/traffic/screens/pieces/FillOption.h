#pragma once

#include "data/stats/SettingName.h"
#include "engine/maths/Color.h"
#include "engine/objects/Object.h"

namespace Morvik {

// How a stat is drawn from a value on: its colour, and how many cells are filled, in halves.
class FillOption : public engine::Object {
 public:
  SettingName paramName = SettingName::Speed;
  float value = 0;
  float percentFill = 0;
  engine::Color colorFill = engine::Color::White();

  SettingName ParamName() const { return paramName; }
  float Value() const { return value; }
  float PercentFill() const { return percentFill; }
  const engine::Color& ColorFill() const { return colorFill; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
