#pragma once

#include <string>

#include "engine/objects/Object.h"

namespace Morvik::KRV {

// A hint for a fight of the first run.
class SimpleTutor : public engine::Object {
 public:
  std::string text = "tutorial.0.text";  // a text key
  std::string icon = "tutorial.0.icon";  // the path of a sprite

  const std::string& Text() const { return text; }
  const std::string& Icon() const { return icon; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik::KRV
