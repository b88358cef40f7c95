#pragma once

#include "core/messages/ISubscriber.h"

namespace Morvik {

// Plays animations on request. Weapons look for one below them.
class IAnimatorSubscriber : public virtual ISubscriber {};

}  // namespace Morvik
