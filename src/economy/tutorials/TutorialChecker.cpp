/*
 * Shows or hides its object by the step of a tutorial record. It subscribes to the record when
 * created, unsubscribes when destroyed, and compares the steps anew on being enabled.
 */
#include "economy/tutorials/TutorialChecker.h"

#include "core/helpers/ExtensionMethods.h"
#include "economy/tutorials/DataTutorial.h"

namespace Morvik {

void TutorialChecker::WhenCreated() {
  UIBase::WhenCreated();
  ExtensionMethods::SafeSubscribe(dataTutorial, this, &TutorialChecker::UpdateState);
}

void TutorialChecker::WhenDestroyed() {
  ExtensionMethods::SafeUnsubscribe(dataTutorial, this, &TutorialChecker::UpdateState);
}

void TutorialChecker::UpdateState() {
  // With tutorialStepEnable at 3 the object is hidden at steps 0 to 2 and shown from 3 on; without
  // a record it stays as it is.
  if (Morvik::DataTutorial* record = DataTutorial()) object->SetActive(record->Step() >= tutorialStepEnable);
}

void TutorialChecker::Describe(engine::Type& type) {
  type.Field("tutorialStepEnable", &TutorialChecker::tutorialStepEnable);
}

ENGINE_TYPE(TutorialChecker)

}  // namespace Morvik
