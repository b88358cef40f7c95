#pragma once

#include "ui/pages/UIBase.h"

namespace Morvik {

// Its object appears when the main tutorial has reached a step. It must be created after the profile has
// loaded to follow the later steps.
class TutorialChecker : public UIBase {
 public:
  int64_t tutorialStepEnable = 0;

  void UpdateState();

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenEnabled() override { UpdateState(); }
  void WhenDestroyed() override;
};

}  // namespace Morvik
