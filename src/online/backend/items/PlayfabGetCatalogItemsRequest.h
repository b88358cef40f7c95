#pragma once

#include <vector>

#include "online/backend/PlayFabRequestBase.h"

namespace Morvik {

// Reads the catalogue and gives each record the terms of its item, with no uses: the inventory brings those.
class PlayfabGetCatalogItemsRequest : public PlayFabRequestBase {
 public:
  std::string ToString() override { return PlayFabRequestBase::ToString() + " " + CatalogSize(); }
  std::string RequestName() override { return "GetCatalogItems"; }
  void Do() override;

 private:
  void OnResult(const std::vector<engine::CatalogItem>& catalog);
  static void Apply(const engine::CatalogItem& item);
  static void ApplyGrade(const engine::CatalogItem& item);
};

}  // namespace Morvik
