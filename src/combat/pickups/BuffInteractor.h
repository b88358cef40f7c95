/*
 * Passes an impact on to the settings found on the same object, then announces it. Without an
 * impact or a settings container, nothing is begun or announced.
 */
#pragma once

#include "combat/pickups/BuffInteractorType.h"
#include "combat/pickups/IBuffInteractor.h"
#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"

namespace Morvik {

class IImpact;
class ISettingsContainer;

// Begins impacts on the stats of its object, and tells so: ImpactApplied.
class BuffInteractor : public BehaviourBase, public SenderAndSubscriber, public virtual IBuffInteractor {
 public:
  BuffInteractorType type = BuffInteractorType::None;

  BuffInteractorType Type() override { return type; }
  void SetType(BuffInteractorType value) { type = value; }
  ISettingsContainer* Container();
  void Interact(IImpact* impact) override;
  void Reaction(Message, const Params&) override {}

  static void Describe(engine::Type& type);

 private:
  // Looked up on first use and kept; Container() searches again while it is empty.
  Link<ISettingsContainer> container_;
};

}  // namespace Morvik
