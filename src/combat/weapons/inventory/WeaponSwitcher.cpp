/*
 * Takes weapons into a unit's hands and switches between them. A new weapon comes in through
 * GetWeapon and a turn of the wheel through ChangeWeapon; both ways let go of the weapon held
 * before and end in SetCurrent, which shows the weapon, has Build set it up and connects its
 * behaviour to its listeners. The current weapon is kept as an index into the list, so code that
 * removes a weapon must correct the index or call SetCurrent afterwards.
 */
#include "combat/weapons/inventory/WeaponSwitcher.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "combat/pickups/IPickUpItem.h"
#include "combat/pickups/PickUpWeapon.h"
#include "combat/weapons/DataWeaponBase.h"
#include "combat/weapons/IWeaponBehaviour.h"
#include "combat/weapons/ReferenceWeaponBase.h"
#include "combat/weapons/SimpleModelWeapon.h"
#include "combat/weapons/firing/WeaponInitializer.h"
#include "combat/weapons/firing/WeaponType.h"
#include "combat/weapons/inventory/IInventory.h"
#include "combat/weapons/inventory/IInventoryItem.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/stats/Settings.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "media/effects/HitType.h"
#include "units/animation/IAnimatorHandler.h"
#include "units/controllers/IUnitController.h"
#include "units/models/IKController.h"
#include "units/models/IKElement.h"
#include "world/input/Axis.h"
#include "world/input/AxisValues.h"

namespace Morvik {

void WeaponSwitcher::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::Input, this); }

bool WeaponSwitcher::IsMine() {
  if (auto* unit = object->Get<IUnitController>()) return unit->IsMine();
  engine::Log::Error(engine::Text::Format("Unit Controller is NULL! {0}", object->name), this);
  // Without a controller the unit counts as not the player's, so SetCurrent connects its weapon to
  // neither input nor UI.
  return false;
}

IWeaponBehaviour* WeaponSwitcher::CurrentWeapon() { return behaviour_; }

engine::Transform* WeaponSwitcher::WeaponPoint() {
  // The search is repeated on each call until it finds something; meanwhile the unit's own
  // transform serves as the place.
  if (!weaponPoint_) weaponPoint_ = ExtensionMethods::FindRecursively(transform, "WeaponContainer");
  return weaponPoint_ ? weaponPoint_.Get() : transform;
}

int32_t WeaponSwitcher::IndexOf(engine::SceneObject* weapon) const {
  const auto place = std::ranges::find_if(weapons, [&](engine::SceneObject* held) { return held == weapon; });
  return place == weapons.end() ? -1 : static_cast<int32_t>(place - weapons.begin());
}

// Answers false only when the inventory refuses the item. A weapon that is already held skips the
// inventory and is simply drawn, and one without an item, or a unit without an inventory, is taken
// without asking.
bool WeaponSwitcher::GetWeapon(engine::SceneObject* weapon, bool dropCurrent) {
  if (IndexOf(weapon) < 0) {
    auto* inventory = object->Get<IInventory>();
    auto* item = weapon->Get<IInventoryItem>();
    // Notes, before the inventory acts, which weapons still have a parent. Those that have lost it
    // afterwards are the ones it dropped. The current weapon is left out because LetGoOfCurrent
    // deals with it.
    std::vector<Ref<engine::SceneObject>> putAway = weapons;
    std::erase_if(putAway, [&](engine::SceneObject* held) {
      return !held || !held->transform->Parent() || IndexOf(held) == currentWeapon_;
    });
    if (inventory && item && !inventory->TrySetItem(item, dropCurrent)) return false;
    // The inventory makes room by dropping what it took last, which need not be the weapon in the hands.
    for (engine::SceneObject* dropped : putAway) {
      if (!dropped || dropped->transform->Parent()) continue;
      const int32_t index = IndexOf(dropped);
      weapons.erase(weapons.begin() + index);
      // The weapons behind the removed one move up: if index 0 goes while 2 is current, the
      // current one is now at 1.
      if (index < currentWeapon_) currentWeapon_--;
      // It was hidden when it was put away and has to be seen again once dropped.
      dropped->SetActive(true);
      // Room has been made already, so the weapon in the hands is put away and not dropped as
      // well.
      dropCurrent = false;
    }
    weapons.emplace_back(weapon);
  }
  // A weapon that is already in the hands must not be let go, as that would hide it or take it off
  // the list.
  if (IndexOf(weapon) != currentWeapon_) LetGoOfCurrent(dropCurrent);
  PutIntoHands(weapon);
  if (auto* pickUp = weapon->Get<IPickUpItem>()) pickUp->PickUp();
  SetCurrent(weapon);
  return true;
}

// Hides a weapon that is put away; a dropped one stays visible and leaves the list. The index is
// not touched, so SetCurrent has to follow, as it does in both callers.
void WeaponSwitcher::LetGoOfCurrent(bool drop) {
  if (currentWeapon_ < 0 || currentWeapon_ >= std::ssize(weapons)) return;
  if (engine::SceneObject* weapon = weapons[currentWeapon_]; weapon && !drop) weapon->SetActive(false);
  if (behaviour_) ExtensionsBase::RemoveSubscriber(StaticType::Input, behaviour_);
  if (drop) weapons.erase(weapons.begin() + currentWeapon_);
}

