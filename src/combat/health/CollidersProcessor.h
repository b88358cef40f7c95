#pragma once

#include <string>
#include <vector>

#include "core/adapters/EventTypes.h"
#include "core/services/BehaviourBase.h"

namespace Morvik {

class ResourceChanger;

// They carry the other collider.
using OnTriggerProcessEvent = engine::Event<engine::Collider*>;
using OnTriggerProcess2DEvent = OnTriggerProcessEvent;

// Tells the contacts of its object as events.
class CollidersProcessor : public BehaviourBase {
 public:
  // Only contacts with objects that have one of these count; without any, all do.
  std::vector<std::string> tags;
  // Credits an actor who enters the trigger. Left out, that of its object.
  Ref<ResourceChanger> resourceChanger;
  OnTriggerProcessEvent onTriggerEnterCallback;
  OnTriggerProcessEvent onTriggerExitCallback;
  OnTriggerProcess2DEvent onTriggerEnter2DCallback;  // never raised: only solid 2D contacts are told
  OnCollisionProcessEvent onCollisionEnterCallback;
  OnCollisionProcess2DEvent onCollisionEnter2DCallback;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenTriggerEntered(engine::Collider* other) override;
  void WhenTriggerLeft(engine::Collider* other) override;
  void WhenCollisionBegan(const engine::Collision& collision) override;

 private:
  bool Passes(engine::Collider* other) const;
};

}  // namespace Morvik
