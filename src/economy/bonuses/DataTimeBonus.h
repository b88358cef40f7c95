#pragma once

#include "data/records/DataCollectionOf.h"
#include "economy/bonuses/ReferenceTimeBonus.h"

namespace Morvik {

// Until when a boost runs. Nobody is told when that time has come, unless somebody watches and calls Send.
class DataTimeBonus : public Data {
 public:
  ReferenceTimeBonus* Reference() override { return As<ReferenceTimeBonus>(Data::Reference()); }

  // Seconds since 1970, UTC.
  double EndTS() const { return endTS_; }
  // Seconds from now to its end, negative after that, out of the most that there may be.
  Clamper* Left();
  // Whether another purchase would add nothing, not even a second. Then none is sold.
  bool IsFull();
  // 0 after its end.
  float GetBonus(SettingName name) override;

  // Starts or prolongs it.
  bool Activate();
  // The callback only hears how an advert went; true means no more than that it is shown.
  bool Buy(IPayer* payer, bool ads, const engine::Event<bool>& callback);
  bool Reward(IPrice* price, IPayer* payer, int64_t count) override;

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  Clamper* Stat(SettingName name);
  void OnAdvert(bool watched);

  double endTS_ = 0;
  Ref<Clamper> left_;
  engine::Event<bool> callback_;
};

class DataTimeBonuses : public DataCollectionOf<DataTimeBonus, ReferenceType::TimeBonuses> {};

class DataTimeBonusClass : public DataTimeBonus {
 public:
  ReferenceTimeBonusClass* Reference() override { return As<ReferenceTimeBonusClass>(Data::Reference()); }
};

}  // namespace Morvik
