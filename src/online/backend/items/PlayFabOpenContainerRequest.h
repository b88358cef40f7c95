#pragma once

#include <string>
#include <vector>

#include "data/references/ReferenceGetter.h"
#include "economy/prices/IPrice.h"
#include "online/backend/PlayFabRequestBase.h"

namespace Morvik {

class ReferenceRewardUniversal;

// Opens a container on the backend and reads the inventory again. The callback hears whether it was opened,
// and by how much the watched records have grown. The request itself never ends.
class PlayFabOpenContainerRequest : public PlayFabRequestBase {
 public:
  using Callback = engine::Event<bool, std::vector<Ref<IPrice>>>;

  PlayFabOpenContainerRequest(std::vector<ReferenceGetter> listRewards, std::string itemId, Callback callback)
      : listRewards_(std::move(listRewards)), itemId_(std::move(itemId)), callback_(std::move(callback)) {}

  std::string RequestName() override { return "OpenContainer"; }
  void Do() override;

 private:
  void OnUnlockContainerInstanceResult(bool result, Dictionary* answer);
  void ReadInventory();
  Routine ReadInventoryLater();
  void AfterInventoryRequest(bool result, const std::vector<Ref<ReferenceRewardUniversal>>& resources);

  std::vector<ReferenceGetter> listRewards_;
  const std::string itemId_;
  const Callback callback_;
};

}  // namespace Morvik
