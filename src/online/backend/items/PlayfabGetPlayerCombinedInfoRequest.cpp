/*
 * Shares out one combined answer among the code that handles the separate ones. The user data and
 * inventory requests made here are never run; only their processing methods are used.
 */
#include "online/backend/items/PlayfabGetPlayerCombinedInfoRequest.h"

#include "online/backend/data/PlayFabGetUserDataRequest.h"
#include "online/backend/items/PlayfabGetUserInventoryRequest.h"

namespace Morvik {

void PlayfabGetPlayerCombinedInfoRequest::Do() {
  PlayFabRequestBase::Do();
  Backend().GetCombinedInfo(MyAuthenticationContext(), {titleKeys, dataKeys, playerStatisticsNames},
                            {this, &PlayfabGetPlayerCombinedInfoRequest::OnResult}, Failure());
}

void PlayfabGetPlayerCombinedInfoRequest::OnResult(const engine::CombinedInfo& info) {
  // When the title data is turned down, neither the player's data nor his inventory is applied,
  // and success isn't reported here.
  if (info.titleData && !ProcessTitleData(*info.titleData)) return;
  if (info.userData) New<PlayFabGetUserDataRequest>(senders)->ProcessUserData(*info.userData);
  // The flag must be true, or ProcessUserInventory would return without applying anything.
  New<PlayfabGetUserInventoryRequest>(true)->ProcessUserInventory(info.inventory.items,
                                                                  info.inventory.balances);
  OnSuccess();
}

}  // namespace Morvik
