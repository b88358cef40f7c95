/*
 * An empty interface over IStatic, which the field's controller implements.
 */
#pragma once

#include "core/services/IStatic.h"

namespace Morvik {

class IFieldController : public virtual IStatic {};

}  // namespace Morvik
