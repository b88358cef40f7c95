#include "projects/samples/arena/player/PlayerArena.h"

#include <algorithm>

#include "combat/health/HitPointsSystem.h"
#include "combat/weapons/IWeaponEntity.h"
#include "combat/weapons/WeaponClass.h"
#include "combat/weapons/firing/WeaponBehavior.h"
#include "combat/weapons/firing/WeaponLogic.h"
#include "combat/weapons/inventory/WeaponSwitcher.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/values/Clamper.h"
#include "data/statistics/StatisticParameter.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "data/stats/StatChange.h"
#include "engine/content/Layers.h"
#include "engine/content/Resources.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneObject.h"
#include "media/effects/EffectTarget.h"
#include "media/effects/IEffectSettings.h"
#include "projects/samples/arena/fighters/Fighter.h"
#include "projects/samples/arena/lobby/ProfileArena.h"
#include "projects/samples/arena/match/MatchArena.h"
#include "ui/pages/Page.h"
#include "units/controllers/FPController.h"
#include "units/entities/Unit.h"
#include "world/cameras/FirstPersonCamera.h"
#include "world/cameras/ICameraEffecter.h"
#include "world/flow/IGameManager.h"
#include "world/input/AxisValues.h"

namespace Morvik::Samples {

void PlayerArena::WhenStarted() {
  fighter_ = object->Get<Fighter>();
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  object->Get<FPController>()->OnDeath().Add(this, [this](IUnitController*, IPerformer*) { OnDeadZone(); });
  Start(Arrive());
}

// A frame late: by then the HUD listens, and his other parts hear the hit points before he does.
Routine PlayerArena::Arrive() {
  co_await NextFrame();
  HitPointsSystem* hpSystem = fighter_->HitPoints();
  hpSystem->AddSubscriber(this);
  if (ProfileArena* profile = ProfileArena::Current()) {
    Become(profile->Hero());
    Take(profile->Loadout());
  }
  ExtensionsBase::Reaction(
      StaticType::UI, Message::ParameterChanged,
      StatChange{SettingName::HP, hpSystem->HitPoints()->current, hpSystem->HitPoints()->max}.Payload());
}

void PlayerArena::Become(Unit* hero) {
  if (!hero) return;
  auto* stats = object->Get<ISettingsContainer>();
  stats->GetSetting(SettingName::HP)->Set(*hero->Settings()->Get(SettingName::HP));
  // The hero's is in metres a second, the controller's in such a physics step. Bonuses need room above it.
  const float speed =
      hero->Settings()->Get(SettingName::Speed)->current / engine::Client::Current().clock.StepLength();
  stats->GetSetting(SettingName::Speed)->Set(speed, speed * 1.6f);
}

void PlayerArena::Take(const std::vector<Ref<IWeaponEntity>>& loadout) {
  auto* switcher = object->Get<WeaponSwitcher>();
  for (IWeaponEntity* entity : loadout) {
    auto* original = engine::Resources::Load<engine::SceneObject>(entity->PrefabBattle());
    if (original) switcher->GetWeapon(engine::Instantiate(original), false);
  }
  const auto gun = std::ranges::find_if(loadout, [](IWeaponEntity* entity) {
    return entity->WeaponClass() != WeaponClass::Melee && entity->WeaponClass() != WeaponClass::Turret;
  });
  switcher->SetCurrent(gun == loadout.end() ? 0 : static_cast<int32_t>(gun - loadout.begin()));
}

void PlayerArena::Reaction(Message message, const Params& parameters) {
  switch (message) {
    case Message::WeaponChase:
      return OnWeaponDrawn(parameters.Get<WeaponBehavior>());
    case Message::WeaponUsed:
      // His weapon's has no payload; that of the UI names a slot.
      if (parameters.Count<WeaponSlot>() > 0) return;
      ExtensionsBase::Reaction(StaticType::UI, Message::Shot);
      if (MatchArena* match = MatchArena::Current()) match->Count(StatisticParameter::Shots, 1);
      return;
    case Message::SetPage:
      isInMenu_ = parameters.Get<Page>() != Page::Battle;
      return Steer();
    case Message::GamePhase:
      // To rise now would close the result.
      if (IsOver()) fighter_->HitPoints()->CancelRespawn();
      return Steer();
    case Message::Destroy:
      return Steer();
    case Message::Respawn:
      return OnRespawn();
    default:
      return;
  }
}

bool PlayerArena::IsOver() {
  MatchArena* match = MatchArena::Current();
  return match && match->Phase() == GamePhase::Result;
}

// Life

void PlayerArena::OnDeadZone() {
  HitPointsSystem* hpSystem = fighter_->HitPoints();
  if (fighter_->IsAlive() && !IsOver())
    hpSystem->Damage(-1, static_cast<int32_t>(ColliderType::None), hpSystem->HitPoints()->current);
}

// While he lies it is the button's wish; when he lives again, the news of his hit points.
void PlayerArena::OnRespawn() {
  if (!fighter_->IsAlive()) {
    if (!IsOver()) fighter_->HitPoints()->Respawn(nullptr);
  } else if (std::exchange(isDown_, false)) {
    object->Get<FPController>()->Dead = false;
    object->GetBelow<FirstPersonCamera>()->LookAhead();  // not at the wall behind his place
    auto* switcher = object->Get<WeaponSwitcher>();
    switcher->Restock();
    if (auto* held = As<WeaponBehavior>(switcher->CurrentWeapon())) switcher->SetCurrent(held->object);
    Steer();
    if (!isInMenu_) ExtensionsBase::Reaction(StaticType::UI, Message::Respawn, {true});
  }
}

void PlayerArena::Steer() {
  isDown_ = isDown_ || !fighter_->IsAlive();
  isSteered_ = !isDown_ && !isInMenu_ && !IsOver();
  auto* camera = object->GetBelow<FirstPersonCamera>();
  auto* switcher = object->Get<WeaponSwitcher>();
  const auto listen = [](ISubscriber* part, bool on) {
    on ? ExtensionsBase::AddSubscriber(StaticType::Input, part)
       : ExtensionsBase::RemoveSubscriber(StaticType::Input, part);
  };

  if (!isSteered_) {
    if (camera->Effecter()->InZoom()) camera->Reaction(Message::Button, {ButtonKey::Fire2, ButtonMode::Down});
    camera->Reaction(Message::Axis, {New<AxisValues>()});  // or it would go on turning
    if (auto* held = As<WeaponBehavior>(switcher->CurrentWeapon())) held->Weapon()->CancelPrepare();
  }
  object->Get<FPController>()->SetControlled(isSteered_);
  listen(camera, isSteered_);
  listen(switcher, isSteered_);
  // The controller hands the keys to all his weapons, also to those that are put away.
  for (IWeaponBehaviour* weapon : object->GetAllBelow<IWeaponBehaviour>(true))
    listen(weapon, isSteered_ && weapon == switcher->CurrentWeapon());
}

// Weapons

void PlayerArena::OnWeaponDrawn(WeaponBehavior* weapon) {
  if (!weapon) return;
  weapon->object->SetLayer(object->Layer(), true);
  weapon->SetPerformerId(fighter_->ViewID());
  weapon->SetTeam(fighter_->Team());
  weapon->SetMask(weapon->mask | engine::Layers::Mask({"RemotePlayer"}));
  weapon->SetAutoShot(weapon->autoShotEnabled && object->GetBelow<ICameraEffecter>()->InZoom());
  weapon->AddSubscriber(this);
  constexpr int32_t none = -1;  // a club has no muzzle
  auto* effects = weapon->object->Get<IEffectSettings>();
  if (effects && weapon->type == WeaponType::Melee) effects->SetEffect(EffectTarget::Shot, none);
  weapon->SendMagazine();  // now: the counters still show the weapon before
  Start(ShowRounds(weapon));
}

// A weapon gets a new logic when it is drawn, and again at its start: the counters must find that one.
Routine PlayerArena::ShowRounds(Link<WeaponBehavior> weapon) {
  co_await NextFrame();
  if (!weapon || !weapon->object->IsActive()) co_return;
  GameManager()->SetCurrent(object->Get<FPController>());
  weapon->Weapon()->Subscribe();
}

ENGINE_TYPE(PlayerArena)

}  // namespace Morvik::Samples
