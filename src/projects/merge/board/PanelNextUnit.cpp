/*
 * Shows the current unit, its successor and a progress slider, and redraws them whenever the unit
 * collection reports a change. WhenStarted must find that collection first, since the redraw reads
 * it unchecked; without it the panel never subscribes.
 */
#include "projects/merge/board/PanelNextUnit.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Slider.h"
#include "projects/merge/data/units/DataUnitMerge.h"

namespace Morvik {

void PanelNextUnit::WhenStarted() {
  dataUnits_ = GetDatas<DataUnitsMerge>(ReferenceType::Units);
  if (!dataUnits_) return;
  dataUnits_->OnChangedCollection.Add(this, &PanelNextUnit::OnChangeUnits);
  OnChangeUnits();
}

void PanelNextUnit::OnChangeUnits() {
  DataUnitMerge* current = dataUnits_->CurrentUnit();
  ExtensionMethods::SafeSetGOstate(currentUnit, current != nullptr);
  ExtensionMethods::SafeSetGOstate(nextUnit, current != nullptr);
  // Set before the early return, so the slider drops to 0 when there is no current unit.
  ExtensionMethods::SafeSetValue(progress, Progress());
  if (!current) return;
  ExtensionMethods::SafeSetSprite(currentUnit, current->Reference()->GetSprite({"slot", "hr"}));
  ExtensionMethods::SafeSetText(curLevel, engine::ToText(current->UnitLevel()));
  DataUnitMerge* next = current->NextUnit();
  // The last kind has no successor, so the whole object goes inactive and not just the second
  // picture.
  if (!next) object->SetActive(false);
  ExtensionMethods::SafeSetText(nextLevel, next ? engine::ToText(next->UnitLevel()) : "");
  if (next) ExtensionMethods::SafeSetSprite(nextUnit, next->Reference()->GetSprite({"hidden", "hr"}));
}

float PanelNextUnit::Progress() {
  DataUnitMerge* current = dataUnits_ ? dataUnits_->CurrentUnit() : nullptr;
  if (!current) return 0;
  if (!current->NextUnit()) return 1;
  // With a best level of 3, a unit of level 3 adds 1/2, one of level 2 adds 1/4 and one of level 1
  // adds 1/8. Two of level 3 make 1, and so do one of level 3 and two of level 2.
  float sum = 0, worth = 1;
  for (int64_t level = current->UnitLevel(); level > 0; level--) {
    worth /= 2;
    if (DataUnitMerge* unit = dataUnits_->OfLevel(level)) sum += worth * static_cast<float>(unit->Amount());
  }
  return sum;
}

void PanelNextUnit::Describe(engine::Type& type) {
  type.Field("currentUnit", &PanelNextUnit::currentUnit);
  type.Field("nextUnit", &PanelNextUnit::nextUnit);
  type.Field("nextLevel", &PanelNextUnit::nextLevel);
  type.Field("curLevel", &PanelNextUnit::curLevel);
  type.Field("progress", &PanelNextUnit::progress);
}
ENGINE_TYPE(PanelNextUnit)

}  // namespace Morvik
