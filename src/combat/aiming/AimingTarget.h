/*
 * A component that can be aimed at, and whose event tells listeners when it is destroyed.
 */
#pragma once

#include "combat/aiming/IAimingTarget.h"
#include "engine/objects/Event.h"
#include "engine/scene/Component.h"

namespace Morvik {

// Offers its object to the aim assist.
class AimingTarget : public engine::Component, public virtual IAimingTarget {
 public:
  engine::Event<>& OnDestroyEvent() override { return onDestroyEvent_; }
  engine::Transform* Transform() override { return transform; }
  // Also public, so the event can be raised before destruction, and WhenDestroyed then raises it
  // again.
  void Send() override { onDestroyEvent_(); }

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  engine::Event<> onDestroyEvent_;
};

}  // namespace Morvik
