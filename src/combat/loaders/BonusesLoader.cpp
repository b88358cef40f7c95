/*
 * Turns a freshly spawned model into a pick-up by adding rotation, a trigger and the pick-up
 * component.
 */
#include "combat/loaders/BonusesLoader.h"

#include "combat/pickups/PickUpBonus.h"
#include "combat/scenery/ObjectRotation.h"
#include "core/helpers/ExtensionMethods.h"
#include "data/stats/SettingsContainer.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/physics/SphereCollider.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void BonusesLoader::PrepareModelToSpawn(engine::SceneObject* model) {
  engine::Log::Info(engine::Text::Format("Prepare Bonus to pick up! {0}", model->name), this);
  model->Add<ObjectRotation>()->euler = engine::Vector3::Up() * 5;
  auto* reach = model->Add<engine::SphereCollider>();
  reach->SetRadius(0.5f);
  // As a trigger it reports contact without blocking movement.
  reach->SetTrigger(true);
  // Keeps settings that the model already carries. PickUpBonus comes last, when collider and
  // settings are in place.
  ExtensionMethods::GetOrAdd<SettingsContainer>(model);
  model->Add<PickUpBonus>();
}

ENGINE_TYPE(BonusesLoader)

}  // namespace Morvik
