/*
 * Lets the hands work on the weapon model that was announced last. Hold takes the controller and
 * the placement of the hands from it, and requests become triggers on the animator. The reload
 * steps look the cage and the bolt up through ModuleOf and put them into points of the hands, or
 * back with a null point. EndReload answers the request and restores the weapon and both parts.
 */
#include "units/animation/hands/HandsAnimator.h"

#include "combat/weapons/IModule.h"
#include "combat/weapons/IModulesController.h"
#include "combat/weapons/IWeaponModel.h"
#include "combat/weapons/ModuleSlot.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "units/animation/AnimationType.h"
#include "units/models/ModelPointType.h"

namespace Morvik {

namespace {

// Brings the point to where the part is now, in world space, so that the hand takes hold of it
// there.
void MoveOnto(engine::Transform* point, const engine::Transform* part) {
  // Once it holds the part, that would only move both away.
  if (part->IsBelow(point)) return;
  point->SetPosition(part->Position());
  point->SetRotation(part->Rotation());
}

}  // namespace

void HandsAnimator::Reaction(Message message, const Params& parameters) {
  if (message == Message::ModelInstantiated) Hold(parameters.Get<IWeaponModel>());
  if (message == Message::AnimationRequest) Play(parameters.Get<HandsAnimationType>());
}

void HandsAnimator::Hold(IWeaponModel* weapon) {
  // The reload of the weapon before will never end.
  SetBolt();
  SetCage();
  // ModuleOf searches the weapon stored here, so the parts of the old one had to be put back
  // before this line.
  weaponModel_ = weapon;
  // A weapon without a controller is held all the same, but the hands keep the controller and the
  // place they had.
  if (!weapon || !weapon->Controller()) return;
  if (animator) animator->SetController(weapon->Controller());
  if (!model) return;
  model->SetLocalPosition(weapon->ParentPosition());
  model->SetLocalEulerAngles(weapon->ParentEulerAngles());
}

void HandsAnimator::Play(HandsAnimationType animationType) {
  ExtensionMethods::SafeSetTrigger(animator, engine::ToText(animationType));
}

IModule* HandsAnimator::ModuleOf(ModuleSlot slot) const {
  IModulesController* modules = weaponModel_ ? weaponModel_->ModulesController() : nullptr;
  IModule* module = modules ? modules->GetModule(slot) : nullptr;
  // Callers rely on this check and use CurrentTransform without one of their own.
  return module && module->CurrentTransform() ? module : nullptr;
}

void HandsAnimator::GetCage() {
  IModule* cage = ModuleOf(ModuleSlot::Cage);
  if (!cage || !cagePoint) return;
  if (cage->MovePointToModule()) MoveOnto(cagePoint, cage->CurrentTransform());
  // A pattern replaces the placement made above, so it has to come second. Its local values are
  // copied as they are, and count from the parent of the point.
  if (engine::Transform* pattern = cage->HandPointPattern()) {
    cagePoint->SetLocalPosition(pattern->LocalPosition());
    cagePoint->SetLocalRotation(pattern->LocalRotation());
  }
  cage->PutIntoPoint(cagePoint);
}

void HandsAnimator::DropCage() {
  // Asking for an existing body first keeps a repeated drop from adding a second one.
  if (IModule* cage = ModuleOf(ModuleSlot::Cage))
    ExtensionMethods::GetOrAdd<engine::Body>(cage->CurrentTransform()->object);
}

void HandsAnimator::SetCage() {
  if (IModule* cage = ModuleOf(ModuleSlot::Cage)) cage->PutIntoPoint(nullptr);
}

void HandsAnimator::GetBolt() {
  IModule* bolt = ModuleOf(ModuleSlot::Bolt);
  if (!bolt || !boltPoint) return;
  // The bolt is always taken where it is, while a cage can decline the move or bring a pattern.
  MoveOnto(boltPoint, bolt->CurrentTransform());
  bolt->PutIntoPoint(boltPoint);
}

void HandsAnimator::SetBolt() {
  if (IModule* bolt = ModuleOf(ModuleSlot::Bolt)) bolt->PutIntoPoint(nullptr);
}

void HandsAnimator::ToLeftHand() {
  if (weaponModel_ && leftPoint) weaponModel_->Transform()->SetParent(leftPoint);
}

void HandsAnimator::PlayWeaponAnimation(const std::string& triggerName) {
  if (weaponModel_) ExtensionMethods::SafeSetTrigger(weaponModel_->Animator(), triggerName);
}

void HandsAnimator::EndReload() {
  // This goes out before the weapon is back at the right point, so a subscriber that reacts at
  // once still finds it where the reload left it.
  Event(Message::AnimationResponse, {AnimationType::Reload});
  if (weaponModel_ && rightPoint) weaponModel_->SetParent(rightPoint, ModelPointType::FirstPerson);
  SetBolt();
  SetCage();
}

void HandsAnimator::Describe(engine::Type& type) {
  type.Field("animator", &HandsAnimator::animator);
  type.Field("model", &HandsAnimator::model);
  type.Field("cagePoint", &HandsAnimator::cagePoint);
  type.Field("boltPoint", &HandsAnimator::boltPoint);
  type.Field("rightPoint", &HandsAnimator::rightPoint);
  type.Field("leftPoint", &HandsAnimator::leftPoint);
}
ENGINE_TYPE(HandsAnimator)

}  // namespace Morvik
