/*
 * Puts the model of a weapon on a menu character, one model for each slot. ShowChosen takes the
 * current weapon from the data, SetModel replaces what its slot shows, and the result goes out as
 * ModelInstantiated. InstantiateModel hangs a copy at the point that PointOf finds for its class.
 * The children must be subscribed before the first ShowChosen, or they would miss the first model.
 */
#include "combat/weapons/WeaponModelSwitcher.h"

#include "combat/weapons/DataWeapon.h"
#include "combat/weapons/IWeaponEntity.h"
#include "combat/weapons/ModelWeapon.h"
#include "combat/weapons/WeaponPoint.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/references/ReferenceType.h"
#include "engine/objects/Log.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneObject.h"
#include "units/animation/IAnimatorProcessor.h"
#include "units/animation/hands/AnimatorSwitcher.h"
#include "units/models/IIKController.h"
#include "units/models/Model.h"
#include "units/models/ModelPointType.h"

namespace Morvik {

void WeaponModelSwitcher::WhenStarted() {
  ModelSwitcher::WhenStarted();
  // With a message of its own, dataWeapons_ stays empty, which is why WhenDestroyed tests it
  // before it unsubscribes.
  if (message != Morvik::Message::None) return;
  ExtensionMethods::AddSubscriberFromChildren<IAnimatorProcessor>(this, this);
  ExtensionMethods::AddSubscriberFromChildren<AnimatorSwitcher>(this, this);
  ExtensionMethods::AddSubscriberFromChildren<IIKController>(this, this);
  dataWeapons_ = ExtensionsBase::GetDatas<DataWeapons>(ReferenceType::Weapons);
  if (!dataWeapons_) return;
  ShowChosen();
  dataWeapons_->OnChangedCollection.Add(this, &WeaponModelSwitcher::ShowChosen);
}

void WeaponModelSwitcher::WhenDestroyed() {
  ModelSwitcher::WhenDestroyed();
  if (dataWeapons_) dataWeapons_->OnChangedCollection.Remove(this, &WeaponModelSwitcher::ShowChosen);
}

void WeaponModelSwitcher::ShowChosen() {
  DataWeapon* chosen = dataWeapons_->Current();
  Event(Morvik::Message::ModelInstantiated, {SetModel({chosen ? chosen->Reference() : nullptr})});
}

Model* WeaponModelSwitcher::SetModel(const Params& parameters) {
  auto* entity = parameters.Get<IWeaponEntity>();
  if (!entity) {
    engine::Log::Error("Weapon entity is null!", this);
    return nullptr;
  }
  // Tested before the old model is destroyed, so a weapon without a class leaves its slot as it
  // was.
  if (entity->WeaponClass() == WeaponClass::None) return nullptr;
  if (Model* before = shown_[entity->Slot()]) before->DestroySelf();
  return shown_.set(entity->Slot(), ModelSwitcher::SetModel(parameters));
}

Model* WeaponModelSwitcher::InstantiateModel(Model* model) {
  Model* copy = engine::Instantiate(model);
  auto* weapon = As<ModelWeapon>(copy);
  WeaponPoint* point = weapon ? PointOf(weapon->weaponClass) : nullptr;
  if (!point) point = PointOf(WeaponClass::AssaultRifle);
  copy->SetParent(point ? point->transform : transform, point ? point->Type() : ModelPointType::Shop);
  return copy;
}

WeaponPoint* WeaponModelSwitcher::PointOf(WeaponClass weaponClass) {
  // The points are gathered on the first call and kept, so one added later isn't found; while
  // there are none, each call looks again.
  if (points_.empty()) {
    for (WeaponPoint* point : object->GetAllBelow<WeaponPoint>(true)) points_.set(point->weaponClass, point);
  }
  const Link<WeaponPoint>* point = points_.find(weaponClass);
  return point ? point->Get() : nullptr;
}

ENGINE_TYPE(WeaponModelSwitcher)

}  // namespace Morvik
