/*
 * Links a character's saved bindings to the abilities they stand for, and answers questions about
 * them. An ability may be missing from the catalogue, so code that goes through Ability has to
 * expect null.
 */
#include "projects/skelvane/data/abilities/DataAbilityBindingBase.h"

#include "projects/skelvane/data/abilities/ReferenceAbility.h"

namespace Morvik {

ReferenceAbility* DataAbilityBindingBase::Ability() {
  ReferenceAbilityBinding* binding = Reference();
  return binding ? binding->Ability() : nullptr;
}

bool DataAbilityBindingBase::GetAvailable(int64_t level) { return level >= Reference()->level; }

// A score equal to the order is not suspended.
bool DataAbilityBindingBase::IsSuspended(Data* record) {
  return record->Score() < static_cast<double>(Reference()->Order());
}

DataAbilityBindingBase* DataAbilitiesBindingsBase::GetAbilityBB(std::string_view abilityID) {
  for (Data* item : Items()) {
    auto* binding = As<DataAbilityBindingBase>(item);
    if (binding->Reference()->ability.referenceId == abilityID) return binding;
  }
  return nullptr;
}

bool DataAbilitiesBindingsBase::HasPermanent() {
  return std::ranges::any_of(Bindings(), [](DataAbilityBindingBase* binding) {
    return binding->Ability() && binding->Ability()->IsPassive();
  });
}

void DataAbilitiesBindingsBase::Load(engine::Dictionary* dictionary) {
  DataCollection::Load(dictionary);
  // Removed after the base class has filled the list. A binding whose ability is missing stays, as
  // nothing shows it to be a defect.
  std::erase_if(Items(), [](Data* item) {
    ReferenceAbility* ability = As<DataAbilityBindingBase>(item)->Ability();
    return ability && ability->IsDefect();
  });
}

}  // namespace Morvik