void WeaponSwitcher::PutIntoHands(engine::SceneObject* weapon) {
  engine::Transform* place = weapon->transform;
  place->SetParent(WeaponPoint(), false);
  place->SetLocalScale(engine::Vector3::One());
  if (auto* model = weapon->Get<SimpleModelWeapon>(); model && model->Point()) {
    place->SetLocalPosition(model->Point()->LocalPosition());
    place->SetLocalRotation(model->Point()->LocalRotation());
  }
}

void WeaponSwitcher::SetCurrent(engine::SceneObject* weapon) {
  // Looked up anew, since a drop may have moved the weapon: with A, B, C held and B dropped for C,
  // C goes from 2 to 1.
  currentWeapon_ = IndexOf(weapon);
  weapon->SetActive(true);
  ReferenceWeaponBase* reference = Build(weapon);

  IWeaponBehaviour* behaviour = weapon->Get<IWeaponBehaviour>();
  behaviour_ = behaviour;
  if (auto* handler = object->Get<IAnimatorHandler>()) behaviour->AddSubscriber(handler);
  if (reference) behaviour->SetWeaponData(reference);
  if (IsMine()) {
    ExtensionsBase::AddSubscriber(StaticType::Input, behaviour);
    ExtensionsBase::AddSubscriber(StaticType::UI, behaviour);
    ExtensionsBase::Reaction(StaticType::UI, Message::WeaponChase, {behaviour});
  }
  if (auto* model = weapon->Get<SimpleModelWeapon>(); model && iKController)
    iKController->SetIKElements(model->IKElements());
}

ReferenceWeaponBase* WeaponSwitcher::Build(engine::SceneObject* weapon) {
  auto* initializer = ExtensionMethods::GetOrAdd<WeaponInitializer>(weapon);
  initializer->SetInventory(object->Get<IInventory>());

  auto* pickUp = weapon->Get<PickUpWeapon>();
  auto* data =
      pickUp && !pickUp->dataWeapon.IsEmpty() ? pickUp->dataWeapon.GetData<DataWeaponBase>() : nullptr;
  ReferenceWeaponBase* reference = data ? data->Reference() : nullptr;
  if (reference) {
    if (auto* animator = object->Get<engine::Animator>())
      animator->SetController(reference->AnimatorController());
  }
  // A clone, because the record's own settings would be shared by the weapons that stand for it.
  if (reference && reference->settings) initializer->SetSettings(reference->settings->Clone());

  // What he has put away keeps its rounds.
  const bool isStocked = std::count(stocked_.begin(), stocked_.end(), weapon) > 0;
  if (!isStocked) stocked_.emplace_back(weapon);
  // For a weapon that has its stats already, Init runs with the settings taken out. They are put
  // back below, so that the first draw after Restock finds them in place.
  const Ref<Settings> stock = isStocked ? std::exchange(initializer->settings, nullptr) : nullptr;
  if (initializer->keepsType) {
    initializer->Init();
  } else {
    initializer->Init(WeaponType::Ray, HitType::Bullet);
  }
  if (isStocked) initializer->settings = stock;
  return reference;
}

void WeaponSwitcher::SetCurrent(int32_t index) {
  // Checked before anything is let go, so a refused index leaves the unit with the weapon it has.
  if (index == currentWeapon_ || index < 0 || index >= std::ssize(weapons) || !weapons[index]) return;
  LetGoOfCurrent(false);
  SetCurrent(weapons[index].Get());
}

// Wraps at both ends. With three weapons, a wheel of 0.1 at index 0 gives -1 and so 2, and -0.1 at
// index 2 gives 3 and so 0. An empty list leads to -1 or 0, which SetCurrent refuses.
void WeaponSwitcher::ChangeWeapon(float wheel) {
  if (std::abs(wheel) <= 0.05f) return;
  const auto count = static_cast<int32_t>(weapons.size());
  const int32_t next = currentWeapon_ + (wheel > 0 ? -1 : 1);
  SetCurrent(next < 0 ? count - 1 : next >= count ? 0 : next);
}

std::string WeaponSwitcher::Description() { return object->name; }

void WeaponSwitcher::Reaction(Message message, const Params& parameters) {
  if (message != Message::Axis) return;
  // The input of a first-person game sends all axes in one.
  if (const AxisValues* axes = parameters.Get<AxisValues>())
    return ChangeWeapon(axes->Of(Axis::Mouse_Scroll));
  if (parameters.Get<Axis>() == Axis::Mouse_Scroll) ChangeWeapon(parameters.Get<float>());
}

void WeaponSwitcher::Describe(engine::Type& type) {
  type.Field("weapons", &WeaponSwitcher::weapons);
  type.Field("iKController", &WeaponSwitcher::iKController);
}
ENGINE_TYPE(WeaponSwitcher)

}  // namespace Morvik
