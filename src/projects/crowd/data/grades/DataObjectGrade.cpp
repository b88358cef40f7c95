#include "projects/crowd/data/grades/DataObjectGrade.h"

#include "core/helpers/DecimalMark.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/requirements/RequirementTimeResource.h"
#include "engine/objects/Text.h"

namespace Morvik {

bool DataObjectGrade::MaxLevel() {
  return !Reference() || grade_ >= std::ssize(Reference()->grades->items) - 1;
}

ReferenceGrade* DataObjectGrade::CurrentGrade() {
  return Reference() ? Reference()->GetGrade(grade_) : nullptr;
}

ReferenceGrade* DataObjectGrade::NextGrade() {
  return Reference() ? Reference()->GetGrade(Bought() ? grade_ + 1 : grade_) : nullptr;
}

std::string DataObjectGrade::Description() {
  const auto seconds = [](ReferenceGrade* grade) {
    return grade ? grade->settings->Get(SettingName::Duration)->current : 0;
  };
  const auto text = [](float time) {
    return DecimalMark::In(engine::ToText(ExtensionMethods::Round(double{time}, 1)));
  };
  const float now = seconds(CurrentGrade());
  if (now <= 0) return ExtensionMethods::Translate("label_crowd_size");
  const float next = MaxLevel() ? now : seconds(NextGrade());
  return engine::Text::Format(ExtensionMethods::Translate("label_time"), text(now), text(next)) + " " +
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
