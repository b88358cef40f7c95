/*
 * Makes FriendsManager known to the engine's type system through ENGINE_TYPE.
 */
#include "online/friends/FriendsManager.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(FriendsManager)

}  // namespace Morvik
