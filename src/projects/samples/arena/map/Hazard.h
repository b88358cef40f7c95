#pragma once

#include "combat/crashing/DeadZone.h"

namespace Morvik::Samples {

class Fighter;

// A dead zone that kills slowly, and tells the player so while he stands in its trigger. Without the tag
// "DeadZone", which kills at once. Its texts are "hazard_" and "cause_" with the performer type.
class Hazard : public DeadZone {
 public:
  float damage = 10;
  float interval = 0.5f;  // seconds

  static void Describe(engine::Type& type);

 protected:
  void WhenTriggerEntered(engine::Collider* other) override;
  void WhenTriggerLeft(engine::Collider* other) override;

 private:
  Routine Hurt(Link<Fighter> victim);

  Routine hurting_;
};

}  // namespace Morvik::Samples
