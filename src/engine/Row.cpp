#include "engine/Row.h"

#include "engine/Type.h"

namespace engine {

ENGINE_TYPE(Row)

}  // namespace engine
