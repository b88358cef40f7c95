#pragma once

#include <vector>

#include "core/services/ExtensionsBase.h"
#include "data/references/ReferenceCollection.h"

namespace Morvik {

// The references of a type that are of this class.
template <class Record>
std::vector<Ref<Record>> AuthoredAs(ReferenceType type) {
  std::vector<Ref<Record>> records;
  if (auto* collection = ExtensionsBase::GetRefs<ReferenceCollection>(type)) {
    for (IReference* record : collection->Items()) records.push_back(As<Record>(record));
  }
  return records;
}

}  // namespace Morvik
