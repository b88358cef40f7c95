#pragma once

#include "data/references/ReferenceBase.h"
#include "data/references/ReferenceCollectionOf.h"
#include "data/references/ReferenceGetter.h"

namespace Morvik {

class ReferenceAbility;

// Gives a character an ability, from one of his levels on.
class ReferenceAbilityBinding : public ReferenceBase {
 public:
  ReferenceGetter ability{ReferenceType::Abilities, ""};
  int64_t level = 0;

  // The ability's record; null if the catalogue lacks it.
  ReferenceAbility* Ability();

  static void Describe(engine::Type& type);
};

// The abilities of one character.
class ReferenceAbilitiesBindings
    : public ReferenceCollectionOf<ReferenceAbilityBinding, ReferenceType::AbilitiesBindings> {
 public:
  // The level from which the character has this ability; 0 if it isn't his.
  int64_t GetAbilityLevel(std::string_view id) const;
};

}  // namespace Morvik
