#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"

namespace engine {
class Animator;
}  // namespace engine

namespace Morvik {

class IActor;
class InteractiveSimpleBehaviour;
class InteractiveSimpleProcessor;
class SoundGetter;

// A helicopter that flies in once it is switched on, and takes off with those who board it.
class HelicopterManager : public BehaviourBase {
 public:
  Ref<InteractiveSimpleProcessor> processor;  // the boarding
  Ref<InteractiveSimpleBehaviour> behaviour;
  Ref<engine::Animator> animator;  // with the trigger "Ready"
  Ref<SoundGetter> moving;         // the rotor, with the parameter "move"
  Ref<SoundGetter> escaping;
  int32_t incomingDelay = 20;  // seconds until its approach begins
  int32_t incomingTime = 20;   // and how long that takes

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override { Start(Approach()); }
  void WhenStarted() override;

 private:
  Routine Approach();
  void ChooseLabel();
  void SetRotor(float move);
  void OnComplete(const std::vector<Ref<IActor>>& actors);
};

}  // namespace Morvik
