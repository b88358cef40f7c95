#pragma once

#include <string>

#include "combat/pickups/IPickUpItem.h"
#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"

namespace Morvik {

class IUnitController;

// Base of what a unit takes by touching or using it. While it lies it falls, can be touched and used; while
// it is held, none of that.
class PickUpBase : public BehaviourBase, public SenderAndSubscriber, public virtual IPickUpItem {
 public:
  // After a touch that took it: its own collider is switched off; its whole object is.
  bool disableColliderAfterInteract = true;
  bool setActiveAfterInteract = false;

  bool SetActiveAfterInteract() const { return setActiveAfterInteract; }
  void SetSetActiveAfterInteract(bool hides) { setActiveAfterInteract = hides; }

  void PickUp() override { Enable(false); }
  void Drop() override { Enable(true); }
  // Whether it lies.
  void Enable(bool value);

  // All answer whether it was taken. By force, the unit lets go of something else for it; a use is by force.
  bool Interact(IUnitController* unit) override;
  virtual bool Interact(engine::Collider* /*other*/, bool /*force*/) { return true; }
  virtual bool Interact(engine::Collider* /*other*/) { return true; }

  std::string Description() override;
  void AddSubscriber(ISubscriber* subscriber) override;
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenTriggerEntered(engine::Collider* other) override;
};

}  // namespace Morvik
