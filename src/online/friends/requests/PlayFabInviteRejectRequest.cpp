/*
 * Runs the backend script InviteReject with the type and user id, and attaches no listener for its
 * answer.
 */
#include "online/friends/requests/PlayFabInviteRejectRequest.h"

#include "online/backend/PlayFabRunScriptRequest.h"

namespace Morvik {

void PlayFabInviteRejectRequest::Do() {
  PlayFabRequestBase::Do();
  PlayFabRunScriptRequest::Run("InviteReject", {{"Type", type_}, {"UserId", playFabId_}});
}

}  // namespace Morvik
