/*
 * Registers with the engine a component without members of its own.
 */
#include "screens/plates/HoverHighlighter.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(HoverHighlighter)

}  // namespace Morvik
