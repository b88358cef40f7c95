#pragma once

#include "units/bots/actions/AIActionBase.h"

namespace Morvik {

// Does nothing for so many seconds.
class RestAction : public AIActionBase {
 public:
  RestAction(float time, IAI* owner) : AIActionBase(owner), time_(time) {}

  AIAction ActionType() override { return AIAction::Rest; }
  void Process() override;
  std::string ToString() override { return "{Action::Rest}"; }

 private:
  float time_;
};

}  // namespace Morvik
