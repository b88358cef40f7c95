/*
 * Draws an aiming line in world space and sweeps its far end while the primary button is held. The
 * start reads the gun's stats and lays the line level; after that RayMove replaces only the end
 * point, through EndOf. Without a known gun there is no sweep.
 */
#include "projects/minor/belmoth/gun/WeaponLogicScript.h"

#include <cmath>

#include "engine/device/Input.h"
#include "engine/graphics/renderers/LineRenderer.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "projects/minor/belmoth/data/ReferenceWeaponBelmoth.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik::BELMOTH {

using engine::Vector3;

void WeaponLogicScript::WhenStarted() { initialData(); }

void WeaponLogicScript::initialData() {
  weapon_ = ReferenceWeaponBelmoth::Find(weaponID);
  if (!weapon_) return;
  angularSpeed_ = weapon_->Stat(SettingName::RotationSpeed);
  rayLength = weapon_->Stat(SettingName::AttackLength);
  engine::Log::Info("rayLength" + engine::ToText(rayLength));
  RayStartPosition();
}

Vector3 WeaponLogicScript::EndOf(float x, float y) const {
  const Vector3 place = transform->Position();
  // The sign turns the line towards x = 0: with a length of 5 and the direction (1, 0), it ends at
  // x = -2 from x = 3, and at x = 2 from x = -3.
  const float side = place.x >= 0 ? 1 : -1;
  return place - Vector3{x, y, 0} * (side * rayLength);
}

void WeaponLogicScript::RayStartPosition() { ray->points = {transform->Position(), EndOf(1, 0)}; }

void WeaponLogicScript::EachFrame() {
  if (weapon_ && engine::Client::Current().Of<engine::Input>().IsHeld(engine::Key::Primary)) RayMove();
}

void WeaponLogicScript::RayMove() {
  // Time counts only while the button is held, so after a release the sweep goes on from where it
  // stopped.
  angle_ += engine::Client::Current().clock.Delta();
  // In radians, as std::cos and std::sin take it. At a turn of 2 the cosine is about -0.42, and x
  // becomes 0.42.
  const float turn = angle_ * angularSpeed_;
  const float cosine = std::cos(turn), sine = std::sin(turn);
  float x = cosine, y = -sine;
  // Beyond the vertical it comes back on the same side; below the horizontal it starts over.
  if (cosine < 0 && sine != 0) x = -cosine;
  if (cosine < 0 && sine < 0) {
    // Just past half a turn the sine is negative, so y keeps the sign that it had during the sweep
    // for this last frame.
    y = sine;
    angle_ = 0;
  }
  ray->points.back() = EndOf(x, y);
}

void WeaponLogicScript::CreateModels() {
  auto* model = weapon_ ? ResourcesLoader()->Load<engine::SceneObject>(weapon_->Prefab()) : nullptr;
  if (model) engine::Instantiate(model);
}

void WeaponLogicScript::Describe(engine::Type& type) {
  type.Field("weaponID", &WeaponLogicScript::weaponID);
  type.Field("ray", &WeaponLogicScript::ray);
}
ENGINE_TYPE(WeaponLogicScript)

}  // namespace Morvik::BELMOTH
