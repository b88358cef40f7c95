#pragma once

#include "core/messages/ISubscriber.h"

namespace Morvik {

// Changes the look of its object on a message.
class ICustomizer : public virtual ISubscriber {};

}  // namespace Morvik
