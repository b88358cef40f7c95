#pragma once

#include <string>
#include <vector>

#include "core/messages/Subscriber.h"
#include "engine/scene/Component.h"

namespace engine {
class Collider;
}  // namespace engine

namespace Morvik {

// Blows parts off the unit on its object when that is killed, and puts them back when it returns.
class Detonator : public engine::Component, public Subscriber {
 public:
  std::vector<Ref<engine::Collider>> parts;  // switched off: they are solid only while they fly
  float probability = 1;                     // for each of them

  std::string Description() override;
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  void Detonate(engine::Collider* part);
  static void Restore(engine::Collider* part, engine::Transform* anchor);

  std::vector<Link<engine::Transform>> baseTransforms_;  // for each part, an anchor where it belongs
};

}  // namespace Morvik
