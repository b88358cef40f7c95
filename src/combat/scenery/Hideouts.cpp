/*
 * Picks and creates hideouts for the places of a map. Spawners register in numbered groups; when
 * one asks for a hideout, its group's limit is checked first, then the catalogue is sorted by size
 * for the current map, and a random hideout of the size asked for is created.
 */
#include "combat/scenery/Hideouts.h"

#include <algorithm>

#include "combat/scenery/Hideout.h"
#include "combat/scenery/IHideoutSpawner.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "data/levels/IMapEntity.h"
#include "data/levels/MapTheme.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "media/resources/IResource.h"
#include "world/levels/IScenesManager.h"

namespace Morvik {

std::vector<Ref<IResource>> Hideouts::GetResources() { return {hideouts.begin(), hideouts.end()}; }

HideoutsGroup& Hideouts::GroupOf(int32_t number) {
  // Number 4 in a list of two makes it five long, and each new group builds a limit of its own.
  // Growing may move the groups, so don't keep a reference across another call. The number must
  // not be negative.
  if (number >= std::ssize(groups)) groups.resize(number + 1);
  return groups[number];
}

void Hideouts::AddSpawnerToGroup(IHideoutSpawner* spawner) {
  if (spawner->Group() >= 0) GroupOf(spawner->Group()).spawners.emplace_back(spawner);
}

// Not at its creation: while a scene is built, the scene service still names the map before.
void Hideouts::SortForLoadedMap() {
  auto* scenes = OptionalServices::ScenesManager();
  IMapEntity* map = scenes ? scenes->Current() : nullptr;
  // The sorting is kept as long as the map stays the same. With no map it is done anew at each
  // call, and only common hideouts get in.
  if (map && sortedFor_ == map) return;
  sortedHideouts_.clear();
  for (Hideout* hideout : hideouts) {
    if (hideout &&
        (hideout->theme == MapTheme::Common || (map && std::ranges::count(map->Themes(), hideout->theme))))
      sortedHideouts_[hideout->size].emplace_back(hideout);
  }
  sortedFor_ = map;
}

engine::SceneObject* Hideouts::Instantiate(IHideoutSpawner* spawner) {
  // Group 0 registers its spawners but has no limit here, and neither has -1.
  if (spawner->Group() > 0) {
    // A place where nothing fits counts too.
    Clamper& placed = *GroupOf(spawner->Group()).setting;
    if (placed.Peaked()) return nullptr;
    placed.current += 1;
  }
  SortForLoadedMap();
  const auto fitting = sortedHideouts_.find(spawner->RandomSize());
  // A size gets its list only with its first fitting hideout, so a list that is found is never
  // empty.
  if (fitting == sortedHideouts_.end()) return nullptr;
  return InstantiateResource(ExtensionMethods::RandomElement(fitting->second)->id, spawner->Position(),
                             spawner->Rotation());
}

void Hideouts::Describe(engine::Type& type) {
  type.Field("hideouts", &Hideouts::hideouts);
  type.Field("groups", &Hideouts::groups);
}
ENGINE_TYPE(Hideouts)

}  // namespace Morvik
