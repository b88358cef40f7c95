#pragma once

#include "core/adapters/EventTypes.h"
#include "core/services/BehaviourBase.h"

namespace Morvik {

// Lets content call something when an object starts and when it ends.
class SimpleEventsMono : public BehaviourBase {
 public:
  OnVoidEvent onStart;
  OnVoidEvent onDestroy;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override { onStart(); }
  void WhenDestroyed() override { onDestroy(); }
};

}  // namespace Morvik
