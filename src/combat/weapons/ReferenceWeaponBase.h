/*
 * Defines a catalogue weapon that offers its animator controller, sound and stats without a price
 * or grade of its own. Code that shows a weapon can use it through IWeaponData, but the sound is
 * reached only through this class.
 */
#pragma once

#include <string>

#include "combat/weapons/IWeaponData.h"
#include "data/references/ReferenceCollectionOf.h"
#include "data/references/ReferenceSelectableObject.h"
#include "data/references/ReferenceType.h"
#include "data/stats/Settings.h"
#include "engine/objects/Ref.h"

namespace engine {
class AnimatorController;
}

namespace Morvik {

class SoundNodeBase;

// A weapon that the player only chooses. All its own fields are authored; none is stored.
class ReferenceWeaponBase : public ReferenceSelectableObject, public virtual IWeaponData {
 public:
  Ref<engine::AnimatorController> animatorController;
  Ref<SoundNodeBase> soundEvent;
  // Starts as null, unlike the settings of ReferenceWeapon, so Settings() returns null when none
  // was authored.
  Ref<Morvik::Settings> settings;

  // Name and Icon pass on the reference's own values as the answers for IWeaponData.
  std::string Name() override { return ReferenceSelectableObject::Name(); }
  std::string Icon() override { return ReferenceSelectableObject::Icon(); }
  engine::AnimatorController* AnimatorController() override;
  SoundNodeBase* SoundEvent() const;
  Morvik::Settings* Settings() override { return settings; }

  static void Describe(engine::Type& type);
};

class ReferenceWeaponsBase : public ReferenceCollectionOf<ReferenceWeaponBase, ReferenceType::Weapons> {};

}  // namespace Morvik
