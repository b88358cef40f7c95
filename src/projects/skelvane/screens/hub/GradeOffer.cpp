/*
 * Walks one side's characters in order and stops at the first whose next grade the payer can
 * cover, in cards as well as in money.
 */
#include "projects/skelvane/screens/hub/GradeOffer.h"

#include "core/services/BehaviourBase.h"
#include "data/profile/IProfileCommon.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"

namespace Morvik {

GradeOffer FindGradeOffer(DataUnitsSkelvane* units, int64_t team) {
  IPayer* payer = BehaviourBase::Payer();
  for (DataUnitSkelvane* unit : units->GetByTeam(team)) {
    ReferenceUnitGradeSkelvane* next = unit->NextGrade();
    // The level limit rules out a character only once he is bought.
    if (!next || (unit->Bought() && unit->MaxLevel())) continue;
    if (next->priceCards->Check(payer, 1) && next->price->Check(payer, 1))
      return unit->Bought() ? GradeOffer::Upgrade : GradeOffer::New;
  }
  return GradeOffer::None;
}

}  // namespace Morvik
