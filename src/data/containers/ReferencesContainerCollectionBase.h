#pragma once

#include <optional>
#include <vector>

#include "data/containers/ReferenceCollectionContainerBase.h"
#include "data/containers/ReferencesContainerCommon.h"
#include "engine/objects/Map.h"

namespace Morvik {

// A container whose collections each sit in a component of their own.
class ReferencesContainerCollectionBase : public ReferencesContainerCommon {
 public:
  using Holders = engine::Map<ReferenceType, Ref<ReferenceCollectionContainerBase>>;

  std::vector<Ref<ReferenceCollectionContainerBase>> collections;

  ReferenceCollection* DoGetRefs(ReferenceType type) override;
  // By the types of their collections; of two with the same one the later serves. It stays as it is first
  // built.
  const Holders& CollectionsDict();
  void Clear() { collections.clear(); }
  // Unless it is there already.
  void AddContainer(ReferenceCollectionContainerBase* holder);

  static void Describe(engine::Type& type);

 private:
  std::optional<Holders> collectionsDict_;
};

}  // namespace Morvik
