#pragma once

#include <optional>
#include <vector>

#include "data/references/ReferenceType.h"
#include "online/backend/PlayFabRequestBase.h"

namespace Morvik {

// Reads the player's items and balances, which take the place of what his records hold. It fails when these
// have changed in the meantime.
class PlayfabGetUserInventoryRequest : public PlayFabRequestBase {
 public:
  // Without the flag the reply is only kept.
  explicit PlayfabGetUserInventoryRequest(bool updateImmediatly) : updateImmediatly_(updateImmediatly) {}

  std::optional<engine::InventoryResult> result;

  std::string ToString() override;
  std::string RequestName() override { return "GetUserInventory"; }
  void Do() override;
  bool ProcessUserInventory(const std::vector<engine::ItemInstance>& inventory,
                            const engine::Map<std::string, int32_t>& virtualCurrency);
  static void SetItemData(ReferenceType type, const engine::ItemInstance& item);
  static void SetBalance(const std::string& code, int32_t balance);

 private:
  void OnResult(const engine::InventoryResult& reply);

  const bool updateImmediatly_;
};

}  // namespace Morvik
