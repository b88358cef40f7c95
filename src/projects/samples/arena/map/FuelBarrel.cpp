#include "projects/samples/arena/map/FuelBarrel.h"

#include "data/stats/SettingsContainer.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace Morvik::Samples {

int32_t FuelBarrel::PerformerOf(const Settings* blast) {
  for (const FuelBarrel* barrel : engine::Client::Current().scenes.All<FuelBarrel>(true)) {
    if (barrel->settings && barrel->settings->GetSettings() == blast) return barrel->performerId_;
  }
  return -1;
}

void FuelBarrel::Process(int32_t performerId, engine::Collider* collider, Settings* parameters,
                         const engine::Vector3& point, int32_t team) {
  if (!IsCrashed()) performerId_ = performerId == -1 ? PerformerOf(parameters) : performerId;
  CrashableObject::Process(performerId, collider, parameters, point, team);
}

ENGINE_TYPE(FuelBarrel)

}  // namespace Morvik::Samples
