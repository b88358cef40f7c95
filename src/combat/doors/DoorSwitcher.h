#pragma once

#include <unordered_map>

#include "core/services/BehaviourBase.h"

namespace engine {
class Collider;
}  // namespace engine

namespace Morvik {

class CollidersProcessor;

// Swings doors away from its unit, and shut again behind it. A door is a collider with the tag "Door"; its
// leaf is the second child of that one's parent, and reaches from its hinge along z.
class DoorSwitcher : public BehaviourBase {
 public:
  Ref<CollidersProcessor> collidersProcessor;  // of the unit's zone

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  struct Swing {
    Routine routine;
    bool opens = false;
  };

  void OnEntered(engine::Collider* other) { Switch(other, true); }
  void OnLeft(engine::Collider* other) { Switch(other, false); }
  void Switch(engine::Collider* door, bool open);
  static Routine Turn(Link<engine::Transform> leaf, float target);

  std::unordered_map<Link<engine::Transform>, Swing> swings_;  // the last of each leaf
};

}  // namespace Morvik
