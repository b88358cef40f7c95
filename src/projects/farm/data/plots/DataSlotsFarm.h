#pragma once

#include "core/messages/Subscriber.h"
#include "data/records/DataCollectionOf.h"
#include "projects/farm/data/plots/DataSlotFarm.h"
#include "projects/farm/data/plots/IdleIncomeCollectType.h"

namespace Morvik {

// The player's plots. Operations on all of them leave out the empty ones.
class DataSlotsFarm : public DataCollectionOf<DataSlotFarm, ReferenceType::Slots>, public Subscriber {
 public:
  ReferenceSlotsFarm* Reference() override { return As<ReferenceSlotsFarm>(DataCollection::Reference()); }

  // Of the automated plots.
  double EarningPerSecond() override;
  // The same with the sun's double pay.
  double PayPerSecond();
  void MultiplyCurrentIncomeTemporarily(double factor);
  // What they earn in so many seconds, at once.
  void TimeWarpIncome(int64_t seconds);
  // Doubles what is ready.
  void DailyDoubleIncome();
  void Clear();

  // Offline income beside the plots' own clocks: it is gathered, then paid, doubled for an advert.
  double IncomeIdle() const { return incomeIdle_; }
  double GetIdleIncome();
  void GetIdleIncome(int64_t factor);
  bool CollectIdleIncome(IPayer* payer, IdleIncomeCollectType type);

  // When all records have loaded, and again after they were merged with the backend's copy.
  void ListenToBonuses();

  void Extract(engine::Dictionary* fullData) override;
  engine::Dictionary* Serialize() override;
  void Init() override;
  void Reaction(Message message, const Params& parameters) override;

 private:
  template <class Function>
  void ForEachFilled(Function function);
  void OnAdvert(bool watched);

  double incomeIdle_ = 0;
};

}  // namespace Morvik
