/*
 * Runs the cycle of shot, magazine and reload that the kinds of weapon share. Use executes the
 * actions that Init listed; ChangeCage takes a round and, when none is left, calls Reload. Reload
 * sets cooldown_, which makes CanUse false until CooldownRoutine has moved rounds from Ammunition
 * to Cage. The counts are kept in the Settings object, so a successor with the same settings can
 * take over an unfinished reload through HandOverTo. A new logic needs Create and then Subscribe,
 * and Retire when it is given up.
 */
#include "combat/weapons/firing/WeaponLogic.h"

#include <algorithm>
#include <utility>

#include "combat/shells/Shells.h"
#include "combat/weapons/firing/GrenadeLauncher.h"
#include "combat/weapons/firing/IWeaponAction.h"
#include "combat/weapons/firing/MeleeWeapon.h"
#include "combat/weapons/firing/RayWeapon.h"
#include "combat/weapons/firing/ShellWeapon.h"
#include "combat/weapons/firing/SpawnerWeapon.h"
#include "combat/weapons/firing/WeaponAction.h"
#include "combat/weapons/inventory/IInventory.h"
#include "core/debug/ColoredDebug.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/helpers/RichColor.h"
#include "core/messages/ISubscriber.h"
#include "core/messages/Message.h"
#include "core/routines/ICoroutines.h"
#include "core/services/OptionalServices.h"
#include "core/services/StaticType.h"
#include "core/values/Clamper.h"
#include "data/stats/Settings.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "media/effects/EffectTarget.h"
#include "media/effects/IEffects.h"
#include "units/animation/AnimationType.h"

