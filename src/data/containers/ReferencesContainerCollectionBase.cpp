/*
 * Serves collections through holder components, looked up in a map that is built from the list at
 * the first request. Holders must therefore be added before that: Clear and AddContainer change
 * the list, but not a map already built.
 */
#include "data/containers/ReferencesContainerCollectionBase.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "data/references/ReferenceCollection.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

ReferenceCollection* ReferencesContainerCollectionBase::DoGetRefs(ReferenceType type) {
  const auto* holder = CollectionsDict().find(type);
  // The holder is asked at each lookup, so a collection swapped in later is served, though still
  // under the type of the first one.
  return holder && *holder ? (*holder)->Collection() : nullptr;
}

const ReferencesContainerCollectionBase::Holders& ReferencesContainerCollectionBase::CollectionsDict() {
  if (collectionsDict_) return *collectionsDict_;
  collectionsDict_.emplace();
  for (size_t i = 0; i < collections.size(); i++) {
    ReferenceCollectionContainerBase* holder = collections[i];
    if (!holder) {
      // An empty entry is logged with its index and skipped, so the other holders still serve.
      DebugTools::Error(DebugSubject::DEV1, "collection is null!! {0}", i);
    } else if (!holder->Collection()) {
      DebugTools::Error(DebugSubject::DEV1, "collection.Collection is null!! {0}", holder->object->name);
    } else {
      collectionsDict_->set(holder->Collection()->Type(), holder);
    }
  }
  return *collectionsDict_;
}

void ReferencesContainerCollectionBase::AddContainer(ReferenceCollectionContainerBase* holder) {
  // Compares the holders themselves: two holders of the same type can both enter the list.
  if (std::find(collections.begin(), collections.end(), holder) == collections.end())
    collections.push_back(holder);
}

void ReferencesContainerCollectionBase::Describe(engine::Type& type) {
  type.Field("collections", &ReferencesContainerCollectionBase::collections);
}
ENGINE_TYPE(ReferencesContainerCollectionBase)

}  // namespace Morvik
