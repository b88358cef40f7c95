#pragma once

#include "data/records/DataCollectionOf.h"
#include "data/values/ReferenceLong.h"

namespace Morvik {

// A counter. It has no lower bound.
class DataLong : public Data {
 public:
  ReferenceLong* Reference() override { return As<ReferenceLong>(Data::Reference()); }

  int64_t Value() const { return value_; }
  // Neither caps nor tells anybody; nor does SetScore.
  void SetValue(int64_t value) { value_ = value; }
  void Set(int64_t value);
  // From the first double.
  void Set(const Params& parameters) override;
  void Increment(int64_t delta);
  void Reset(IPayer* payer) override;
  // Caps it at the maximum of its reference.
  void Clamp();
  // The reference's description, translated and filled in.
  std::string GetText();

  double AmountValue() override { return static_cast<double>(value_); }
  double Score() override { return AmountValue(); }
  void SetScore(double score) override;
  int64_t PriceDependenceValue() override { return value_; }
  bool CheckPay(IPrice* price, IPayer* payer, int64_t count) override;
  bool Pay(IPrice* price, IPayer* payer, int64_t count) override;
  // Grants one unit, whatever the count.
  bool Reward(IPrice* price, IPayer* payer, int64_t count) override;

 protected:
  void SetDefaults() override;
  void Keys(RecordKeys& keys) override;

 private:
  int64_t value_ = 0;
};

class DataLongs : public DataCollectionOf<DataLong, ReferenceType::Longs> {};

}  // namespace Morvik
