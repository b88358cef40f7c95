#include "online/friends/requests/PlayFabInviteAcceptRequest.h"

#include "online/backend/PlayFabRunScriptRequest.h"

namespace Morvik {

void PlayFabInviteAcceptRequest::Do() {
  PlayFabRequestBase::Do();
  PlayFabRunScriptRequest::Run("InviteAccept", {{"Type", type_}, {"UserId", playFabId_}, {"NewAPI", true}});
}

}  // namespace Morvik
