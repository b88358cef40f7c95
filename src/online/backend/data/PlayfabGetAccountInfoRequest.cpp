/*
 * Asks the backend for the logged-in account's details, has ProcessAccountInfo take them over and
 * then reports success; an error goes to Failure.
 */
#include "online/backend/data/PlayfabGetAccountInfoRequest.h"

namespace Morvik {

void PlayfabGetAccountInfoRequest::Do() {
  PlayFabRequestBase::Do();
  Backend().GetAccountInfo(MyAuthenticationContext(), {this, &PlayfabGetAccountInfoRequest::OnResult},
                           Failure());
}

void PlayfabGetAccountInfoRequest::OnResult(const engine::AccountInfo& account) {
  ProcessAccountInfo(account);
  OnSuccess();
}

}  // namespace Morvik
