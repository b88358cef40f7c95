#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// First value of the message FriendsAction.
ENGINE_ENUM(FriendsActionType, int32_t, None = 0, ShowInfo = 1, GroupAdd = 2, Remove = 3,
            PlayerAddFriendRequest = 4, ShowList = 5, FriendInviteRequest = 6, FriendReject = 7,
            FriendAccept = 8, GroupLeave = 9, PlayerRemoveFriendRequest = 10, Alert = 11, GroupAccept = 12,
            GroupReject = 14, GroupInviteRequest = 15, GroupRemoveRequest = 16)

}  // namespace Morvik
