#pragma once

#include "core/messages/ISubscriber.h"

namespace Morvik {

// Those on the object of a pick-up and below hear it.
class IPickUpSubscriber : public virtual ISubscriber {};

}  // namespace Morvik
