#include "projects/traffic/data/cars/ReferenceUnitSettingTraffic.h"

#include <algorithm>

namespace Morvik {

void ReferenceUnitGradeTraffic::Keys(RecordKeys& keys) {
  ReferenceGrade::Keys(keys);
  keys("buyByADS", buyByADS);
}

void ReferenceUnitGradeTraffic::Describe(engine::Type& type) {
  type.Field("buyByADS", &ReferenceUnitGradeTraffic::buyByADS);
}
ENGINE_TYPE(ReferenceUnitGradeTraffic)
ENGINE_TYPE(ReferenceUnitGradesTraffic)

ReferenceUnitGradesTraffic* ReferenceUnitSettingTraffic::Grades() {
  if (!grades) grades = New<ReferenceUnitGradesTraffic>();
  return grades;
}

ReferenceUnitGradeTraffic* ReferenceUnitSettingTraffic::GetGrade(int64_t grade) {
  const std::vector<Ref<ReferenceUnitGradeTraffic>>& all = Grades()->items;
  if (all.empty()) return nullptr;
  return all[static_cast<size_t>(std::clamp<int64_t>(grade, 0, std::ssize(all) - 1))];
}

void ReferenceUnitSettingTraffic::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  keys("grades", grades);
  keys("defaultGrade", defaultGrade);
  if (!keys.IsReading()) return;
  int64_t level = 0;
  for (ReferenceUnitGradeTraffic* grade : Grades()->items) {
    grade->level = level;
    grade->SetId(Id() + ".grades." + std::to_string(level++));
  }
}

void ReferenceUnitSettingTraffic::Describe(engine::Type& type) {
  type.Field("grades", &ReferenceUnitSettingTraffic::grades);
  type.Field("defaultGrade", &ReferenceUnitSettingTraffic::defaultGrade);
}
ENGINE_TYPE(ReferenceUnitSettingTraffic)
ENGINE_TYPE(ReferenceUnitSettingsTraffic)

}  // namespace Morvik
