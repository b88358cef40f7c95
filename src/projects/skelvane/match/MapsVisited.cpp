/*
 * Keeps the visited maps as one line of ids in the preferences, separated by spaces, and picks
 * candidates for the next match from it. An id must therefore contain no space.
 */
#include "projects/skelvane/match/MapsVisited.h"

#include <algorithm>

#include "core/services/ExtensionsBase.h"
#include "engine/files/Preferences.h"
#include "engine/objects/Text.h"
#include "engine/scene/Client.h"
#include "world/maps/DataScenesBase.h"

namespace Morvik {

namespace {

constexpr const char* key = "_MapsVisited";

engine::Preferences& Store() { return engine::Client::Current().Of<engine::Preferences>(); }

// The latest comes last.
std::vector<std::string> Visited() { return engine::Text::Split(Store().GetText(key), ' '); }

}  // namespace

void MapsVisited::Add(const std::string& map) {
  std::vector<std::string> visited = Visited();
  // Removing the map before it is appended keeps each id once and the latest last: "a b c" becomes
  // "b c a" after a.
  std::erase_if(visited, [&](const std::string& each) { return each == map || each.empty(); });
  visited.push_back(map);
  Store().SetText(key, engine::Text::Join(visited, " "));
}

std::vector<std::string> MapsVisited::Next() {
  const std::vector<std::string> visited = Visited();
  std::vector<std::string> unknown, others;
  for (DataSceneBase* map :
       ExtensionsBase::GetDatas<DataScenesBase>(ReferenceType::Scenes)->ItemsOf<DataSceneBase>()) {
    if (!map->IsBattle() || !map->IsAvailable()) continue;
    const std::string& id = map->ReferenceId();
    if (std::ranges::count(visited, id) == 0) {
      // An id was found in the list, so it isn't empty and back() is valid.
      unknown.push_back(id);
    } else if (id != visited.back()) {
      others.push_back(id);
    }
  }
  return unknown.empty() ? others : unknown;
}

}  // namespace Morvik
