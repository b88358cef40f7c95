#pragma once

#include <string>

#include "core/messages/Subscriber.h"
#include "engine/scene/Component.h"

namespace Morvik {

class WeaponBehavior;

// Shows its object while the fire button of a weapon is held.
class ObjectActivator : public engine::Component, public Subscriber {
 public:
  Ref<WeaponBehavior> weaponBehavior;

  std::string Description() override;
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
