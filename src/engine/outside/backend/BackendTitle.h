#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/outside/backend/BackendResults.h"

namespace engine {

// What is authored of one game on the backend.
struct TitleSettings {
  // Each title has players of its own. Left empty, it is the name of the project.
  std::string id;
  TextMap data;
  std::vector<CatalogItem> catalog;
  // Seconds, by statistic; one that isn't named is never reset. Its versions count the periods since 1970.
  Map<std::string, int32_t> resetPeriods;
  int32_t longestName = 32;
  // The backend keeps no others than these and those that are reset.
  std::vector<std::string> statistics = {};

  // None for an unknown id.
  const CatalogItem* FindItem(std::string_view itemId) const;
  void AddStatistic(const std::string& name);
  std::vector<std::string> AllStatistics() const;

  static void Describe(Type& type);
};

// The asset "Backend/Title".
class BackendTitle : public Asset {
 public:
  TitleSettings title;

  static void Describe(engine::Type& type);
};

}  // namespace engine
