/*
 * Keeps which seasons are bought and which is current, and finds or draws seasons from the
 * collection. A fresh record takes its state from the reference, and a saved one goes through
 * Keys(). The collection makes a choice by setting the flag on each record, and the records
 * themselves send the change.
 */
#include "projects/hero/data/seasons/DataSeason.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"

namespace Morvik {

void DataSeason::SetDefaults() {
  ReferenceSeason* reference = Reference();
  // A default season starts as current but not as bought; Available() lets it through by its
  // reference.
  current_ = reference && reference->isDefault;
}

void DataSeason::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("current", current_);
  keys("bought", bought_);
}

void DataSeason::SetCurrent(bool value) {
  // Send() is called only on a real change, so setting the same value twice stays silent.
  if (std::exchange(current_, value) != value) Send();
}

bool DataSeason::Available(IPayer* payer) {
  if (bought_) return true;
  ReferenceSeason* reference = Reference();
  // The requirement is checked last, only for a season that is neither bought nor default.
  return reference && (reference->isDefault || reference->requirement->Check(payer));
}

bool DataSeason::Reward(IPrice* price, IPayer* payer, int64_t) {
  bought_ = true;
  Send();
  // The count is ignored: a season is owned once, so the base gets 1.
  return Data::Reward(price, payer, 1);
}

DataSeason* DataSeasons::Current() {
  for (DataSeason* season : ItemsOf<DataSeason>()) {
    if (season->Current()) return season;
  }
  return nullptr;
}

void DataSeasons::SetCurrent(DataSeason* season) {
  // A move from one season to another sends twice, once for each record that changes. Null clears
  // the flag on all of them.
  for (DataSeason* item : ItemsOf<DataSeason>()) item->SetCurrent(item == season);
}

DataSeason* DataSeasons::GetRandom(const std::vector<Ref<DataSeason>>& inScene) {
  // This is a copy of the list, so erasing from it leaves the collection whole.
  std::vector<Ref<DataSeason>> others = ItemsOf<DataSeason>();
  std::erase_if(others, [&](const auto& season) {
    return std::find(inScene.begin(), inScene.end(), season) != inScene.end();
  });
  return ExtensionMethods::RandomElement(others);
}

DataSeason* DataSeasons::GetById(int32_t galleryId) {
  DebugTools::Log(this, DebugSubject::PROG, "In Items with length {0} get elem by id = {1}", Items().size(),
                  galleryId);
  for (DataSeason* season : ItemsOf<DataSeason>()) {
    ReferenceSeason* reference = season->Reference();
    // A record without a reference has no number to compare and is passed over.
    if (!reference || reference->galleryId != galleryId) continue;
    DebugTools::Log(this, DebugSubject::PROG, "Check id: {0} galleryId: {1}", reference->galleryId,
                    galleryId);
    return season;
  }
  return nullptr;
}

void DataSeasons::TrySetCurrent(int32_t galleryId) {
  DataSeason* season = GetById(galleryId);
  if (season && season->Bought()) season->SetCurrent(true);
}

}  // namespace Morvik
