#pragma once

#include "core/services/BehaviourBase.h"

namespace engine {
class ParticleSystem;
}  // namespace engine

namespace Morvik {

// Returns an effect to its pool some time after each time that it is switched on.
class PutIntoPullByTimer : public BehaviourBase {
 public:
  int32_t id = -1;                             // of the effect; the service fills it in
  Ref<engine::ParticleSystem> particleSystem;  // that of its object unless set

  // Seconds of game time. A change shifts the countdown under way.
  float Timer() const { return timer_; }
  void SetTimer(float seconds);
  // Begins the countdown anew. It goes on while the object is switched off.
  virtual void Put();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override { FindParticles(); }
  void WhenEnabled() override { Put(); }

 private:
  void FindParticles();
  void Restart();
  Routine CountDown();

  float timer_ = 1.5f;
  double end_ = 0;  // of the countdown, in game time
  Routine countdown_;
};

}  // namespace Morvik
