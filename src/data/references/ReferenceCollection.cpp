/*
 * Holds the catalogue records of one type and finds them by id through a map that is built on
 * demand. Changes copy the list, alter the copy and hand it to Save; the new list then passes
 * GiveType, which makes the map stale and fills in missing types. Deserealize merges stored items
 * through Update, which reads into a known record or appends a new one. RoundTrip chains Serialize
 * and Deserealize to make a copy.
 */
#include "data/references/ReferenceCollection.h"

#include <algorithm>
#include <stdexcept>
#include <unordered_set>

#include "core/services/ExtensionsBase.h"
#include "data/containers/ReferenceCollectionContainer.h"
#include "data/references/ReferenceBase.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

using engine::Log;
using engine::Text;

ReferenceCollection::References& ReferenceCollection::ItemsSorted() {
  // Sorted once; later calls return the same list.
  if (!itemsSorted_) itemsSorted_ = Sorted();
  return *itemsSorted_;
}

ReferenceCollection::References ReferenceCollection::Sorted() {
  References sorted = Items();
  // Stable, so records of equal order, such as those left at the default -1, keep their order in
  // the list.
  std::stable_sort(sorted.begin(), sorted.end(),
                   [](const auto& a, const auto& b) { return a->Order() < b->Order(); });
  return sorted;
}

const engine::Map<std::string, Ref<IReference>>& ReferenceCollection::ItemsDict() {
  const References& items = Items();
  // Rebuilt when the length differs from the one last mapped. The full length is noted, empty
  // entries included, or a list with gaps would be mapped again at each call.
  if (mapped_ != items.size()) {
    itemsDict_.clear();
    for (IReference* record : items) {
      if (record) itemsDict_.set(record->Id(), record);
    }
    mapped_ = items.size();
  }
  return itemsDict_;
}

IReference* ReferenceCollection::Find(std::string_view id) {
  const Ref<IReference>* record = ItemsDict().find(id);
  return record ? record->Get() : nullptr;
}

IReference* ReferenceCollection::DoGetRef(std::string_view id) {
  IReference* record = Find(id);
  if (!record) Log::Error(Text::Format("Can't find resource: '{0}'", id));
  return record;
}

Dictionary* ReferenceCollection::Serialize() {
  auto* items = New<engine::List>();
  // Sorted anew: the kept list would lack what was added since.
  for (IReference* record : Sorted()) items->values.push_back(record->Serialize());
  auto* dictionary = New<Dictionary>();
  dictionary->Set("items", items);
  dictionary->Set("type", static_cast<int64_t>(Type()));
  return dictionary;
}

void ReferenceCollection::Deserealize(Dictionary* dictionary) {
  if (auto* items = ExtensionsBase::Extract<engine::List>(dictionary, "items")) {
    std::unordered_set<IReference*> added;
    for (const Value& value : items->values) {
      auto* item = As<Dictionary>(value.Get<engine::Object>());
      if (!item) throw engine::InvalidCast("Among the items of a collection stands " + value.TypeName());
      // Only what was there before reads in place: records that share an id, such as those that were authored
      // without one, must not melt into one when a collection is copied.
      const std::string id = item->Get<std::string>("id");
      // Take two items with the id "a" and an empty collection. The first is added; for the
      // second, Find returns that new record, so its id leaves the map and Update makes another
      // one. Had "a" been there before, both items would read into it. The erasure lasts until
      // Update looks, since the length is still the mapped one.
      if (added.contains(Find(id))) itemsDict_.erase(id);
      const size_t count = Items().size();
      Update(item);
      // Update appends at the end, so a longer list means that the last record is the new one. An
      // item that was read in place, or that couldn't be made, leaves the length alone.
      if (Items().size() > count) added.insert(Items().back());
    }
  } else {
    Log::Error("itemsData == null");
  }
  type = static_cast<ReferenceType>(ExtensionsBase::Extract<int64_t>(dictionary, "type"));
}

void ReferenceCollection::Update(Dictionary* item) {
  // A known record is changed in place, so pointers to it stay good and the list isn't saved anew.
  if (IReference* known = Find(ExtensionsBase::Extract<std::string>(item, "id")))
    return known->Deserealize(item);
  IReference* record = CreateItem(item);
  if (!record) return Log::Error(Text::Format("{0} can't make a record", ObjectType().ShortName()));
  References items = Items();
  items.push_back(record);
  Save(items);
  Log::Error("Add reference: " + record->Id());
}

Dictionary* ReferenceCollection::NewItem() {
  const References& items = Items();
  // Copies the last record by way of its stored form and returns the copy's form, without adding
  // it. On an empty list the index wraps around and at() throws.
  return CreateItem(items.at(items.size() - 1)->Serialize())->Serialize();
}

void ReferenceCollection::Remove(std::string_view id) {
  References items = Items();
  auto last =
      std::find_if(items.rbegin(), items.rend(), [&](IReference* record) { return record->Id() == id; });
  // A reverse iterator's base lies one past its element, hence the step. In [a, b, a], removing
  // "a" finds place 2, whose base is 3; after next, the base is 2. An unknown id erases nothing,
  // but the list is still saved.
  if (last != items.rend()) items.erase(std::next(last).base());
  Save(items);
}

void ReferenceCollection::RemoveAt(int32_t index) {
  References items = Items();
  // Checked against a signed size, so that a negative index is not converted to a huge unsigned
  // one.
  if (index < 0 || index >= std::ssize(items))
    throw std::out_of_range(Text::Format("There is no record {0}", index));
  items.erase(items.begin() + index);
  Save(items);
}

ReferenceCollectionContainerBase* ReferenceCollection::AddContainerScript(engine::SceneObject* object) {
  return object->Add<ReferenceCollectionContainer>();
}

ReferenceCollection* ReferenceCollection::RoundTrip() {
  // Made from the runtime type, so a subclass yields its own kind. The copy gets what the stored
  // form holds, with its records in sorted order.
  auto* clone = As<ReferenceCollection>(ObjectType().New());
  clone->Deserealize(Serialize());
  return clone;
}

// Each new list passes here, also one that is as long as the last: the map of ids is renewed with it.
void ReferenceCollection::GiveType(const References& records) {
  // No list has this length, so the next lookup must rebuild. Swapping one of three records would
  // otherwise leave the length at 3 and the old ids in the map.
  mapped_ = SIZE_MAX;
  for (IReference* item : records) {
    auto* record = As<ReferenceBase>(item);
    // A type that a record brought along is kept; only None is filled in.
    if (record && record->type == ReferenceType::None) record->type = Type();
  }
}

void ReferenceCollection::RaiseInvalidCast(IReference* record, const std::type_info& wanted) {
  // The record must exist, as its id goes into the message.
  throw engine::InvalidCast(Text::Format("'{0}' is no {1}", record->Id(), engine::Type::NameOf(wanted)));
}

void ReferenceCollection::Describe(engine::Type& type) {
  type.Field("fullInitialize", &ReferenceCollection::fullInitialize);
  type.Field("type", &ReferenceCollection::type);
}
ENGINE_TYPE(ReferenceCollection)

}  // namespace Morvik
