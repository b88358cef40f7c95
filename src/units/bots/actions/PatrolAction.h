#pragma once

#include "units/bots/actions/AIActionBase.h"

namespace Morvik {

class Way;

// Plans one pass along a way: a walk to each point, perhaps with a rest there, and then the next patrol as
// the way's mode asks. It ends as it begins.
class PatrolAction : public AIActionBase {
 public:
  PatrolAction(Way* way, IAI* owner, int32_t startIndex, bool reverse);

  AIAction ActionType() override { return AIAction::Patrol; }
  void Begin() override;
  std::string ToString() override;

 private:
  Link<Way> way_;
  int32_t startIndex_;
  bool reverse_;
};

}  // namespace Morvik
