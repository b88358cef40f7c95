#pragma once

#include "units/bots/actions/AIActionBase.h"

namespace Morvik {

// Does nothing, and doesn't end by itself.
class Attack : public AIActionBase {
 public:
  using AIActionBase::AIActionBase;

  AIAction ActionType() override { return AIAction::Attack; }
  std::string ToString() override { return "{Action::Attack}"; }
};

}  // namespace Morvik
