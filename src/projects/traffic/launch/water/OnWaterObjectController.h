/*
 * A floating object whose lifting routine starts when it is enabled and stops when it is disabled.
 */
#pragma once

#include "projects/traffic/launch/water/Floating.h"

namespace Morvik {

// A floating thing that moves itself.
class OnWaterObjectController : public Floating {
 public:
  // Speed gained at each physics step for each metre of depth.
  float upForce = 0.1f;

  OnWaterObjectController();

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override { float_.Stop(); }
  void SetInWater(bool inWater) override;

 private:
  Routine Float();

  bool inWater_ = false;
  Routine float_;
};

}  // namespace Morvik
