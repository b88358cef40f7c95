#pragma once

#include <string>

#include "core/messages/Subscriber.h"
#include "data/records/DataCollectionOf.h"
#include "engine/scene/Routine.h"
#include "projects/farm/data/silos/ReferenceSilo.h"

namespace Morvik {

class DataFarm;

class DataSilo : public Data {
 public:
  ReferenceSilo* Reference() override { return As<ReferenceSilo>(Data::Reference()); }
  ReferenceSilos* CRef() { return As<ReferenceSilos>(ReferenceCollection()); }
};

// The silo pays for the time that the player was away, as much of it as its level allows.
class DataSilos : public DataCollectionOf<DataSilo, ReferenceType::Silos>, public Subscriber {
 public:
  engine::Event<> OnLevelBought;
  // There is a profit to collect.
  engine::Event<> OnIdle;
  // There is none any more.
  engine::Event<> OnCollected;

  ReferenceSilos* Reference() override { return As<ReferenceSilos>(DataCollection::Reference()); }

  // The player has the silo.
  bool SiloReceived() const { return siloReceived_; }
  void SetSiloReceived(bool received);
  int64_t CurrentLevel() const { return currentLevel_; }
  // Of its picture, from 0 on.
  int64_t CurrentGrade() const { return currentGrade_; }
  DataSilo* CurrentSilo() { return At(currentLevel_); }
  // None at the last level.
  DataSilo* NextSilo() { return At(currentLevel_ + 1); }
  bool MaxLevel() { return !NextSilo(); }
  // The gold that waits. After a restart it is computed again.
  double IdleProfit() const { return idleProfit_; }
  // When the player was last here.
  double LastActiveTS() const { return lastActiveTS_; }
  void SaveTS();

  // Pays the waiting gold, so many times.
  void Collect(double multiply);
  // The next level.
  void Buy(IPayer* payer);
  // Drops the waiting gold.
  void Reset();

  void Extract(engine::Dictionary* fullData) override;
  engine::Dictionary* Serialize() override;
  void Init() override;
  void Reaction(Message message, const Params& parameters) override;

 private:
  void Keys(RecordKeys& keys);
  DataFarm* Farm();
  DataSilo* At(int64_t level);
  Routine Watch();
  void Look();

  bool siloReceived_ = false;
  int64_t currentGrade_ = 0;
  int64_t currentLevel_ = 0;
  double lastActiveTS_ = 0;
  double idleProfit_ = 0;
  bool isWatching_ = false;
  Link<DataFarm> farm_;
};

}  // namespace Morvik
