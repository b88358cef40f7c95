#pragma once

#include "data/records/DataCollectionOf.h"
#include "projects/minor/pellock/data/ReferenceWorkshop.h"

namespace Morvik::PELLOCK {

// A workshop of the player. He first gets it, at grade -1, and then raises it.
class DataWorkshop : public Data {
 public:
  ReferenceWorkshop* Reference() override { return As<ReferenceWorkshop>(Data::Reference()); }

  int64_t Grade() const { return grade_; }
  bool Available() const { return available_; }
  void SetAvailable(bool value);
  bool IsCurrent() const { return isCurrent_; }
  void SetCurrent(bool value);
  bool Complete() const { return complete_; }  // it has reached its last grade; not saved
  bool IsBuilt() { return grade_ >= Reference()->MaxGrade(); }

  // False if the player can't pay.
  bool Buy(IPrice* price, IPayer* payer);
  // Gets the workshop or its next grade. Tells nobody.
  void GradeUp();
  bool Reward(IPrice* price, IPayer* payer, int64_t count) override;
  // The grade; below 0 it isn't the player's.
  double AmountValue() override { return static_cast<double>(grade_); }
  void SetAmountValue(double value) override;
  // How many parts are built. The price of the next one may depend on it.
  int64_t PriceDependenceValue() override { return grade_ + 1; }

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  int64_t grade_ = -1;
  bool available_ = false;
  bool isCurrent_ = false;
  bool complete_ = false;
};

class DataWorkshops : public DataCollectionOf<DataWorkshop, ReferenceType::Workshops> {
 public:
  // The chosen one, else the last default; or none.
  DataWorkshop* Current();
  void SetCurrent(DataWorkshop* workshop);
  // The one that is built after the current; none after the last.
  DataWorkshop* Next();
};

}  // namespace Morvik::PELLOCK
