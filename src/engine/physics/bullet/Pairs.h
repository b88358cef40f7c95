#pragma once

#include <BulletCollision/BroadphaseCollision/btOverlappingPairCache.h>

namespace engine::detail {

// The pairs of bodies and what they may hit, for Bullet. It keeps their lists of neighbours, so that the
// pairs of one are found without going through all.
class Pairs : public btHashedOverlappingPairCache {
 public:
  Pairs();

  void cleanProxyFromPairs(btBroadphaseProxy* handle, btDispatcher* dispatcher) override;
  void removeOverlappingPairsContainingProxy(btBroadphaseProxy* handle, btDispatcher* dispatcher) override;

 private:
  struct Listener : btOverlappingPairCallback {
    btBroadphasePair* addOverlappingPair(btBroadphaseProxy* first, btBroadphaseProxy* second) override;
    void* removeOverlappingPair(btBroadphaseProxy* first, btBroadphaseProxy* second, btDispatcher*) override;
    void removeOverlappingPairsContainingProxy(btBroadphaseProxy*, btDispatcher*) override {}
  };

  Listener listener_;
};

}  // namespace engine::detail
