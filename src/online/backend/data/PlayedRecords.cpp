/*
 * Finds progress in a collection by comparing the stored state of its records with that of fresh
 * ones made for the same references; a single difference is enough. Types and resources that count
 * as bookkeeping are passed over, since they may differ without any progress worth asking about.
 */
#include "online/backend/data/PlayedRecords.h"

#include <algorithm>

#include "data/files/JsonHelper.h"
#include "data/records/DataCollection.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "economy/resources/ReferenceResource.h"
#include "online/backend/items/IServerCharacter.h"

namespace Morvik {

namespace {

bool IsBookkeeping(ReferenceType type) {
  using enum ReferenceType;
  return type == Bools || type == Strings || type == Longs || type == Tutorials || type == Tops;
}

bool IsBookkeeping(IReference* reference) {
  auto* resource = As<ReferenceResource>(reference);
  return resource && (!resource->IsVisible() || resource->Id().starts_with("resources.time.") ||
                      resource->Id().starts_with("resources.settings."));
}

// Each record draws an id of its own, also one inside another.
void RemoveIds(const Value& stored) {
  if (auto* list = As<engine::List>(stored.Get<engine::Object>())) {
    for (const Value& value : list->values) RemoveIds(value);
  } else if (auto* dictionary = As<Dictionary>(stored.Get<engine::Object>())) {
    dictionary->Remove("id");
    for (const auto& [key, value] : *dictionary) RemoveIds(value);
  }
}

std::string StateOf(Data* record) {
  // Through its text, since a record may hand out dictionaries that it goes on using.
  Dictionary* stored = JsonHelper::FromJSON(JsonHelper::ToJSON(record->Serialize()));
  RemoveIds(stored);
  return JsonHelper::ToJSON(stored);
}

}  // namespace

bool PlayedRecords::AreIn(DataCollection* collection) {
  if (IsBookkeeping(collection->ReferenceType())) return false;
  return std::ranges::any_of(collection->Items(), [&](Data* record) {
    IReference* reference = record->Reference();
    // A record that has no reference, or for which Create returns none, can't be compared and
    // counts as not played.
    Data* fresh = reference && !IsBookkeeping(reference) ? collection->Create(reference) : nullptr;
    return fresh && StateOf(fresh) != StateOf(record);
  });
}

double PlayedRecords::AmountOf(Data* record) {
  // Opened boxes are counted along with those still held, so 3 held and 2 opened make 5, and
  // opening one doesn't look like a loss.
  if (auto* box = As<DataLootBoxUniversal>(record)) return box->Amount() + box->Opened();
  auto* character = As<IServerCharacter>(record);
  return character ? static_cast<double>(character->PaidLevel()) : record->AmountValue();
}

}  // namespace Morvik
