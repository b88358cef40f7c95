/*
 * Keeps track of who is behind a barrel's blast, following a chain of barrels back to the first
 * performer.
 */
#include "projects/samples/arena/map/FuelBarrel.h"

#include "data/stats/SettingsContainer.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace Morvik::Samples {

const FuelBarrel* FuelBarrel::Find(const Settings* blast) {
  for (const FuelBarrel* barrel : engine::Client::Current().scenes.All<FuelBarrel>(true)) {
    // Compared by address: equal stats in another object do not match.
    if (barrel->settings && barrel->settings->GetSettings() == blast) return barrel;
  }
  return nullptr;
}

void FuelBarrel::Process(int32_t performerId, engine::Collider* collider, Settings* parameters,
                         const engine::Vector3& point, int32_t team) {
  // Once crashed, later hits no longer change the performer.
  if (!IsCrashed()) {
    // If player 3 hits barrel A and its blast reaches B with -1, B finds A by the stats and takes
    // over the 3.
    const FuelBarrel* other = performerId == -1 ? Find(parameters) : nullptr;
    performerId_ = other ? other->PerformerId() : performerId;
  }
  CrashableObject::Process(performerId, collider, parameters, point, team);
}

void FuelBarrel::Describe(engine::Type& type) { type.Field("icon", &FuelBarrel::icon); }
ENGINE_TYPE(FuelBarrel)

}  // namespace Morvik::Samples
