#pragma once

#include "data/records/DataCollectionOf.h"

namespace Morvik {

// The player's side of a card. It keeps nothing, and only tells when the card is granted.
class DataRewardCards : public Data {
 public:
  bool Reward(IPrice*, IPayer*, int64_t) override {
    Send();
    return true;
  }
};

class DataRewardsCards : public DataCollectionOf<DataRewardCards, ReferenceType::Cards> {};

}  // namespace Morvik
