#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"

namespace Morvik {

class IActor;
class IUnitController;
class InteractiveSimpleBehaviour;
class InteractiveSimpleProcessor;
class SimpleHPSystem;
class SoundGetter;

// Directly below a survivor's unit: lets the hunter carry him to a cage while he is knocked down. The unit
// gives its interactive object an id.
class MoveToCage : public BehaviourBase {
 public:
  Ref<InteractiveSimpleBehaviour> interactiveBehaviour;  // left out, the first on its object or below
  Ref<SimpleHPSystem> hPSystem;                          // left out, the first of its unit
  Ref<SoundGetter> sound;                                // played at the hunter when the carry is complete
  bool Silenced = false;                                 // a knock-down doesn't make the survivor carryable

  InteractiveSimpleProcessor* InteractiveProcessor();
  InteractiveSimpleBehaviour* Interactive();
  // The hunter who carries now, or none.
  IActor* CurrentActor() const;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  IUnitController* Survivor() const;
  void OnCarryStart(IActor* hunter);
  void OnCarryComplete(const std::vector<Ref<IActor>>& actors);
  void OnKnockDown();
  void OnRespawn(bool automatic);

  Link<InteractiveSimpleProcessor> interactiveProcessor;
  Link<IActor> currentActor_;
};

}  // namespace Morvik
