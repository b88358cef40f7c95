/*
 * Keeps the skins of the player: which are bought, which one is worn, and the weapons of each.
 * Records start from the reference in SetDefaults() or are read through Keys(), which may replace
 * their weapons. The collection pays for skins, keeps the choice to one skin, and draws or sorts
 * them. Changes of the flags are told with Send().
 */
#include "projects/hero/data/skins/DataUnitHero.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"

namespace Morvik {

void DataUnitHero::SetDefaults() {
  ReferenceUnitHero* reference = Reference();
  // Unlike a default season, a default skin counts as bought from the start, so TrySetCurrent()
  // accepts it.
  current_ = bought_ = reference && reference->isDefault;
  InitWeapons();
}

void DataUnitHero::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("current", current_);
  keys("bought", bought_);
  weapons_->StandUnder("weapons", keys);
  // A skin has more weapons than that, so the stored ones are not those of this catalogue.
  constexpr size_t tooFew = 3;
  // Three stored weapons or fewer are replaced by new records from the reference, and what was
  // stored in them is dropped; four are kept. The test holds only for reading, so saving never
  // resets weapons.
  if (keys.IsReading() && weapons_->Items().size() <= tooFew) InitWeapons();
}

void DataUnitHero::InitWeapons() {
  // The old list goes before the reference is looked up, so a skin without a reference ends with
  // an empty list, not with null.
  weapons_ = New<DataWeaponsHero>();
  ReferenceUnitHero* reference = Reference();
  if (!reference) return;
  for (ReferenceGetter& weapon : reference->weapons) weapons_->Add(weapon.referenceId);
}

void DataUnitHero::SetCurrent(bool value) {
  if (std::exchange(current_, value) != value) Send();
}

void DataUnitHero::SetBought(bool value) {
  bought_ = value;
  Send();
}

bool DataUnitHero::Available(IPayer*) {
  ReferenceUnitHero* reference = Reference();
  return bought_ || (reference && reference->isDefault);
}

bool DataUnitHero::Buy(IPrice* price, IPayer* payer) {
  const bool paid = price->Pay(payer, {}, 1);
  // The flag is set directly, as the Send() below covers it.
  if (paid) bought_ = true;
  Send();
  return paid;
}

bool DataUnitHero::Reward(IPrice* price, IPayer* payer, int64_t count) {
  SetBought(true);
  return Data::Reward(price, payer, count);
}

int64_t DataUnitHero::PriceDependenceValue() {
  const std::vector<Ref<DataUnitHero>> units =
      ExtensionsBase::GetDatas<DataUnitsHero>(ReferenceType::Units)->ItemsOf<DataUnitHero>();
  // Default skins were never paid for, so they don't raise the price: with five bought, one of
  // them default, the result is 4.
  return std::ranges::count_if(
      units, [](DataUnitHero* unit) { return unit->Bought() && !unit->Reference()->isDefault; });
}

DataUnitHero* DataUnitsHero::Current() {
  for (DataUnitHero* unit : ItemsOf<DataUnitHero>()) {
    if (unit->Current()) return unit;
  }
  return nullptr;
}

void DataUnitsHero::SetCurrent(DataUnitHero* unit) {
  // Taking off the old skin and putting on the new one happen in one pass; null takes off
  // whichever is worn.
  for (DataUnitHero* item : ItemsOf<DataUnitHero>()) item->SetCurrent(item == unit);
}

void DataUnitsHero::TrySetCurrent(DataUnitHero* unit) {
  if (!unit) return DebugTools::Error(this, DebugSubject::PROG, "Unit == null!");
  if (unit->Bought()) SetCurrent(unit);
}

bool DataUnitsHero::Pay(IPayer* payer, DataUnitHero* unit) {
  ReferenceUnitsHero* reference = Reference();
  // The price stands last, so nothing is charged when the unit or the reference is null.
  if (!unit || !reference || !reference->price->Pay(payer, {}, 1)) return false;
  // This has to come before TrySetCurrent(), which refuses a skin that isn't bought.
  unit->SetBought(true);
  TrySetCurrent(unit);
  return true;
}

DataUnitHero* DataUnitsHero::GetRandom(const std::vector<Ref<DataUnitHero>>& inScene) {
  std::vector<Ref<DataUnitHero>> others = ItemsOf<DataUnitHero>();
  std::erase_if(others, [&](const auto& unit) {
    return std::find(inScene.begin(), inScene.end(), unit) != inScene.end();
  });
  return ExtensionMethods::RandomElement(others);
}

std::vector<Ref<DataUnitHero>> DataUnitsHero::DrawUnowned(size_t count) {
  std::vector<Ref<DataUnitHero>> unowned = ItemsOf<DataUnitHero>();
  std::erase_if(unowned, [](DataUnitHero* unit) { return unit->Bought(); });
  // The count is cut to what is left: a request for 3 with 2 unowned skins gives 2.
  return ExtensionMethods::GetRandomElements(unowned, static_cast<int32_t>(std::min(count, unowned.size())));
}

DataUnitHero* DataUnitsHero::GetById(int32_t galleryId) {
  for (DataUnitHero* unit : ItemsOf<DataUnitHero>()) {
    ReferenceUnitHero* reference = unit->Reference();
    if (reference && reference->galleryId == galleryId) return unit;
  }
  return nullptr;
}

void DataUnitsHero::SortByAvailability(IPayer* payer) {
  const auto place = [payer](const Ref<Data>& record) {
    auto* unit = As<DataUnitHero>(record.Get());
    IReference* reference = record->Reference();
    // Pairs compare by the first part, and false sorts before true. So an available skin with
    // order 5, (false, 5), stands before a locked one with order 1, (true, 1). A record without a
    // reference comes last in its group.
    return std::pair(!(unit && unit->Available(payer)), reference ? reference->Order() : INT64_MAX);
  };
  // Equal places keep the order they had, and the collection's own list is what gets sorted.
  std::ranges::stable_sort(Items(), {}, place);
}

}  // namespace Morvik
