#pragma once

#include "core/services/BehaviourBase.h"
#include "engine/objects/Event.h"

namespace Morvik {

// A traffic light ahead of a train: it swells, flashes and sounds.
class SignalLogic : public BehaviourBase {
 public:
  int32_t signalSound = -1;
  float distanceSound = 50;  // metres from the player within which it is heard; 0: from anywhere
  float passing = 0;         // seconds that the light stays on after the bell, while the train still passes

  void Play(engine::Transform* player);
  // The train doesn't come.
  void Stop();

  static void Describe(engine::Type& type);

 protected:
  void WhenDestroyed() override;

 private:
  void Swell(float scale, const engine::Event<>& callback);
  Routine Flash(Ref<engine::Transform> player);
};

}  // namespace Morvik
