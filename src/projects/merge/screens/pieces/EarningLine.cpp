/*
 * Packs a label, the listed earning, a false flag and a translated suffix behind a slash; unit
 * mustn't be null.
 */
#include "projects/merge/screens/pieces/EarningLine.h"

#include "core/helpers/ExtensionMethods.h"
#include "projects/merge/data/units/DataUnitMerge.h"

namespace Morvik {

Params EarningLine(DataUnitMerge* unit) {
  return {ExtensionMethods::Translate("character_earning"), unit->ListedEarning(), false,
          "/" + ExtensionMethods::Translate("label_sec")};
}

}  // namespace Morvik
