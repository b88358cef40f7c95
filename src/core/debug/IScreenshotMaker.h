/*
 * Adds no methods to IStatic, only a separate type for screenshot services.
 */
#pragma once

#include "core/services/IStatic.h"

namespace Morvik {

class IScreenshotMaker : public virtual IStatic {};

}  // namespace Morvik
