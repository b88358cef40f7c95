/*
 * Answers path requests from the engine's navigation mesh and keeps one path object for each
 * asker. GetWay and GetWayNonAlloc both go through FindPath; the first copies the corners into a
 * new vector, the second into the caller's span. GetPoint keeps nothing and casts a ray over the
 * walkable area.
 */
#include "units/navigation/NavigationSystemUNavMesh.h"

#include "engine/navigation/Navigation.h"
#include "engine/objects/Type.h"
#include "units/bots/IAI.h"

namespace Morvik {

const engine::NavigationPath& NavigationSystemUNavMesh::FindPath(const engine::Vector3& origin,
                                                                 const engine::Vector3& point, IAI* ai) {
  auto entry = pathes_.find(ai);
  if (entry == pathes_.end()) {
    std::erase_if(pathes_, [](const auto& old) { return !old.first; });
    entry = pathes_.try_emplace(ai).first;
  }
  // The asker's entry is written over, so the returned reference shows his latest request, not the
  // one it was returned for.
  engine::Navigation::FindPath(origin, point, entry->second);
  return entry->second;
}

std::vector<engine::Vector3> NavigationSystemUNavMesh::GetWay(const engine::Vector3& origin,
                                                              const engine::Vector3& point, IAI* ai) {
  return FindPath(origin, point, ai).corners;
}

int32_t NavigationSystemUNavMesh::GetWayNonAlloc(const engine::Vector3& origin, const engine::Vector3& point,
                                                 IAI* ai, std::span<engine::Vector3> way) {
  return FindPath(origin, point, ai).CopyCorners(way);
}

bool NavigationSystemUNavMesh::GetPoint(const engine::Vector3& position, const engine::Vector3& target,
                                        engine::Vector3& point) {
  const auto stop = engine::Navigation::CastRay(position, target, 1 << engine::Navigation::walkable);
  // Zero here only means that nothing stopped the walk; the point counts only when the answer is
  // true.
  point = stop.value_or(engine::Vector3::Zero());
  return stop.has_value();
}

engine::Map<int32_t, NavigationMaskSettings>& NavigationSystemUNavMesh::SettingsDictionary() {
  // Filled once, so settings changed afterwards don't show while the map has entries.
  if (settingsDictionary_.empty()) {
    for (const NavigationMaskSettings& setting : settings) settingsDictionary_.set(setting.team, setting);
  }
  return settingsDictionary_;
}

void NavigationSystemUNavMesh::Describe(engine::Type& type) {
  type.Field("settings", &NavigationSystemUNavMesh::settings);
}
ENGINE_TYPE(NavigationSystemUNavMesh)

}  // namespace Morvik
