#pragma once

#include <string>

#include "engine/maths/Color.h"
#include "engine/objects/Object.h"

namespace Morvik {

// The two colours of a list item of one kind.
class ColorSet : public engine::Object {
 public:
  std::string type;
  engine::Color gradient = engine::Color::Clear();
  engine::Color back = engine::Color::Clear();

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
