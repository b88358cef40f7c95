#pragma once

#include "data/containers/ReferenceCollectionContainerBase.h"

namespace Morvik {

class ReferenceAbilities;

// Holds the authored abilities and items.
class ReferenceCollectionContainerAbilities : public ReferenceCollectionContainerBase {
 public:
  Ref<ReferenceAbilities> collection;

  ReferenceCollection* Collection() override;
  // Raises InvalidCast for a collection of another class.
  void SetCollection(ReferenceCollection* value) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
