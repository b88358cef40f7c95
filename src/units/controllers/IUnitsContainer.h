#pragma once

#include "core/services/IStatic.h"

namespace Morvik {

// Tells HeroChase [Transform] when the player's unit is there.
class IUnitsContainer : public virtual IStatic {};

}  // namespace Morvik
