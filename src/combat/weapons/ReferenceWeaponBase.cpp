/*
 * Holds the two getters whose types the header only declares in advance; the includes here
 * complete them. Describe lists the weapon's own fields for authoring.
 */
#include "combat/weapons/ReferenceWeaponBase.h"

#include "engine/animation/AnimatorController.h"
#include "engine/objects/Type.h"
#include "media/sound/nodes/SoundNodeBase.h"

namespace Morvik {

engine::AnimatorController* ReferenceWeaponBase::AnimatorController() { return animatorController; }

SoundNodeBase* ReferenceWeaponBase::SoundEvent() const { return soundEvent; }

void ReferenceWeaponBase::Describe(engine::Type& type) {
  type.Field("animatorController", &ReferenceWeaponBase::animatorController);
  type.Field("soundEvent", &ReferenceWeaponBase::soundEvent);
  type.Field("settings", &ReferenceWeaponBase::settings);
}
ENGINE_TYPE(ReferenceWeaponBase)
ENGINE_TYPE(ReferenceWeaponsBase)

}  // namespace Morvik
