#pragma once

#include "combat/interaction/ActorEvents.h"
#include "core/services/BehaviourBase.h"
#include "engine/objects/Params.h"

namespace Morvik {

class InteractiveSimpleBehaviour;
class InteractiveSimpleProcessor;

// On each survivor's unit: the object through which an ally helps him.
class InteractiveAlly : public BehaviourBase {
 public:
  OnInteractiveActorEvent onStartInteract;

  // Both on its object or below.
  InteractiveSimpleProcessor* InteractiveProcessor();
  InteractiveSimpleBehaviour* InteractiveBehaviour();
  // Who helps now; none when nobody does.
  IActor* CurrentActor() const;
  OnInteractiveActorEvent& OnStartInteract() { return onStartInteract; }
  Params& Param() { return param; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  Link<InteractiveSimpleProcessor> interactiveProcessor;
  Link<InteractiveSimpleBehaviour> interactiveBehaviour;
  Link<IActor> currentActor;
  Params param;
};

}  // namespace Morvik
