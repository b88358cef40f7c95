#pragma once

#include <BulletCollision/BroadphaseCollision/btBroadphaseInterface.h>
#include <BulletCollision/BroadphaseCollision/btDbvt.h>

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/physics/bullet/Pairs.h"

class btCollisionObject;

namespace engine {
class Contacts;
}

namespace engine::detail {

class ColliderProxy;

// The boxes of all colliders and bodies, and which of them are near each other.
//
// Bullet's own broad phase keeps all in one tree, and asks about each two whose boxes meet whether they have
// anything to do with each other. In a crowd hardly any have. Here all that meet the same others share a
// tree, so that the others are never looked at.
class BroadPhase : public btBroadphaseInterface {
 public:
  struct Group;

  struct Leaf : btBroadphaseProxy {
    // In the tree of its group, with a wide box: that reaches ahead of what moves, so that it needn't follow
    // each step.
    btDbvtNode* node = nullptr;
    btDbvtVolume wideBox;
    btDbvtVolume pairedBox;  // the same when triggers were last paired
    btVector3 middle;
    float radius = -1;          // of a ball; others have none
    uint32_t movedIn = 0;       // the step in which it last took another place or form
    uint32_t number = 0;        // of the collider's creation
    bool isMovedSolid = false;  // it waits for the next search
    bool isMovedTrigger = false;
    ColliderProxy* collider = nullptr;  // none for a body, and once it has left
    Group* group = nullptr;
    // Pairs of solids are found by a box that is hardly larger than the own one. Bodies know what stands fast
    // within their wide box, and look for it anew only when that has changed.
    btDbvtVolume solidBox;
    std::vector<Leaf*> walls;
    uint32_t wallsVersion = 0;  // 0: not looked for yet
  };

  // A trigger and what may touch it.
  struct TriggerPair {
    uint64_t key;  // from the numbers of the two
    Leaf *a, *b;
    enum : uint8_t { Unknown, Apart, Touching } answer = Unknown;

    // The answer of the last step holds for what stands still.
    bool IsOpen(uint32_t step) const { return answer == Unknown || a->movedIn == step || b->movedIn == step; }
    bool Touches() const;
  };

  explicit BroadPhase(Pairs& solidPairs);
  ~BroadPhase() override;

  // Looks for what has come near, or has parted, since the last time: bodies and what they may hit, for
  // Bullet;
  void FindSolidPairs(btDispatcher* dispatcher);
  // and triggers, for whom it works out which pairs touch, and tells what has changed about that.
  void FindContacts(Contacts& contacts);

  // Colliders on these layers whose boxes a box or a ray meets. Bodies are never asked for.
  void AskBox(const btVector3& low, const btVector3& high, int32_t layers,
              btBroadphaseAabbCallback& callback);
  void AskRay(const btVector3& from, const btVector3& to, int32_t layers, btBroadphaseRayCallback& callback,
              const btVector3& low = {0, 0, 0}, const btVector3& high = {0, 0, 0});

  btBroadphaseProxy* createProxy(const btVector3& low, const btVector3& high, int shapeType, void* object,
                                 int layers, int metLayers, btDispatcher* dispatcher) override;
  void destroyProxy(btBroadphaseProxy* proxy, btDispatcher* dispatcher) override;
  void setAabb(btBroadphaseProxy* proxy, const btVector3& low, const btVector3& high,
               btDispatcher* dispatcher) override;
  void getAabb(btBroadphaseProxy* proxy, btVector3& low, btVector3& high) const override;
  void getBroadphaseAabb(btVector3& low, btVector3& high) const override;
  void rayTest(const btVector3& from, const btVector3& to, btBroadphaseRayCallback& callback,
               const btVector3& low, const btVector3& high) override {
    AskRay(from, to, -1, callback, low, high);
  }
  void aabbTest(const btVector3& low, const btVector3& high, btBroadphaseAabbCallback& callback) override {
    AskBox(low, high, -1, callback);
  }
  void calculateOverlappingPairs(btDispatcher*) override {}  // FindSolidPairs has
  btOverlappingPairCache* getOverlappingPairCache() override { return &solidPairs_; }
  const btOverlappingPairCache* getOverlappingPairCache() const override { return &solidPairs_; }
  void printStats() override {}

 private:
  Group* GroupFor(const btCollisionObject* object, int layers, int metLayers);
  void NotePlace(Leaf& leaf, const btVector3& low, const btVector3& high);
  void NoteMovedSolid(Leaf& leaf);
  void NoteMovedTrigger(Leaf& leaf);
  const std::vector<Leaf*>& WallsNear(Leaf& leaf);
  void FindNewTriggerPairs();
  void MergeTriggerPairs(Contacts& contacts);
  void Answer(TriggerPair& pair, Contacts& contacts) const;
  // Calls the function for each leaf of the tree whose box meets this one.
  template <class Function>
  void ForEachNear(const btDbvt& tree, const btDbvtVolume& box, const Function& function);

  Pairs& solidPairs_;
  std::vector<std::unique_ptr<Group>> groups_;
  std::vector<Leaf*> movedSolids_, movedTriggers_;  // colliders may be in both
  std::vector<TriggerPair> triggerPairs_, found_;   // in the order of their colliders' creation
  std::vector<std::unique_ptr<Leaf>> left_;         // kept until no list names them any more
  std::vector<const btDbvtNode*> stack_;
  btAlignedObjectArray<const btDbvtNode*> rayStack_;
  uint32_t wallsVersion_ = 1;  // counts the changes of what stands fast
  int lastId_ = 0;
  uint32_t step_ = 1;
};

}  // namespace engine::detail
