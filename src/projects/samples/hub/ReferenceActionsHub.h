#pragma once

#include "data/references/ReferenceCollectionOf.h"
#include "economy/offers/ReferenceActionBase.h"

namespace Morvik {

// The offers of the shop: some for gold, some for a video.
class ReferenceActionsHub : public ReferenceCollectionOf<ReferenceActionBase, ReferenceType::Actions> {};

}  // namespace Morvik
