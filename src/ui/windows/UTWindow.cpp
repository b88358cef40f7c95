/*
 * Registers UTWindow as an engine type; its behaviour comes from WithViews<Window>.
 */
#include "ui/windows/UTWindow.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(UTWindow)

}  // namespace Morvik
