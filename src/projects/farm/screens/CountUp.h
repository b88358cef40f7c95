#pragma once

#include <string>

namespace engine {
class TextGraphic;
}

namespace Morvik {

// A number of the farm that rises on a label.
class CountUp {
 public:
  double Value() const { return value_; }
  // Says whether the label reads otherwise than before.
  bool Set(engine::TextGraphic* label, double value, const char* suffix = "");

 private:
  double value_ = 0;
  std::string text_;  // shown last, also at the showing before
};

}  // namespace Morvik
