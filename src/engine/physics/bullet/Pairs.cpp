#include "engine/physics/bullet/Pairs.h"

#include <algorithm>

#include "engine/physics/bullet/BodyProxy.h"
#include "engine/physics/bullet/ColliderProxy.h"

namespace engine::detail {

Pairs::Pairs() {
  setOverlapFilterCallback(&filter_);
  static_cast<btOverlappingPairCache*>(this)->setInternalGhostPairCallback(&listener_);  // public only there
}

void Pairs::cleanProxyFromPairs(btBroadphaseProxy* handle, btDispatcher* dispatcher) {
  for (btBroadphaseProxy* other : Proxy::Of(handle)->neighbours) {
    cleanOverlappingPair(*findPair(handle, other), dispatcher);
  }
}

void Pairs::removeOverlappingPairsContainingProxy(btBroadphaseProxy* handle, btDispatcher* dispatcher) {
  const std::vector<btBroadphaseProxy*>& neighbours = Proxy::Of(handle)->neighbours;
  while (!neighbours.empty()) removeOverlappingPair(handle, neighbours.back(), dispatcher);
}

bool Pairs::Filter::needBroadphaseCollision(btBroadphaseProxy* first, btBroadphaseProxy* second) const {
  if (!(first->m_collisionFilterMask & second->m_collisionFilterGroup)) return false;  // by their layers
  Proxy* one = Proxy::Of(first);
  Proxy* other = Proxy::Of(second);
  const ColliderProxy* a = one->AsCollider();
  const ColliderProxy* b = other->AsCollider();
  if (a && b) return (a->isTrigger || b->isTrigger) && a->carrier != b->carrier;
  if (!a && !b) return !one->AsBody()->IsKinematic() || !other->AsBody()->IsKinematic();
  // A body meets the parts of others through their body.
  const ColliderProxy* collider = a ? a : b;
  return !collider->isTrigger && !collider->body && !(a ? other : one)->AsBody()->IsKinematic();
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
    std::vector<btBroadphaseProxy*>& neighbours = Proxy::Of(own)->neighbours;
    *std::find(neighbours.rbegin(), neighbours.rend(), other) = neighbours.back();
    neighbours.pop_back();
  }
  return nullptr;
}

}  // namespace engine::detail
