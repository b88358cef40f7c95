/*
 * Packs a death into message parameters and back. Integers are read by their order among the
 * int32_t values, so Write and Read must agree.
 */
#include "combat/health/Destroyed.h"

#include "combat/crashing/DestroyType.h"

namespace Morvik {

Params Destroyed::Write() const { return {team, viewId, performerId, isHeadShot, DestroyType::HPSystem}; }

Destroyed Destroyed::Read(const Params& payload) {
  return {.team = payload.Get<int32_t>(0),
          .viewId = payload.Get<int32_t>(1),
          .performerId = payload.Get<int32_t>(2),
          .isHeadShot = payload.Get<bool>()};
}

}  // namespace Morvik
