#pragma once

#include "data/records/DataCollectionOf.h"
#include "economy/bonuses/ReferencePermanentBonus.h"

namespace Morvik {

// The level to which the player has raised a permanent bonus.
class DataPermanentBonus : public Data {
 public:
  ReferencePermanentBonus* Reference() override { return As<ReferencePermanentBonus>(Data::Reference()); }

  int64_t Grade() const { return grade_; }
  // Tells nobody.
  void SetGrade(int64_t grade) { grade_ = grade; }
  // A missing one is logged.
  ReferenceBonusGrade* CurrentGrade();
  // None at the top.
  ReferenceBonusGrade* NextGrade() { return GradeOf(grade_ + 1); }
  float GetBonus(SettingName name) override;

  // Pays the price of the next grade and moves up to it.
  virtual bool Buy(IPayer* payer);
  // Moves up by the amount.
  bool Reward(IPrice* price, IPayer* payer, int64_t count) override;

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  ReferenceBonusGrade* GradeOf(int64_t level);

  int64_t grade_ = 0;
};

class DataPermanentBonuses : public DataCollectionOf<DataPermanentBonus, ReferenceType::PermatentBonuses> {};

}  // namespace Morvik
