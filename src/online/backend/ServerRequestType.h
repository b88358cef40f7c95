/*
 * Numbers the kinds of login request with explicit values, so that reordering the names doesn't
 * change what a stored number means.
 */
#pragma once

#include <cstdint>

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(ServerRequestType, int32_t, Login = 0, LoginEditor = 1, LoginAndroid = 2, LoginiOS = 3,
            LoginPlayGoogle = 4, LoginGameCenter = 5, LoginFacebook = 6)

}  // namespace Morvik
