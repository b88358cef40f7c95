#pragma once

#include "data/references/Reference.h"
#include "data/references/ReferenceCollectionOf.h"

namespace Morvik {

// A room of a department.
class ReferenceRoom : public Reference {};

class ReferenceRooms : public ReferenceCollectionOf<ReferenceRoom, ReferenceType::Room> {};

}  // namespace Morvik
