#pragma once

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "engine/maths/Quaternion.h"

namespace Morvik::Samples {

// Lets a weapon swing with each blow.
class ClubSwing : public BehaviourBase, public Subscriber {
 public:
  float angle = 40;    // degrees
  float time = 0.35f;  // seconds for both ways

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDisabled() override;

 private:
  Routine Swing();

  Routine swing_;
  engine::Quaternion rest_;
};

}  // namespace Morvik::Samples
