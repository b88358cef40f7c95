/*
 * Holds the grade of one setting of a car and raises it for a payment or a watched advert. Both
 * ways end in the LevelUp without parameters, which adds one grade and calls Send. Send of the
 * collection tells the car that its settings have changed.
 */
#include "projects/traffic/data/cars/DataSettingTraffic.h"

#include "core/services/ExtensionsBase.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"

namespace Morvik {

void DataSettingTraffic::SetDefaults() {
  if (ReferenceUnitSettingTraffic* reference = Reference()) Grade = reference->defaultGrade;
}

void DataSettingTraffic::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("grade", Grade);
}

ReferenceUnitGradeTraffic* DataSettingTraffic::GetGrade(int64_t grade) {
  ReferenceUnitSettingTraffic* reference = Reference();
  return reference ? reference->GetGrade(grade) : nullptr;
}

// Content gives each grade a price. One without a placement isn't meant.
IPrice* DataSettingTraffic::AdvertPrice() {
  const Ref<ReferencePriceAds>& own = NextGrade()->priceAds;
  if (own && !own->placementId.empty()) return own;
  // The price shared by the units stands in, or null if there are none.
  auto* units = ExtensionsBase::GetRefs<ReferenceUnitsTraffic>(ReferenceType::Units);
  return units ? units->PriceAds() : nullptr;
}

bool DataSettingTraffic::LevelUp(IPayer* payer, bool byADS, const engine::Event<bool>& callback) {
  if (byADS) {
    IPrice* price = AdvertPrice();
    // The result is that of Pay; the grade rises only in the callback, if the advert was watched.
    // Without a price it is false and the callback isn't called.
    return price && price->Pay(payer,
                               {this,
                                [this, callback](bool watched) {
                                  // Comes before the callback, which so finds the new grade.
                                  if (watched) LevelUp();
                                  callback(watched);
                                }},
                               1);
  }
  // The price calls back before anything is paid, so the grade is raised first.
  const bool paid = NextGrade()->price->Pay(payer, {}, 1);
  if (paid) LevelUp();
  callback(paid);
  return paid;
}

void DataSettingTraffic::LevelUp() {
  Grade++;
  Send();
}

void DataSettingsTraffic::Send() {
  DataCollectionOf::Send();
  if (car) car->OnChangeSettings();
}

}  // namespace Morvik
