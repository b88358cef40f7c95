#pragma once

#include "data/references/ReferenceCollectionOf.h"
#include "data/requirements/RequirementUserLevel.h"
#include "economy/timers/ReferenceGrade.h"

namespace Morvik {

// One grade of a workshop slot. Its stat Duration is the seconds that one piece takes, and Count the number
// of finished pieces that the slot holds.
class ReferenceWorkshopSlotGrade : public ReferenceGrade {};

class ReferenceWorkshopSlotGrades
    : public ReferenceCollectionOf<ReferenceWorkshopSlotGrade, ReferenceType::Grades> {};

// A place in the workshop that produces items.
class ReferenceWorkshopSlot : public ReferenceBase {
 public:
  Ref<ReferenceWorkshopSlotGrades> grades = New<ReferenceWorkshopSlotGrades>();  // by level
  Ref<RequirementUserLevel> requirement = New<RequirementUserLevel>();  // the rank from which it can be used

  // A level outside the list gives the nearest grade; null without grades.
  ReferenceWorkshopSlotGrade* GetGrade(int64_t grade) const;

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  void Check(engine::Faults& faults);
};

class ReferenceWorkshopSlots : public ReferenceCollectionOf<ReferenceWorkshopSlot, ReferenceType::Workshop> {
};

}  // namespace Morvik
