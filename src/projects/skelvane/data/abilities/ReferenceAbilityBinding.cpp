/*
 * Links a character to the abilities of the catalogue by id, each with the level at which he gets
 * it. The link is resolved on each call.
 */
#include "projects/skelvane/data/abilities/ReferenceAbilityBinding.h"

#include "engine/objects/Type.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"

namespace Morvik {

ReferenceAbility* ReferenceAbilityBinding::Ability() {
  auto* abilities = ability.GetRefs<ReferenceCollection>();
  // Null also when the id belongs to a record of another class.
  return abilities ? As<ReferenceAbility>(abilities->Find(ability.referenceId)) : nullptr;
}

void ReferenceAbilityBinding::Describe(engine::Type& type) {
  type.Field("ability", &ReferenceAbilityBinding::ability);
  type.Field("level", &ReferenceAbilityBinding::level);
}
ENGINE_TYPE(ReferenceAbilityBinding)

int64_t ReferenceAbilitiesBindings::GetAbilityLevel(std::string_view id) const {
  // The first match wins. A result of 0 can also be the level of a real binding.
  for (ReferenceAbilityBinding* binding : items) {
    if (binding->ability.referenceId == id) return binding->level;
  }
  return 0;
}
ENGINE_TYPE(ReferenceAbilitiesBindings)

}  // namespace Morvik
