#pragma once

#include "projects/crowd/data/grades/ReferenceObjectGrade.h"

namespace Morvik {

// An upgrade in the walled town.
class ReferenceCorvanObject : public ReferenceObjectGrade {};

class ReferenceCorvanObjects : public ReferenceCollectionOf<ReferenceCorvanObject, ReferenceType::Entities> {
};

}  // namespace Morvik
