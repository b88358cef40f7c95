/*
 * Switches the object at one end of a flight off or on at the start and the end, and can put it
 * back where it began. The start must come before the end, since it records the place to return
 * to. Without an object both do nothing.
 */
#include "projects/hero/screens/hub/MoveObjectSettings.h"

#include "engine/objects/Type.h"

namespace Morvik {

void MoveObjectSettings::OnStartObject() {
  if (!settedObject) return;
  initialPosition = Position();
  Switch(disableObjectOnStart, enableObjectOnStart);
}

void MoveObjectSettings::OnEndObject() {
  if (!settedObject) return;
  Switch(disableObjectOnEnd, enableObjectOnEnd);
  // Comes after the switching, so an object that is just switched off jumps back unseen.
  if (returnPosition) SetPosition(initialPosition);
}

void MoveObjectSettings::Switch(bool off, bool on) {
  if (off) settedObject->SetActive(false);
  if (on) settedObject->SetActive(true);
}

void MoveObjectSettings::Describe(engine::Type& type) {
  type.Field("settedObject", &MoveObjectSettings::settedObject);
  type.Field("enableObjectOnStart", &MoveObjectSettings::enableObjectOnStart);
  type.Field("disableObjectOnStart", &MoveObjectSettings::disableObjectOnStart);
  type.Field("enableObjectOnEnd", &MoveObjectSettings::enableObjectOnEnd);
  type.Field("disableObjectOnEnd", &MoveObjectSettings::disableObjectOnEnd);
  type.Field("returnPosition", &MoveObjectSettings::returnPosition);
}

}  // namespace Morvik
