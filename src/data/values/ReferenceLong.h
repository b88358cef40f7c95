#pragma once

#include "data/references/ReferenceCollectionOf.h"
#include "data/references/ReferenceName.h"

namespace Morvik {

// A counter or a tuning value.
class ReferenceLong : public ReferenceName {
 public:
  int64_t defaultValue = 0;
  // The key of a text that shows the value as {0} and the maximum as {1}.
  std::string description;
  // 0 or less: there is none.
  int64_t maxValue = -1;

  int64_t DefaultValue() const { return defaultValue; }
  const std::string& Description() const { return description; }
  int64_t MaxValue() const { return maxValue; }

  static void Describe(engine::Type& type);
};

class ReferenceLongs : public ReferenceCollectionOf<ReferenceLong, ReferenceType::Longs> {};

}  // namespace Morvik
