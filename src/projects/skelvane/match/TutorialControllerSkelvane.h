#pragma once

#include "economy/tutorials/TutorialController.h"

namespace Morvik {

// The hunt's tutorial. Its last step repairs the remaining generators, so that the player gets to the gates.
class TutorialControllerSkelvane : public TutorialController {
 public:
  void Reaction(Message message, const Params& parameters) override;

 protected:
  void SetCurrentStep(ReferenceTutorialStep* step) override;
};

}  // namespace Morvik
