#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/objects/Map.h"

namespace engine {
class Backend;
}

namespace Morvik {

// Uses of items of the catalogue by their ids, and amounts of currencies by their codes.
struct CloudGrant {
  engine::Map<std::string, int32_t> items;
  engine::Map<std::string, int32_t> currencies;

  static void Describe(engine::Type& type);
};

// What a game's cloud functions go by.
struct CloudRules {
  // What a new player owns. What is added here later, older accounts get at their next start.
  CloudGrant newAccount;
  // By reference id, what a character owns when the backend first hears of it. Without a grade item it is
  // locked.
  engine::Map<std::string, CloudGrant> newCharacters;
  // What is in each, by its item id.
  engine::Map<std::string, CloudGrant> containers;
  // For a match: by team, the statistic to which its points are added; by code, what a point pays; by
  // character, the item that is its card.
  std::vector<std::string> teamStatistics;
  engine::Map<std::string, double> currenciesPerPoint;
  engine::Map<std::string, std::string> cards;
  int32_t squadSize = 4;  // its leader included

  static void Describe(engine::Type& type);
};

// The asset "Backend/Rules".
class BackendRules : public engine::Asset {
 public:
  CloudRules rules;

  // A game with functions of its own derives from this class. They take the place of the common ones.
  virtual void AddFunctions(engine::Backend&) {}

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
