/*
 * Registers the class as a type; its behaviour is that of Window.
 */
#include "screens/panels/WindowBase.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(WindowBase)

}  // namespace Morvik
