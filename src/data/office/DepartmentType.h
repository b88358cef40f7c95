/*
 * Numbers the kinds of department; a ReferenceDepartment starts as None.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(DepartmentType, int32_t, None = 0, SalesDepartment = 1, Store = 2, EngeneeringCenter = 3,
            ServiceCenter = 4)

}  // namespace Morvik
