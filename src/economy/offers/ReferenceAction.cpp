#include "economy/offers/ReferenceAction.h"

namespace Morvik {

void ReferenceAction::Keys(RecordKeys& keys) {
  ReferenceActionBase::Keys(keys);
  keys("price", price);
}

void ReferenceAction::Describe(engine::Type& type) { type.Field("price", &ReferenceAction::price); }
ENGINE_TYPE(ReferenceAction)
ENGINE_TYPE(ReferenceActions)

}  // namespace Morvik
