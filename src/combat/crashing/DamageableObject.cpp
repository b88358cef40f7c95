/*
 * Makes scenery harmful in the way that damageType chooses. With Explosion it answers the Destroy
 * message with a blast at its own place. With the collision types, solid contacts and triggers
 * both lead to CheckCollision, which looks for a player and lets KillsByTouch decide whether the
 * contact is deadly.
 */
#include "combat/crashing/DamageableObject.h"

#include "combat/crashing/IPlayerData.h"
#include "combat/explosions/IExplosionSystem.h"
#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "data/stats/SettingsContainer.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void DamageableObject::Reaction(Message message, const Params&) {
  if (message != Message::Destroy || damageType != InteractDamageType::Explosion) return;
  // The container supplies the settings of the blast, so there is no explosion without it.
  if (!container)
    return engine::Log::Error(engine::Text::Format("'{0}' settings container is null!!!", object->name),
                              this);
  constexpr int32_t nobody = -1;
  if (auto* explosions = OptionalServices::ExplosionSystem())
    explosions->Explosion({nobody, transform->Position(), container->GetSettings(), nobody});
}

void DamageableObject::WhenCollisionBegan(const engine::Collision& collision) {
  engine::Log::Warning(AboutContact("'{0}' OnCollisionEnter '{1}'", collision.collider), this);
  CheckCollision(collision.collider);
}

void DamageableObject::WhenTriggerEntered(engine::Collider* other) {
  engine::Log::Warning(AboutContact("'{0}' OnTriggerEnter '{1}'", other), this);
  CheckCollision(other);
}

void DamageableObject::CheckCollision(engine::Collider* other) {
  engine::Log::Info(AboutContact("'{0}' CheckCollision '{1}'", other), this);
  // The collider may sit deep inside a figure, so the search goes to the top of its hierarchy;
  // player data on a lower object isn't found.
  auto* player = other->transform->Root()->object->Get<IPlayerData>();
  if (!player)
    return engine::Log::Warning(AboutContact("'{0}' CheckCollision! Handler is null! '{1}'", other), this);
  if (KillsByTouch()) player->Suicide();
}

// StaticCollision kills at any speed, DynamicCollision only while this object's own body is faster
// than its Speed setting: with 5, a body at 6 kills and one at 5 doesn't. Without a body or a
// container it never does, nor do the other types.
bool DamageableObject::KillsByTouch() const {
  if (damageType != InteractDamageType::DynamicCollision)
    return damageType == InteractDamageType::StaticCollision;
  return rigidbody && container &&
         rigidbody->Velocity().Length() > container->GetSetting(SettingName::Speed)->current;
}

std::string DamageableObject::AboutContact(const char* pattern, engine::Collider* other) const {
  return engine::Text::Format(pattern, object->name, other->object->name);
}

void DamageableObject::Describe(engine::Type& type) {
  type.Field("damageType", &DamageableObject::damageType);
  type.Field("container", &DamageableObject::container);
  type.Field("rigidbody", &DamageableObject::rigidbody);
}
ENGINE_TYPE(DamageableObject)

}  // namespace Morvik
