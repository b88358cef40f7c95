/*
 * Adds up the time for which the current taxi has its input on but drives slower than 0.5, and
 * shows the hint once that exceeds patience.
 */
#include "projects/traffic/screens/run/StandingHint.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "projects/traffic/taxi/vehicle/VehicleTraffic.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

void StandingHint::EachFrame() {
  auto* game = OptionalServices::GameManager<IGameManager>();
  engine::Transform* unit = game ? game->CurrentTransform() : nullptr;
  const auto* taxi = unit ? unit->object->Get<VehicleTraffic>() : nullptr;
  const bool stands = taxi && taxi->InputOn && taxi->CurrentSpeed() < 0.5f;
  // One frame without a taxi, without input or at speed sets the sum to 0, which also hides the
  // hint at once. Short stops therefore don't add up.
  stood_ = stands ? stood_ + engine::Client::Current().clock.Delta() : 0;
  ExtensionMethods::SafeSetGOstate(hint, stood_ > patience);
}

void StandingHint::Describe(engine::Type& type) {
  type.Field("hint", &StandingHint::hint);
  type.Field("patience", &StandingHint::patience);
}
ENGINE_TYPE(StandingHint)

}  // namespace Morvik
