#pragma once

#include <string>

#include "combat/crashing/IDamageableObject.h"
#include "combat/crashing/InteractDamageType.h"
#include "core/messages/Subscriber.h"
#include "engine/physics/Collision.h"
#include "engine/scene/Component.h"

namespace engine {
class Body;
class Collider;
}  // namespace engine

namespace Morvik {

class SettingsContainer;

// Makes an object dangerous.
class DamageableObject : public engine::Component, public Subscriber, public virtual IDamageableObject {
 public:
  InteractDamageType damageType = InteractDamageType::None;
  Ref<SettingsContainer> container;  // the stats of the blast; Speed is that above which a touch kills
  Ref<engine::Body> rigidbody;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCollisionBegan(const engine::Collision& collision) override;
  void WhenTriggerEntered(engine::Collider* other) override;

 private:
  void CheckCollision(engine::Collider* other);
  bool KillsByTouch() const;
  std::string AboutContact(const char* pattern, engine::Collider* other) const;
};

}  // namespace Morvik
