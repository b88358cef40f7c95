#pragma once

#include <unordered_map>

#include "core/services/StaticBehaviour.h"
#include "engine/navigation/NavigationPath.h"
#include "engine/objects/Map.h"
#include "units/navigation/INavigation.h"
#include "units/navigation/NavigationMaskSettings.h"

namespace Morvik {

// Finds the paths of bots on the navigation mesh, over all its areas.
class NavigationSystemUNavMesh : public StaticBehaviour, public virtual INavigation {
 public:
  using Paths = std::unordered_map<Link<IAI>, engine::NavigationPath>;

  std::vector<NavigationMaskSettings> settings;  // no request goes by them

  Morvik::StaticType StaticType() override { return StaticType::Navigation; }

  std::vector<engine::Vector3> GetWay(const engine::Vector3& origin, const engine::Vector3& point,
                                      IAI* ai) override;
  int32_t GetWayNonAlloc(const engine::Vector3& origin, const engine::Vector3& point, IAI* ai,
                         std::span<engine::Vector3> way) override;
  bool GetPoint(const engine::Vector3& position, const engine::Vector3& target,
                engine::Vector3& point) override;

  // The last path of each brain. Those of dead brains go as new ones come.
  const Paths& Pathes() const { return pathes_; }
  // By team; of two the later counts.
  engine::Map<int32_t, NavigationMaskSettings>& SettingsDictionary();

  static void Describe(engine::Type& type);

 private:
  // Without corners when there is none.
  const engine::NavigationPath& FindPath(const engine::Vector3& origin, const engine::Vector3& point,
                                         IAI* ai);

  Paths pathes_;
  engine::Map<int32_t, NavigationMaskSettings> settingsDictionary_;
};

}  // namespace Morvik
