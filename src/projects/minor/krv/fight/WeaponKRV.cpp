/*
 * Fires a weapon by rays: Shoot checks ammunition and cooldown, spends one round, sends a ray for
 * each pellet and gathers the outcome in one Impact. FirePellet aims around the enemy's aim point
 * and passes hits on head or body to StrikeEnemy, which counts statistics, hurts the enemy and
 * asks for the damage popup. SetEnemy has to supply an enemy before Shoot can fire. Shots, reloads
 * and a change of enemy share shootTime_.
 */
#include "projects/minor/krv/fight/WeaponKRV.h"

#include "combat/weapons/DataWeapon.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/statistics/IStatistics.h"
#include "engine/animation/AnimatorController.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/objects/Type.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Instantiate.h"
#include "media/sound/players/SoundEventsContainerMono.h"
#include "media/vibration/IVibrationSystem.h"
#include "projects/minor/krv/fight/BulletKRV.h"
#include "projects/minor/krv/fight/EnemyKRV.h"
#include "ui/pages/IUI.h"

namespace Morvik::KRV {

using engine::Vector3;

DataWeapon* WeaponKRV::Record() { return dataWeapon.GetData<DataWeapon>(); }

void WeaponKRV::SetEnemy(EnemyKRV* enemy) {
  enemy_ = enemy;
  if (enemy) enemy->SetAimSpeed(aimSpeed->RandomValue());
  engine::Client& client = engine::Client::Current();
  // A start time slightly ahead delays the first shot: with the default cooldown of 0.05 it comes
  // 0.06 to 0.083 seconds from now at the earliest.
  shootTime_ = client.clock.Now() + client.random.Float(0.01f, 0.033f);
}

void WeaponKRV::Reload() {
  constexpr float pause = 1.5f;
  // Being in the future, this makes the elapsed time in Shoot negative, so shots are refused for
  // the pause plus the cooldown: 1.5 + 0.05 = 1.55 seconds by default.
  shootTime_ = engine::Client::Current().clock.Now() + pause;
  PlaySound("reload", transform, transform->Position());
}

void WeaponKRV::EachFrame() {
  // For developers: no end of ammunition, and an enemy that stands and never dies.
  engine::Client& client = engine::Client::Current();
  if (!enemy_ || !client.Of<engine::Device>().isDevelopmentBuild) return;
  if (!client.Of<engine::Input>().WasPressed(engine::Key::O)) return;
  constexpr float plenty = 10000;
  ammo->current = ammo->max = plenty;
  enemy_->hp->current = enemy_->hp->max = plenty;
  enemy_->speed->current = enemy_->speed->max = 0;
}

KRVResult WeaponKRV::Shoot() {
  // Tested before the cooldown, so an empty weapon reports OutOfAmmo even during the pause of a
  // reload.
  if (ammo->current <= 0) {
    PlaySound("dry", muzzle->transform, muzzle->transform->Position());
    return KRVResult::OutOfAmmo;
  }
  const float now = engine::Client::Current().clock.Now();
  if (now - shootTime_ < cooldown) return KRVResult::NotAvailable;
  PlaySound("shot", muzzle->transform, muzzle->transform->Position());
  // A shot during a flash lets that flash finish. With two at once, the earlier would switch the
  // muzzle off too soon for the later.
  if (!muzzleRoutine_.IsRunning()) Start(Flash(), &muzzleRoutine_);
  ammo->Increment(-1);
  shootTime_ = now;
  enemy_->Recoil(recoil);
  if (VibrationSystem()) VibrationSystem()->Vibrate(45);

  Impact impact;
  std::optional<engine::RayHit> last;
  for (int32_t pellet = 0; pellet < Record()->Bullets(); pellet++) last = FirePellet(impact);
  // Changed once, after the last pellet, so all pellets of a shot use the same multiplier. One
  // headshot among them is enough for +1; a shot without any costs 5.
  Record()->IncrementCrit(impact.isHeadshot ? 1 : -5);
  if (last) PlaySound(impact.sound, last->collider->transform, last->point);
  return impact.isKill ? KRVResult::Kill : KRVResult::None;
}

Routine WeaponKRV::Flash() {
  muzzle->SetActive(true);
  co_await Seconds(muzzleTime);
  muzzle->SetActive(false);
}

// Whoever leaves the run takes the weapon along.
void WeaponKRV::WhenDisabled() { muzzle->SetActive(false); }

std::optional<engine::RayHit> WeaponKRV::FirePellet(Impact& impact) {
  constexpr float reach = 30;
  const float damage = Record()->Damage()->RandomValue();
  // The nearer the enemy, the narrower the spread.
  const Vector3 offset = engine::Client::Current().random.InsideUnitSphere() *
                         (Record()->Radius() * enemy_->Distance->Percent());
  const Vector3 from = muzzle->transform->Position();
  // The offset moves the target point, not the direction, so the spread is measured at the enemy
  // in world units.
  const Vector3 way = enemy_->AimPoint->Position() + offset - from;
  const auto hit = engine::Physics::CastRay({from, way.Normalized()}, reach, rayMask);
  if (!hit) return hit;

  const std::string& part = hit->collider->object->tag;
  const bool isHead = part == "Head";
  const bool isEnemy = isHead || part == "Body";
  // The bullet is for show: the ray has already settled the hit, and the bullet is told where to
  // end and which effect to use.
  if (bullet) {
    BulletKRV* shot = engine::Instantiate(bullet, from, muzzle->transform->Rotation());
    shot->SetTarget(hit->point, hit->normal, isEnemy ? impactBlood : impactNormal);
  }
  if (isEnemy) StrikeEnemy(isHead, damage, offset, impact);
  return hit;
}

void WeaponKRV::StrikeEnemy(bool isHead, float damage, const Vector3& offset, Impact& impact) {
  impact.sound = "hit";
  if (isHead) {
    impact.sound = "crit";
    impact.isHeadshot = true;
    Statistics()->IncrementStat("0", "stats.headshot", 1);
    damage *= Record()->Crit()->current;
  }
  Statistics()->IncrementStat("0", "stats.damage", damage);
  // The enemy loses a rounded number, while the statistics and the popup get the unrounded one: 7
  // with a multiplier of 1.5 counts as 10.5.
  impact.isKill = enemy_->Damage(ExtensionMethods::Round(damage, 0));
  constexpr float unitsOfMetre = 256;
  // The popup is shifted the way the shot was scattered: an offset of (0.1, 0.2) gives (25.6,
  // 151.2).
  const engine::Vector2 popup{offset.x * unitsOfMetre, offset.y * unitsOfMetre + 100};
  UI()->Reaction(Message::DamageView, {damage, isHead, enemy_->AimPoint, popup});
}

void WeaponKRV::PlaySound(const std::string& event, engine::Transform* place, const Vector3& point) {
  if (soundEventsContainer) soundEventsContainer->Play(event, {place, point});
}

void WeaponKRV::Describe(engine::Type& type) {
  type.Field("muzzle", &WeaponKRV::muzzle);
  type.Field("muzzleTime", &WeaponKRV::muzzleTime);
  type.Field("soundEventsContainer", &WeaponKRV::soundEventsContainer);
  type.Field("animatorController", &WeaponKRV::animatorController);
  type.Field("ammo", &WeaponKRV::ammo);
  type.Field("cooldown", &WeaponKRV::cooldown);
  type.Field("twoHands", &WeaponKRV::twoHands);
  type.Field("dataWeapon", &WeaponKRV::dataWeapon);
  type.Field("rayMask", &WeaponKRV::rayMask);
  type.Field("bullet", &WeaponKRV::bullet);
  type.Field("recoil", &WeaponKRV::recoil);
  type.Field("impactNormal", &WeaponKRV::impactNormal);
  type.Field("impactBlood", &WeaponKRV::impactBlood);
  type.Field("aimSpeed", &WeaponKRV::aimSpeed);
  type.Field("use", &WeaponKRV::use);
}
ENGINE_TYPE(WeaponKRV)

}  // namespace Morvik::KRV
