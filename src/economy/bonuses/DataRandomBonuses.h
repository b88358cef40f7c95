#pragma once

#include <string>

#include "data/records/DataCollectionOf.h"
#include "economy/bonuses/DataRandomBonus.h"

namespace Morvik {

// The random bonuses, and which of them is on offer. A game's panel says when.
class DataRandomBonuses : public DataCollectionOf<DataRandomBonus, ReferenceType::RandomBonuses> {
 public:
  ReferenceRandomBonuses* Reference() override {
    return As<ReferenceRandomBonuses>(DataCollection::Reference());
  }

  // Draws the next offer by weight. The very first is "randomBonuses.earnings", and none comes twice in a
  // row unless no other has a weight.
  ReferenceRandomBonus* GetBonus();
  const std::string& CurrentBonusID() const { return currentBonusID_; }

  // An offer is on the field; its window was opened, and its time runs.
  bool IsActive() const { return isActive_; }
  void SetActive(bool active);
  bool IsExpiring() const { return isExpiring_; }
  void SetExpiring(bool expiring);
  void LaunchTimer();

  void Extract(engine::Dictionary* fullData) override;
  engine::Dictionary* Serialize() override;

 private:
  // None when no other has a weight.
  ReferenceRandomBonus* DrawAnother(const ReferenceRandomBonuses& bonuses) const;
  void Keys(RecordKeys keys);

  bool isActive_ = false;
  bool isExpiring_ = false;
  std::string currentBonusID_;
};

}  // namespace Morvik
