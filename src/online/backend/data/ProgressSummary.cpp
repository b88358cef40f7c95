/*
 * Condenses a profile's copy, given as nested dictionaries, into the few values by which a player
 * recognises it. The lookups go through RecordsIn, which finds a collection's "items", and mostly
 * through StoredValue, which picks one record by its "refId". The variant for an account first
 * parses its texts into such a copy and then shares the same path.
 */
#include "online/backend/data/ProgressSummary.h"

#include <algorithm>
#include <string_view>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "data/records/DataCollection.h"
#include "economy/resources/ReferenceResource.h"
#include "online/backend/BackendJson.h"
#include "online/players/PlayerNames.h"

namespace Morvik {

namespace {

// Returns a reference, so the static empty list stands in where the copy has no such collection.
const std::vector<Value>& RecordsIn(Dictionary* copy, std::string_view key) {
  static const std::vector<Value> none;
  engine::List* items = BackendJson::List(BackendJson::Inner(copy, key), "items");
  return items ? items->values : none;
}

// Of one record; a dash where the copy lacks it.
Value StoredValue(Dictionary* copy, std::string_view key, std::string_view referenceId) {
  for (const Value& item : RecordsIn(copy, key)) {
    auto* record = As<Dictionary>(item.Get<engine::Object>());
    if (BackendJson::Text(record, "refId") == referenceId) return record->Get<Value>("value");
  }
  return "–";
}

// The amount of the game's first visible resource.
Value MoneyIn(Dictionary* copy, const engine::Map<std::string, int32_t>& balances) {
  // The first visible resource ends the search, even if no amount is known for it. A balance under
  // its short code wins over the copy's record: with a balance of 1500 and a stored 1200, 1500 is
  // shown. What doesn't count as a number, such as the dash, is returned unformatted.
  for (Data* record : ExtensionsBase::GetDatas<DataCollection>(ReferenceType::Resources)->Items()) {
    auto* resource = As<ReferenceResource>(record->Reference());
    if (!resource || !resource->IsVisible()) continue;
    const int32_t* balance = balances.find(resource->ShortCode());
    const Value amount = balance ? Value(*balance) : StoredValue(copy, "resources", resource->Id());
    return amount.Counts<double>() ? Value(ExtensionMethods::ToFormatNumber(amount.Get<double>())) : amount;
  }
  return "–";
}

// Those that are unlocked: a locked one has the level -1.
int64_t CharactersIn(Dictionary* copy) {
  // A missing or unreadable level counts as -1. Levels 0, 3 and -1 therefore give 2 characters.
  return std::ranges::count_if(RecordsIn(copy, "units"), [](const Value& item) {
    auto* record = As<Dictionary>(item.Get<engine::Object>());
    return record && record->Contains("level") && BackendJson::Number(record, "level").value_or(-1) >= 0;
  });
}

}  // namespace

// These are the collections that the lookups here read. A lookup in a further one needs its key
// added, or the summary of an account would not find it.
const std::vector<std::string> ProgressSummary::keys = {"strings", "resources", "longs", "units"};

Dictionary* ProgressSummary::Of(Dictionary* copy, const engine::Map<std::string, int32_t>& balances) {
  const auto name = StoredValue(copy, "strings", "strings.login").Get<std::string>();
  auto* summary =
      New<Dictionary>(Dictionary{{"name", PlayerNames::Shown(name)}, {"money", MoneyIn(copy, balances)}});
  const int64_t characters = CharactersIn(copy);
  // Battles are a fallback for a copy without an unlocked character. If they are missing too, the
  // summary has neither key.
  if (characters > 0) {
    summary->Set("characters", characters);
  } else if (const Value battles = StoredValue(copy, "longs", "longs.battles"); battles.Counts<int64_t>()) {
    summary->Set("battles", battles);
  }
  return summary;
}

Dictionary* ProgressSummary::OfCopy(Dictionary* copy, const engine::Map<std::string, int32_t>& balances) {
  Dictionary* summary = Of(copy, balances);
  const Value experience = StoredValue(copy, "resources", "resources.experience");
  // Without a stored experience the summary stays as Of made it, with its characters or battles.
  if (!experience.Counts<double>()) return summary;
  for (const char* key : {"characters", "battles"}) summary->Remove(key);
  summary->Set("experience", ExtensionMethods::ToFormatNumber(experience.Get<double>()));
  return summary;
}

Dictionary* ProgressSummary::Of(const engine::CombinedInfo& account) {
  auto* copy = New<Dictionary>();
  if (account.userData) {
    for (const auto& [key, text] : *account.userData) {
      // An entry that is no JSON object is skipped, so its values show as missing.
      if (Dictionary* collection = BackendJson::ObjectIn(text)) copy->Set(key, collection);
    }
  }
  Dictionary* summary = Of(copy, account.inventory.balances);
  // The account's own display name, if it has one, replaces the login stored in the records.
  if (!account.account.displayName.empty())
    summary->Set("name", PlayerNames::Shown(account.account.displayName));
  return summary;
}

bool ProgressSummary::HasBattles(Dictionary* copy) {
  // A missing record yields the dash, which is no number, so the answer is false.
  const Value battles = StoredValue(copy, "longs", "longs.battles");
  return battles.Counts<int64_t>() && battles.Get<int64_t>() > 0;
}

}  // namespace Morvik
