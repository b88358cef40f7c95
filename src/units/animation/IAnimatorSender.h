#pragma once

#include "core/messages/ISender.h"

namespace Morvik {

// Tells how far its animations have come.
class IAnimatorSender : public virtual ISender {};

}  // namespace Morvik
