/*
 * Enters Column among the engine's types, so content can name it.
 */
#include "engine/Column.h"

#include "engine/Type.h"

namespace engine {

ENGINE_TYPE(Column)

}  // namespace engine
