#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"

namespace Morvik {

class SimpleHPSystem;

// Takes the parts of a door or a barricade away for good when its hit points have run out.
class SimpleCrashSystem : public BehaviourBase {
 public:
  Ref<SimpleHPSystem> hpSystem;
  std::vector<Ref<engine::Transform>> objectsToDisable;
  bool isWooden = false;  // for the hunter's abilities and the daily tasks

  std::vector<Ref<engine::Transform>>& ObjectsToDisable() { return objectsToDisable; }
  bool IsWooden() const { return isWooden; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void Crash();
};

}  // namespace Morvik
