#pragma once

#include <cstdint>

#include "data/references/ReferenceCollectionOf.h"
#include "data/references/ReferenceIcon.h"
#include "economy/timers/ReferenceGrade.h"

namespace Morvik {

// Something on the map that the player upgrades: his starting crowd, the barracks.
class ReferenceObjectGrade : public ReferenceIcon {
 public:
  Ref<ReferenceGrades> grades = New<ReferenceGrades>();

  ReferenceGrades* Grades() const { return grades; }
  // The first or the last one for an index beyond them; none when there are no grades.
  ReferenceGrade* GetGrade(int64_t grade);

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;
};

class ReferenceObjectsGrade : public ReferenceCollectionOf<ReferenceObjectGrade, ReferenceType::Entities> {};

}  // namespace Morvik
