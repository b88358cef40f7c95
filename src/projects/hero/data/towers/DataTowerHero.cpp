/*
 * Raises a tower through its grades, by payment in Upgrade() or as a prize in Reward(), and
 * answers which grades are reached. The level is the only thing this record adds to the stored
 * keys. Grades are compared by their order, and the level with their number.
 */
#include "projects/hero/data/towers/DataTowerHero.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Text.h"

namespace Morvik {

void DataTowerHero::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("level", level_);
}

int64_t DataTowerHero::GradesCount() {
  ReferenceTowerHero* reference = Reference();
  return reference ? std::ssize(reference->grades->items) : 0;
}

ReferenceTowerGradeHero* DataTowerHero::GradeAt(int64_t place) {
  const int64_t count = GradesCount();
  if (count == 0) return nullptr;
  // A place outside the list takes the nearest end: with 4 grades, 7 gives the last one at 3 and
  // -1 the first.
  return Reference()->grades->items[std::clamp<int64_t>(place, 0, count - 1)];
}

// With 4 grades, level 3 can still be raised and 4 can't. A tower without grades is at its maximum
// from level 0.
bool DataTowerHero::Max() { return level_ >= GradesCount(); }

bool DataTowerHero::Unlocked(ReferenceTowerGradeHero* grade) {
  ReferenceTowerGradeHero* current = CurrentGrade();
  return grade && current && grade->order <= current->order;
}

bool DataTowerHero::Upgraded(ReferenceTowerGradeHero* grade) {
  ReferenceTowerGradeHero* current = CurrentGrade();
  // The current grade is unlocked but not upgraded: with order 2 as current, 0 to 2 are unlocked
  // and only 0 and 1 upgraded.
  return grade && current && grade->order < current->order;
}

bool DataTowerHero::Available(ReferenceTowerGradeHero* grade, IPayer* payer) {
  // Unlocked() goes first, as it also turns away a null grade before its price is used.
  return Unlocked(grade) && grade->price->Check(payer, 1);
}

bool DataTowerHero::Upgrade(IPayer* payer) {
  if (Max()) {
    DebugTools::Error(
        this, DebugSubject::PROG, "{0}",
        ExtensionMethods::Color(engine::Text::Format("Level > Reference.Grades.Items.Count - 1: {0}/{1}",
                                                     level_, GradesCount() - 1),
                                "green"));
    return false;
  }
  // The price is that of the grade before the step, so it is paid before the level changes; a
  // failed payment leaves the level alone.
  if (!CurrentGrade()->price->Pay(payer, {}, 1)) return false;
  level_++;
  Send();
  return true;
}

bool DataTowerHero::Reward(IPrice* price, IPayer* payer, int64_t) {
  // The amount in the price is the number of levels: 3 takes level 2 to 5. Max() compares with >=,
  // so a level past the last grade still counts as the maximum.
  level_ += static_cast<int64_t>(price->GetAmount(payer, 1));
  Send();
  return Data::Reward(price, payer, 1);
}

}  // namespace Morvik
