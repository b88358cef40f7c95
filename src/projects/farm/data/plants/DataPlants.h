#pragma once

#include "core/messages/Subscriber.h"
#include "data/records/DataCollectionOf.h"
#include "projects/farm/data/plants/DataPlant.h"

namespace Morvik {

// The player's plants, and what multiplies the income of all plots.
class DataPlants : public DataCollectionOf<DataPlant, ReferenceType::Plants>, public Subscriber {
 public:
  engine::Event<> OnProfitGlobalModChanged;
  engine::Event<> OnIntervalGlobalModChanged;

  ReferencePlants* Reference() override { return As<ReferencePlants>(DataCollection::Reference()); }

  // Of the earnings, by seeds and bonuses, and of the interval, by bonuses.
  double IncomeProfitGlobalMod() const { return incomeProfitGlobalMod_; }
  double IncomeIntervalGlobalMod() const { return incomeIntervalGlobalMod_; }
  void UpdateProfitGlobalMod();
  void UpdateIntervalGlobalMod();
  void ProfileLoaded();

  void Init() override;
  void Reaction(Message message, const Params& parameters) override;

 private:
  void Listen();

  double incomeProfitGlobalMod_ = 1;
  double incomeIntervalGlobalMod_ = 1;
  bool isListening_ = false;
};

}  // namespace Morvik
