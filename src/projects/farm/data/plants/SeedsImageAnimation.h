#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Idle animation of the seed images on a plot.
ENGINE_ENUM(SeedsImageAnimation, int32_t, None = 0, Jerk = 4, JerkRnd = 5, Swinging = 10, SwingingRnd = 11,
            SwingingRndSynchro = 12, Bouncing = 20, BouncingLR1 = 21, BouncingLR2 = 22, BouncingRnd = 23,
            BouncingRndDelayed = 24, BouncingRndSynchro = 25, BouncingRndSwing = 26, Jumping = 30,
            JumpingRndDelayed = 31, JumpBounceSwing = 101, JumpBounceJSwing = 102, Dodge = 110,
            DodgeSwing = 111, DodgeJump = 112, DodgeJump1 = 113, SwingDoubleJump = 114, Walk2 = 120,
            Walk2Bounce = 121, RunRndDelayed = 130, CrazyChild = 140)

}  // namespace Morvik
