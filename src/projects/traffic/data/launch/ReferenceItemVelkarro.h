#pragma once

#include "data/references/ReferenceCollectionOf.h"
#include "data/references/ReferenceSelectableObject.h"
#include "economy/prices/ReferencePriceResource.h"

namespace Morvik {

// A colour, a kit or a jet engine of a launch car. The template of a colour is a material, that of a kit the
// whole model.
class ReferenceItemVelkarro : public ReferenceSelectableObject {
 public:
  Ref<ReferencePriceResource> price = New<ReferencePriceResource>();
  double additionalBonus = 0.5;  // added to the factor of what a launch pays
  std::string textGrade;

  ReferenceItemVelkarro() { type = ReferenceType::Items; }

  IPrice* Price() const { return price; }
  void SetPrice(ReferencePriceResource* value) { price = value; }
  double AdditionalBonus() const { return additionalBonus; }
  const std::string& GradeText() const { return textGrade; }

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;
};

class ReferenceItemsVelkarro : public ReferenceCollectionOf<ReferenceItemVelkarro, ReferenceType::Items> {};

}  // namespace Morvik
