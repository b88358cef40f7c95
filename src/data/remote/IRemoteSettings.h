#pragma once

#include "core/services/IStatic.h"

namespace Morvik {

// Brings values from outside into the player's records.
class IRemoteSettings : public virtual IStatic {};

}  // namespace Morvik
