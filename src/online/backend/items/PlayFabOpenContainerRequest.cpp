/*
 * Runs the backend's script for opening a box, then finds out what was in it by comparison.
 * ReadInventory notes the amounts of the watched records and refreshes the inventory, and
 * AfterInventoryRequest turns the notes into the growth. When the refresh fails, the reading is
 * repeated after a second, but the box is not opened again.
 */
#include "online/backend/items/PlayFabOpenContainerRequest.h"

#include "core/services/ExtensionsBase.h"
#include "data/records/Data.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "online/backend/PlayFabRunScriptRequest.h"
#include "online/backend/items/PlayfabGetUserInventoryRequest.h"

namespace Morvik {

void PlayFabOpenContainerRequest::Do() {
  PlayFabRequestBase::Do();
  const engine::Event<bool, Dictionary*> opened(
      this, &PlayFabOpenContainerRequest::OnUnlockContainerInstanceResult);
  PlayFabRunScriptRequest::Keep("OpenLootBox", opened, New<Dictionary>(Dictionary{{"ItemId", itemId_}}));
}

void PlayFabOpenContainerRequest::OnUnlockContainerInstanceResult(bool result, Dictionary*) {
  result ? ReadInventory() : callback_(false, {});
}

void PlayFabOpenContainerRequest::ReadInventory() {
  // Taken anew at each attempt, so a change made between two attempts isn't counted as part of the
  // reward.
  std::vector<Ref<ReferenceRewardUniversal>> before;
  for (ReferenceGetter& getter : listRewards_) {
    Data* record = getter.Data();
    if (record)
      before.push_back(
          New<ReferenceRewardUniversal>(getter.referenceType, getter.referenceId, record->AmountValue()));
  }
  auto* refresh = New<PlayfabGetUserInventoryRequest>(true);
  // The notes are captured by value, since this method has returned by the time a later answer
  // comes.
  refresh->OnComplete.Add(this,
                          [this, before](bool isRefreshed) { AfterInventoryRequest(isRefreshed, before); });
  refresh->Do();
}

void PlayFabOpenContainerRequest::AfterInventoryRequest(
    bool result, const std::vector<Ref<ReferenceRewardUniversal>>& resources) {
  if (!result) return StartRoutine(this, ReadInventoryLater());
  std::vector<Ref<IPrice>> rewards;
  for (ReferenceRewardUniversal* reward : resources) {
    // The note held the old amount and now takes the difference: 100 before and 150 after gives
    // 50. Records that didn't grow are left out of the answer.
    reward->SetAmount(reward->resource.Data()->AmountValue() - reward->Amount());
    if (reward->Amount() > 0) rewards.push_back(reward);
  }
  callback_(true, rewards);
}

Routine PlayFabOpenContainerRequest::ReadInventoryLater() {
  co_await Seconds(1);
  ReadInventory();
}

}  // namespace Morvik
