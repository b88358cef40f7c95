#pragma once

#include <string>

#include "engine/maths/Color.h"
#include "engine/objects/Object.h"

namespace Morvik {

// A colour with a name, outside of the colour scheme.
class UIColor : public engine::Object {
 public:
  std::string id;
  engine::Color color = engine::Color::White();

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
