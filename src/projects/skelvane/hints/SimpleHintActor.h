#pragma once

#include "core/services/BehaviourBase.h"
#include "engine/objects/Map.h"
#include "projects/skelvane/hints/IHintActor.h"

namespace Morvik {

class CollidersProcessor;

// On an object of its own directly below a unit's root, to whose trigger relay it listens.
class SimpleHintActor : public BehaviourBase, public virtual IHintActor {
 public:
  IPlayer* Player() const;
  IActor* Actor() const;

  void SetActor(IPlayer* player, IActor* actor) override;
  void Disable() override;
  void DestroySelf() override;

 private:
  void OnTriggerEnterProcess(engine::Collider* other);
  void OnTriggerExitProcess(engine::Collider* other);
  void StopListening();

  Link<CollidersProcessor> processor;
  Link<IPlayer> player_;
  Link<IActor> actor_;
  engine::Map<Link<engine::Collider>, int32_t> contacts_;  // with the triggers of hint processors
};

}  // namespace Morvik
