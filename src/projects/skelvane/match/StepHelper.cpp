#include "projects/skelvane/match/StepHelper.h"

#include "engine/objects/Type.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void StepHelper::Put() {
  PutIntoPullByTimer::Put();
  startTime_ = engine::Client::Current().clock.Now();
  enableMiniGame_ = true;
  if (object->IsActive()) Start(JoinFloor());
}

// A print is switched on before it is moved to its place.
Routine StepHelper::JoinFloor() {
  constexpr float reach = 0.3f;  // metres above and below the print
  co_await FrameEnd();
  const engine::Ray probe{transform->Position() + engine::Vector3::Up() * reach, engine::Vector3::Down()};
  const bool isUpstairs =
      engine::Physics::CastRay(probe, 2 * reach, engine::Layers::Mask({"Second Floor"}), false).has_value();
  object->SetLayer(engine::Layers::Find(isUpstairs ? "Second Floor" : "Default"));
}

ENGINE_TYPE(StepHelper)

}  // namespace Morvik
