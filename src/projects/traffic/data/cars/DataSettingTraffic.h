#pragma once

#include "data/records/DataCollectionOf.h"
#include "projects/traffic/data/cars/ReferenceUnitSettingTraffic.h"

namespace Morvik {

class DataUnitTraffic;

// How far the player has upgraded one stat of a car.
class DataSettingTraffic : public Data {
 public:
  int64_t Grade = 0;

  ReferenceUnitSettingTraffic* Reference() override {
    return As<ReferenceUnitSettingTraffic>(Data::Reference());
  }
  ReferenceUnitGradeTraffic* CurrentGrade() { return GetGrade(Grade); }
  ReferenceUnitGradeTraffic* NextGrade() { return GetGrade(Grade + 1); }
  ReferenceUnitGradeTraffic* PreGrade() { return GetGrade(Grade - 1); }
  ReferenceUnitGradeTraffic* GetGrade(int64_t grade);
  bool MaxGrade() { return !NextGrade() || NextGrade() == CurrentGrade(); }

  // Pays for the next grade, which for an advert comes when that has been watched. Callers ask for MaxGrade
  // first. False when it can't be paid; the callback hears of the result in any case.
  bool LevelUp(IPayer* payer, bool byADS, const engine::Event<bool>& callback);
  // As a gift.
  void LevelUp();
  // Of the next grade.
  IPrice* AdvertPrice();

 protected:
  void SetDefaults() override;
  void Keys(RecordKeys& keys) override;
};

class DataSettingsTraffic : public DataCollectionOf<DataSettingTraffic, ReferenceType::Grades> {
 public:
  Link<DataUnitTraffic> car;

  void Send() override;
};

}  // namespace Morvik
