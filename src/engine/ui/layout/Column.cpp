/*
 * Registers Column as an engine type; its behaviour comes from Line.
 */
#include "engine/ui/layout/Column.h"

#include "engine/objects/Type.h"

namespace engine {

ENGINE_TYPE(Column)

}  // namespace engine
