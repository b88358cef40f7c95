#pragma once

#include <string>

#include "combat/aiming/IAimingSystem.h"
#include "core/messages/Subscriber.h"
#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

namespace Morvik {

// Base of what turns a part of a unit or a weapon towards something.
class AimingSystemBase : public engine::Component, public SenderAndSubscriber, public virtual IAimingSystem {
 public:
  Ref<engine::Transform> obj;            // which turns
  Ref<engine::Transform> baseTransform;  // which carries it
  engine::Vector3 axis = engine::Vector3::Up();
  float speed = 10;  // the share of the remaining turn that it makes in a second

  std::string Description() override;
  void Reaction(Message, const Params&) override {}

  static void Describe(engine::Type& type);

 protected:
  // The share of the remaining turn for this frame.
  float Share() const;
};

}  // namespace Morvik
