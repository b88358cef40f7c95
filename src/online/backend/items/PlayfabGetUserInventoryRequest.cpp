/*
 * Reads items and currency balances and writes them into the records. OnResult keeps the reply and
 * checks that it is still current before ProcessUserInventory hands each entry to SetItemData or
 * SetBalance. Other requests use that method directly with data they already have. The terms of an
 * item live in the shared ItemsData(), where the catalogue put them, and are completed here.
 */
#include "online/backend/items/PlayfabGetUserInventoryRequest.h"

#include "core/debug/DebugTools.h"
#include "core/services/ExtensionsBase.h"
#include "data/records/DataCollection.h"
#include "economy/resources/DataResource.h"
#include "online/backend/items/ItemClass.h"

namespace Morvik {

std::string PlayfabGetUserInventoryRequest::ToString() {
  const std::string name = PlayFabRequestBase::ToString();
  return result ? engine::Text::Format("{0}: Inv:{1}; VC: {2}", name, result->items.size(),
                                       result->balances.size())
                : name;
}

void PlayfabGetUserInventoryRequest::Do() {
  PlayFabRequestBase::Do();
  Backend().GetInventory(MyAuthenticationContext(), {this, &PlayfabGetUserInventoryRequest::OnResult},
                         Failure());
}

void PlayfabGetUserInventoryRequest::OnResult(const engine::InventoryResult& reply) {
  // Kept before the check, so the reply can be read even when the request fails.
  result = reply;
  // Fails without an error object when the records have moved on, as writing the older reply would
  // undo the newer change. Without the flag nothing is written, so the check isn't needed.
  if (updateImmediatly_ && !IsUpToDate()) return OnFailure(nullptr);
  ProcessUserInventory(reply.items, reply.balances);
  OnSuccess();
}

bool PlayfabGetUserInventoryRequest::ProcessUserInventory(
    const std::vector<engine::ItemInstance>& inventory,
    const engine::Map<std::string, int32_t>& virtualCurrency) {
  if (!updateImmediatly_) return true;
  // Items and balances are captured by value, so the work doesn't depend on how long the caller's
  // reply lives.
  Impose([this, inventory, virtualCurrency] {
    for (const engine::ItemInstance& item : inventory) {
      const std::optional<ReferenceType> type = ItemClass::RecordType(item.itemClass);
      // Each entry has a guard of its own, so that a failure stays with that entry.
      if (type) engine::Log::Guard(this, [&] { SetItemData(*type, item); });
    }
    for (const auto& balance : virtualCurrency)
      engine::Log::Guard(this, [&] { SetBalance(balance.first, balance.second); });
  });
  return true;
}

void PlayfabGetUserInventoryRequest::SetItemData(ReferenceType type, const engine::ItemInstance& item) {
  // An item without a count says nothing about the uses, so its record stays as it is, instance id
  // included.
  if (!item.remainingUses) return;
  if (IsDebug())
    DebugTools::Warning(DebugSubject::DEV1, "Item {0}:{1}=>{2}", item.itemClass, item.itemId,
                        *item.remainingUses);
  Data* record = ExtensionsBase::GetData<Data>(type, item.itemId);
  if (!record) return;
  record->SetInstanceId(item.instanceId);

  // The catalogue leaves terms only for items with custom data. The others start with an empty
  // dictionary here, which is kept for the next reading.
  if (!ItemsData().contains(item.itemId)) ItemsData().set(item.itemId, New<Dictionary>());
  Dictionary* terms = ItemsData()[item.itemId];
  if (!item.customData.empty()) {
    // Nested under a key of its own, so the instance's values can't overwrite catalogue terms of
    // the same name.
    auto* custom = New<Dictionary>();
    for (const auto& [key, text] : item.customData) custom->Set(key, text);
    terms->Set("inventoryData", custom);
  } else if (type == ReferenceType::LootBoxes) {
    // Or the timer of the box that was opened would unlock the next one too. Of other items it is the state
    // that the login has read.
    terms->Remove("inventoryData");
  }
  // Takes the place of the catalogue's 0 and is a double like it: 3 uses become 3.0. It must be
  // written before the record reads the terms.
  terms->Set("RemainingUses", static_cast<double>(*item.remainingUses));
  record->Set({terms});
}

void PlayfabGetUserInventoryRequest::SetBalance(const std::string& code, int32_t balance) {
  auto* resources = ExtensionsBase::GetDatas<DataCollection>(ReferenceType::Resources);
  // A currency code that no resource has is passed over.
  if (!resources || !resources->DataByShortCode().contains(code)) return;
  if (auto* resource = resources->GetItemByShortCode<DataResource>(code))
    resource->Set(static_cast<double>(balance));
}

}  // namespace Morvik
