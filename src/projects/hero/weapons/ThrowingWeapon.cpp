/*
 * Moves a thrown weapon, hurts the enemies it touches and ends its flight. Initialize must run
 * first: it reads the stats, starts the timer and sets the body in motion. Each hit on an enemy
 * then uses up penetration, and a sticking weapon gives up its physics to travel with what it hit.
 */
#include "projects/hero/weapons/ThrowingWeapon.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "data/stats/Settings.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body2D.h"
#include "engine/physics/BoxCollider2D.h"
#include "engine/scene/Scenes.h"
#include "projects/hero/data/weapons/ReferenceWeaponHero.h"
#include "projects/hero/enemies/IEnemyHero.h"
#include "projects/hero/player/IPlayerHero.h"
#include "projects/hero/weapons/WeaponStats.h"
#include "projects/hero/world/Tags.h"

namespace Morvik {

using engine::Scenes;

void ThrowingWeapon::Initialize(ReferenceWeaponHero* weapon) {
  constexpr float usualLifeTime = 0.27f;  // seconds
  weapon_ = weapon;
  body_ = object->Get<engine::Body2D>();
  Settings* stats = StatsInPlay(weapon);
  speed_ = stats->Get(SettingName::FlySpeed)->current;
  penetrationRate_ = stats->Get(SettingName::PenetrationRate)->current;
  Clamper* lifeTime = stats->Get(SettingName::LifeTime);
  // A lifetime with a maximum of 0 counts as not set. The default is written into the setting
  // itself, with equal bounds, so the draw below gives 0.27.
  if (lifeTime->max == 0) lifeTime->min = lifeTime->max = usualLifeTime;
  Start(Destroyer(lifeTime->RandomValue()), &destroyer_);

  auto* player = OptionalServices::PlayerData<IPlayerHero>();
  const auto* hero = player ? player->FindComponent<engine::Body2D>() : nullptr;
  body_->SetAngularVelocity(stats->Get(SettingName::RotationSpeed)->RandomValue());
  // Adds the hero's horizontal speed, so a running hero doesn't catch up with the throw: 10 from
  // the weapon and 3 from the hero make 13. Without a hero it flies at its own speed.
  body_->SetVelocity({speed_ + (hero ? hero->Velocity().x : 0), 0});
}

Routine ThrowingWeapon::Destroyer(float time) {
  co_await Seconds(time);
  Scenes::Destroy(object);
}

void ThrowingWeapon::WhenTriggerEntered(engine::Collider* other) {
  if (!weapon_ || other->object->tag != Tags::ENEMY_TAG) return;
  // Damage is read at the moment of the hit, unlike speed and penetration, which were copied at
  // the start.
  if (auto* enemy = other->object->GetAbove<IEnemyHero>())
    enemy->OnHitByThrowingWeapon(StatsInPlay(weapon_)->Get(SettingName::Damage)->current);
  // The hit is counted before the test: with a rate of 2 the first enemy leaves 1 and the second
  // brings it to 0, which destroys the weapon.
  if (--penetrationRate_ <= 0) Scenes::Destroy(object);
  if (stick) StickTo(other->object);
}

// Without its body the weapon follows its new parent instead of the physics. Stopping the timer
// keeps it there past its lifetime, and removing the collider prevents further hits.
void ThrowingWeapon::StickTo(engine::SceneObject* enemy) {
  ExtensionMethods::SafeSetGOstate(Tracer, false);
  body_->SetVelocity({});
  Scenes::Destroy(body_);
  transform->Move({0, 0, 0.3f});
  transform->SetParent(enemy->transform);
  destroyer_.Stop();
  Scenes::Destroy(object->Get<engine::BoxCollider2D>());
}

void ThrowingWeapon::Describe(engine::Type& type) {
  type.Field("stick", &ThrowingWeapon::stick);
  type.Field("Tracer", &ThrowingWeapon::Tracer);
}
ENGINE_TYPE(ThrowingWeapon)

}  // namespace Morvik
