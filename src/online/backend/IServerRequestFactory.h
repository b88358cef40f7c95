/*
 * Declares an interface without methods of its own; IServer hands out pointers to it.
 */
#pragma once

#include "engine/objects/Object.h"

namespace Morvik {

class IServerRequestFactory : public virtual engine::Interface {};

}  // namespace Morvik
