/*
 * Tracks the level of a permanent bonus in grade_ and takes prices and values from the reference's
 * grade of that level. Buy and Reward raise the level and then call Send.
 */
#include "economy/bonuses/DataPermanentBonus.h"

#include "core/debug/DebugTools.h"
#include "engine/maths/Maths.h"

namespace Morvik {

ReferenceBonusGrade* DataPermanentBonus::GradeOf(int64_t level) {
  ReferencePermanentBonus* bonus = Reference();
  return bonus ? bonus->grades->OfLevel(level) : nullptr;
}

ReferenceBonusGrade* DataPermanentBonus::CurrentGrade() {
  ReferenceBonusGrade* grade = GradeOf(grade_);
  if (!grade)
    DebugTools::Error(DebugSubject::DEV1, "Try to get empty Grade with key {0} from ReferenceBonusGrade {1}",
                      grade_, ReferenceId());
  return grade;
}

float DataPermanentBonus::GetBonus(SettingName name) {
  ReferenceBonusGrade* grade = CurrentGrade();
  // Without a grade the bonus is 0, and CurrentGrade has logged the error.
  return grade ? grade->settings->Get(name)->current : 0;
}

bool DataPermanentBonus::Buy(IPayer* payer) {
  ReferenceBonusGrade* next = NextGrade();
  // The next grade is checked before its price is paid, so nothing is charged at the top. A failed
  // payment leaves the level unchanged.
  if (!next || !next->price->Pay(payer, {}, 1)) return false;
  grade_++;
  Send();
  return true;
}

bool DataPermanentBonus::Reward(IPrice* price, IPayer* payer, int64_t) {
  // The price's amount is a number of levels here: from grade 2, an amount of 3 leads to grade 5.
  grade_ += engine::Maths::ToInt32(price->GetAmount(payer, 1));
  Send();
  return true;
}

void DataPermanentBonus::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("grade", grade_);
}

}  // namespace Morvik
