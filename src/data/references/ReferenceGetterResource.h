#pragma once

#include "data/references/ReferenceGetter.h"

namespace Morvik {

class DataResource;

// A getter whose player's record is a resource.
class ReferenceGetterResource : public ReferenceGetter {
 public:
  using ReferenceGetter::ReferenceGetter;

  // Raises InvalidCast for a record of another kind.
  DataResource* Data();
};

}  // namespace Morvik
