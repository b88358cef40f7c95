/*
 * Hands UTWindow to ENGINE_TYPE and defines no methods of its own.
 */
#include "ui/framework/windows/UTWindow.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(UTWindow)

}  // namespace Morvik
