/*
 * Keeps a list of neighbours in each proxy beside Bullet's hash of pairs. The listener hears of
 * each pair that comes or goes and notes it at both ends, so cleaning or removing the pairs of one
 * proxy needs only its own list. A new pair also wakes a sleeping body at either end.
 */
#include "engine/physics/bullet/Pairs.h"

#include <algorithm>

#include "engine/physics/bullet/BodyProxy.h"
#include "engine/physics/bullet/ColliderProxy.h"

namespace engine::detail {

Pairs::Pairs() {
  static_cast<btOverlappingPairCache*>(this)->setInternalGhostPairCallback(&listener_);  // public only there
}

void Pairs::cleanProxyFromPairs(btBroadphaseProxy* handle, btDispatcher* dispatcher) {
  for (btBroadphaseProxy* other : Proxy::Of(handle)->neighbours) {
    cleanOverlappingPair(*findPair(handle, other), dispatcher);
  }
}

void Pairs::removeOverlappingPairsContainingProxy(btBroadphaseProxy* handle, btDispatcher* dispatcher) {
  // This must stay a reference: each removal reaches the listener, which shortens this very list,
  // and so the loop ends.
  const std::vector<btBroadphaseProxy*>& neighbours = Proxy::Of(handle)->neighbours;
  while (!neighbours.empty()) removeOverlappingPair(handle, neighbours.back(), dispatcher);
}

btBroadphasePair* Pairs::Listener::addOverlappingPair(btBroadphaseProxy* first, btBroadphaseProxy* second) {
  for (auto [own, other] : {std::pair(first, second), std::pair(second, first)}) {
    Proxy* proxy = Proxy::Of(own);
    proxy->neighbours.push_back(other);
    if (BodyProxy* body = proxy->AsBody(); body && body->IsSleeping()) body->Wake();
  }
  return nullptr;
}

void* Pairs::Listener::removeOverlappingPair(btBroadphaseProxy* first, btBroadphaseProxy* second,
                                             btDispatcher*) {
  for (auto [own, other] : {std::pair(first, second), std::pair(second, first)}) {
    // Searched from the back, where the loop above takes its pairs from. The last entry fills the
    // gap, so the order isn't kept.
    std::vector<btBroadphaseProxy*>& neighbours = Proxy::Of(own)->neighbours;
    *std::find(neighbours.rbegin(), neighbours.rend(), other) = neighbours.back();
    neighbours.pop_back();
  }
  return nullptr;
}

}  // namespace engine::detail
