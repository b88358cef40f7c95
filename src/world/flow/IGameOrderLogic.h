#pragma once

#include "core/services/IStatic.h"

namespace Morvik {

// Marks the service that leads from the hub into a battle.
class IGameOrderLogic : public virtual IStatic {};

}  // namespace Morvik
