/*
 * Makes a new record by asking the class of the last item for another instance; an empty list
 * gives none.
 */
#include "data/references/ReferenceCollectionUniversal.h"

namespace Morvik {

IReference* ReferenceCollectionUniversal::CreateItem(Dictionary*) {
  return items.empty() ? nullptr : As<IReference>(items.back()->AsObject()->ObjectType().New());
}

ENGINE_TYPE(ReferenceCollectionUniversal)

}  // namespace Morvik
