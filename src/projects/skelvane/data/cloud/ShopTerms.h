#pragma once

#include <string>
#include <vector>

#include "engine/objects/Map.h"

namespace Morvik {

// An amount of one of the backend's currencies, or else of an item of its catalogue.
struct Goods {
  std::string currency;  // a short code
  std::string itemId;
  double amount = 0;
};

// The offers, boxes and prizes of the hunt as plain data, since cloud functions can't touch a record. They
// are copied from the records, so that both sides go by the same numbers.
struct ShopTerms {
  struct Offer {
    Goods price;  // without a currency for a gift
    Goods reward;
  };
  // A row of a box's table. Its `goods` have the least amount.
  struct Chance {
    Goods goods;
    double maxAmount = 0;
    float probability = 1;
    int64_t draws = 1;
  };
  struct Box {
    double seconds = 0;  // that unlocking takes
    int64_t speedUps = 0;
    double speedUpTime = 0;
    Goods cheapestFinish;
    double dearestFinish = 0;
    std::vector<Chance> table;
  };
  struct Prize {
    int64_t firstPlace = 0, lastPlace = 0;
    Goods reward;
  };

  engine::Map<std::string, Offer> offers;
  engine::Map<std::string, Box> boxes;
  engine::Map<std::string, Goods> socialPages;
  engine::Map<std::string, std::vector<Goods>> gifts;
  engine::Map<int64_t, std::vector<Goods>> rankRewards;  // by level
  engine::Map<std::string, std::vector<Prize>> prizes;   // by the statistic of their leaderboard

  // From the references of the current client.
  static ShopTerms Gather();
};

}  // namespace Morvik