namespace Morvik {

namespace {

constexpr float unlimitedReserve = 0.1f;  // a reserve that holds no more than this is never used up

double Now() { return engine::Client::Current().clock.NowExact(); }

WeaponLogic* NewLogic(WeaponType type) {
  switch (type) {
    case WeaponType::Melee:
      return New<MeleeWeapon>();
    case WeaponType::Ray:
      return New<RayWeapon>();
    case WeaponType::Shell:
      return New<ShellWeapon>();
    case WeaponType::Grenader:
      return New<GrenadeLauncher>();
    case WeaponType::Spawner:
      return New<SpawnerWeapon>();
  }
  // Reached only by a number outside the enum, such as one cast from data.
  throw std::invalid_argument("There is no weapon of the type " + engine::ToText(type));
}

}  // namespace

WeaponLogic* WeaponLogic::Create(int32_t performerId, WeaponType type, const Muzzles& points,
                                 Settings* settings, int32_t mask, HitType hit, int32_t shellId,
                                 IInventory* inventory) {
  WeaponLogic* logic = NewLogic(type);
  logic->Init(performerId, points, settings, mask, hit, shellId, inventory);
  return logic;
}

void WeaponLogic::Init(int32_t performerId, const Muzzles& points, Settings* settings, int32_t mask,
                       HitType hit, int32_t shellId, IInventory* inventory) {
  this->performerId = performerId;
  this->settings = settings;
  this->mask = mask;
  this->hit = hit;
  this->shellId = shellId;
  points_ = points;
  inventory_ = inventory;
  // The magazine action must stay last, because HandOverTo looks for it with back(). The settings
  // have to be assigned before this point, since Stat reads them.
  actions_ = {New<WeaponUse>(this), New<WeaponUpdateTimer>(this)};
  if (Stat(SettingName::Cage) > 0) actions_.emplace_back(New<WeaponChangeCage>(this));
}

// The effects service may be absent: AddSubscriber ignores null. Subscribers join before the
// event, so that they hear the first count.
void WeaponLogic::Subscribe() {
  AddSubscriber(OptionalServices::Effects());
  if (shellId >= 0) AddSubscriber(Shells::Instance());
  Event(Message::UpdateAmmo, {settings});
}

void WeaponLogic::Retire() { StopRoutine(); }

void WeaponLogic::HandOverTo(WeaponLogic* next) const {
  // Only a reload in progress is handed over, and only between logics that share one Settings
  // object.
  if (!cooldown_ || next->settings != settings) return;
  // If the reload began at 0 rounds, the Init of the next logic saw an empty magazine and added no
  // magazine action, so it is added here. With 3 rounds left, Init has added it already.
  if (Stat(SettingName::Cage) <= 0 && As<WeaponChangeCage>(actions_.back().Get()))
    next->actions_.emplace_back(New<WeaponChangeCage>(next));
  next->Reload();
}

void WeaponLogic::AddSubscriber(ISubscriber* subscriber) {
  if (subscriber) Sender::AddSubscriber(subscriber);
}

float WeaponLogic::Stat(SettingName name) const { return settings->Get(name)->current; }

void WeaponLogic::Run(Routine routine) {
  if (auto* routines = OptionalServices::Coroutines())
    routines->StartStaticCoroutine(this, std::move(routine));
}

void WeaponLogic::StopRoutine() {
  if (auto* routines = OptionalServices::Coroutines()) routines->StopStaticCoroutine(this);
}

// Shots

bool WeaponLogic::CanUse() const {
  const float rate = Stat(SettingName::RPM);
  // At 120 rounds per minute more than 60 / 120 = 0.5 seconds must have passed. The test for a
  // rate of 0 comes first and prevents a division by zero.
  return Point() && !cooldown_ && rate != 0 && static_cast<float>(Now() - useTime_) > 60 / rate;
}

// Tests neither the rate of fire nor the reload, so a caller who wants them kept asks CanUse
// first.
void WeaponLogic::Use() {
  if (!CanPerform()) return;
  for (IWeaponAction* action : actions_) action->Execute();
  Event(Message::UpdateAmmo, {});
}

void WeaponLogic::UpdateTimer() { useTime_ = Now(); }

// The magazine

void WeaponLogic::ChangeCage() {
  Clamper* cage = settings->Get(SettingName::Cage);
  cage->current -= 1;
  // From 7 rounds, the seventh call reaches 0 and starts the reload.
  if (cage->current <= 0) Reload();
  Event(Message::UpdateAmmo, {settings});
}

void WeaponLogic::Reload() {
  if (HasOnlyItsMagazine()) return;
  CancelPrepare();
  // Set before the routine starts, as the routine is what clears it at its end.
  cooldown_ = true;
  Event(Message::AnimationRequest, {AnimationType::Reload, true});
  // A negative time starts no routine, so cooldown_ then holds until SetCooldown(false).
  if (const float time = Stat(SettingName::Cooldown); time >= 0) Run(CooldownRoutine(time));
  Event(Message::SoundRequest, {EffectTarget::Reloading});
}

// To wait for more rounds would keep him from firing these.
bool WeaponLogic::HasOnlyItsMagazine() const {
  const Clamper* reserve = settings->Get(SettingName::Ammunition);
  // With 3 rounds loaded and 0 in reserve this is true. An item of the inventory rules it out,
  // because the reserve is then learned only during the reload.
  return consumableId == -1 && Stat(SettingName::Cage) >= 1 && reserve->max > unlimitedReserve &&
         reserve->current < 1;
}

void WeaponLogic::SetCooldown(bool cooldown) {
  cooldown_ = cooldown;
  // Stopping the routine also means that no rounds are moved. Setting true merely blocks shots and
  // starts nothing.
  if (!cooldown) StopRoutine();
}

Routine WeaponLogic::CooldownRoutine(float time) {
  const Ref<Clamper> cage = settings->Get(SettingName::Cage);
  const Ref<Clamper> reserve = settings->Get(SettingName::Ammunition);
  // With 2 of 7 rounds left, 5 are needed; a reserve of 42 then ends at 37. A reserve of 3 lowers
  // the 5 to 3, and the magazine ends at 5. The number is fixed before the wait for the reload
  // time.
  int32_t shells = engine::Maths::ToInt32(cage->max - cage->current);
  if (inventory_ && consumableId != -1)
    reserve->current = static_cast<float>(inventory_->GetConsumable(consumableId, shells));
  if (reserve->max > unlimitedReserve) {
    while (reserve->current < 1) co_await FrameEnd();
    shells = std::min(shells, engine::Maths::ToInt32(reserve->current));
  }
  co_await Seconds(time);
  cooldown_ = false;
  reserve->Plus(static_cast<float>(-shells));
  cage->Plus(static_cast<float>(shells));
  Event(Message::UpdateAmmo, {settings});
}

// Aim

engine::Transform* WeaponLogic::Point() const {
  // The index test also covers an empty list, where index 0 is already out of range.
  return currentPoint_ < std::ssize(points_) ? points_[currentPoint_].Get() : nullptr;
}

void WeaponLogic::NextPoint() {
  // Past those that are gone, as with a model that was replaced.
  for (size_t tries = points_.size(); tries > 0; tries--) {
    // With three muzzles, index 2 goes back to 0. The count of tries ends the search when no
    // muzzle is left.
    if (++currentPoint_ >= std::ssize(points_)) currentPoint_ = 0;
    if (Point()) return;
  }
}

void WeaponLogic::SetTarget(engine::Transform* value) {
  ColoredDebug::Log("Weapon set target: [" + ExtensionMethods::GetName(value) + "]", nullptr,
                    RichColor::Orange);
  target = value;
}

engine::Vector3 WeaponLogic::AimingPoint() const {
  if (target) return target->Position();
  const engine::Transform* muzzle = Point();
  // A Scope of 100 gives a point 99 units ahead of the muzzle. Without a muzzle the result is a
  // default vector.
  return muzzle ? muzzle->Position() + muzzle->Forward() * (Stat(SettingName::Scope) - 1) : engine::Vector3();
}

engine::Vector3 WeaponLogic::Dispersion() const {
  // The difference is zero or negative. Right after a shot 0.5 is clamped to 0.05, and after 0.48
  // seconds 0.02 remains; so the spread is full for 0.45 seconds and then fades. With a Radius of
  // 2 the offset is at most 0.1 long.
  const float unrest = engine::Maths::Clamp(static_cast<float>(useTime_ - Now()) + 0.5f, 0.0f, 0.05f);
  return engine::Client::Current().random.InsideUnitSphere() * (unrest * Stat(SettingName::Radius));
}

}  // namespace Morvik
