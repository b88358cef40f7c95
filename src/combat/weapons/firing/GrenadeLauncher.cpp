#include "combat/weapons/firing/GrenadeLauncher.h"

#include <utility>

#include "combat/aiming/BallisticAiming.h"
#include "combat/weapons/firing/WeaponLogic.h"
#include "core/messages/Message.h"
#include "engine/objects/Log.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void GrenadeLauncher::Prepare() {
  ShellWeapon::Prepare();
  if (!Point()) return;
  Aim();
  isPrepared_ = true;
  Event(Message::WeaponPrepared, {trajectory_});
}

void GrenadeLauncher::CancelPrepare() {
  if (std::exchange(isPrepared_, false)) Event(Message::WeaponPrepared, {std::vector<engine::Vector3>()});
}

void GrenadeLauncher::Perform() {
  WeaponLogic::Perform();
  engine::Log::Info("Perform Grenade Launcher");
  // Else the grenade would steer for the arc of an earlier shot, or for the origin of the world.
  if (!std::exchange(isPrepared_, false)) Aim();
  Params request = Request();
  request.Add(trajectory_);
  Event(Message::ShellRequest, request);
}

void GrenadeLauncher::Aim() {
  // Read as radians, these limit nothing: the steep arc is always taken.
  constexpr float maxAngle = 70, minAngle = -20;
  const engine::Transform* muzzle = Point();
  const engine::Vector3 from = muzzle->Position(), to = AimingPoint();
  BallisticAiming::GetBallisticTarget(from, muzzle->Forward(), from, to, from.DistanceTo(to), maxAngle,
                                      minAngle, static_cast<int32_t>(trajectory_.size()), trajectory_);
}

}  // namespace Morvik
