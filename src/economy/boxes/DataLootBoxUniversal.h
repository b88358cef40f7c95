#pragma once

#include "data/records/DataCollectionOf.h"
#include "data/records/IServerState.h"
#include "economy/boxes/PriceBase.h"
#include "economy/boxes/ReferenceLootBoxUniversal.h"
#include "economy/timers/DataTimeComplete.h"

namespace Morvik {

class InventoryItem;

// The player's boxes of one kind. They come locked, and the timer unlocks one at a time. A game opens them in
// one of two ways:
// - by a strip: GetRewards, Buy, spin to the place that this answers, OnComplete, pay the entry there;
// - by the backend: listen to OnRewardsGot, then Pay.
class DataLootBoxUniversal : public DataTimeComplete, public virtual IServerState {
 public:
  // What the backend has credited.
  engine::Event<std::vector<Ref<IPrice>>> OnRewardsGot;

  ReferenceLootBoxUniversal* Reference() override { return As<ReferenceLootBoxUniversal>(Data::Reference()); }

  // A box was granted; windows clear it.
  bool HasNew() const { return hasNew_; }
  void SetHasNew(bool value) { hasNew_ = value; }
  // How many are locked, how many are unlocked, and how many were ever opened by a strip.
  double Amount() const { return amount_; }
  double Opened() const { return opened_; }
  double Got() const { return got_; }
  // In money, or in keys.
  IPrice* GetPrice(bool byMoney) { return byMoney ? Reference()->price : Reference()->priceKeys; }

  // Grants boxes: one without a price.
  bool Reward(IPrice* price, IPayer* payer, int64_t count) override;
  // Adds locked ones and reports nothing; for cheats.
  void TestReward(int64_t count);
  // From an item of the backend's inventory.
  void Set(const Params& parameters) override;
  Dictionary* ServerState() override;

  // Costs nothing.
  bool TryStartAction(IPayer* payer) override;
  void OnTimeOut() override;
  void OnActionComplete() override {}

  // A new strip; empty when no row can win.
  std::vector<Ref<IReference>> GetRewards();
  // The winner's place in the last strip, or -1. Only Money and Keys cost something.
  int32_t Buy(IPayer* payer, PriceBase priceType);
  void OnComplete() {}
  // What lies in a set of boxes of which each is opened for itself: one reward for each row, in random order,
  // with its amount drawn. None of it is granted yet.
  std::vector<Ref<IPrice>> Generate();

  using DataTimeComplete::Pay;
  // Gives up a box, an unlocked one first, and answers what a roll of its table would bring. Only the backend
  // credits anything. Without a box the list is empty. `answered` hears whether the backend has opened this
  // very box, and what it has credited; a box that it refuses comes back.
  std::vector<Ref<IPrice>> Pay(IPayer* payer,
                               const engine::Event<bool, std::vector<Ref<IPrice>>>& answered = {});

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  void ReadStock(const InventoryItem& item);
  void ReadTerms(const InventoryItem& item);
  void ReadUnlock(Dictionary* unlock);
  void OnOpenCallback(bool success, std::vector<Ref<IPrice>> rewards);

  bool hasNew_ = false;
  double amount_ = 0;
  double opened_ = 0;
  double got_ = 0;
  std::optional<int32_t> rewardIndex_;  // none before the first strip
};

class DataLootBoxesUniversal : public DataCollectionOf<DataLootBoxUniversal, ReferenceType::LootBoxes> {
 public:
  using DataCollectionOf::Create;

  ReferenceLootBoxesUniversal* Reference() override {
    return As<ReferenceLootBoxesUniversal>(DataCollection::Reference());
  }
  // With its reference at hand, since it checks its timer while it is read.
  Data* Create(engine::Dictionary* dictionary, IReference* reference) override {
    return Data::Stored<DataLootBoxUniversal>(dictionary, reference);
  }
  // A box of any kind, locked or not.
  bool HasAny();
};

}  // namespace Morvik
