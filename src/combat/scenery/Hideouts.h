#pragma once

#include <cstdint>
#include <unordered_map>
#include <vector>

#include "combat/scenery/HideoutSize.h"
#include "combat/scenery/HideoutsGroup.h"
#include "combat/scenery/IHideouts.h"
#include "media/resources/ResourcesContainer.h"

namespace engine {
class SceneObject;
}  // namespace engine

namespace Morvik {

class Hideout;
class IHideoutSpawner;
class IMapEntity;
class IResource;

// The catalogue of the hideouts. It stands in the scene of a map, and uses those that fit the map's themes.
class Hideouts : public ResourcesContainer, public virtual IHideouts {
 public:
  std::vector<Ref<Hideout>> hideouts;
  std::vector<HideoutsGroup> groups;  // by their numbers; missing ones are added

  Hideouts() { dontDestroy = false; }

  Morvik::StaticType StaticType() override { return StaticType::Hideouts; }
  void AddSpawnerToGroup(IHideoutSpawner* spawner) override;
  engine::SceneObject* Instantiate(IHideoutSpawner* spawner) override;

  static void Describe(engine::Type& type);

 protected:
  std::vector<Ref<IResource>> GetResources() override;

 private:
  HideoutsGroup& GroupOf(int32_t number);
  void SortForLoadedMap();

  Link<IMapEntity> sortedFor_;
  std::unordered_map<HideoutSize, std::vector<Ref<Hideout>>> sortedHideouts_;
};

}  // namespace Morvik
