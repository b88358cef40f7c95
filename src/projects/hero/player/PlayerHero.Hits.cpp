/*
 * Decides what a touch or a blow does to the hero. Contacts refill his power and set him bouncing,
 * while death zones and mills go to handlers that contacts and triggers share. Those handlers and
 * the enemies' hits weigh his state, the stage, his invulnerability and, for some blows, his
 * shield; then he is put back, loses the shield or dies. Die shuts off his input and his routines,
 * reports the death and starts Stop, which later takes his body out of the physics.
 */
#include "projects/hero/player/PlayerHero.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "economy/prices/Reports.h"
#include "engine/device/Screen.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/physics/Body2D.h"
#include "engine/physics/BoxCollider2D.h"
#include "engine/scene/Client.h"
#include "media/effects/IEffects.h"
#include "media/vibration/IVibrationSystem.h"
#include "media/vibration/VibroPattern.h"
#include "projects/hero/data/skins/DataUnitHero.h"
#include "projects/hero/world/ICameraController.h"
#include "projects/hero/world/IGameController.h"
#include "projects/hero/world/ILevelController.h"
#include "projects/hero/world/StageCheckPoint.h"
#include "projects/hero/world/Tags.h"

namespace Morvik::HERO {

using engine::Vector2;
using engine::Vector3;

// Contacts

void PlayerHero::OnContact(const engine::Collision& collision) {
  const std::string& tag = collision.collider->object->tag;
  // Death zones and mills return at once, so touching them neither refills his power nor starts a
  // bounce.
  if (tag == Tags::DEATH_ZONE_TAG) return OnDeathZone();
  if (tag == Tags::MILL_TAG) return OnMill();

  const bool isGround = tag == Tags::ISLAND_TAG || tag == Tags::TOWER_TAG || tag == Tags::FALLING_BRICKS_TAG;
  const bool isEnemy = tag == Tags::ENEMY_TAG;
  if (isGround || isEnemy || tag == Tags::CHEST_TAG) power.SetPowerTo100(false);
  if (isEnemy) VibrationSystem()->Vibrate(100);
  // Boxes that aren't turned have normals that are exactly upright or level.
  for (const engine::ContactPoint& point : collision.points) {
    const Vector3& normal = point.normal;
    // A level normal that points left belongs to a wall on his right, the side to which he dashes.
    if (isGround && normal.x < 0 && normal.y == 0) dash.HopAtWall();
    // An enemy lets him bounce only from straight above; touched from the side, it gives him power
    // but no jump.
    if (isEnemy && normal.x == 0 && normal.y > 0) bounce.StartJumping();
  }
  if (!isEnemy) bounce.StartJumping();
}

// Hits

// In the first stage nothing but mills and bombs kills.
void PlayerHero::PutBack() {
  transform->SetPosition(lastRespawnPosition_);
  // Progress is computed from the transform, so it has to follow the move.
  UpdateProgress();
  if (playerBody_) playerBody_->SetVelocity({});
  skin.RestartTrails();
}

// Or the way back would look like a click that wasn't heard.
void PlayerHero::ShowBump() {
  constexpr float toFront = 0.5f;
  if (bumpEffectId > 0)
    Effects()->Play(bumpEffectId, transform->Position() + Vector3::Right() * toFront,
                    engine::Quaternion::Identity());
}

void PlayerHero::OnHitEnemyInFront(bool isBomber) {
  if (IsBeyondHarm()) return;
  ShowBump();
  dash.KnockBack(isBomber);
  PlaySound("hit");
  CameraController()->Shake(false);
}

void PlayerHero::OnHitChestInFront() {
  if (IsBeyondHarm()) return;
  ShowBump();
  dash.KnockBack(false);
}

// The check comes before the body is touched, so a blow that doesn't count can't set him spinning.
// Rotation has to be freed first, as it is frozen while he lives and the spin would not show.
void PlayerHero::DieTumbling(const Vector2& velocity, float minSpin, float maxSpin, DeathType type) {
  if (IsBeyondHarm()) return;
  playerBody_->freezesRotation = false;
  playerBody_->SetAngularVelocity(engine::Client::Current().random.Float(minSpin, maxSpin));
  playerBody_->SetVelocity(velocity);
  Die(true, type);
}

// A shield is no help here, unlike against the axe.
void PlayerHero::OnEnemyDidLandedOnHead() {
  if (IsBeyondHarm()) return;
  // Asked before invulnerability, so in the first stage he is put back even while he is
  // invulnerable.
  if (IsFirstStage()) return PutBack();
  if (invulnerability.IsOn()) return;
  playerBody_->SetVelocity({0, -10});
  Die(true, DeathType::Splash);
}

void PlayerHero::OnEnemyDidHitWithAxe() {
  if (IsBeyondHarm()) return;
  if (IsFirstStage()) return PutBack();
  if (invulnerability.IsOn()) return;
  if (CurrentBonus() == WeaponHeroType::Shield) return DropShield();
  DieTumbling({0, -5}, 360, 1440, DeathType::EnemyHit);
}

void PlayerHero::OnHitByBombExplosion() {
  // The range spans both signs, so he may tumble either way; the axe's range is positive and turns
  // him one way only.
  if (!invulnerability.IsOn()) DieTumbling({0, 5}, -1440, 1440, DeathType::Bang);
}

// Doesn't ask about the shield; OnMill does so before it calls this.
void PlayerHero::OnHitByMill() {
  if (!invulnerability.IsOn()) DieTumbling({0, -10}, -1440, 1440, DeathType::HitMill);
}

void PlayerHero::OnMill() {
  if (IsBeyondHarm() || invulnerability.IsOn()) return;
  CurrentBonus() == WeaponHeroType::Shield ? DropShield() : OnHitByMill();
}

void PlayerHero::OnTriggeredDeathZone() { Die(false, DeathType::Fly); }

// Invulnerability isn't asked here: beyond the first stage a fall kills him regardless.
void PlayerHero::OnDeathZone() {
  if (IsBeyondHarm()) return;
  if (!IsFirstStage()) return OnTriggeredDeathZone();
  PutBack();
}

void PlayerHero::WhenTriggerEntered(engine::Collider* other) {
  const std::string& tag = other->object->tag;
  if (tag == Tags::DEATH_ZONE_TAG) OnDeathZone();
  if (tag == Tags::MILL_TAG) OnMill();
}

// Death

void PlayerHero::Die(bool withShaker, DeathType type) {
  if (IsBeyondHarm()) return;
  if (debug) DebugTools::Error(this, DebugSubject::PROG, "DIE!!!");
  weapons.OnDeath();
  EnableInput(false);
  weapons.DropWeapon(type);
  VibrationSystem()->Vibrate({VibroPattern(500, 4), VibroPattern(300, 4), VibroPattern(100, 4)});
  LevelController()->SpawnBlood(transform->Position());
  if (playerBody_) playerBody_->gravityScale = 10;
  isDead_ = true;
  skin.ShowDeath(type);
  // Has to come before Stop is started below, or that routine would be ended with the others.
  StopAllRoutines();
  // The death effect is switched on only if somebody listens to the event.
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
  bounce.StopJumping();
}

void PlayerHero::ReportDeath(DeathType type) {
  IGameController* game = GameController();
  const Dictionary values = {
      {"death_type", engine::ToText(type)},
      {"points", game->Score()},
      {"unit", skin.CurrentUnit() ? skin.CurrentUnit()->ReferenceId() : ""},
      {"orientation", engine::Client::Current().Of<engine::Screen>().Orientation()},
      {"enemy_kills", game->EnemyKillsLong()},
      {"got_coins", game->CoinsGotLong()},
  };
  Reports::SendEvent("player_death", values);
  std::string line = "Analitic Event ";
  for (const auto& [key, value] : values) line += key + " = " + value.ToText() + " ";
  DebugTools::Log(this, DebugSubject::PROG, "{0}", line);
  // The counters were copied into the values above; zeroed now, they count towards the next death
  // from the start.
  game->SetEnemyKillsLong(0);
  game->SetCoinsGotLong(0);
}

// He lies there for a while, then falls out of the world.
Routine PlayerHero::Stop() {
  // He loses his collider after one second and falls, and stops being simulated after three.
  // SetCanMove(true) ends this routine and turns both on again.
  co_await Seconds(1);
  if (playerCollider) playerCollider->SetEnabled(false);
  co_await Seconds(2);
  if (playerBody_) playerBody_->SetSimulated(false);
}

}  // namespace Morvik::HERO
