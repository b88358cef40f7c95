#pragma once

#include "core/values/Clamper.h"
#include "data/records/DataCollectionOf.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/data/workshop/DataUpgradable.h"

namespace Morvik {

// The player's record of an ability or item: the grade of its blueprint, and how many he has in stock.
class DataAbilityBase : public DataUpgradable {
 public:
  Ref<Clamper> Amount = New<Clamper>(0.0f);  // the stock is its current value
  bool Unlocked = false;                     // only saved and restored

  ReferenceAbility* Reference() override { return As<ReferenceAbility>(Data::Reference()); }
  ReferenceAbilityGrade* CurrentGrade() override { return Reference()->GetGrade(Grade); }
  ReferenceAbilityGrade* NextGrade() override { return Reference()->GetGrade(Grade + 1); }

  // The player's record of this item, or null for an empty id. `cache` keeps it until the id changes.
  static DataAbilityBase* Find(const std::string& id, Link<DataAbilityBase>& cache);

  double AmountValue() override { return Amount->current; }
  void SetAmountValue(double value) override { Amount->current = static_cast<float>(value); }
  // Changes the stock. The backend is told of what is taken from it.
  void Increment(int64_t delta);
  // Adds the reward's amount to the stock, whatever the count.
  bool Reward(IPrice* price, IPayer* payer, int64_t count) override;

  // Pays the cards and the price of the next grade, and starts its timer. When the player can't pay both he
  // pays nothing; a message box tells him of missing money.
  bool LevelUp(IPayer* payer);
  // The same, and the grade is reached without waiting.
  bool InstantUpgrade(IPayer* payer);
  using DataUpgradable::TimeOutAtOnce;
  bool TimeOutAtOnce(IPayer* payer) override;
  // Does nothing unless an upgrade is running.
  void OnTimeOut() override;

  // Takes over the stock, the prices of the grades and the state of the blueprint from the backend.
  void Set(const Params& parameters) override;

 protected:
  const char* Group() const override { return "Items"; }
  void Keys(RecordKeys& keys) override;
};

// The player's records of all abilities and items.
class DataAbilitiesBase : public DataCollectionOf<DataAbilityBase, ReferenceType::Abilities> {
 public:
  // Those of one kind that are for this team or for both, in their sorted order.
  std::vector<Ref<DataAbilityBase>> GetByTeamAndType(AbilityType type, int64_t team);
};

}  // namespace Morvik
