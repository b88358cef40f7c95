#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik {

// A hand whose fingertip is at its origin. Near the lower edge of the screen it points down from above.
class PointingHand : public BehaviourBase {
 public:
  float leastRoom = 140;  // that it needs below its fingertip

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;
};

}  // namespace Morvik
