#pragma once

#include <cstdint>
#include <vector>

#include "engine/objects/Ref.h"
#include "engine/physics/Collision.h"

namespace engine {

class SceneObject;

// Knows which colliders of a client touch each other, and tells the components on both sides when that begins
// and ends.
class Contacts {
 public:
  // Each physics step adds all pairs that touch now, in any order, and then calls Deliver().
  void AddTrigger(Collider* a, Collider* b) { Add({a, b, true, {}, {}}); }
  // The normal leads from b to a.
  void AddSolid(Collider* a, Collider* b, const Vector3& point, const Vector3& normal) {
    Add({a, b, false, point, normal});
  }
  void Deliver();

  uint32_t NextNumber() { return ++lastNumber_; }

 private:
  struct Touch {
    Collider* a;
    Collider* b;
    bool isTrigger;
    Vector3 point, normal;
  };
  struct Pair {
    uint64_t key;  // from the numbers of the two: pairs are in the order of their colliders' creation
    Link<Collider> a, b;
    bool isTrigger;
    // Who has heard of the beginning, and so hears of the end.
    bool toldA = false, toldB = false;
  };

  void Add(const Touch& touch);
  static uint64_t KeyOf(const Touch& touch);
  // Tells one side; false if it can't hear it any more.
  static bool TellBeginning(Collider* own, Collider* other, const Touch& touch);
  static void TellEnd(Collider* own, Collider* other, bool isTrigger);

  std::vector<Touch> touches_;  // of the current step
  std::vector<Pair> pairs_;     // that touched in the last one
  uint32_t lastNumber_ = 0;
};

}  // namespace engine
