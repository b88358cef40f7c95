/*
 * Builds the exception for an operation a service lacks, naming the concrete type and the
 * operation.
 */
#include "media/tweens/TweenAnimationBase.h"

#include <stdexcept>

#include "engine/objects/Type.h"

namespace Morvik {

void TweenAnimationBase::Refuse(const char* operation) {
  throw std::logic_error(engine::Type::Of(*this).Name() + " does not implement " + operation);
}

ENGINE_TYPE(TweenAnimationBase)

}  // namespace Morvik
