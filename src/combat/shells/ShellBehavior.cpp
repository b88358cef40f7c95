/*
 * Carries a shell through its life in the scene. Init hands over the settings and the flight and
 * starts the timer; each physics step then lets the flight steer the body. A touch or the end of
 * the timer leads to Explode, which plays the effect, reports the explosion and destroys the
 * object.
 */
#include "combat/shells/ShellBehavior.h"

#include "combat/explosions/IExplosionSystem.h"
#include "combat/health/ICollider.h"
#include "combat/health/ICollidersContainer.h"
#include "combat/shells/Shell.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "media/effects/IEffects.h"

namespace Morvik {

engine::Body* ShellBehavior::Rig() const { return rigidbody; }

void ShellBehavior::Init(Settings* settings, Shell* shell) {
  settings_ = settings;
  shell_ = shell;
  // The time is drawn at random between the bounds of the LifeTime setting, so equal shells may
  // burst at different moments.
  Start(LifeTime(settings->Get(SettingName::LifeTime)->RandomValue()));
}

void ShellBehavior::EachStep() {
  if (shell_ && rigidbody) shell_->FixedUpdate();
}

void ShellBehavior::WhenTriggerEntered(engine::Collider* other) {
  auto* colliders = OptionalServices::CollidersContainer();
  ICollider* owner = colliders ? colliders->GetCollider(other) : nullptr;
  ITeam* side = owner ? owner->TeamController() : nullptr;
  // Colliders of its own team are passed through. One without an owner or a team, such as a bare
  // wall, sets it off, and so does any collider when there is no container to ask.
  if (!side || side->Team() != team_) Explode(other);
}

Routine ShellBehavior::LifeTime(float seconds) {
  co_await Seconds(seconds);
  // Nothing was touched, so the explosion gets no collider.
  Explode(nullptr);
}

void ShellBehavior::Explode(engine::Collider* touched) {
  // The timer and a touch can both lead here. The check lets a shell that is already destroyed, or
  // has no settings yet, do nothing.
  if (IsDestroyed() || !settings_) return;
  const engine::Vector3 position = transform->Position();
  if (auto* effects = OptionalServices::Effects()) effects->Play(vfxId, position, transform->Rotation());
  if (auto* explosions = OptionalServices::ExplosionSystem())
    explosions->Explosion({performerId_, team_, position, touched, settings_});
  // Lets go of the flight, so that EachStep no longer steers the body.
  shell_ = nullptr;
  engine::Scenes::Destroy(object);
}

void ShellBehavior::Check(engine::Faults& faults) {
  // These two types are refused here because neither stands for a shell with a flight of its own.
  if (type == ShellType::None || type == ShellType::Bullet)
    faults.push_back("A shell of this type doesn't fly");
  if (!rigidbody) faults.push_back("A shell needs its rigidbody");
}

void ShellBehavior::Describe(engine::Type& type) {
  type.Field("type", &ShellBehavior::type);
  type.Field("rigidbody", &ShellBehavior::rigidbody);
  type.Field("vfxId", &ShellBehavior::vfxId);
  type.Rule<&ShellBehavior::Check>();
}
ENGINE_TYPE(ShellBehavior)

}  // namespace Morvik
