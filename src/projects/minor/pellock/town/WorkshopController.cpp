/*
 * Switches on the parts of a workshop as the grade in its record rises. WhenStarted listens for
 * changes and calls Follow once itself, to catch up with the grade already reached.
 */
#include "projects/minor/pellock/town/WorkshopController.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "projects/minor/pellock/data/DataWorkshop.h"

namespace Morvik::PELLOCK {

void WorkshopController::WhenStarted() {
  record_ = workshop.referenceId.empty() ? nullptr : workshop.GetData<DataWorkshop>();
  if (!record_) return;
  record_->OnChangedItem.Add(this, &WorkshopController::Follow);
  Follow();
}

// From curGrade -1 and a grade of 2 it shows parts 0, 1 and 2. A lower grade hides nothing.
void WorkshopController::Follow() {
  while (curGrade < record_->Grade()) Upgrade();
}

void WorkshopController::Upgrade(int32_t grade) {
  if (grade >= 0 && grade < std::ssize(gradeParts)) ExtensionMethods::SafeSetGOstate(gradeParts[grade], true);
}

void WorkshopController::Disable() {
  // curGrade stays as it is, so Follow does not bring these parts back.
  for (engine::SceneObject* part : gradeParts) ExtensionMethods::SafeSetGOstate(part, false);
}

void WorkshopController::Describe(engine::Type& type) {
  type.Field("gradeParts", &WorkshopController::gradeParts);
  type.Field("curGrade", &WorkshopController::curGrade);
  type.Field("workshop", &WorkshopController::workshop);
}
ENGINE_TYPE(WorkshopController)

}  // namespace Morvik::PELLOCK
