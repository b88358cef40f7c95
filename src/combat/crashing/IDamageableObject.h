#pragma once

#include "core/messages/ISubscriber.h"

namespace Morvik {

// Hears the crash of the crashable object beside it.
class IDamageableObject : public virtual ISubscriber {};

}  // namespace Morvik
