#pragma once

#include "core/messages/ISender.h"

namespace Morvik {

// A pick-up hears those on its object and below.
class IPickUpSender : public virtual ISender {};

}  // namespace Morvik
