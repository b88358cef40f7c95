#pragma once

#include "data/containers/ReferenceCollectionContainerBase.h"

namespace Morvik {

class ReferenceUnitsSkelvane;

// Holds the authored characters.
class ReferenceCollectionContainerUnitsSV : public ReferenceCollectionContainerBase {
 public:
  Ref<ReferenceUnitsSkelvane> collection;

  ReferenceCollection* Collection() override;
  // Raises InvalidCast for a collection of another class.
  void SetCollection(ReferenceCollection* value) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
