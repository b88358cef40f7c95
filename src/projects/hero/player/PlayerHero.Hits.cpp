#include "projects/hero/player/PlayerHero.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/pools/DestroyByTimer.h"
#include "core/services/ExtensionsBase.h"
#include "economy/prices/Reports.h"
#include "engine/device/Screen.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/graphics/renderers/SpriteRenderer.h"
#include "engine/physics/Body2D.h"
#include "engine/physics/BoxCollider2D.h"
#include "engine/scene/Client.h"
#include "media/vibration/IVibrationSystem.h"
#include "media/vibration/VibroPattern.h"
#include "projects/hero/data/skins/DataUnitHero.h"
#include "projects/hero/weapons/WeaponSimpleMonoBase.h"
#include "projects/hero/world/ICameraController.h"
#include "projects/hero/world/IGameController.h"
#include "projects/hero/world/ILevelController.h"
#include "projects/hero/world/Tags.h"

namespace Morvik::HERO {

using engine::Vector2;
using engine::Vector3;

namespace {

float RandomSpin(float min, float max) { return engine::Client::Current().random.Float(min, max); }

// Added to the force with which he drops his weapon.
Vector2 ThrowOf(DeathType type) {
  switch (type) {
    case DeathType::Splash:
      return {-4, -4};
    case DeathType::Fly:
      return {4, 0};
    case DeathType::Bang:
      return {6, 6};
    case DeathType::HitMill:
      return {0, 4};
    default:
      return {};
  }
}

}  // namespace

// In the first stage nothing but mills and bombs kills.
void PlayerHero::PutBack() {
  transform->SetPosition(lastRespawnPosition_);
  UpdateProgress();
  if (playerBody_) playerBody_->SetVelocity({});
  for (engine::SceneObject* trail : {currentTrail_.Get(), trailLog.Get()}) {
    if (!trail || !trail->IsActiveSelf()) continue;
    trail->SetActive(false);  // it forgets the way to here
    trail->SetActive(true);
  }
}

void PlayerHero::StartKnockBack(bool isByBombEnemy) {
  StopMovement();
  playerBody_->SetVelocity({0, playerBody_->Velocity().y});
  Start(StartMovement(false, isByBombEnemy), &movementRoutine_);
}

void PlayerHero::OnHitEnemyInFront(bool isBomber) {
  if (IsBeyondHarm()) return;
  StartKnockBack(isBomber);
  PlaySound("hit");
  CameraController()->Shake(false);
}

void PlayerHero::OnHitChestInFront() {
  if (!IsBeyondHarm()) StartKnockBack(false);
}

void PlayerHero::DieTumbling(const Vector2& velocity, float minSpin, float maxSpin, DeathType type) {
  if (IsBeyondHarm()) return;
  playerBody_->freezesRotation = false;
  playerBody_->SetAngularVelocity(RandomSpin(minSpin, maxSpin));
  playerBody_->SetVelocity(velocity);
  Die(true, type);
}

void PlayerHero::OnEnemyDidLandedOnHead() {
  if (IsBeyondHarm()) return;
  if (IsFirstStage()) return PutBack();
  if (timeToUndie_ > 0) return;
  playerBody_->SetVelocity({0, -10});
  Die(true, DeathType::Splash);
}

void PlayerHero::OnEnemyDidHitWithAxe() {
  if (IsBeyondHarm()) return;
  if (IsFirstStage()) return PutBack();
  if (timeToUndie_ > 0) return;
  if (currentBonus_ == WeaponHeroType::Shield) return DropShield();
  DieTumbling({0, -5}, 360, 1440, DeathType::EnemyHit);
}

void PlayerHero::OnHitByBombExplosion() {
  if (timeToUndie_ <= 0) DieTumbling({0, 5}, -1440, 1440, DeathType::Bang);
}

void PlayerHero::OnHitByMill() {
  if (timeToUndie_ <= 0) DieTumbling({0, -10}, -1440, 1440, DeathType::HitMill);
}

void PlayerHero::OnMill() { currentBonus_ == WeaponHeroType::Shield ? DropShield() : OnHitByMill(); }

void PlayerHero::OnTriggeredDeathZone() { Die(false, DeathType::Fly); }

void PlayerHero::OnDeathZone() {
  if (!IsBeyondHarm()) IsFirstStage() ? PutBack() : OnTriggeredDeathZone();
}

void PlayerHero::WhenTriggerEntered(engine::Collider* other) {
  const std::string& tag = other->object->tag;
  if (tag == Tags::DEATH_ZONE_TAG) OnDeathZone();
  if (tag == Tags::MILL_TAG) OnMill();
}

// Weapons that he loses

void PlayerHero::DropShield() {
  DropWeapon(DeathType::Splash);
  DataWeaponHero* shield =
      currentWeapon_ && DataWeapons() ? DataWeapons()->GetWeapon(currentWeapon_->Id()) : nullptr;
  if (shield && shield->Available()) DataWeapons()->IncrementGrade(currentWeapon_->Id(), -1);
  // Unless he has taken up another weapon.
  if (currentBonus_ == WeaponHeroType::Shield) ApplyBonus(WeaponHeroType::None, false);
}

void PlayerHero::DropCurrentWeapon() { DropWeapon(DeathType::Splash); }

void PlayerHero::DropWeapon(DeathType type) {
  constexpr int32_t fastestSpin = 700;  // degrees a second
  WeaponSimpleMonoBase* weapon = currentWeaponLogic_;
  if (!weapon || weapon->transform->Parent() != transform) return;  // he has none, or has dropped it already
  weapon->OnDeath();
  weapon->object->SetActive(true);
  weapon->transform->SetParent(nullptr);
  auto* body = ExtensionMethods::GetOrAdd<engine::Body2D>(weapon->object);
  body->SetKinematic(false);
  body->freezesRotation = false;
  body->SetAngularVelocity(
      static_cast<float>(engine::Client::Current().random.Int(-fastestSpin, fastestSpin)));
  body->Push(ThrowOf(type) + dropForce);
  ExtensionMethods::GetOrAdd<DestroyByTimer>(weapon->object)->timer = 5;
}

// Death

void PlayerHero::Die(bool withShaker, DeathType type) {
  if (IsBeyondHarm()) return;
  if (debug) DebugTools::Error(this, DebugSubject::PROG, "DIE!!!");
  if (currentWeaponLogic_) currentWeaponLogic_->OnDeath();
  EnableInput(false);
  DropWeapon(type);
  VibrationSystem()->Vibrate({VibroPattern(500, 4), VibroPattern(300, 4), VibroPattern(100, 4)});
  LevelController()->SpawnBlood(transform->Position());
  if (playerBody_) playerBody_->gravityScale = 10;
  isDead_ = true;
  ShowDeath(type);
  StopAllRoutines();
  if (!onPlayerDeath_.IsEmpty()) {
    onPlayerDeath_();
    ExtensionMethods::SafeSetGOstate(deathEffect, true);
  }
  ICameraController* camera = CameraController();
  if (withShaker) camera->Shake(true);
  camera->OnPlayerDeath();
  PlaySound("death");
  ReportDeath(type);
  HideTrails();
  Start(Stop(), &stopRoutine_);
  ExtensionsBase::Reaction(StaticType::UI, Message::PlayerDie);
  StopJumping();
}

void PlayerHero::SetCollider(const Vector2& offset, const Vector2& size) {
  if (!playerCollider) return;
  playerCollider->SetOffset(offset);
  playerCollider->SetSize(size);
}

void PlayerHero::ShowDeath(DeathType type) {
  ReferenceUnitHero* skin = currentUnit_ ? currentUnit_->Reference() : nullptr;
  if (skin && type != DeathType::None) {
    const bool isFlat = type != DeathType::Fly && type != DeathType::Bang;
    heroDeathSprite_ =
        ReferenceIcon::Load<engine::Sprite>(skin->GetIcon({isFlat ? "dead_splash" : "dead_fly"}));
    if (isFlat) SetCollider(skin->splashedColliderOffset, skin->splashedColliderSize);
  }
  if (playerSkin) playerSkin->sprite = heroDeathSprite_;
}

void PlayerHero::ReportDeath(DeathType type) {
  IGameController* game = GameController();
  const Dictionary values = {
      {"death_type", engine::ToText(type)},
      {"points", game->Score()},
      {"unit", currentUnit_ ? currentUnit_->ReferenceId() : ""},
      {"orientation", engine::Client::Current().Of<engine::Screen>().Orientation()},
      {"enemy_kills", game->EnemyKillsLong()},
      {"got_coins", game->CoinsGotLong()},
  };
  Reports::SendEvent("player_death", values);
  std::string line = "Analitic Event ";
  for (const auto& [key, value] : values) line += key + " = " + value.ToText() + " ";
  DebugTools::Log(this, DebugSubject::PROG, "{0}", line);
  game->SetEnemyKillsLong(0);
  game->SetCoinsGotLong(0);
}

// He lies there for a while, then falls out of the world.
Routine PlayerHero::Stop() {
  co_await Seconds(1);
  if (playerCollider) playerCollider->SetEnabled(false);
  co_await Seconds(2);
  if (playerBody_) playerBody_->SetSimulated(false);
}

Routine PlayerHero::UndieTimer(int64_t time) {
  timeToUndie_ = time;
  ExtensionMethods::SafeSetGOstate(undieEffect, playerSkin && playerSkin->IsEnabled());
  while (timeToUndie_ > 0) {
    co_await Seconds(1);
    timeToUndie_--;
  }
  ExtensionMethods::SafeSetGOstate(undieEffect, false);
  if (!undieEndEffect) co_return;
  if (undieEndEffect->IsPlaying() && undieEffect) undieEffect->Stop();
  undieEndEffect->Play();
}

// A death stops the countdown, which would leave him invulnerable for ever.
void PlayerHero::EndUndie() {
  undieTimer_.Stop();
  timeToUndie_ = 0;
  ExtensionMethods::SafeSetGOstate(undieEffect, false);
}

}  // namespace Morvik::HERO
