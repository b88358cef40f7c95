#pragma once

#include "engine/objects/Enum.h"

namespace engine {

// The course of a change: slow at its begin (In), at its end (Out) or at both.
ENGINE_ENUM(Ease, int32_t, Unset = 0, Linear = 1, InSine = 2, OutSine = 3, InOutSine = 4, InQuad = 5,
            OutQuad = 6, InOutQuad = 7, InCubic = 8, OutCubic = 9, InOutCubic = 10, InQuart = 11,
            OutQuart = 12, InOutQuart = 13, InQuint = 14, OutQuint = 15, InOutQuint = 16, InExpo = 17,
            OutExpo = 18, InOutExpo = 19, InCirc = 20, OutCirc = 21, InOutCirc = 22, InElastic = 23,
            OutElastic = 24, InOutElastic = 25, InBack = 26, OutBack = 27, InOutBack = 28, InBounce = 29,
            OutBounce = 30, InOutBounce = 31)

// How much of the change is done when a part `time` of 0 to 1 is over. Elastic and Back leave 0..1 on the
// way.
double EaseAt(Ease ease, double time);

}  // namespace engine
