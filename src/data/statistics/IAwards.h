#pragma once

#include "core/services/IStatic.h"

namespace Morvik {

// Pays out a finished match. Its subscribers hear Result with the rows of the totals added.
class IAwards : public virtual IStatic {};

}  // namespace Morvik
