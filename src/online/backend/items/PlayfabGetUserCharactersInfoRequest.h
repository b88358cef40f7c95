#pragma once

#include <string>

#include "data/records/DataCollection.h"
#include "online/backend/PlayFabRequestBase.h"

namespace Morvik {

// Gives each character the highest grade that it owns on the backend as its level, and -1 when it owns none.
// One that the backend can't give keeps the level that it has. A call that fails is reported, and repeated
// until it succeeds.
class PlayfabGetUserCharactersInfoRequest : public PlayFabRequestBase {
 public:
  std::string RequestName() override { return "GetUserCharactersInfo"; }
  void Do() override;

 private:
  Routine RequestAll();
  void RequestUnit(Data* unit);
  void RepeatUnit(Data* unit);
  Routine RequestUnitLater(Ref<Data> unit);
  void AfterCheckAccount(Data* unit, const engine::FunctionResult& result);
  void GetUserCharacterInventory(Data* unit, const std::string& instanceId);
  void OnGetUserCharacterInventoryResult(Data* unit, const engine::InventoryResult& result);
  static void OnGetUserCharacterInventoryError(const std::string& characterId,
                                               const engine::BackendError& error);
  // -1 for an item that is no grade.
  static int64_t GradeOf(const std::string& itemId);
  void MarkLoaded(Data* unit);

  Link<DataCollection> dataUnits_;
};

}  // namespace Morvik
