/*
 * Keeps the grade that the player has reached in one upgrade, and finds the current and next grade
 * in the reference. LevelUp pays and updates the next grade's timer but leaves the grade as it is;
 * OnGradeUp raises it, and InstantUpgrade runs both in a row.
 */
#include "projects/crowd/data/grades/DataObjectGrade.h"

#include "core/helpers/DecimalMark.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/requirements/RequirementTimeResource.h"
#include "engine/objects/Text.h"

namespace Morvik {

// With 5 grades this holds from grade 4 on. The signed size matters for an empty list, where the
// limit becomes -1 and grade 0 already counts as the last.
bool DataObjectGrade::MaxLevel() {
  return !Reference() || grade_ >= std::ssize(Reference()->grades->items) - 1;
}

ReferenceGrade* DataObjectGrade::CurrentGrade() {
  return Reference() ? Reference()->GetGrade(grade_) : nullptr;
}

// GetGrade clamps, so at the last grade this answers that same grade again and not none. Ask
// MaxLevel for the end.
ReferenceGrade* DataObjectGrade::NextGrade() {
  return Reference() ? Reference()->GetGrade(Bought() ? grade_ + 1 : grade_) : nullptr;
}

std::string DataObjectGrade::Description() {
  ReferenceGrade* grade = CurrentGrade();
  const float seconds = grade ? grade->settings->Get(SettingName::Duration)->current : 0;
  if (seconds <= 0) return ExtensionMethods::Translate("label_crowd_size");
  const std::string time = DecimalMark::In(engine::ToText(ExtensionMethods::Round(double{seconds}, 1)));
  return engine::Text::Format(ExtensionMethods::Translate("label_time"), time) + " " +
         ExtensionMethods::Translate("label_sec");
}

bool DataObjectGrade::LevelUp(IPayer* payer) {
  if (ReferenceGrade* next = NextGrade()) {
    next->price->Pay(payer, {}, 1);
    LevelUpProcess = true;
    next->Timer()->Update(payer);
  }
  Send();
  ExtensionsBase::Reaction(StaticType::UI, Message::UnitUpgraded, {ReferenceId()});
  return true;
}

bool DataObjectGrade::InstantUpgrade(IPayer* payer) {
  LevelUp(payer);
  OnGradeUp();
  return true;
}

// Everything is changed before Send, so that whoever hears of it finds the new grade and no
// running upgrade.
void DataObjectGrade::OnGradeUp() {
  SpeedUpCount = 0;
  LevelUpProcess = false;
  grade_++;
  Send();
}

void DataObjectGrade::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("grade", grade_);
}

}  // namespace Morvik
