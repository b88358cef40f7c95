#pragma once

#include "combat/scenery/SimpleEnabler.h"
#include "engine/objects/Type.h"

namespace Morvik {

class BaseRamSystem;
class EffectPlayer;
class InteractiveSimpleBehaviour;
class SimpleHPSystem;

// A barricade: survivors build it once, and then a survivor may remove it or the hunter break it. `processor`
// is the building.
class BarricadeManager : public SimpleEnabler {
 public:
  Ref<InteractiveSimpleBehaviour> behaviour;  // of the building
  Ref<InteractiveSimpleProcessor> processorRemove;
  Ref<InteractiveSimpleProcessor> processorCrash;
  Ref<InteractiveSimpleBehaviour> behaviourCrash;
  Ref<InteractiveSimpleBehaviour> behaviourRemove;
  Ref<BaseRamSystem> ramSystem;
  Ref<SimpleHPSystem> HPSystem;
  Ref<EffectPlayer> effect, effectWoman;  // while a man builds it, or a woman

  // What a hunter, and a survivor, uses to get past it.
  InteractiveSimpleBehaviour* BehaviourCrash() const;
  InteractiveSimpleBehaviour* BehaviourRemove() const;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  EffectPlayer* EffectOf(IActor* builder) const;
  void OnStart(IActor* builder);
  void OnStop(IActor* builder);
  void OnCreated(const std::vector<Ref<IActor>>& builders);
  void OnRemove(const std::vector<Ref<IActor>>&) { TearDown(); }
  void TearDown();
  void Check(engine::Faults& faults);
};

}  // namespace Morvik
