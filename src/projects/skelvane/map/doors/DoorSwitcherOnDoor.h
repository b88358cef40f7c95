#pragma once

#include <vector>

#include "core/adapters/EventTypes.h"
#include "core/services/BehaviourBase.h"

namespace engine {
class NavigationObstacle;
}  // namespace engine

namespace Morvik {

class CollidersProcessor;
class IUnitController;
class InteractiveSimpleBehaviour;
class SimpleHPSystem;

// Swings the leaves of a door open while a survivor is near. For the hunter they stay shut, unless he carries
// an automatic transponder.
class DoorSwitcherOnDoor : public BehaviourBase {
 public:
  std::vector<Ref<engine::Transform>> doors;   // the leaves, each with its origin at the hinge
  Ref<CollidersProcessor> collidersProcessor;  // the zone, for the tags "Player" and "Maniac"
  Ref<InteractiveSimpleBehaviour> behaviour;   // with which the hunter breaks it
  Ref<SimpleHPSystem> hpSystem;
  OnVoidEvent openDoor, closeDoor;  // a leaf begins to move

  std::vector<Ref<engine::Transform>>& Doors() { return doors; }
  void OnDestroyObject() { destroyed = true; }
  void OnTriggerEnterReceive(engine::Collider* other);
  void OnTriggerExitReceive(engine::Collider* other);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  struct Leaf {
    Link<engine::Transform> hinge;
    float closedYaw = 0;                        // degrees, from -180 to 180
    Link<engine::NavigationObstacle> obstacle;  // carves while the leaf stands open
    bool isOpen = false;                        // or opening
    Routine swing;
  };

  bool AdmitsHunter(IUnitController* hunter);
  Routine BreakAutomatically();
  Routine WatchOpeners();
  void OpenLeaves(const engine::Vector3& opener);
  void CloseLeaves();
  Routine Open(size_t index, engine::Vector3 opener);
  Routine Close(size_t index);
  static float Swing(engine::Transform* hinge, float yaw, float target);

  std::vector<Leaf> leaves_;
  std::vector<Link<engine::Collider>> active;  // those in the zone that have opened it
  std::vector<Link<IUnitController>> mansNear;
  bool destroyed = false;
  float currentDelta = 0;  // degrees left to turn, by the latest opening step of any leaf
  Routine breaking_;
  Routine watching_;
};

}  // namespace Morvik
