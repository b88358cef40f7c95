#pragma once

#include "data/references/ReferenceCollectionOf.h"

namespace Morvik {

// Records of any classes, mixed. In content each one says its "class".
class ReferenceCollectionUniversal : public ReferenceCollectionOf<IReference> {
 public:
  // A record of the class of the last one, with its defaults: the dictionary doesn't tell a class.
  IReference* CreateItem(Dictionary* dictionary) override;
};

}  // namespace Morvik
