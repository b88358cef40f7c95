#pragma once

#include "data/records/DataCollectionOf.h"
#include "projects/skelvane/data/abilities/ReferenceAbilityBinding.h"

namespace Morvik {

// The player's record of one ability of one character.
class DataAbilityBindingBase : public Data {
 public:
  ReferenceAbilityBinding* Reference() override { return As<ReferenceAbilityBinding>(Data::Reference()); }
  // The bound ability; null if the catalogue lacks it.
  ReferenceAbility* Ability();

  // Whether a character of this level has the ability.
  bool GetAvailable(int64_t level);
  // Whether the record's score is below the binding's order.
  virtual bool IsSuspended(Data* record);
};

// The abilities of one character. They are saved inside his record.
class DataAbilitiesBindingsBase
    : public DataCollectionOf<DataAbilityBindingBase, ReferenceType::AbilitiesBindings> {
 public:
  // The items, with their type.
  std::vector<Ref<DataAbilityBindingBase>> Bindings() { return ItemsOf<DataAbilityBindingBase>(); }
  // The first binding of this ability, or null.
  DataAbilityBindingBase* GetAbilityBB(std::string_view abilityID);
  // Whether one of the abilities is passive.
  bool HasPermanent();

  using DataCollection::Load;
  // Leaves out the abilities that are defects.
  void Load(engine::Dictionary* dictionary) override;
};

}  // namespace Morvik
