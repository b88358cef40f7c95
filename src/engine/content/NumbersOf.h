#pragma once

#include <span>
#include <string_view>

#include "engine/objects/Value.h"

namespace engine {

// The numbers that a vector, colour or the like consists of, by name; none for other forms.
inline std::span<const std::string_view> NumbersOf(ValueForm form) {
  static constexpr std::string_view vector[] = {"x", "y", "z", "w"};
  static constexpr std::string_view color[] = {"r", "g", "b", "a"};
  static constexpr std::string_view rect[] = {"x", "y", "width", "height"};
  switch (form) {
    case ValueForm::Vector2:
      return std::span(vector, 2);
    case ValueForm::Vector3:
      return std::span(vector, 3);
    case ValueForm::Vector4:
    case ValueForm::Quaternion:
      return vector;
    case ValueForm::Color:
      return color;
    case ValueForm::Rect:
      return rect;
    default:
      return {};
  }
}

}  // namespace engine
