/*
 * Places a turret by way of a preview. Prepare starts Targetting, which sets the hologram each
 * frame; CancelPrepare hides it, and Perform hides it and puts the turret where it stood. The
 * hologram is made on the first fit ground and then reused, so CanPerform refuses until that
 * ground has been found.
 */
#include "combat/weapons/firing/SpawnerWeapon.h"

#include <optional>

#include "core/debug/ColoredDebug.h"
#include "core/helpers/RichColor.h"
#include "data/stats/SettingName.h"
#include "engine/content/Resources.h"
#include "engine/objects/Log.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"

namespace Morvik {

namespace {

engine::SceneObject* LoadTemplate(const std::string& path) {
  auto* original = engine::Resources::Load<engine::SceneObject>(path);
  if (!original) engine::Log::Error("There is no template \"" + path + "\"");
  return original;
}

}  // namespace

bool SpawnerWeapon::CanPerform() const { return WeaponLogic::CanPerform() && turretHologram_; }

void SpawnerWeapon::Prepare() {
  ColoredDebug::Log("[Prepare SpawnerWeapon!]", nullptr, RichColor::Orange);
  Run(Targetting());
  if (turretHologram_) turretHologram_->object->SetActive(true);
  WeaponLogic::Prepare();
}

void SpawnerWeapon::CancelPrepare() {
  if (!Cooldown()) StopRoutine();  // else the routine is that of the reload
  if (turretHologram_) turretHologram_->object->SetActive(false);
}

void SpawnerWeapon::Perform() {
  ColoredDebug::Log("[Perform SpawnerWeapon!]", nullptr, RichColor::Orange);
  // Before WeaponLogic::Perform, so that a routine started there isn't the one stopped.
  StopRoutine();
  if (!turretHologram_) return;
  turretHologram_->object->SetActive(false);
  if (engine::SceneObject* original = LoadTemplate("Units/TurretWeapon")) {
    turretWeapon_ =
        engine::Instantiate(original, turretHologram_->Position(), turretHologram_->Rotation())->transform;
  }
  WeaponLogic::Perform();
}

void SpawnerWeapon::Retire() {
  WeaponLogic::Retire();
  // Only the preview goes with the weapon; a placed turret stays.
  if (turretHologram_) engine::Scenes::Destroy(turretHologram_->object);
}

Routine SpawnerWeapon::Targetting() {
  if (!Point()) co_return;
  // The preview follows the aim because each Prepare starts this anew.
  const engine::Ray ray{Point()->Position(), Point()->Forward()};
  // Tested again after each frame, since the muzzle may go meanwhile.
  while (Point()) {
    PlaceHologram(ray);
    co_await FrameEnd();
  }
}

void SpawnerWeapon::PlaceHologram(const engine::Ray& ray) {
  const std::optional<engine::RayHit> ground = engine::Physics::CastRay(ray, Stat(SettingName::Scope), mask);
  constexpr float steep = 0.7f;  // the height of a normal below which nothing stands
  // A slope of 30 degrees has 0.87 and is taken, one of 60 has 0.5 and is not; the hologram then
  // keeps its last place.
  if (!ground || ground->normal.y < steep) return;
  if (!turretHologram_) {
    engine::SceneObject* original = LoadTemplate("Units/TurretHologram");
    if (!original) return;
    turretHologram_ = engine::Instantiate(original)->transform;
  }
  turretHologram_->SetPosition(ground->point);
  // Only the heading of the muzzle is taken, so the hologram stands upright even when the aim
  // points down.
  turretHologram_->SetEulerAngles({0, Point()->EulerAngles().y, 0});
}

}  // namespace Morvik
