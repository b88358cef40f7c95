/*
 * Holds the ordered grades of one car stat, numbers them after reading and finds one by its
 * number.
 */
#include "projects/traffic/data/cars/ReferenceUnitSettingTraffic.h"

#include <algorithm>

namespace Morvik {

void ReferenceUnitGradeTraffic::Describe(engine::Type& type) {
  type.Stored("buyByADS", &ReferenceUnitGradeTraffic::buyByADS);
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
  // Of 5 grades, -1 gives the first and 9 the last. An empty list has to be ruled out before, as
  // its upper bound would be -1, below the lower one.
  return all[static_cast<size_t>(std::clamp<int64_t>(grade, 0, std::ssize(all) - 1))];
}

void ReferenceUnitSettingTraffic::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  if (!keys.IsReading()) return;
  int64_t level = 0;
  // The place in the list decides level and id and overwrites stored ones: the third grade gets
  // level 2 and an id that ends in ".grades.2".
  for (ReferenceUnitGradeTraffic* grade : Grades()->items) {
    grade->level = level;
    grade->SetId(Id() + ".grades." + std::to_string(level++));
  }
}

void ReferenceUnitSettingTraffic::Describe(engine::Type& type) {
  type.Stored("grades", &ReferenceUnitSettingTraffic::grades);
  type.Stored("defaultGrade", &ReferenceUnitSettingTraffic::defaultGrade);
}
ENGINE_TYPE(ReferenceUnitSettingTraffic)
ENGINE_TYPE(ReferenceUnitSettingsTraffic)

}  // namespace Morvik
