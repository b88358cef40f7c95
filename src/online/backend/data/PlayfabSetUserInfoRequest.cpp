/*
 * Updates and removes entries of the player's own data in one public call, whose outcome goes
 * straight to the base class's Success and Failure.
 */
#include "online/backend/data/PlayfabSetUserInfoRequest.h"

#include "data/files/JsonHelper.h"

namespace Morvik {

std::string PlayfabSetUserInfoRequest::RequestName() {
  return "SetUserInfo (" + JsonHelper::ToJSON(data_) + ")";
}

void PlayfabSetUserInfoRequest::Do() {
  PlayFabRequestBase::Do();
  Backend().UpdateUserData(MyAuthenticationContext(), data_, keysToRemove_, engine::DataPermission::Public,
                           Success(), Failure());
}

}  // namespace Morvik
