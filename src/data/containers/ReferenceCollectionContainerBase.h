#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik {

class ReferenceCollection;

// A component that holds one collection for a ReferencesContainerCollectionBase.
class ReferenceCollectionContainerBase : public BehaviourBase {
 public:
  virtual ReferenceCollection* Collection();
  virtual void SetCollection(ReferenceCollection* value);

 private:
  Ref<ReferenceCollection> collection_;
};

}  // namespace Morvik
