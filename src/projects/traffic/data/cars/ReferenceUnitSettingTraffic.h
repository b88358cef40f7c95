#pragma once

#include "economy/timers/ReferenceGrade.h"

namespace Morvik {

// One grade of a stat, which is the first and only one of its set.
class ReferenceUnitGradeTraffic : public ReferenceGrade {
 public:
  bool buyByADS = false;  // it is offered for an advert

  bool BuyByADS() const { return buyByADS; }
  void SetBuyByADS(bool value) { buyByADS = value; }

  static void Describe(engine::Type& type);
};

class ReferenceUnitGradesTraffic
    : public ReferenceCollectionOf<ReferenceUnitGradeTraffic, ReferenceType::Grades> {};

// A stat of a car that can be upgraded, with its grades in order.
class ReferenceUnitSettingTraffic : public Reference {
 public:
  Ref<ReferenceUnitGradesTraffic> grades;
  int64_t defaultGrade = 0;  // with which a new player starts

  ReferenceUnitGradesTraffic* Grades();
  int64_t DefaultGrade() const { return defaultGrade; }
  // The nearest one for a number outside; none without grades.
  ReferenceUnitGradeTraffic* GetGrade(int64_t grade);

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;
};

class ReferenceUnitSettingsTraffic
    : public ReferenceCollectionOf<ReferenceUnitSettingTraffic, ReferenceType::Grades> {};

}  // namespace Morvik
