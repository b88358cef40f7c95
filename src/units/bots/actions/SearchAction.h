#pragma once

#include "units/bots/actions/AIActionBase.h"

namespace Morvik {

// After a time, lets the brain look for something to do until it has found it.
class SearchAction : public AIActionBase {
 public:
  SearchAction(float time, IAI* owner, bool enemy) : AIActionBase(owner), time_(time), enemy_(enemy) {}

  AIAction ActionType() override { return AIAction::Search; }
  void Process() override;
  std::string ToString() override;

 private:
  float time_;
  bool enemy_;
};

}  // namespace Morvik
