#pragma once

#include "engine/ui/layout/Element.h"

namespace engine {

// Fades all that stands on its object and below, and says whether it can be touched.
class Group : public Element {
 public:
  float alpha = 1;
  bool blocksPointer = true;

  static void Describe(engine::Type& type);
};

}  // namespace engine
