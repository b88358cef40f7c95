/*
 * Turns a proxy back into the body or the collider that it is, by the flag from its construction,
 * and wakes the bodies among its neighbours.
 */
#include "engine/physics/bullet/Proxy.h"

#include "engine/physics/bullet/BodyProxy.h"
#include "engine/physics/bullet/ColliderProxy.h"

namespace engine::detail {

BodyProxy* Proxy::AsBody() { return isBody_ ? static_cast<BodyProxy*>(this) : nullptr; }
ColliderProxy* Proxy::AsCollider() { return isBody_ ? nullptr : static_cast<ColliderProxy*>(this); }

void Proxy::WakeNeighbours() {
  for (const btBroadphaseProxy* neighbour : neighbours) {
    if (BodyProxy* body = Of(neighbour)->AsBody()) body->Wake();
  }
}

}  // namespace engine::detail
