/*
 * Ties a weapon in the scene to the WeaponLogic that does the firing. Button messages come in
 * through Reaction and lead to Prepare, Use or a reload; after a shot TellShot passes on sound,
 * effect, recoil and the magazine count. NewLogic makes a logic from the component's fields, and
 * SetWeapon puts it in place of the old one. Weapon() makes one on demand, so calls before
 * WhenStarted work; code that must not create one tests weapon_ instead. While zoomed, EachStep
 * can also fire by itself.
 */
#include "combat/weapons/firing/WeaponBehavior.h"

#include <optional>

#include "combat/weapons/IWeaponData.h"
#include "combat/weapons/IWeaponEntity.h"
#include "combat/weapons/WeaponPoint.h"
#include "combat/weapons/firing/WeaponLogic.h"
#include "combat/weapons/inventory/IInventory.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/ISubscriber.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/services/StaticType.h"
#include "data/profile/IProfile.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "data/stats/StatChange.h"
#include "engine/content/Layers.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Ray.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Log.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "media/effects/EffectTarget.h"
#include "media/effects/IEffectSettings.h"
#include "media/sound/ISoundSettings.h"
#include "units/animation/IAnimatorSubscriber.h"
#include "world/cameras/IMainCamera.h"
#include "world/flow/IEntitiesContainer.h"

