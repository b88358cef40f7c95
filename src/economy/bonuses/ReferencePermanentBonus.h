#pragma once

#include "economy/bonuses/BonusPlace.h"
#include "economy/bonuses/ReferenceBonus.h"
#include "economy/bonuses/ReferenceBonusGrade.h"

namespace Morvik {

// An upgrade that is bought level by level. The stats of the level that the player has are the bonus.
class ReferencePermanentBonus : public ReferenceBonus {
 public:
  BonusPlace place = BonusPlace::Shop;
  // From level 0 on, which the player has from the start.
  Ref<ReferenceBonusGrades> grades = New<ReferenceBonusGrades>();

  BonusPlace Place() const { return place; }
  ReferenceBonusGrades* Grades() const { return grades; }

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  void CheckContent(engine::Faults& faults);
};

class ReferencePermanentBonuses
    : public ReferenceCollectionOf<ReferencePermanentBonus, ReferenceType::PermatentBonuses> {};

}  // namespace Morvik
