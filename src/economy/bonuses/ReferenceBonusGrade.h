#pragma once

#include "economy/timers/ReferenceGrade.h"

namespace Morvik {

// One level of a permanent bonus.
class ReferenceBonusGrade : public ReferenceGrade {};

class ReferenceBonusGrades : public ReferenceCollectionOf<ReferenceBonusGrade, ReferenceType::BonusGrades> {
 public:
  // Of two with the same level the later one counts.
  const engine::Map<int64_t, Ref<ReferenceBonusGrade>>& ItemsByLevel();
  // None when there is no such level.
  ReferenceBonusGrade* OfLevel(int64_t level);
  void Save(const References& list) override;

 private:
  engine::Map<int64_t, Ref<ReferenceBonusGrade>> itemsByLevel_;
};

}  // namespace Morvik
