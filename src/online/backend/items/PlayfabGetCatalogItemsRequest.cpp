/*
 * Fills the shared tables of items and of their terms from the catalogue, then passes the terms
 * on. Grade items go to the characters, all others to the record that their class and id name. The
 * inventory request later builds on these terms, and the character request looks up grades in
 * Items().
 */
#include "online/backend/items/PlayfabGetCatalogItemsRequest.h"

#include "core/debug/DebugTools.h"
#include "core/services/ExtensionsBase.h"
#include "data/files/JsonHelper.h"
#include "data/records/DataCollection.h"
#include "online/backend/items/IServerCharacter.h"
#include "online/backend/items/ItemClass.h"

namespace Morvik {

void PlayfabGetCatalogItemsRequest::Do() {
  PlayFabRequestBase::Do();
  Backend().GetCatalog(MyAuthenticationContext(), {this, &PlayfabGetCatalogItemsRequest::OnResult},
                       Failure());
}

void PlayfabGetCatalogItemsRequest::OnResult(const std::vector<engine::CatalogItem>& catalog) {
  Shared().hasCatalog = true;
  Impose([this, catalog] {
    Items().clear();
    ItemsData().clear();
    for (const engine::CatalogItem& item : catalog) {
      // Stored before the item is applied, and also when it has no record, because GradeOf needs
      // the class and custom data of grade items.
      Items().set(item.itemId, item);
      engine::Log::Guard(this, [&] { ItemClass::IsGrade(item.itemClass) ? ApplyGrade(item) : Apply(item); });
    }
  });
  OnSuccess();
}

void PlayfabGetCatalogItemsRequest::Apply(const engine::CatalogItem& item) {
  const std::optional<ReferenceType> type = ItemClass::RecordType(item.itemClass);
  Data* record = type ? ExtensionsBase::GetData<Data>(*type, item.itemId) : nullptr;
  if (!record) return;

  Dictionary* terms = New<Dictionary>();
  for (const auto& [code, price] : item.prices) {
    // There is room for one price only: with several currencies, the last one in the map stays.
    terms->Set("priceResource", code);
    terms->Set("priceAmount", int64_t{price});
  }
  if (!item.customData.empty()) {
    if (IsDebug())
      DebugTools::Warning(DebugSubject::DEV1, "Item: {0} data: {1}", item.itemId, item.customData);
    // Custom data replaces the terms made from the price and isn't merged with them. If it can't
    // be read, the record is left as it was.
    terms = JsonHelper::FromJSON(item.customData);
    if (!terms) return;
    ItemsData().set(item.itemId, terms);
  }
  // The dictionary kept in ItemsData() is this same one, so it holds the 0 too until SetItemData
  // writes the real number.
  terms->Set("RemainingUses", 0.0);
  record->Set({terms});
}

void PlayfabGetCatalogItemsRequest::ApplyGrade(const engine::CatalogItem& item) {
  auto* units = ExtensionsBase::GetDatas<DataCollection>(ReferenceType::Units);
  Dictionary* grade = units && !item.customData.empty() ? JsonHelper::FromJSON(item.customData) : nullptr;
  if (!grade) return;
  for (IServerCharacter* unit : units->ItemsOf<IServerCharacter>()) unit->SetGrade(grade);
}

}  // namespace Morvik
