#pragma once

#include <string>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"

namespace Morvik {

class DataChallengeVelkarro;
class GameControllerVelkarro;

// A thing that the driver is to touch for an extra task.
class AdditionalTasksController : public BehaviourBase, public Subscriber {
 public:
  std::string additionalTaskId;
  bool isActive = false;  // it stays after a touch
  int32_t destroyEffectId = -1;
  int32_t mask = 0;  // the layers of what touches it

  bool IsActive() const { return isActive; }
  const std::string& AdditionalTaskId() const { return additionalTaskId; }
  void Reaction(Message message, const Params& parameters) override;
  // Ready for the next attempt.
  void Init();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenTriggerEntered(engine::Collider* other) override;
  void WhenTriggerLeft(engine::Collider* other) override;

 private:
  Routine PlayDestroyEffect();
  Routine Hide();
  bool IsAskedFor() const;

  Ref<GameControllerVelkarro> gameController_;
  Link<DataChallengeVelkarro> currentLevel_;
  bool isTrigger_ = false;  // something is touching it
  Routine effect_;
  Routine hiding_;
};

}  // namespace Morvik
