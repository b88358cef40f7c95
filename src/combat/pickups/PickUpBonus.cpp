/*
 * Turns a touch into an impact on the unit that touched. The stats in the object's container, with
 * type, timer and count, go to the impact factory, and the result goes to the interactor of the
 * matching type. Interact answers true only after that handover, and this is what makes the base
 * class hide the object.
 */
#include "combat/pickups/PickUpBonus.h"

#include <algorithm>

#include "combat/impacts/IImpact.h"
#include "combat/impacts/IImpactFactory.h"
#include "combat/pickups/IBuffInteractor.h"
#include "combat/pickups/IPickUpSettings.h"
#include "combat/pickups/IPickUpStorage.h"
#include "core/services/OptionalServices.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/Settings.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

ISettingsContainer* PickUpBonus::Container() const { return object->Get<ISettingsContainer>(); }

void PickUpBonus::WhenStarted() {
  // Set before the early returns, so it holds for each bonus; the IsActive test in Interact relies
  // on the object being hidden once taken.
  setActiveAfterInteract = true;
  if (type != ImpactType::None) return;
  auto* storage = OptionalServices::PickUpStorage();
  IPickUpSettings* stored = storage ? storage->GetSettings(object->name) : nullptr;
  if (!stored) return;
  type = stored->Type();
  interactorType = stored->InteractorType();
  if (ISettingsContainer* container = Container()) container->SetSettings(stored->Settings());
}

bool PickUpBonus::Interact(engine::Collider* other) {
  // Two colliders may have entered in the step in which it was taken.
  if (!other || !object->IsActive()) return false;
  const std::vector<IBuffInteractor*> interactors = other->object->GetAllBelow<IBuffInteractor>();
  // The first interactor of the wanted type gets the impact; with none, the touch is refused and
  // the bonus stays.
  const auto taker = std::ranges::find(interactors, interactorType, &IBuffInteractor::Type);
  auto* factory = OptionalServices::ImpactFactory();
  if (taker == interactors.end() || !factory || !Container()) return false;
  IImpact* impact = factory->CreateImpact({type, Container()->GetSettings(), timer, count});
  if (!impact) return false;
  (*taker)->Interact(impact);
  return true;
}

void PickUpBonus::Describe(engine::Type& type) {
  type.Field("type", &PickUpBonus::type);
  type.Field("interactorType", &PickUpBonus::interactorType);
  type.Field("timer", &PickUpBonus::timer);
  type.Field("count", &PickUpBonus::count);
}
ENGINE_TYPE(PickUpBonus)

}  // namespace Morvik
