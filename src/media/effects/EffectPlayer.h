#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik {

// Plays one effect at its own place, when it is told to.
class EffectPlayer : public BehaviourBase {
 public:
  int32_t effectId = 0;
  bool playOnStart = false;        // has no effect
  bool setParent = false;          // the effect moves with it
  Link<engine::Transform> effect;  // the last one played

  void Play();
  // Returns the last one to its pool.
  void Stop();

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
