/*
 * Holds the state of one ability as plain values: the setters overwrite, and nothing is checked or
 * announced here. Whoever changes an entry must keep its parts in step, since a new ability leaves
 * the old settings, availability and cooldown in place.
 */
#pragma once

#include "data/stats/Settings.h"
#include "projects/skelvane/abilities/IAbilityInBattle.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"

namespace Morvik {

// The entry that the abilities controller keeps for each ability and item of its unit.
class AbilityInBattle : public engine::Object, public virtual IAbilityInBattle {
 public:
  AbilityInBattle() = default;
  explicit AbilityInBattle(ReferenceAbility* ability) : ability_(ability) {}

  ReferenceAbility* Ability() override { return ability_; }
  void SetAbility(ReferenceAbility* ability) override { ability_ = ability; }
  bool Available() override { return available_; }
  void SetAvailable(bool available) override { available_ = available; }
  bool OnCooldown() override { return onCooldown_; }
  void SetOnCooldown(bool onCooldown) override { onCooldown_ = onCooldown; }
  Morvik::Settings* Settings() override { return settings_; }
  void SetSettings(Morvik::Settings* settings) override { settings_ = settings; }

 private:
  Ref<ReferenceAbility> ability_;
  // None until SetSettings; UnitInventory::Use reads the usages through it and needs it set.
  Ref<Morvik::Settings> settings_;
  // False until a check says otherwise, so a new entry does not count as usable.
  bool available_ = false;
  bool onCooldown_ = false;
};

}  // namespace Morvik
