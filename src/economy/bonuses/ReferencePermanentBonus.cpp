/*
 * Gives the grades of a permanent bonus default text keys while its record is read, and reports
 * grade lists that start at another level than 0.
 */
#include "economy/bonuses/ReferencePermanentBonus.h"

namespace Morvik {

void ReferencePermanentBonus::Keys(RecordKeys& keys) {
  ReferenceBonus::Keys(keys);
  if (!keys.IsReading()) return;
  for (ReferenceBonusGrade* grade : grades->items) {
    // In a bonus with the id "a.b", each unnamed grade gets the key "a.b.name", so such grades
    // share one text.
    if (grade->name.empty()) grade->name = Id() + ".name";
    if (grade->description.empty()) grade->description = Id() + ".description";
  }
}

void ReferencePermanentBonus::CheckContent(engine::Faults& faults) {
  if (!grades->items.empty() && grades->items.front()->level != 0)
    faults.emplace_back("The first grade of a permanent bonus has level 0");
}

void ReferencePermanentBonus::Describe(engine::Type& type) {
  type.Stored("place", &ReferencePermanentBonus::place);
  type.Stored("grades", &ReferencePermanentBonus::grades);
  type.Rule<&ReferencePermanentBonus::CheckContent>();
}
ENGINE_TYPE(ReferencePermanentBonus)
ENGINE_TYPE(ReferencePermanentBonuses)

}  // namespace Morvik
