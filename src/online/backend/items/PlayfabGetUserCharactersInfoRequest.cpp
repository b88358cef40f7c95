/*
 * Finds the level of each character in two calls: CheckAccount gives the id of its instance on the
 * backend, and the inventory of that instance gives its grades. RequestAll sends the first calls
 * one after another, and the answers may come in any order. The Loaded flags of the records tell
 * what is still open, and MarkLoaded ends the request when none is. So each path for a character
 * must either repeat the call or reach MarkLoaded.
 */
#include "online/backend/items/PlayfabGetUserCharactersInfoRequest.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/services/ExtensionsBase.h"
#include "economy/resources/InventoryItem.h"
#include "engine/outside/backend/store/JsonObject.h"
#include "online/backend/BackendJson.h"
#include "online/backend/items/IServerCharacter.h"
#include "online/backend/items/ItemClass.h"

namespace Morvik {

void PlayfabGetUserCharactersInfoRequest::Do() {
  PlayFabRequestBase::Do();
  dataUnits_ = ExtensionsBase::GetDatas<DataCollection>(ReferenceType::Units);
  // Without characters no answer would ever call MarkLoaded, so the request has to end here.
  if (!dataUnits_ || dataUnits_->Items().empty()) return OnSuccess();
  StartRoutine(this, RequestAll());
}

Routine PlayfabGetUserCharactersInfoRequest::RequestAll() {
  // A copy, because the loop below waits between its steps and the collection may change
  // meanwhile.
  const DataCollection::Records units = dataUnits_->Items();
  // All flags are cleared before the first call. Otherwise an early answer could find the others
  // still loaded from last time and end the request too soon.
  for (Data* unit : units) unit->Loaded = false;
  for (size_t i = 0; i < units.size(); i++) {
    RequestUnit(units[i]);
    // Spreads the calls out: twenty characters take about two seconds to send.
    co_await Seconds(0.1f);
  }
}

void PlayfabGetUserCharactersInfoRequest::RequestUnit(Data* unit) {
  // The lambdas hold a Ref, so the record lives until its answer arrives.
  const auto onResult = [this, unit = Ref<Data>(unit)](const engine::FunctionResult& result) {
    AfterCheckAccount(unit, result);
  };
  const auto onError = [this, unit = Ref<Data>(unit)](const engine::BackendError& error) {
    OnFailure(&error);
    InProcess = true;  // the answers for the others are still to come
    RepeatUnit(unit);
  };
  Backend().RunFunction(MyAuthenticationContext(), "CheckAccount",
                        engine::store::JsonObject().Text("CharacterId", unit->ReferenceId()).End(),
                        {this, onResult}, {this, onError});
}

void PlayfabGetUserCharactersInfoRequest::RepeatUnit(Data* unit) {
  // Under a key of its own: several characters may wait at once.
  StartRoutine(New<engine::Object>(), RequestUnitLater(unit));
}

// The Ref is taken by value, so that the coroutine keeps its own hold on the record while it
// waits.
Routine PlayfabGetUserCharactersInfoRequest::RequestUnitLater(Ref<Data> unit) {
  co_await Seconds(1);
  RequestUnit(unit);
}

void PlayfabGetUserCharactersInfoRequest::AfterCheckAccount(Data* unit,
                                                            const engine::FunctionResult& result) {
  // An empty answer without an error counts as not ready, and the call is repeated. With an error
  // the code goes on, finds no id and closes the character with the level it has.
  if (result.error.empty() && (result.json.empty() || result.json == "null")) return RepeatUnit(unit);
  Dictionary* answer = BackendJson::ObjectIn(result.json);
  if (const std::string id = BackendJson::Text(answer, "Id"); !id.empty()) {
    GetUserCharacterInventory(unit, id);
  } else {
    DebugTools::Error(DebugSubject::DEV1, "Can't find unit: {0}", unit->ReferenceId());
    MarkLoaded(unit);
  }
  // Read whether or not an id was found, and independent of the inventory call that may now be
  // running.
  const std::optional<double> timer = BackendJson::Number(answer, "energyTimer");
  if (!timer || !As<IServerCharacter>(unit)) return;
  Impose([unit = Ref<Data>(unit), rest = *timer] { As<IServerCharacter>(unit.Get())->SetTimeRest(rest); });
}

void PlayfabGetUserCharactersInfoRequest::GetUserCharacterInventory(Data* unit,
                                                                    const std::string& instanceId) {
  const auto onResult = [this, unit = Ref<Data>(unit)](const engine::InventoryResult& result) {
    OnGetUserCharacterInventoryResult(unit, result);
  };
  const auto onError = [this, unit = Ref<Data>(unit), instanceId](const engine::BackendError& error) {
    OnGetUserCharacterInventoryError(instanceId, error);
    // Unlike CheckAccount, this call isn't repeated. The character counts as done and keeps its
    // level, so that the others can still complete the request.
    MarkLoaded(unit);
  };
  Backend().GetCharacterInventory(MyAuthenticationContext(), instanceId, {this, onResult}, {this, onError});
}

void PlayfabGetUserCharactersInfoRequest::OnGetUserCharacterInventoryResult(
    Data* unit, const engine::InventoryResult& result) {
  // Grades 0, 2 and 1 give level 2. Items that are no grade add -1 and change nothing.
  int64_t grade = -1;
  for (const engine::ItemInstance& item : result.items) grade = std::max(grade, GradeOf(item.itemId));
  if (IsDebug()) DebugTools::Warning(DebugSubject::DEV1, "Set level: {0}=>{1}", unit->ReferenceId(), grade);
  // The grade must stay an int64_t here, the type by which the record knows a level.
  Impose([unit = Ref<Data>(unit), grade] { engine::Log::Guard(unit, [&] { unit->Set({grade}); }); });
  MarkLoaded(unit);
}

void PlayfabGetUserCharactersInfoRequest::OnGetUserCharacterInventoryError(
    const std::string& characterId, const engine::BackendError& error) {
  DebugTools::Error(DebugSubject::DEV1, "{0}=>{1}", characterId, error.Report());
}

int64_t PlayfabGetUserCharactersInfoRequest::GradeOf(const std::string& itemId) {
  // Needs the catalogue to have been read before: with an empty table every item gives -1.
  const engine::CatalogItem* item = Items().find(itemId);
  if (!item || !ItemClass::IsGrade(item->itemClass)) return -1;
  const std::optional<double> grade = BackendJson::Number(BackendJson::ObjectIn(item->customData), "grade");
  // Checked before the cast, since converting a double that int64_t can't hold is undefined. An
  // implausible grade gives -1 without a message, a missing one is reported below.
  if (grade) return InventoryItem::IsPlausible(*grade) ? static_cast<int64_t>(*grade) : -1;
  DebugTools::Error(
      DebugSubject::DEV1,
      item->customData.empty() ? "Item custom data is null: {0}" : "Item custom data grade is null: {0}",
      itemId);
  return -1;
}

void PlayfabGetUserCharactersInfoRequest::MarkLoaded(Data* unit) {
  unit->Loaded = true;
  // Characters not asked yet still have the flag cleared, so this can't succeed before the last
  // one has answered. InProcess keeps a late answer from ending a finished request again.
  if (InProcess && std::ranges::all_of(dataUnits_->Items(), [](Data* other) { return other->Loaded; }))
    OnSuccess();
}

}  // namespace Morvik
