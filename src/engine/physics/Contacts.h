#pragma once

#include <cstdint>
#include <span>
#include <unordered_map>
#include <vector>

#include "engine/objects/Ref.h"
#include "engine/physics/Collision.h"

namespace engine {

// Knows which colliders of a client touch each other, and tells the components on both sides when that begins
// and ends.
class Contacts {
 public:
  // Of two colliders, from their numbers: pairs are in the order of their colliders' creation.
  static uint64_t KeyOf(const Collider* a, const Collider* b);

  // Each physics step adds all pairs that touch now, in any order, and then calls Deliver().
  void AddTrigger(Collider* a, Collider* b) { Add({0, 0, a, b, true, false, {}}); }
  // Where thousands of triggers stay in touch, the step tells only what has changed.
  void JoinTrigger(Collider* a, Collider* b);
  void PartTrigger(uint64_t key);
  // Once for each point. The normal leads from b to a.
  void AddSolid(Collider* a, Collider* b, const Vector3& point, const Vector3& normal,
                bool isAsleep = false) {
    Add({0, 0, a, b, false, isAsleep, {point, normal}});
  }
  void Deliver();

  uint32_t NextNumber() { return ++lastNumber_; }

 private:
  struct Touch {
    uint64_t key;
    uint32_t place;  // among all touches of the step
    Collider* a;
    Collider* b;
    bool isTrigger;
    bool isAsleep;
    ContactPoint contact;
  };
  struct Pair {
    uint64_t key;
    Link<Collider> a, b;
    bool isTrigger;
    // Who has heard of the beginning, and so hears of the end.
    bool toldA = false, toldB = false;
    // Who hears of each step in between.
    bool staysA = false, staysB = false;
  };

  using Touches = std::span<const Touch>;  // all of one pair

  void Add(Touch touch);
  void SortTouches();
  // Brings the pairs up to date, and answers those that have ended: the added ones, and all.
  std::vector<Pair> MatchPairs();
  std::vector<Pair> TakeEnded();
  // As one side sees it; the points are kept until the next call.
  Collision CollisionOf(Collider* own, Collider* other, Touches touches);
  // Tells one side; false if it can't hear it any more.
  static bool TellEntered(Collider* own, Collider* other);
  bool TellBeginning(Collider* own, Collider* other, Touches touches);
  void TellStay(Collider* own, Collider* other, Touches touches);
  static void TellEnd(Collider* own, Collider* other, bool isTrigger);

  std::vector<Touch> touches_;  // of the current step
  std::vector<Touch> sorted_;
  std::vector<Pair> pairs_;                    // that touched in the last one
  std::unordered_map<uint64_t, Pair> joined_;  // triggers that touch until they are parted
  std::vector<uint64_t> newlyJoined_;          // whose sides have not all been told
  std::vector<uint64_t> newlyParted_;
  std::vector<ContactPoint> points_;
  uint32_t lastNumber_ = 0;
};

}  // namespace engine
