/*
 * Holds the type entry of Row, whose placing is done by Line.
 */
#include "engine/ui/layout/Row.h"

#include "engine/objects/Type.h"

namespace engine {

ENGINE_TYPE(Row)

}  // namespace engine
