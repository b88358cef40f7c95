/*
 * Counts the player's grenades and turrets, and puts them into the scene at a key press.
 * Reaction() refills on Respawn, and passes key presses to Throw() or Place() if the game runs and
 * the player is steered. Both spend a piece only once it exists, and tell the UI the count before.
 * Refill() sets the UI's counters with the same messages.
 */
#include "projects/samples/arena/player/Gear.h"

#include "combat/health/HitPointsSystem.h"
#include "combat/shells/ShellBehavior.h"
#include "combat/shells/Shells.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/values/Clamper.h"
#include "data/statistics/StatisticParameter.h"
#include "data/stats/SettingName.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneObject.h"
#include "projects/samples/arena/fighters/Fighter.h"
#include "projects/samples/arena/fighters/Turret.h"
#include "projects/samples/arena/match/MatchArena.h"
#include "projects/samples/arena/player/PlayerArena.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik::Samples {

using engine::Quaternion;
using engine::Vector3;

void Gear::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::Input, this);
  object->Get<HitPointsSystem>()->AddSubscriber(this);
  Start(RefillSoon());
}

Routine Gear::RefillSoon() {
  co_await NextFrame();  // by then the counters listen
  Refill();
}

void Gear::Reaction(Message message, const Params& parameters) {
  if (message == Message::Respawn) Refill();
  // The kind of message is checked first, since others needn't carry a button mode.
  if (message != Message::Button || parameters.Get<ButtonMode>() != ButtonMode::Down) return;
  MatchArena* match = MatchArena::Current();
  if (!match || match->Phase() != GamePhase::Game || !object->Get<PlayerArena>()->IsSteered()) return;
  if (parameters.Get<ButtonKey>() == ButtonKey::Grenade) Throw();
  if (parameters.Get<ButtonKey>() == ButtonKey::Turret) Place();
}

// With 3 grenades it sends 4, which the UI takes as one used and 3 left. The first throw then
// sends 3.
void Gear::Refill() {
  grenadesLeft_ = grenades;
  turretsLeft_ = turrets;
  // They know only uses: one more, and nothing placed, leaves them at the full count.
  ExtensionsBase::Reaction(StaticType::UI, Message::GrenadesUse, {grenades + 1});
  ExtensionsBase::Reaction(StaticType::UI, Message::TurretUse, {turrets + 1});
}

void Gear::Throw() {
  if (grenadesLeft_ < 1) return ExtensionsBase::Reaction(StaticType::UI, Message::GrenadesUse, {0});
  Fighter* thrower = object->Get<Fighter>();
  const Quaternion upward = eye->Rotation() * Quaternion::Euler(-15, 0, 0);
  ShellBehavior* shell =
      Shells::Instance()->Create(shellId, thrower->ViewID(), eye->PointToWorld({0.2f, -0.1f, 0.2f}), upward,
                                 nullptr, {}, {}, grenade, thrower->Team());
  // No shell, no cost: neither the grenades left nor the counted shots change.
  if (!shell) return;
  MatchArena::Current()->Count(StatisticParameter::Shots, 1);
  const int32_t fuse = engine::Maths::RoundToInt32(grenade->Get(SettingName::LifeTime)->current);
  // The decrement hands over the old count, so the last grenade sends 1 and leaves 0.
  ExtensionsBase::Reaction(StaticType::UI, Message::GrenadesUse,
                           {grenadesLeft_--, fuse, grenadeIcon, shell->transform});
}

// Two steps ahead, if the way there is free and has ground below it.
void Gear::Place() {
  if (turretsLeft_ < 1) return ExtensionsBase::Reaction(StaticType::UI, Message::TurretUse, {0});
  const int32_t solid = engine::Layers::Mask({"Default"});
  // Turning about the vertical alone keeps the turret upright and its spot at the same distance,
  // even when the player looks up or down.
  const Quaternion heading = Quaternion::Euler(0, eye->EulerAngles().y, 0);
  const Vector3 above = eye->Position() + heading * Vector3{-0.8f, 0, 3};
  // The ray starts at eye height. With the eye 1.7 above the floor, ground may lie up to 4 - 1.7 =
  // 2.3 below that floor.
  const auto ground = engine::Physics::CastRay({above, -Vector3::Up()}, 4, solid, false);
  // The second cast finds a wall between the eye and the spot, which the ray down from beyond it
  // would miss. A refusal costs no turret.
  if (!ground || engine::Physics::CastLine(eye->Position(), above, solid, false)) return;
  Turret* placed = engine::Instantiate(turret, ground->point, heading);
  ExtensionsBase::Reaction(StaticType::UI, Message::TurretUse,
                           {turretsLeft_--, placed->lifeTime, turretIcon, placed->top.Get()});
}

void Gear::Describe(engine::Type& type) {
  type.Field("grenades", &Gear::grenades);
  type.Field("turrets", &Gear::turrets);
  type.Field("shellId", &Gear::shellId);
  type.Field("grenade", &Gear::grenade);
  type.Field("turret", &Gear::turret);
  type.Field("grenadeIcon", &Gear::grenadeIcon);
  type.Field("turretIcon", &Gear::turretIcon);
  type.Field("eye", &Gear::eye);
}
ENGINE_TYPE(Gear)

}  // namespace Morvik::Samples
