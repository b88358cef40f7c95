#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"

namespace Morvik {

class CollidersProcessor;
class IDamageActor;
class IInteractiveProcessor;
class IUnitController;
class SimpleHPSystem;
class StatValueChanger;

// Lets a hunter with the ram ability destroy a door or a barricade by running into it. His client decides.
class BaseRamSystem : public BehaviourBase {
 public:
  Ref<CollidersProcessor> collidersProcessor;  // for the tag "Maniac"
  Ref<SimpleHPSystem> hpSystem;
  std::vector<Ref<engine::Transform>> objectsToDisable;  // when it is destroyed
  Ref<StatValueChanger> statChanger;                     // credited to the rammer; optional
  bool active = true;

  std::vector<Ref<engine::Transform>>& ObjectsToDisable() { return objectsToDisable; }
  bool Active() const { return active; }
  void SetActive(bool value) { active = value; }
  void OnTriggerEnterReceive(engine::Collider* other);
  void OnDestroyObject();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void NameDestroyer(IDamageActor* performer);
  void Credit(IUnitController* rammer);

  Link<IInteractiveProcessor> processor;  // that breaks the object
};

}  // namespace Morvik
