#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik {

// Turns the sails of a mill. What they do to the hero follows from their tag.
class MillHero : public BehaviourBase {
 public:
  float speed = 70;  // degrees a second

  static void Describe(engine::Type& type);

 protected:
  void EachStep() override;
};

}  // namespace Morvik
