#pragma once

#include "data/references/ReferenceCollectionOf.h"
#include "economy/offers/ReferenceActionBase.h"

namespace Morvik {

// Offers of several kinds, such as some for money and some for an advert. Each names its class.
class ReferenceActionsMixed : public ReferenceCollectionOf<ReferenceActionBase, ReferenceType::Actions> {};

}  // namespace Morvik
