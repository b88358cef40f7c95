#include "projects/skelvane/match/StepHelper.h"

#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace Morvik {

void StepHelper::Put() {
  PutIntoPullByTimer::Put();
  startTime_ = engine::Client::Current().clock.Now();
  enableMiniGame_ = true;
}

ENGINE_TYPE(StepHelper)

}  // namespace Morvik
