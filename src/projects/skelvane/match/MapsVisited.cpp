#include "projects/skelvane/match/MapsVisited.h"

#include <algorithm>
#include <cstdint>
#include <iterator>

#include "core/services/ExtensionsBase.h"
#include "data/values/DataLong.h"
#include "world/maps/DataScenesBase.h"

namespace Morvik {

namespace {

// The later the player was there, the higher; 0 for a map that he doesn't know.
DataLong* Visit(const std::string& map) {
  return ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs." + map);
}

std::vector<std::string> OpenMaps() {
  std::vector<std::string> maps;
  for (DataSceneBase* map :
       ExtensionsBase::GetDatas<DataScenesBase>(ReferenceType::Scenes)->ItemsOf<DataSceneBase>()) {
    if (map->IsBattle() && map->IsAvailable()) maps.push_back(map->ReferenceId());
  }
  return maps;
}

int64_t LastVisit(const std::vector<std::string>& maps) {
  int64_t last = 0;
  for (const std::string& map : maps) last = std::max(last, Visit(map)->Value());
  return last;
}

}  // namespace

void MapsVisited::Add(const std::string& map) { Visit(map)->Set(LastVisit(OpenMaps()) + 1); }

std::vector<std::string> MapsVisited::Next() {
  const std::vector<std::string> open = OpenMaps();
  std::vector<std::string> next;
  std::ranges::copy_if(open, std::back_inserter(next), [](auto& map) { return Visit(map)->Value() == 0; });
  if (!next.empty()) return next;
  std::ranges::copy_if(open, std::back_inserter(next),
                       [last = LastVisit(open)](auto& map) { return Visit(map)->Value() != last; });
  return next;
}

}  // namespace Morvik
