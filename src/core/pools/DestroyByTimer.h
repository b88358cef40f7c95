#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik {

// Destroys its object some time after its start, also when that is switched off by then.
class DestroyByTimer : public BehaviourBase {
 public:
  float timer = 1.5f;  // seconds of game time

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
