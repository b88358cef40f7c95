#pragma once

#include <string>

#include "data/references/ReferenceSelectableObject.h"
#include "data/requirements/RequirementQuestComplete.h"
#include "economy/prices/ReferencePriceResource.h"
#include "projects/crowd/data/objects/ObjectGroup.h"

namespace Morvik {

// Something that the player gets for his crowd: bought, unlocked by a quest or given as a reward.
class ReferenceObjectCrowd : public ReferenceSelectableObject {
 public:
  Ref<ReferencePriceResource> priceResource = New<ReferencePriceResource>();
  std::string typeUnit;  // colours its card in the shop
  // It is on offer: always listed, and a look can be paid.
  bool available = true;
  // Of each group the player wears one.
  Morvik::ObjectGroup objectGroup = Morvik::ObjectGroup::None;
  Ref<RequirementQuestComplete> requirement = New<RequirementQuestComplete>();

  bool Available() const { return available; }
  Morvik::ObjectGroup ObjectGroup() const { return objectGroup; }
  IPrice* Price() const { return priceResource; }
  const std::string& TypeObject() const { return typeUnit; }
  RequirementQuestComplete* Requirement() const { return requirement; }
  // It has a price in a currency.
  bool CanBuy() const;

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  void Check(engine::Faults& faults);
};

}  // namespace Morvik
