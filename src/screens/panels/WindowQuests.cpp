/*
 * Registers the class as a type; its behaviour is that of Window.
 */
#include "screens/panels/WindowQuests.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(WindowQuests)

}  // namespace Morvik