namespace Morvik {

void WeaponBehavior::WhenCreated() {
  BecomeEquippedWeapon();
  soundSettings_ = object->Get<ISoundSettings>();
}

// Puts the settings of the weapon in the profile's slot into the container, from which Stats()
// reads them for each new logic. Without an entity, settings and model stay as they are.
void WeaponBehavior::BecomeEquippedWeapon() {
  auto* entities = OptionalServices::Entities();
  auto* profile = OptionalServices::ShooterProfile();
  IWeaponEntity* entity =
      entities && profile ? entities->GetWeaponByID(profile->GetWeaponIdInSlot(slot)) : nullptr;
  if (!entity) return;
  if (SettingsContainer()) SettingsContainer()->SetSettings(entity->Settings());
  if (modelPoint) modelPoint->InstantiateModel(entity);
}

void WeaponBehavior::Init(WeaponType type, HitType hit, IInventory* inventory) {
  this->type = type;
  this->hit = hit;
  points = ExtensionMethods::FindRecursivelyArray(transform, "use_point");
  mask = engine::Layers::Mask({"Default", "Unit_Enemy"});
  // Only now, because NewLogic reads type, hit, points and mask from the fields set above.
  SetWeapon(NewLogic(inventory));
  weapon_->AddSubscriber(this);
}

void WeaponBehavior::WhenStarted() {
  // Init or an early Weapon() may have made a logic already; SetWeapon then retires it and has it
  // hand over to this one.
  SetWeapon(NewLogic(nullptr));
  weapon_->Subscribe();
  weapon_->AddSubscriber(this);
  AddSubscriber(object->GetBelow<IAnimatorSubscriber>());
  AddSubscriber(object->GetBelow<IEffectSettings>());
  SendMagazine();
}

void WeaponBehavior::WhenEnabled() { Weapon()->UpdateTimer(); }

// Tests weapon_ rather than Weapon(), so that switching off doesn't create a logic. WhenEnabled
// doesn't restore the input subscription.
void WeaponBehavior::WhenDisabled() {
  ExtensionsBase::RemoveSubscriber(StaticType::Input, this);
  if (weapon_) weapon_->CancelPrepare();
}

void WeaponBehavior::WhenDestroyed() {
  ExtensionsBase::RemoveSubscriber(StaticType::Input, this);
  ExtensionsBase::RemoveSubscriber(StaticType::UI, this);
  if (weapon_) weapon_->Retire();
}

// Its logic

WeaponLogic* WeaponBehavior::Weapon() {
  if (!weapon_) SetWeapon(NewLogic(nullptr));
  return weapon_;
}

// Retires the old logic first, then lets it hand over once the new one is in place and subscribed.
// Setting the same logic again retires nothing.
void WeaponBehavior::SetWeapon(WeaponLogic* weapon) {
  WeaponLogic* replaced = weapon_ != weapon ? weapon_.Get() : nullptr;
  if (replaced) replaced->Retire();
  weapon_ = weapon;
  if (!weapon) return;
  weapon->Subscribe();
  if (replaced) replaced->HandOverTo(weapon);
}

WeaponLogic* WeaponBehavior::NewLogic(IInventory* inventory) {
  WeaponLogic* logic =
      WeaponLogic::Create(PerformerId(), type, points, Stats(), mask, hit, shellId, inventory);
  // Create isn't given the team, so a logic made later would lack the one set before.
  logic->SetTeam(team_);
  return logic;
}

ISettingsContainer* WeaponBehavior::SettingsContainer() {
  if (!container_) container_ = object->Get<ISettingsContainer>();
  return container_;
}

Settings* WeaponBehavior::Stats() {
  // Without a container each call makes new settings, so a change to them is lost by the next
  // call.
  return SettingsContainer() ? container_->GetSettings() : New<Settings>();
}

IWeaponData* WeaponBehavior::WeaponData() { return weaponData_; }

void WeaponBehavior::SetWeaponData(IWeaponData* data) { weaponData_ = data; }

// The current logic has the say; performerId_ serves while there is none, as when the first is
// made.
int32_t WeaponBehavior::PerformerId() { return weapon_ ? weapon_->PerformerId() : performerId_; }

void WeaponBehavior::SetPerformerId(int32_t id) {
  Weapon()->SetPerformerId(id);
  performerId_ = id;
  engine::Log::Info(object->name + " set performer id " + std::to_string(id), this);
}

void WeaponBehavior::SetMask(int32_t layers) {
  // Set before Weapon(), which may make a logic from it.
  mask = layers;
  Weapon()->SetMask(layers);
}

void WeaponBehavior::SetTeam(int32_t team) {
  team_ = team;
  Weapon()->SetTeam(team);
}

void WeaponBehavior::SetParent(engine::Transform* parent, bool worldPositionStays) {
  transform->SetParent(parent, worldPositionStays);
}

void WeaponBehavior::SetActive(bool active) { object->SetActive(active); }

// Shots

void WeaponBehavior::ButtonProcess(const Params& parameters) {
  const ButtonKey key = parameters.Get<ButtonKey>();
  const ButtonMode phase = parameters.Get<ButtonMode>();
  if (key == keyShoot) {
    // The phase set in mode fires and any other prepares: with mode Up, pressing readies the
    // weapon and letting go fires it.
    if (phase != mode) {
      Prepare();
    } else if (Use()) {
      TellShot();
    }
  }
  if (key == ButtonKey::Reload && phase == ButtonMode::Down) Weapon()->Reload();
}

bool WeaponBehavior::Use() {
  // Weapon() comes first because it may create the logic; after it weapon_ can be used directly.
  if (!Weapon()->CanUse() || !weapon_->CanPerform()) return false;
  weapon_->Use();
  return true;
}

// Fires without asking CanUse or CanPerform and without TellShot, so this call itself sends no
// recoil or count.
void WeaponBehavior::UseByNet() { Weapon()->Use(); }

void WeaponBehavior::Prepare() {
  if (!Weapon()->CanUse()) return;
  weapon_->Prepare();
  Event(Message::WeaponPrepared, {});
}

void WeaponBehavior::TellShot() {
  engine::Transform* muzzle = weapon_->Point();
  if (soundSettings_ && muzzle) soundSettings_->Play(EffectTarget::Shot, muzzle->Position());
  Event(Message::EffectRequest, {EffectTarget::Shot, muzzle});
  Event(Message::WeaponUsed, {});
  // Slow weapons kick harder: 125 rounds a minute give 2, 500 give 0.5, raised to 0.75, and 50
  // give 5, cut to 3.
  const float kick = engine::Maths::Clamp(250 / Stats()->Get(SettingName::RPM)->current, 0.75f, 3.0f);
  ExtensionsBase::Reaction(StaticType::MainCamera, Message::Recoil, {kick});
  SendMagazine();
}

// A weapon that is put away goes on reloading, and takes what is picked up. The counter shows the one in the
// hands.
void WeaponBehavior::SendMagazine() {
  if (!object->IsActive()) return;
  Settings* stats = Stats();
  ExtensionsBase::Reaction(StaticType::UI, Message::ParameterChanged,
                           StatChange{SettingName::Cage, stats->Get(SettingName::Cage)->current,
                                      stats->Get(SettingName::Ammunition)->current}
                               .Payload());
}

void WeaponBehavior::Refresh() {
  engine::Log::Info(object->name + " Refresh!", this);
  Stats()->Get(SettingName::Cage)->Refresh();
  Weapon()->SetCooldown(false);
}

// Counts down only while the weapon can be used and a player stays in sight; losing sight starts
// the time over. With 0.5 seconds and steps of 0.02 it fires after about 25 steps. A shot doesn't
// refresh the time, so the next comes as soon as CanUse allows.
void WeaponBehavior::EachStep() {
  if (!autoShot_ || !Weapon()->CanUse()) return;
  engine::SceneObject* player = PlayerInSight();
  if (player) {
    autoShotTime->current -= engine::Client::Current().clock.StepLength();
  } else {
    autoShotTime->Refresh();
  }
  // Also when it is over, or its last remainder would stay on the screen.
  ExtensionsBase::Reaction(StaticType::UI, Message::AutoShotTimer, {autoShotTime});
  if (!player || autoShotTime->current > 0) return;
  engine::Log::Warning(object->name + " SHOOT TO:" + player->name, this);
  ButtonProcess({keyShoot, mode});
}

// Casts from the first point towards what the camera aims at, as far as Scope. Only the nearest
// collider counts, so a wall in the mask hides a player, and the player's layer must be in the
// mask too.
engine::SceneObject* WeaponBehavior::PlayerInSight() {
  auto* camera = OptionalServices::MainCamera();
  if (!camera || points.empty() || !points.front()) return nullptr;
  const engine::Vector3 muzzle = points.front()->Position();
  const engine::Ray ray{muzzle, (camera->PointFromCamera() - muzzle).Normalized()};
  const std::optional<engine::RayHit> seen =
      engine::Physics::CastRay(ray, Stats()->Get(SettingName::Scope)->current, mask);
  return seen && seen->collider->object->Layer() == engine::Layers::Find("RemotePlayer")
             ? seen->collider->object
             : nullptr;
}

// Messages

std::string WeaponBehavior::Description() { return object->name; }

void WeaponBehavior::SetDescription(const std::string& description) { object->name = description; }

void WeaponBehavior::AddSubscriber(ISubscriber* subscriber) {
  if (!subscriber) return engine::Log::Warning("Subscriber is null!!!", this);
  Sender::AddSubscriber(subscriber);
}

void WeaponBehavior::AddSubscriberToWeapon(ISubscriber* subscriber) { Weapon()->AddSubscriber(subscriber); }

void WeaponBehavior::Reaction(Message message, const Params& parameters) {
  switch (message) {
    case Message::Button:
      return ButtonProcess(parameters);
    case Message::Targetting:
      return Weapon()->SetTarget(parameters.Get<engine::Transform>());
    case Message::UpdateAmmo:
    case Message::ImpactApplied:
      return SendMagazine();
    case Message::Zoom:
      // Only weapons with autoShotEnabled follow the zoom; for the others autoShot_ is left as it
      // is.
      if (autoShotEnabled) autoShot_ = parameters.Get<bool>();
      return;
    case Message::AnimationRequest:
      return Event(message, parameters);
    case Message::SoundRequest:
      if (soundSettings_) soundSettings_->Play(parameters.Get<EffectTarget>(), transform->Position());
      return;
    default:
      return;
  }
}

// The performer and the team aren't registered: they come through their setters.
void WeaponBehavior::Describe(engine::Type& type) {
  type.Field("type", &WeaponBehavior::type);
  type.Field("keyShoot", &WeaponBehavior::keyShoot);
  type.Field("mode", &WeaponBehavior::mode);
  type.Field("hit", &WeaponBehavior::hit);
  type.Field("points", &WeaponBehavior::points);
  type.Field("mask", &WeaponBehavior::mask);
  type.Field("shellId", &WeaponBehavior::shellId);
  type.Field("modelPoint", &WeaponBehavior::modelPoint);
  type.Field("slot", &WeaponBehavior::slot);
  type.Field("autoShotEnabled", &WeaponBehavior::autoShotEnabled);
  type.Field("autoShotTime", &WeaponBehavior::autoShotTime);
}
ENGINE_TYPE(WeaponBehavior)

}  // namespace Morvik
