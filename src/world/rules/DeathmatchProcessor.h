#pragma once

#include "world/rules/GameRulesBase.h"

namespace Morvik {

// Everybody against everybody.
class DeathmatchProcessor : public GameRulesBase {};

}  // namespace Morvik
