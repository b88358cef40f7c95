/*
 * Puts the hours of absence into a translated text, dividing the seconds of a level 1 unit by
 * 3600, so 7200 becomes 2. If that unit can't be found, the text is empty.
 */
#include "projects/merge/screens/pieces/AbsenceText.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Text.h"
#include "projects/merge/data/units/DataUnitMerge.h"

namespace Morvik {

std::string AbsenceText(const std::string& key) {
  constexpr float hour = 3600;
  auto* units = ExtensionsBase::GetDatas<DataUnitsMerge>(ReferenceType::Units);
  DataUnitMerge* any = units ? units->OfLevel(1) : nullptr;  // the hours of all are the same
  if (!any) return {};
  return engine::Text::Format(ExtensionMethods::Translate(key), any->CurrentTimeReduction() / hour);
}

}  // namespace Morvik
