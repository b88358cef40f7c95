#pragma once

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"

namespace Morvik {

// Shows whoever escapes while this cabin carries him until it is out of sight, since his unit is gone by
// then.
class CabinPassengers : public BehaviourBase, public Subscriber {
 public:
  Ref<engine::SceneObject> figure;  // copied for each; without a look and switched off
  float time = 7;                   // seconds for which they are shown

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  Routine Carry(Ref<engine::SceneObject> unit);
};

}  // namespace Morvik
