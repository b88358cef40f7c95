/*
 * Sends a bullet off at the speed of its gun and removes it when its time is up.
 */
#include "projects/minor/belmoth/gun/BulletBelmoth.h"

#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "projects/minor/belmoth/data/ReferenceWeaponBelmoth.h"

namespace Morvik::BELMOTH {

void BulletBelmoth::WhenStarted() {
  if (auto* weapon = ReferenceWeaponBelmoth::Find(weaponID)) {
    speed_ = weapon->Stat(SettingName::Speed);
    // The velocity is set once, along the direction in which the bullet was created; later turns
    // of the gun don't change it.
    object->Get<engine::Body>()->SetVelocity(transform->Forward() * speed_);
  }
  // This runs even when the gun is unknown, so a bullet that stands still goes away too.
  Start(LifeTime(lifeTime));
}

Routine BulletBelmoth::LifeTime(float time) {
  co_await Seconds(time);
  engine::Scenes::Destroy(object);
}

void BulletBelmoth::Describe(engine::Type& type) {
  type.Field("weaponID", &BulletBelmoth::weaponID);
  type.Field("lifeTime", &BulletBelmoth::lifeTime);
}
ENGINE_TYPE(BulletBelmoth)

}  // namespace Morvik::BELMOTH
