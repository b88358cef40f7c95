/*
 * Takes the calls that clips make by name and hands them to the HandsAnimator, if one is set. The
 * cage steps are passed on silently. The others go through Announce, which logs them and whose
 * result decides whether the call goes on.
 */
#include "units/animation/hands/HandsAnimatorEvents.h"

#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "units/animation/hands/HandsAnimator.h"

namespace Morvik {

// True also means that handsAnimator is set, so callers use it without checking again. The name
// fills the placeholder: for an object named "Arms", "Get Bolt: {0}" is logged as "Get Bolt:
// Arms".
bool HandsAnimatorEvents::Announce(std::string_view line, const std::string& name) {
  if (!handsAnimator) return false;
  engine::Log::Info(engine::Text::Format(line, name), this);
  return true;
}

void HandsAnimatorEvents::GetCage() {
  if (handsAnimator) handsAnimator->GetCage();
}

void HandsAnimatorEvents::SetCage() {
  if (handsAnimator) handsAnimator->SetCage();
}

void HandsAnimatorEvents::DropCage() {
  if (handsAnimator) handsAnimator->DropCage();
}

void HandsAnimatorEvents::GetBolt() {
  if (Announce("Get Bolt: {0}", object->name)) handsAnimator->GetBolt();
}

void HandsAnimatorEvents::SetBolt() {
  if (Announce("Set Bolt: {0}", object->name)) handsAnimator->SetBolt();
}

void HandsAnimatorEvents::ToLeftHand() {
  if (Announce("To Left Hand: {0}", object->name)) handsAnimator->ToLeftHand();
}

void HandsAnimatorEvents::PlayWeaponAnimation(const std::string& triggerName) {
  if (Announce("PlayWeaponAnimation: {0}", triggerName)) handsAnimator->PlayWeaponAnimation(triggerName);
}

// The result is not needed, as this step is only logged. HandsAnimator has an empty StartReload of
// its own.
void HandsAnimatorEvents::StartReload() { Announce("Start reload: {0}", object->name); }

void HandsAnimatorEvents::EndReload() {
  if (Announce("End reload: {0}", object->name)) handsAnimator->EndReload();
}

void HandsAnimatorEvents::Describe(engine::Type& type) {
  type.Field("handsAnimator", &HandsAnimatorEvents::handsAnimator);
  // Calls by name depend on these strings, so a method renamed in the code should keep its string
  // here.
  type.Method("GetCage", &HandsAnimatorEvents::GetCage);
  type.Method("SetCage", &HandsAnimatorEvents::SetCage);
  type.Method("DropCage", &HandsAnimatorEvents::DropCage);
  type.Method("GetBolt", &HandsAnimatorEvents::GetBolt);
  type.Method("SetBolt", &HandsAnimatorEvents::SetBolt);
  type.Method("ToLeftHand", &HandsAnimatorEvents::ToLeftHand);
  type.Method("PlayWeaponAnimation", &HandsAnimatorEvents::PlayWeaponAnimation);
  type.Method("StartReload", &HandsAnimatorEvents::StartReload);
  type.Method("EndReload", &HandsAnimatorEvents::EndReload);
}
ENGINE_TYPE(HandsAnimatorEvents)

}  // namespace Morvik
