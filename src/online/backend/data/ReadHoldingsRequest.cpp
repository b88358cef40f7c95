/*
 * Brings the records in line with the backend in three steps, each started by the answer to the
 * one before: workshop, inventory, characters. A failure in the first two, or IsUpToDate saying
 * no, repeats the whole chain from the workshop after a delay.
 */
#include "online/backend/data/ReadHoldingsRequest.h"

#include <algorithm>

#include "online/backend/data/PlayFabGetUserDataRequest.h"
#include "online/backend/items/ItemClass.h"
#include "online/backend/items/PlayfabGetUserCharactersInfoRequest.h"
#include "online/backend/items/PlayfabGetUserInventoryRequest.h"

namespace Morvik {

namespace {

// The inventory has no item that the player has never owned.
void TakeItemsThatLack(const std::vector<engine::ItemInstance>& owned) {
  // Catalogue items that have a record type but aren't owned are set with 0 remaining uses. If the
  // catalogue has A and B and the player owns A, B's record would otherwise keep its old amount.
  for (const auto& [id, item] : PlayFabRequestBase::Items()) {
    const std::optional<ReferenceType> type = ItemClass::RecordType(item.itemClass);
    if (!type || std::ranges::count(owned, id, &engine::ItemInstance::itemId) > 0) continue;
    PlayfabGetUserInventoryRequest::SetItemData(
        *type,
        {.instanceId = "", .itemId = id, .itemClass = item.itemClass, .remainingUses = 0, .customData = {}});
  }
}

}  // namespace

void ReadHoldingsRequest::Do() {
  PlayFabRequestBase::Do();
  Backend().GetUserData(MyAuthenticationContext(), MyPlayFabId(), {"Workshop"},
                        {this, &ReadHoldingsRequest::OnWorkshop},
                        {this, [this](const engine::BackendError&) { TryAgain(); }});
}

void ReadHoldingsRequest::OnWorkshop(const engine::TextMap& data) {
  // Asked before anything is applied, and again once the characters are read.
  if (!IsUpToDate()) return TryAgain();
  PlayFabGetUserDataRequest::ApplyWorkshop(data);
  ReadInventory();
}

void ReadHoldingsRequest::ReadInventory() {
  auto* inventory = New<PlayfabGetUserInventoryRequest>(true);
  inventory->OnComplete.Add(this, [this, inventory](bool isRead) {
    if (!isRead) return TryAgain();
    // Needs the finished inventory, since the owned items decide which ones are lacking.
    TakeItemsThatLack(inventory->result->items);
    ReadCharacters();
  });
  inventory->Do();
}

void ReadHoldingsRequest::ReadCharacters() {
  auto* characters = New<PlayfabGetUserCharactersInfoRequest>();
  characters->OnComplete.Add(this, [this](bool areRead) {
    if (!areRead) return;  // it repeats by itself what has failed
    IsUpToDate() ? OnSuccess() : TryAgain();
  });
  characters->Do();
}

}  // namespace Morvik
