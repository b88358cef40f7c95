#pragma once

#include "economy/boxes/DataLootBox.h"

namespace Morvik {

class DataPlant;
class DataResource;

// The boxes of the farm. The common and the golden one are opened by the player; their rewards name further
// boxes, and the rewards of those name plants.
class ReferenceLootBoxesFarm : public ReferenceLootBoxes {
 public:
  // Gold for the first common box. Each further one costs three times as much.
  double startPrice = 1000;

  static void Describe(engine::Type& type);

 private:
  void CheckContent(engine::Faults& faults);
};

class DataLootBoxFarm : public DataLootBox {
 public:
  static constexpr const char* commonId = "lootBox.common";
  static constexpr const char* goldenId = "lootBox.golden";

  // A golden box holds only parts that the player lacks, as long as there are any.
  bool IsGolden();
  bool HasMissingParts();
  // One of its inner boxes, and a plant of such a one.
  DataLootBoxFarm* DrawInner();
  DataPlant* Draw();

  // Opens it, without a payment: finds a part of a plant, and then tells of it with Message::OpenBox, which
  // carries the DataPlant, this box and the FoundPart. A common box comes from the stock while there are any.
  bool Buy(IPayer* payer, bool ads, const engine::Event<bool>& callback) override;
  // Puts as many boxes into the stock as the reward has.
  bool Reward(IPrice* price, IPayer* payer, int64_t count) override;
};

class DataLootBoxesFarm : public DataCollectionOf<DataLootBoxFarm, ReferenceType::LootBoxes, DataLootBoxes> {
 public:
  ReferenceLootBoxesFarm* Reference() override {
    return As<ReferenceLootBoxesFarm>(DataCollection::Reference());
  }

  // Boxes that were found and wait to be opened.
  int64_t Owned() const { return owned_; }
  // Common boxes that were bought for gold.
  int64_t Bought() const { return bought_; }
  // Of the next one.
  double CurrentPrice();
  // All boxes that the player ever got.
  DataResource* RBoxes();

  void AddLootBoxes(int64_t count);
  void OneBought(bool golden);
  // Writes the current price into the offer of a single box.
  void UpdatePrice();

  void Extract(engine::Dictionary* fullData) override;
  engine::Dictionary* Serialize() override;
  void Init() override;

 private:
  void Keys(RecordKeys& keys);

  int64_t owned_ = 0;
  int64_t bought_ = 0;
  Link<DataResource> rBoxes_;
};

}  // namespace Morvik
