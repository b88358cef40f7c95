/*
 * Collects the notable places of a map once at the start and answers questions about its corners.
 * It announces itself to the special dispatcher, then gathers the active children of two parent
 * objects and the active points of the generator and first-aid spawners. Corner markers and corner
 * lists are not gathered but come from the described fields.
 */
#include "projects/skelvane/map/spawners/SpecialPointsManager.h"

#include "combat/quests/ISpecialDispatcher.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/map/spawners/SpawnObjects.h"
#include "projects/skelvane/match/Corner.h"
#include "units/spawning/Spawn.h"

namespace Morvik {

namespace {

// Works on a copy, so the scene itself is untouched. A missing parent gives an empty list.
std::vector<engine::Transform*> ActiveChildrenOf(engine::Transform* parent) {
  std::vector<engine::Transform*> children;
  if (parent) children = parent->Children();
  std::erase_if(children, [](engine::Transform* child) { return !child->object->IsActive(); });
  return children;
}

}  // namespace

void SpecialPointsManager::WhenStarted() {
  if (ISpecialDispatcher* queries = OptionalServices::SpecialDispatcher())
    queries->SetSpecialPointsManager(this);
  for (engine::Transform* point : ActiveChildrenOf(illusionPointsParent)) illusionPoints_.emplace_back(point);
  for (engine::Transform* point : ActiveChildrenOf(spawnsPickUpParent)) {
    if (auto* spawn = point->object->Get<Spawn>()) spawnsPickUp_.emplace_back(spawn);
  }
  // A spawner adds the points it searches for in its own WhenStarted, so those are seen here only
  // if it has already run.
  for (SpawnObjects* spawner : engine::Client::Current().scenes.All<SpawnObjects>()) TakePointsOf(spawner);
}

void SpecialPointsManager::TakePointsOf(SpawnObjects* spawner) {
  const bool isGenerator = spawner->type == SpawnType::Generator;
  if (!isGenerator && spawner->type != SpawnType::Heal) return;
  // Judged by the template's name alone. With several generator spawners the last one visited
  // decides.
  if (isGenerator) isElectricalBoxes_ = engine::Text::Contains(spawner->PrefabName(), "Box");
  // Takes every usable point of the spawner, whether or not something was placed on it.
  for (Spawn* point : spawner->spawnObjects) {
    if (point && point->object->IsActive())
      (isGenerator ? spawnsGenerator_ : spawnsHeal_).emplace_back(point);
  }
}

engine::Transform* SpecialPointsManager::GetCornerPoint(Corner corner) {
  switch (corner) {
    case Corner::BL:
      return cornerBL;
    case Corner::TL:
      return cornerTL;
    case Corner::TR:
      return cornerTR;
    case Corner::BR:
      return cornerBR;
    default:
      return nullptr;
  }
}

// Hands out the list itself, so changes made by a caller stay in the manager.
SpecialPointsManager::Points& SpecialPointsManager::GetPoints(Corner corner) {
  switch (corner) {
    case Corner::BL:
      return pointsBL;
    case Corner::TL:
      return pointsTL;
    case Corner::TR:
      return pointsTR;
    case Corner::BR:
      return pointsBR;
    default:
      // Emptied on each call, so nothing that a caller added to it earlier turns up again.
      return noPoints_ = {};
  }
}

void SpecialPointsManager::Describe(engine::Type& type) {
  using Self = SpecialPointsManager;
  type.SetOrder(1);
  type.Field("pointsBL", &Self::pointsBL);
  type.Field("pointsBR", &Self::pointsBR);
  type.Field("pointsTL", &Self::pointsTL);
  type.Field("pointsTR", &Self::pointsTR);
  type.Field("cornerTL", &Self::cornerTL);
  type.Field("cornerTR", &Self::cornerTR);
  type.Field("cornerBL", &Self::cornerBL);
  type.Field("cornerBR", &Self::cornerBR);
  type.Field("illusionPointsParent", &Self::illusionPointsParent);
  type.Field("spawnsPickUpParent", &Self::spawnsPickUpParent);
  type.Field("helicopterSpawn", &Self::helicopterSpawn);
}
ENGINE_TYPE(SpecialPointsManager)

}  // namespace Morvik
