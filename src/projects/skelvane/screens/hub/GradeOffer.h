#pragma once

#include <cstdint>

namespace Morvik {

class DataUnitsSkelvane;

// What the player can afford among the characters of one side.
enum class GradeOffer { None, New, Upgrade };

// Goes by the side's first character whose next grade the player can pay, in cards and in money.
GradeOffer FindGradeOffer(DataUnitsSkelvane* units, int64_t team);

}  // namespace Morvik
