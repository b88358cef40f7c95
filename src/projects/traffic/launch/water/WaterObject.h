#pragma once

#include "projects/traffic/launch/water/Floating.h"
#include "projects/traffic/launch/water/IWaterObject.h"

namespace Morvik {

class RagdollController;

// A floating thing, or the driver, that a manager moves together with all others.
class WaterObject : public Floating, public virtual IWaterObject {
 public:
  Ref<RagdollController> ragdoll;  // then each of its parts floats
  float counteraction = 0.1f;      // the part of its drift that it loses each time
  float upForce = 0.3f;            // of the waves
  float customForceDelta = 4.2f;   // seconds between them, and some more

  bool InWater() override { return inWater_; }
  void SetInWater(bool inWater) override;
  void InWaterStay() override;
  void SlowDown() override;

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  std::vector<engine::Body*> Bodies() const;
  void Tell(bool inWater);
  Routine Waves();

  bool inWater_ = false;
  Routine waves_;
};

}  // namespace Morvik
