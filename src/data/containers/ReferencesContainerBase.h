#pragma once

#include <string>
#include <vector>

#include "data/containers/ReferencesContainerCommon.h"

namespace Morvik {

class ReferenceBools;
class ReferenceLongs;
class ReferenceResources;
class ReferenceStrings;

// Base of each game's container. It serves every described field that is a collection, under the type of that
// collection; so a game only adds fields. Of two with the same type the later one serves.
class ReferencesContainerBase : public ReferencesContainerCommon {
 public:
  Ref<ReferenceResources> resources;
  Ref<ReferenceStrings> strings;
  Ref<ReferenceBools> bools;
  Ref<ReferenceLongs> longs;
  // A folder of the content. Each collection that has a file there is served too, after those of the fields.
  std::string catalogue;

  ReferenceCollection* DoGetRefs(ReferenceType type) override;
  // In the order of the fields.
  virtual std::vector<Ref<ReferenceCollection>> GetCollections();
  // The same, taken once.
  const std::vector<Ref<ReferenceCollection>>& Collections();
  // For authors: hands each collection to a holder, and those to a ReferencesContainerCollectionBase beside
  // it.
  void ConvertToContainerCollection();

  static void Describe(engine::Type& type);

 private:
  std::vector<Ref<ReferenceCollection>> collections_;
};

}  // namespace Morvik
