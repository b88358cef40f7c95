#pragma once

#include "data/records/DataCollectionOf.h"
#include "projects/hero/data/seasons/ReferenceSeason.h"

namespace Morvik {

class DataSeason : public Data {
 public:
  ReferenceSeason* Reference() override { return As<ReferenceSeason>(Data::Reference()); }

  bool Current() const { return current_; }
  // Tells of a change. The others are not touched.
  void SetCurrent(bool value);
  bool Bought() const { return bought_; }
  void SetBought(bool value) { bought_ = value; }
  // Bought, everybody's, or earned by a quest.
  bool Available(IPayer* payer);
  bool Reward(IPrice* price, IPayer* payer, int64_t count) override;

 protected:
  void SetDefaults() override;
  void Keys(RecordKeys& keys) override;

 private:
  bool current_ = false;
  bool bought_ = false;
};

class DataSeasons : public DataCollectionOf<DataSeason, ReferenceType::Seasons> {
 public:
  // The first that is current, or none.
  DataSeason* Current();
  void SetCurrent(DataSeason* season);
  // Any one, and any but those given; none when there is none to draw.
  DataSeason* Random() { return GetRandom({}); }
  DataSeason* GetRandom(const std::vector<Ref<DataSeason>>& inScene);
  DataSeason* GetById(int32_t galleryId);
  // Only one that is bought. Those that were current stay so.
  void TrySetCurrent(int32_t galleryId);
};

}  // namespace Morvik
