#pragma once

#include "units/bots/actions/AIActionBase.h"

namespace engine {
class Transform;
}  // namespace engine

namespace Morvik {

// Goes after something until it is near, that is gone or the time is over. A negative time is never over.
class FollowAction : public AIActionBase {
 public:
  FollowAction(engine::Transform* target, IAI* owner, float time, float distance);

  AIAction ActionType() override { return AIAction::Follow; }
  void Process() override;
  std::string ToString() override;

 private:
  Link<engine::Transform> target_;
  bool infinity_;
  float time_;
  float distance_;
};

}  // namespace Morvik
