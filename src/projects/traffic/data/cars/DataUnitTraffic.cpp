/*
 * Keeps what a player has of each car, from progress and ownership to paint and grades, and
 * answers for the whole list which cars come next and what they cost. FollowParts ties paints and
 * grades to the car's reference, for a new car and a read one alike. OnChangeSettings drops the
 * cached settings, so that the next call of Settings builds them from the new grades. Rarity
 * groups and prices are worked out on each call, while the index by model name is kept.
 */
#include "projects/traffic/data/cars/DataUnitTraffic.h"

#include <algorithm>
#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/BehaviourBase.h"
#include "data/profile/IProfileCommon.h"

namespace Morvik {

void DataUnitTraffic::SetDefaults() {
  DataCar::SetDefaults();
  FollowParts();
}

// The colours and grades are those of its own reference, and each change of theirs is one of the car.
void DataUnitTraffic::FollowParts() {
  ReferenceUnitTraffic* reference = Reference();
  // Both SetDefaults and Keys come here. A set Colors->car shows that the work is done, so the
  // parts aren't initialized twice.
  if (!reference || Colors->car) return;
  Colors->SetReference(reference->colors);
  Colors->Initialization();
  Colors->car = this;
  SettingsGrades->SetReference(reference->settings);
  SettingsGrades->Initialization();
  SettingsGrades->car = this;
}

void DataUnitTraffic::Keys(RecordKeys& keys) {
  DataCar::Keys(keys);
  if (keys.IsReading() && !Reference()) return;
  keys("bought", Bought);
  keys("adsCount", AdsCount);
  if (keys.IsReading()) FollowParts();
  Colors->StandUnder("colors", keys);
  SettingsGrades->StandUnder("settings", keys);
  keys("progress", Progress);
  if (!keys.IsReading()) return;
  // A default car counts as bought whatever was stored, and a bought one has full progress. The
  // cached settings go too, because the grades have just been read anew.
  Bought |= Reference()->isDefault;
  if (Bought) Progress = 1;
  settings_ = nullptr;
}

engine::Sprite* DataUnitTraffic::Portrait() {
  DataColorTraffic* paint = Colors->Current();
  std::vector<std::string> look;
  if (paint && !paint->Reference()->isDefault) look = {paint->ReferenceId()};
  return Reference()->GetSprite(look);
}

void DataUnitTraffic::IncrementProgress(double delta) {
  // At rarity 0 the usual step is 0.13, so eight of them fill an empty bar: seven make 0.91, and
  // the eighth is cut to 1.
  Progress = std::min(1.0, Progress + (delta == -1 ? Reference()->Delta() : delta));
  Send();
}

void DataUnitTraffic::IncrementProgress(int64_t currentLevel) {
  const int64_t level = Reference()->level;
  // For a car of level 20 the way starts at 8, so a player at 13 gets 6 / 12 = 0.5. One still
  // below the start pulls it down to his own level: 3 gives 1 / 17, rounded to 0.06, and not a
  // negative part. The result replaces the old progress.
  int64_t start = level < 4 ? 0 : level < 7 ? 2 : std::max<int64_t>(level - 12, 0);
  start = std::min(start, currentLevel);
  const double part = static_cast<double>(currentLevel - start + 1) / static_cast<double>(level - start);
  Progress = level > start ? std::min(1.0, std::nearbyint(part * 100) / 100) : 1;
  Send();
}

void DataUnitTraffic::IncrementAds() {
  if (++AdsCount >= Reference()->countAds) Bought = true;
  Send();
}

Settings* DataUnitTraffic::Settings() {
  if (settings_) return settings_;
  settings_ = New<Morvik::Settings>();
  for (DataSettingTraffic* line : SettingsGrades->ItemsOf<DataSettingTraffic>()) {
    const ReferenceUnitGradeTraffic* grade = line->CurrentGrade();
    if (grade && !grade->settings->list.empty()) settings_->list.push_back(grade->settings->list.front());
  }
  return settings_;
}

bool DataUnitTraffic::CanUpgrade() {
  return std::ranges::any_of(SettingsGrades->ItemsOf<DataSettingTraffic>(),
                             [](const auto& line) { return !line->MaxGrade(); });
}

void DataUnitTraffic::OnChangeSettings() {
  settings_ = nullptr;
  Send();
}

engine::Map<int64_t, DataUnitsTraffic::Cars> DataUnitsTraffic::UnitsByRare() {
  engine::Map<int64_t, Cars> cars;
  for (Data* item : ItemsSorted()) {
    auto* car = As<DataUnitTraffic>(item);
    if (car && car->Reference() && !car->Unlocked())
      cars[std::min(car->Rare(), DataUnitTraffic::legendary)].push_back(car);
  }
  return cars;
}

DataUnitTraffic* DataUnitsTraffic::GetUnitByRare(int64_t rare) {
  const Cars cars = UnitsByRare()[rare];
  return cars.empty() ? nullptr : cars.front().Get();
}

std::vector<std::pair<int64_t, IPrice*>> DataUnitsTraffic::PriceByRare() {
  struct Group {
    int64_t rare;
    Cars all;
    size_t toBuy = 0;
  };
  std::vector<Group> groups;
  for (Data* item : ItemsSorted()) {
    auto* car = As<DataUnitTraffic>(item);
    if (!car || !car->Reference()) continue;
    auto group = std::ranges::find(groups, car->Rare(), &Group::rare);
    if (group == groups.end()) group = groups.insert(group, {car->Rare(), {}});
    group->all.push_back(car);
    if (!car->Bought && car->Reference()->page == PageUnlock::Buy) group->toBuy++;
  }
  std::vector<std::pair<int64_t, IPrice*>> prices;
  for (const Group& group : groups) {
    // With 5 cars and 3 to buy, all[2] gives the price. One or more to buy keep the index inside
    // the group; with none it would be 5, past the end, hence the 0.
    const size_t owned = group.toBuy ? group.all.size() - group.toBuy : 0;
    prices.emplace_back(group.rare, group.all[owned]->Reference()->Price());
  }
  return prices;
}

IPrice* DataUnitsTraffic::MostChip() {
  IPrice* cheapest = nullptr;
  IPayer* payer = BehaviourBase::Profile();
  for (const auto& [rare, price] : PriceByRare()) {
    if (!cheapest || cheapest->GetAmount(payer, 1) > price->GetAmount(payer, 1)) cheapest = price;
  }
  return cheapest;
}

bool DataUnitsTraffic::ReadyToBuy() {
  return std::ranges::any_of(ItemsOf<DataUnitTraffic>(), [](const auto& car) {
    return !car->Bought && car->Reference() && car->Reference()->page == PageUnlock::Buy;
  });
}

DataUnitTraffic* DataUnitsTraffic::GetByModel(const std::string& model) {
  if (unitsByModel_.empty()) {
    for (DataUnitTraffic* car : ItemsOf<DataUnitTraffic>()) {
      if (!car->Reference()) continue;
      const std::string& path = car->Reference()->prefab;
      // Without a slash rfind gives npos, and npos + 1 wraps to 0, so the whole path is the name.
      // Of two cars with one name the later stays.
      unitsByModel_[path.substr(path.rfind('/') + 1)] = car;
    }
  }
  const Ref<DataUnitTraffic>* found = unitsByModel_.find(model);
  return found ? found->Get() : nullptr;
}

}  // namespace Morvik
