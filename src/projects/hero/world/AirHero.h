#pragma once

#include "core/services/BehaviourBase.h"

namespace engine {
class ParticleSystem;
}

namespace Morvik {

// What floats in the air of a season, beside its particles. It comes down while nobody plays, since pictures
// in which something moves everywhere take much of the processor's time.
class AirHero : public BehaviourBase {
 public:
  float patience = 10;  // seconds

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  Link<engine::ParticleSystem> particles_;
  bool isCalm_ = false;
};

}  // namespace Morvik
