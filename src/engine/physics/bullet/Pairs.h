#pragma once

#include <BulletCollision/BroadphaseCollision/btOverlappingPairCache.h>

namespace engine::detail {

// The pairs of proxies that are near each other and have something to do with each other. It keeps their
// lists of neighbours, so that the pairs of one are found without going through all.
class Pairs : public btHashedOverlappingPairCache {
 public:
  Pairs();

  void cleanProxyFromPairs(btBroadphaseProxy* handle, btDispatcher* dispatcher) override;
  void removeOverlappingPairsContainingProxy(btBroadphaseProxy* handle, btDispatcher* dispatcher) override;

 private:
  struct Filter : btOverlapFilterCallback {
    bool needBroadphaseCollision(btBroadphaseProxy* first, btBroadphaseProxy* second) const override;
  };
  struct Listener : btOverlappingPairCallback {
    btBroadphasePair* addOverlappingPair(btBroadphaseProxy* first, btBroadphaseProxy* second) override;
    void* removeOverlappingPair(btBroadphaseProxy* first, btBroadphaseProxy* second, btDispatcher*) override;
    void removeOverlappingPairsContainingProxy(btBroadphaseProxy*, btDispatcher*) override {}
  };

  Filter filter_;
  Listener listener_;
};

}  // namespace engine::detail
