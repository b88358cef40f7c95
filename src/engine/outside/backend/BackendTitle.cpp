/*
 * Looks up and lists what was authored for a title, and names the fields of these records to the
 * type system. Statistics come from two places, the plain list and the reset periods, and
 * AllStatistics merges them.
 */
#include "engine/outside/backend/BackendTitle.h"

#include <algorithm>

#include "engine/objects/Type.h"

namespace engine {

const CatalogItem* TitleSettings::FindItem(std::string_view itemId) const {
  const auto found = std::ranges::find(catalog, itemId, &CatalogItem::itemId);
  // Points into the catalog, so it holds only until the catalog changes.
  return found != catalog.end() ? &*found : nullptr;
}

void TitleSettings::AddStatistic(const std::string& name) {
  if (std::ranges::count(statistics, name) == 0) statistics.push_back(name);
}

std::vector<std::string> TitleSettings::AllStatistics() const {
  std::vector<std::string> all = statistics;
  for (const auto& [name, period] : resetPeriods) {
    // A statistic that is in both places is listed once: {"wins"} with periods for "wins" and
    // "score" gives "wins", "score".
    if (std::ranges::count(statistics, name) == 0) all.push_back(name);
  }
  return all;
}

void CatalogItem::Describe(Type& type) {
  type.Field("itemId", &CatalogItem::itemId);
  type.Field("itemClass", &CatalogItem::itemClass);
  type.Field("customData", &CatalogItem::customData);
  type.Field("prices", &CatalogItem::prices);
}

void TitleSettings::Describe(Type& type) {
  type.Field("id", &TitleSettings::id);
  type.Field("data", &TitleSettings::data);
  type.Field("catalog", &TitleSettings::catalog);
  type.Field("resetPeriods", &TitleSettings::resetPeriods);
  type.Field("longestName", &TitleSettings::longestName);
  type.Field("statistics", &TitleSettings::statistics);
}

void BackendTitle::Describe(engine::Type& type) { type.Field("title", &BackendTitle::title); }
ENGINE_TYPE(BackendTitle)

}  // namespace engine
