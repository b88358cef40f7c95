#pragma once

#include "units/bots/actions/AIActionBase.h"

namespace Morvik {

class IUnitController;

// Goes after a unit until it is within a metre, the unit is gone or the time is over. A negative time is
// never over.
class FollowPController : public AIActionBase {
 public:
  FollowPController(IUnitController* target, IAI* owner, float time);

  AIAction ActionType() override { return AIAction::Follow; }
  void Process() override;
  std::string ToString() override;

 private:
  Link<IUnitController> target_;
  float time_;
};

}  // namespace Morvik
