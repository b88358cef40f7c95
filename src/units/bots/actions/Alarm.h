#pragma once

#include "units/bots/actions/AIActionBase.h"

namespace Morvik {

// Does nothing, and doesn't end by itself.
class Alarm : public AIActionBase {
 public:
  using AIActionBase::AIActionBase;

  AIAction ActionType() override { return AIAction::Alarm; }
  std::string ToString() override { return "{Action::Alarm}"; }
};

}  // namespace Morvik
