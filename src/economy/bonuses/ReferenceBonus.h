#pragma once

#include "data/references/Reference.h"

namespace Morvik {

// Base of the bonuses that last for a time and of those that stay.
class ReferenceBonus : public Reference {};

}  // namespace Morvik
