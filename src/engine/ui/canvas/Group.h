#pragma once

#include "engine/ui/layout/Element.h"

namespace engine {

// Fades all that stands on its object and below, and says whether it can be touched.
class Group : public Element {
 public:
  float alpha = 1;
  bool blocksPointer = true;

  // For so many seconds of game time, the pointer meets what lies behind: a press that comes so soon is still
  // meant for what was there before. 0 ends that at once.
  void LetThrough(float seconds);
  bool BlocksPointer() const;

  static void Describe(engine::Type& type);

 private:
  float letsThroughUntil_ = 0;
};

}  // namespace engine
