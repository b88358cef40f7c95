#pragma once

#include "economy/tutorials/TutorialController.h"

namespace Morvik {

// The hunt's tutorial. Its last step repairs the remaining generators, so that the player gets to the gates.
// It keeps out of a match with friends: theirs would go on with the hunter and the broken generators.
class TutorialControllerSkelvane : public TutorialController {
 public:
  bool IsComplete() override { return isWithFriends_ || TutorialController::IsComplete(); }
  void Reaction(Message message, const Params& parameters) override;

 protected:
  void SetCurrentStep(ReferenceTutorialStep* step) override;

 private:
  bool isWithFriends_ = false;  // until he is back in the camp
};

}  // namespace Morvik
