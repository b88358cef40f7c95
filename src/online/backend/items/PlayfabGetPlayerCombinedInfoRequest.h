#pragma once

#include <string>
#include <vector>

#include "online/backend/PlayFabRequestBase.h"
#include "online/backend/data/ReferenceSender.h"

namespace Morvik {

// One read in the place of those of the title data, the player's data and his inventory.
class PlayfabGetPlayerCombinedInfoRequest : public PlayFabRequestBase {
 public:
  std::vector<std::string> dataKeys;
  std::vector<std::string> titleKeys;
  std::vector<std::string> playerStatisticsNames;
  std::vector<Ref<ReferenceSender>> senders;

  std::string ToString() override { return PlayFabRequestBase::ToString() + " " + CatalogSize(); }
  std::string RequestName() override { return "GetPlayerCombinedInfo"; }
  void Do() override;

 private:
  void OnResult(const engine::CombinedInfo& info);
};

}  // namespace Morvik
