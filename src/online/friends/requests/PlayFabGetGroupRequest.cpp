/*
 * Sends one membership query for the local player's title account; its answer serves only to mark
 * the request as successful.
 */
#include "online/friends/requests/PlayFabGetGroupRequest.h"

#include <vector>

namespace Morvik {

void PlayFabGetGroupRequest::Do() {
  PlayFabRequestBase::Do();
  Backend().GetMembership(MyAuthenticationContext(), MyTitleId(), "title_player_account",
                          {this, [this](const std::vector<std::string>&) { OnSuccess(); }}, Failure());
}

}  // namespace Morvik
