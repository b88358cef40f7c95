/*
 * Chooses which random bonus is on offer and keeps that choice with two flags. GetBonus advances
 * currentBonusID_ on each call, so code that only wants to know the present offer should read
 * CurrentBonusID. Extract and Serialize share Keys, which handles the same three values in both
 * directions.
 */
#include "economy/bonuses/DataRandomBonuses.h"

#include "core/services/BehaviourBase.h"
#include "data/profile/IProfileCommon.h"
#include "economy/rewards/WeightedPick.h"

namespace Morvik {

ReferenceRandomBonus* DataRandomBonuses::GetBonus() {
  ReferenceRandomBonuses* bonuses = Reference();
  if (!bonuses || bonuses->items.empty()) return nullptr;
  // A single bonus is returned as it is, without touching currentBonusID_.
  if (bonuses->items.size() == 1) return bonuses->items.front();

  if (currentBonusID_.empty()) {
    currentBonusID_ = "randomBonuses.earnings";
  } else if (ReferenceRandomBonus* next = DrawAnother(*bonuses)) {
    // When no other bonus can be drawn, the id stays and the same offer is returned again.
    currentBonusID_ = next->Id();
  }
  return bonuses->GetRef<ReferenceRandomBonus>(currentBonusID_);
}

// Among the others only. That gives the same chances as drawing again, and ends.
ReferenceRandomBonus* DataRandomBonuses::DrawAnother(const ReferenceRandomBonuses& bonuses) const {
  std::vector<ReferenceRandomBonus*> others;
  std::vector<float> weights;
  for (ReferenceRandomBonus* bonus : bonuses.items) {
    // A weight of 0 or less keeps a bonus out of the draw.
    if (bonus->weight <= 0 || bonus->Id() == currentBonusID_) continue;
    others.push_back(bonus);
    weights.push_back(static_cast<float>(bonus->weight));
  }
  // Both lists are filled together, so an index into the weights fits the others. If the current
  // bonus weighs 5 and the rest 1 and 3, the draw is between 1 and 3.
  return others.empty() ? nullptr : others[WeightedPick(weights)];
}

void DataRandomBonuses::SetActive(bool active) {
  isActive_ = active;
  Send();
}

void DataRandomBonuses::SetExpiring(bool expiring) {
  isExpiring_ = expiring;
  Send();
}

void DataRandomBonuses::LaunchTimer() {
  if (ReferenceRandomBonuses* bonuses = Reference()) bonuses->timeBonus->Update(BehaviourBase::Payer());
}

void DataRandomBonuses::Extract(engine::Dictionary* fullData) {
  DataCollection::Extract(fullData);
  // Without stored data the members keep their values.
  if (fullData) Keys({fullData, RecordKeys::Reading});
}

engine::Dictionary* DataRandomBonuses::Serialize() {
  engine::Dictionary* stored = DataCollection::Serialize();
  Keys({stored, RecordKeys::Writing});
  return stored;
}

void DataRandomBonuses::Keys(RecordKeys keys) {
  keys("isActive", isActive_);
  keys("isExpiring", isExpiring_);
  keys("currentBonusID", currentBonusID_);
}

}  // namespace Morvik
