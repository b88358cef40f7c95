#pragma once

#include <cstdint>
#include <string>

#include "core/services/IStatic.h"
#include "engine/maths/Color.h"

namespace Morvik {

// Colours by their names, "positive" or "group.name" in any case.
class IColorScheme : public virtual IStatic {
 public:
  virtual engine::Color GetColor(const std::string& id, const engine::Color& defaultColor) = 0;
  virtual engine::Color Positive() = 0;
  virtual engine::Color Negative() = 0;
  virtual engine::Color Neutral() = 0;
  // The number of the set of colours that a page has chosen; -1 before any has.
  virtual int64_t Scheme() = 0;
  virtual void SetScheme(int64_t scheme) = 0;
};

}  // namespace Morvik
