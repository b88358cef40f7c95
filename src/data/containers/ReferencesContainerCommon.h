#pragma once

#include "core/services/StaticBehaviour.h"
#include "data/references/IReferencesContainer.h"

namespace Morvik {

// The service that holds the catalogue, as yet without a collection.
class ReferencesContainerCommon : public StaticBehaviour, public virtual IReferencesContainer {
 public:
  Morvik::StaticType StaticType() override { return StaticType::ReferencesContainer; }
  ReferenceCollection* DoGetRefs(ReferenceType) override { return nullptr; }
  // The catalogue of a running client never changes: there is nothing to write.
  virtual void Save() {}
};

}  // namespace Morvik
