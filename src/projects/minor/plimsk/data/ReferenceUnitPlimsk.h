#pragma once

#include "data/references/Reference.h"
#include "data/references/ReferenceCollectionOf.h"
#include "economy/prices/ReferencePriceResource.h"

namespace Morvik {

// A look of the rolling piece. Its prefab is the model.
class ReferenceUnitPlimsk : public Reference {
 public:
  Ref<ReferencePriceResource> price;
  bool isDefault = false;  // a new player owns it and plays with it
  int64_t boards = 0;      // so many painted boards bring it

  ReferencePriceResource* Price() const { return price; }
  bool IsDefault() const { return isDefault; }
  int64_t Boards() const { return boards; }

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;
};

class ReferenceUnitsPlimsk : public ReferenceCollectionOf<ReferenceUnitPlimsk, ReferenceType::Units> {
 public:
  // The next one: its order is its place.
  IReference* CreateItem(Dictionary* dictionary) override;
};

}  // namespace Morvik
