/*
 * Completes and checks the configured grades of a workshop slot. On reading, each grade gets its
 * id and capacity from its place in the list, and hard currency as the resource of its time price;
 * Check reports data that production couldn't work with.
 */
#include "projects/skelvane/data/workshop/ReferenceWorkshopSlot.h"

#include "core/values/Clamper.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "projects/skelvane/data/NearestGrade.h"

namespace Morvik {

ENGINE_TYPE(ReferenceWorkshopSlotGrade)
ENGINE_TYPE(ReferenceWorkshopSlotGrades)

ReferenceWorkshopSlotGrade* ReferenceWorkshopSlot::GetGrade(int64_t grade) const {
  return NearestGrade(grades->items, grade);
}

void ReferenceWorkshopSlot::Keys(RecordKeys& keys) {
  ReferenceBase::Keys(keys);
  // The derived values are needed only after loading, so writing stops here.
  if (!keys.IsReading()) return;
  int64_t place = 0;
  for (ReferenceWorkshopSlotGrade* grade : grades->items) {
    grade->SetId(engine::Text::Format("{0}.grades.{1}", Id(), place));
    // The id uses the place before the increment, the capacity the one after: the third grade's id
    // ends in 2, and it holds 3 pieces.
    const auto capacity = static_cast<float>(++place);
    grade->settings->Set(SettingName::Count, New<Clamper>(capacity, capacity, capacity));
    grade->priceTime->SetResourceId("resources.hard");
  }
}

void ReferenceWorkshopSlot::Check(engine::Faults& faults) {
  if (grades->items.empty()) faults.push_back("A workshop slot needs a grade");
  for (ReferenceWorkshopSlotGrade* grade : grades->items) {
    // PiecesAfter divides by this duration.
    if (grade->settings->Get(SettingName::Duration)->current <= 0)
      faults.push_back("Each grade of a workshop slot needs a Duration above 0");
  }
}

void ReferenceWorkshopSlot::Describe(engine::Type& type) {
  type.Field("grades", &ReferenceWorkshopSlot::grades);
  type.Field("requirement", &ReferenceWorkshopSlot::requirement);
  type.Rule<&ReferenceWorkshopSlot::Check>();
}
ENGINE_TYPE(ReferenceWorkshopSlot)
ENGINE_TYPE(ReferenceWorkshopSlots)

}  // namespace Morvik
