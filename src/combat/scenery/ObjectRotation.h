#pragma once

#include <string>

#include "combat/pickups/IPickUpSubscriber.h"
#include "core/messages/Subscriber.h"
#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

namespace Morvik {

// Spins its object until it is picked up.
class ObjectRotation : public engine::Component, public Subscriber, public virtual IPickUpSubscriber {
 public:
  engine::Vector3 euler;  // degrees a second about its own axes

  void SetAxis(float x, float y, float z) { euler = {x, y, z}; }
  std::string Description() override;
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;
};

}  // namespace Morvik
