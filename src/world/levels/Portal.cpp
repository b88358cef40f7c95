/*
 * A unit's collider that enters the trigger is traced to its controller, and if that is the local
 * player's, the scenes bundle is asked for the scene.
 */
#include "world/levels/Portal.h"

#include "core/services/OptionalServices.h"
#include "data/references/AssetBundleType.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "units/controllers/IUnitController.h"
#include "world/levels/IAssetBundlesLoader.h"

namespace Morvik {

void Portal::WhenStarted() {
  if (sceneName.empty()) sceneName = object->name;
}

void Portal::WhenTriggerEntered(engine::Collider* other) {
  auto* unit = other->object->GetAbove<IUnitController>();
  if (!unit) return;
  engine::Log::Info(
      engine::Text::Format("Portal '{0}': OnTriggerEnter: '{1}'", object->name, other->object->name), this);
  // Units of others are logged, but neither load a scene nor use up the portal.
  if (!unit->IsMine()) return;
  auto* bundles = OptionalServices::AssetBundlesLoader();
  if (bundles) bundles->LoadScene(AssetBundleType::Scenes, sceneName);
  // Also reached when there is no loader or the scene didn't open.
  object->SetActive(false);
}

void Portal::Describe(engine::Type& type) { type.Field("sceneName", &Portal::sceneName); }
ENGINE_TYPE(Portal)

}  // namespace Morvik
