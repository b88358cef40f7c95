#pragma once

#include "units/bots/actions/AIActionBase.h"

namespace Morvik {

class IInteractive;

// Uses an object until that is over, or the time is.
class UseAction : public AIActionBase {
 public:
  UseAction(float time, IAI* owner, IInteractive* interactive);

  AIAction ActionType() override { return AIAction::Use; }
  void Process() override;
  std::string ToString() override;

 private:
  float time_;
  Link<IInteractive> interactive_;
};

}  // namespace Morvik
