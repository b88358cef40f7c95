#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik {

// Keeps one of two objects active: one for a screen that lies, the other for an upright one.
class LyingEnabler : public BehaviourBase {
 public:
  Ref<engine::SceneObject> lying;
  Ref<engine::SceneObject> upright;

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  void Choose();
};

}  // namespace Morvik
