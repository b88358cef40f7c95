#pragma once

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"

namespace Morvik {

// Shows whoever escapes through this way out as he runs on, since his unit is gone by then.
class ExitRunners : public BehaviourBase, public Subscriber {
 public:
  Ref<engine::SceneObject> figure;  // running on the spot, without a look and switched off
  Ref<engine::Transform> start;     // of the run; left out, where the unit was
  Ref<engine::Transform> end;       // where the runner is gone; left out, he runs straight on
  float time = 3;                   // seconds until the runner is gone as well

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  Routine RunOn(Ref<engine::SceneObject> unit);
};

}  // namespace Morvik
