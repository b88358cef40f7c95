/*
 * Registers UTWindowCollection as an engine type; its behaviour comes from
 * WithViews<WindowCollection>.
 */
#include "ui/windows/UTWindowCollection.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(UTWindowCollection)

}  // namespace Morvik
