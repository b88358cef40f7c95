#pragma once

#include "data/references/Reference.h"
#include "data/references/ReferenceCollectionOf.h"

namespace Morvik {

// Something that opens to the player in the course of the game.
class ReferenceFeature : public Reference {};

class ReferenceFeatures : public ReferenceCollectionOf<ReferenceFeature, ReferenceType::Features> {};

}  // namespace Morvik
