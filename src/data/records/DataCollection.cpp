/*
 * Holds the player's records of one type in a list with two indexes, one by reference id and one
 * by the record's own id. Loading first merges the stored records into those already held, then
 * creates what is missing and drops what has lost its reference. A change to a record arrives
 * through Send, which marks the collection, and Save takes the mark away once the file is written.
 */
#include "data/records/DataCollection.h"

#include <algorithm>

#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "data/files/IFiles.h"
#include "data/references/ReferenceCollection.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"

namespace Morvik {

using engine::Log;
using engine::Text;

ReferenceCollection* DataCollection::Reference() {
  if (!reference_) reference_ = ExtensionsBase::GetRefs<ReferenceCollection>(ReferenceType());
  return reference_;
}

void DataCollection::SetReference(ReferenceCollection* reference) { reference_ = reference; }

bool DataCollection::KnowsReferences() {
  // A container whose content lacks a collection has an empty one.
  ReferenceCollection* references = Reference();
  return references && !references->Items().empty();
}

// Lookups

DataCollection::Records& DataCollection::ItemsSorted() {
  // Somebody may have asked before all records were there.
  if (itemsSorted_ && itemsSorted_->size() == Items().size()) return *itemsSorted_;
  std::vector<std::pair<int64_t, Data*>> byOrder;
  for (Data* record : Items()) {
    IReference* reference = record->Reference();
    // Records without a reference go to the end. With orders 3, 1, 3 the record of order 1 comes
    // first, and the two of order 3 keep their places relative to each other.
    byOrder.emplace_back(reference ? reference->Order() : INT64_MAX, record);
  }
  std::stable_sort(byOrder.begin(), byOrder.end(),
                   [](const auto& a, const auto& b) { return a.first < b.first; });
  itemsSorted_.emplace();
  for (const auto& [order, record] : byOrder) itemsSorted_->push_back(record);
  return *itemsSorted_;
}

DataCollection::Index& DataCollection::DataByShortCode() {
  if (dataByShortCode_) return *dataByShortCode_;
  dataByShortCode_.emplace();
  for (Data* record : Items()) {
    if (IReference* reference = record->Reference()) dataByShortCode_->set(reference->ShortCode(), record);
  }
  return *dataByShortCode_;
}

Data* DataCollection::Find(std::string_view referenceId) const {
  const Ref<Data>* record = dictionary_.find(referenceId);
  return record ? record->Get() : nullptr;
}

Data* DataCollection::DoGetItem(std::string_view referenceId) {
  Data* record = Find(referenceId);
  if (!record)
    Log::Warning(
        Text::Format("'{0}' data '{1}' was not found!", engine::ToText(ReferenceType()), referenceId));
  return record;
}

Data* DataCollection::DoGetItemByShortCode(std::string_view code) {
  if (const Ref<Data>* record = DataByShortCode().find(code)) return *record;
  Log::Error(Text::Format("Data with short id '{0}' was not found!", code));
  return nullptr;
}

// Adding and removing

Data* DataCollection::Create(const std::string& referenceId) {
  ReferenceCollection* references = Reference();
  IReference* reference = references ? references->DoGetRef(referenceId) : nullptr;
  return reference ? Create(reference) : nullptr;
}

// Merges a stored record into the held one with the same id, or makes a new one. An entry lacking
// either id is skipped, as both are needed for the indexes.
void DataCollection::Add(engine::Dictionary* dictionary) {
  const std::string id = ExtensionsBase::Extract<std::string>(dictionary, "id");
  if (id.empty()) return;
  const std::string referenceId = Data::ReferenceIdOf(dictionary);
  if (referenceId.empty()) return;

  if (const Ref<Data>* found = dictionaryId_.find(id)) {
    Data* known = *found;
    if (known->ReferenceId() != referenceId) {
      // Must happen before Deserealize, which changes the reference id that the old entry is filed
      // under. If two records share that id, the entry may belong to the other one and then has to
      // stay.
      if (Find(known->ReferenceId()) == known) dictionary_.erase(known->ReferenceId());
      dictionary_.set(referenceId, known);
    }
    known->Deserealize(dictionary);
    known->SetType(ReferenceType());
    return;
  }

  ReferenceCollection* references = Reference();
  // A reference that isn't found doesn't end the work here: if Create still gives a record, it is
  // added, and Init decides whether it is obsolete.
  IReference* reference = references ? references->DoGetRef(referenceId) : nullptr;
  Data* record = Create(dictionary, reference);
  if (!record) return;
  // Whatever the stored "type" made it find while it read.
  record->SetType(ReferenceType());
  record->reference_ = reference;
  Add(record);
}

// The record needs both ids by now, since they become its keys. Of two with the same reference id
// the later one is found by it, while both stay in the list and under their own ids. Nothing is
// marked as changed here; that is up to the caller.
void DataCollection::Add(Data* record) {
  Items().push_back(record);
  record->owner_ = this;
  record->SetDataCollection(this);
  record->SetReferenceCollection(Reference());
  dictionary_.set(record->ReferenceId(), record);
  dictionaryId_.set(record->Id(), record);
}

void DataCollection::Add(const std::string& referenceId) {
  Data* record = Create(referenceId);
  if (!record) return;
  Add(record);
  Send();
}

void DataCollection::Remove() {
  if (!Items().empty()) Items().pop_back();
}

void DataCollection::Send() {
  changed_ = true;
  OnChangedCollection();
}

// Loading

void DataCollection::Load() {
  IFiles* files = BehaviourBase::Files();
  engine::Dictionary* stored = files ? files->GetFromFile(ReferenceType()) : nullptr;
  Load(stored);
  // Init may fill the collection even when there was no file, so the records themselves can't tell
  // where they came from. This keeps the difference.
  wasStored_ = stored != nullptr;
  isLoaded_ = true;
}

void DataCollection::Load(const std::string& key, engine::Dictionary* dictionary) {
  // What lacks the collection says nothing about it: to load from nothing would reset its own values.
  if (auto* stored = ExtensionsBase::Extract<engine::Dictionary>(dictionary, key)) return Load(stored);
  Init();
}

void DataCollection::Load(engine::Dictionary* dictionary) {
  Extract(dictionary);
  Init();
  // Set directly instead of through Send: the next Save writes the merged result, but this step
  // doesn't notify the listeners.
  changed_ = true;
}

void DataCollection::Extract(engine::Dictionary* fullData) {
  auto* items = ExtensionsBase::Extract<engine::List>(fullData, "items");
  if (!items) return;
  std::vector<engine::Dictionary*> stored;
  for (const Value& item : items->values) {
    if (auto* dictionary = As<engine::Dictionary>(item.Get<engine::Object>())) stored.push_back(dictionary);
  }
  // The difference counts what was passed over: 5 entries with 3 dictionaries among them give 2,
  // and 0 skips the warning.
  if (const size_t others = items->values.size() - stored.size()) {
    Log::Warning(Text::Format("{0} items of '{1}' are no records", others, engine::ToText(ReferenceType())));
  }
  // Has to come before the adding, which matches by the record's own id alone. Otherwise a stored
  // record with a different id would be added beside the one held for the same reference.
  if (!Items().empty()) TakeOverIds(stored);
  for (engine::Dictionary* dictionary : stored) Add(dictionary);
}

// A new device has made its own ids for the same references. Where it is plain which record a stored one
// stands for, that takes the stored id, and is then merged like any known one.
void DataCollection::TakeOverIds(const std::vector<engine::Dictionary*>& stored) {
  struct Pair {
    int32_t held = 0;
    int32_t stored = 0;
    Data* record = nullptr;
    std::string storedId;
  };
  engine::Map<std::string, Pair> byReference;
  for (Data* record : Items()) {
    Pair& pair = byReference[record->ReferenceId()];
    pair.held++;
    pair.record = record;
  }
  for (engine::Dictionary* dictionary : stored) {
    Pair& pair = byReference[Data::ReferenceIdOf(dictionary)];
    pair.stored++;
    pair.storedId = dictionary->Get<std::string>("id");
  }

  bool anyTaken = false;
  for (auto [referenceId, pair] : byReference) {
    // Only a one-to-one match is plain. If "r" is held once with id "a" and stored once with id
    // "b", the held record takes "b". Were "r" stored twice, it would keep "a". A stored id that
    // is known already needs no taking over.
    if (pair.held != 1 || pair.stored != 1 || pair.storedId.empty() || dictionaryId_.contains(pair.storedId))
      continue;
    pair.record->SetId(pair.storedId);
    dictionaryId_.set(pair.storedId, pair.record);
    anyTaken = true;
  }
  if (!anyTaken) return;
  // The records that changed ids are still filed under the old ones as well. Only entries whose
  // key is the record's present id are carried over: in the example "b" stays and "a" goes.
  Index current;
  for (auto [id, record] : dictionaryId_) {
    if (record->Id() == id) current.set(id, record);
  }
  dictionaryId_ = std::move(current);
}

void DataCollection::Init() {
  // Without known references every record would look obsolete and be erased below. A reference
  // collection that doesn't ask for full initialization gets neither the missing records nor the
  // cleanup.
  if (!KnowsReferences() || !Reference()->FullInitialize()) return;
  for (IReference* reference : Reference()->Items()) {
    if (Contains(reference->Id())) continue;
    if (Data* record = Create(reference)) Add(record);
  }
  // The condition also takes the record out of both indexes, so that no lookup finds what leaves
  // the list.
  std::erase_if(Items(), [&](Data* record) {
    if (record->Reference()) return false;
    Log::Warning(Text::Format("Delete obsolete data: {0}", record->ReferenceId()));
    dictionary_.erase(record->ReferenceId());
    dictionaryId_.erase(record->Id());
    return true;
  });
}

// Saving

engine::Dictionary* DataCollection::Serialize() {
  // While no references are known, a missing one proves nothing, so the records are written all
  // the same and the file doesn't lose them.
  const bool dropsObsolete = KnowsReferences();
  auto* items = New<engine::List>();
  items->values.reserve(Items().size());
  for (Data* record : Items()) {
    if ((dropsObsolete && !record->Reference()) || record->IsDefaultValue()) continue;
    items->values.push_back(record->Serialize());
  }
  auto* dictionary = New<engine::Dictionary>();
  dictionary->Set("items", items);
  return dictionary;
}

// Lets a collection stand as one key within another stored form, with the same call for reading
// and writing.
void DataCollection::StandUnder(const std::string& key, RecordKeys& keys) {
  if (keys.IsReading()) {
    Load(key, keys.dictionary);
  } else {
    keys.Write(key, Serialize());
  }
}

void DataCollection::Save() {
  IFiles* files = BehaviourBase::Files();
  // An unchanged collection isn't even serialized. If the write fails the mark stays, so the next
  // Save tries again.
  if (changed_ && files && files->PutIntoFile(ReferenceType(), Serialize())) changed_ = false;
}

}  // namespace Morvik
