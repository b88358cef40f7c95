#pragma once

#include "engine/TextGraphic.h"

namespace engine {

// A plain text of the UI.
class Label : public TextGraphic {
 public:
  static void Describe(engine::Type& type);
};

}  // namespace engine
