#pragma once

#include "core/messages/ISubscriber.h"

namespace Morvik {

// Turns see-through while its sender zooms.
class IAlphaTweener : public virtual ISubscriber {};

}  // namespace Morvik
