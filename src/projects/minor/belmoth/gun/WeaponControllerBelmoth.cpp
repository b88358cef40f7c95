/*
 * Reads the gun's stats at the start, draws the aiming line once from them, and from then on
 * watches for clicks. Each press of the primary button loads the bullet's template and places a
 * copy at bulletPoint. If the gun is unknown, the line stays as it was and clicks do nothing.
 */
#include "projects/minor/belmoth/gun/WeaponControllerBelmoth.h"

#include "engine/device/Input.h"
#include "engine/graphics/renderers/LineRenderer.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "projects/minor/belmoth/data/ReferenceWeaponBelmoth.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik::BELMOTH {

void WeaponControllerBelmoth::WhenStarted() { initialData(); }

void WeaponControllerBelmoth::initialData() {
  weapon_ = ReferenceWeaponBelmoth::Find(weaponID);
  if (!weapon_) return;
  rayLength = weapon_->Stat(SettingName::AttackLength);
  engine::Log::Info("rayLength" + engine::ToText(rayLength));
  RayStartPosition();
}

void WeaponControllerBelmoth::RayStartPosition() {
  // The points lie in the line's own space, so they needn't be set again when the line turns with
  // its transform.
  ray->points = {engine::Vector3::Zero(), engine::Vector3::Forward() * rayLength};
}

void WeaponControllerBelmoth::EachFrame() {
  // WasPressed gives one bullet for a press, however long it is held. Fire uses weapon_ without a
  // test, so the test stands here.
  if (weapon_ && engine::Client::Current().Of<engine::Input>().WasPressed(engine::Key::Primary)) Fire();
}

void WeaponControllerBelmoth::Fire() {
  auto* bullet = ResourcesLoader()->Load<engine::SceneObject>(weapon_->BulletTemplate());
  // It leaves the gun at once, or the swing would carry it along.
  if (bullet) engine::Instantiate(bullet, bulletPoint)->transform->SetParent(nullptr);
}

void WeaponControllerBelmoth::Describe(engine::Type& type) {
  type.Field("weaponID", &WeaponControllerBelmoth::weaponID);
  type.Field("bulletPoint", &WeaponControllerBelmoth::bulletPoint);
  type.Field("ray", &WeaponControllerBelmoth::ray);
}
ENGINE_TYPE(WeaponControllerBelmoth)

}  // namespace Morvik::BELMOTH
