/*
 * Holds the weapon templates and makes pick-ups of their copies. Scattered weapons pass through
 * PrepareModelToSpawn, and so does the weapon that UnitsLoader puts in a soldier's hand, so a
 * change there reaches both. Components that a model already has are mostly reused.
 */
#include "combat/loaders/WeaponsLoader.h"

#include "combat/highlights/InteractiveBehavior.h"
#include "combat/highlights/InteractiveReactorWeapon.h"
#include "combat/pickups/PickUpWeapon.h"
#include "combat/weapons/inventory/InventoryItem.h"
#include "core/helpers/ExtensionMethods.h"
#include "economy/offers/ItemShopType.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/renderers/MeshRenderer.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/PhysicsMaterial.h"
#include "engine/physics/SphereCollider.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void WeaponsLoader::PrepareModelToSpawn(engine::SceneObject* model) {
  engine::Log::Info(engine::Text::Format("[{0}] - prepare weapon to pick up!",
                                         ExtensionMethods::FormatString(model->name, "color:green")),
                    this);
  // This sphere is the reach within which the weapon can be noticed; being a trigger, it does not
  // hold units off.
  auto* reach = ExtensionMethods::GetOrAdd<engine::SphereCollider>(model);
  reach->SetRadius(1.5f);
  reach->SetTrigger(true);
  ExtensionMethods::GetOrAdd<PickUpWeapon>(model);

  auto* item = ExtensionMethods::GetOrAdd<WEAPONS::InventoryItem>(model);
  item->weight = 10;
  item->itemType = ItemShopType::ItemPrimary;

  // The random vector is at most 1 long, so the weapon starts to tumble with a torque of up to 500
  // about a random axis.
  ExtensionMethods::GetOrAdd<engine::Body>(model)->AddTorque(
      engine::Client::Current().random.InsideUnitSphere() * 500);
  // The solid shape follows the first mesh found below the model. Without a renderer, only the
  // trigger sphere is added here.
  if (auto* look = model->GetBelow<engine::MeshRenderer>()) {
    auto* hull = ExtensionMethods::GetOrAdd<engine::MeshCollider>(look->object);
    hull->SetMesh(look->mesh);
    hull->SetMaterial(physicMaterial);
  }

  model->Add<InteractiveBehavior>();
  ExtensionMethods::GetOrAdd<InteractiveReactorWeapon>(model)->oneTime = true;
}

// Names must match exactly, and the first match wins. The result is the shared template, so
// callers make a copy before they change it.
engine::SceneObject* WeaponsLoader::GetWeaponByName(const std::string& name) {
  for (engine::SceneObject* weapon : Container()) {
    if (weapon && weapon->name == name) return weapon;
  }
  return nullptr;
}

void WeaponsLoader::Describe(engine::Type& type) {
  type.Field("physicMaterial", &WeaponsLoader::physicMaterial);
}
ENGINE_TYPE(WeaponsLoader)

}  // namespace Morvik
