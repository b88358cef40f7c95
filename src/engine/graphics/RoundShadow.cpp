#include "engine/graphics/RoundShadow.h"

#include "engine/objects/Type.h"

namespace engine {

void RoundShadow::Describe(engine::Type& type) {
  type.Field("size", &RoundShadow::size);
  type.Field("darkness", &RoundShadow::darkness);
}
ENGINE_TYPE(RoundShadow)

}  // namespace engine
