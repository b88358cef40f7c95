#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik {

class AnimatorEventsReceiver;

// Stands beside a model's animator and leads its state handlers to the unit that has loaded the model.
class AnimatorEventsForwarder : public BehaviourBase {
 public:
  Morvik::AnimatorEventsReceiver* AnimatorEventsReceiver() const;
  void SetAnimatorEventsReceiver(Morvik::AnimatorEventsReceiver* receiver);

 private:
  Link<Morvik::AnimatorEventsReceiver> receiver_;
};

}  // namespace Morvik
