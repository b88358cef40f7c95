/*
 * Gives a record its identity, looks up its reference and collections on first use, and converts
 * it to and from the stored form. Serialize and Deserealize share Keys, so one list of keys serves
 * both directions. Send carries a change to the owning collection before the listeners of the
 * record hear of it.
 */
#include "data/records/Data.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "data/records/DataCollection.h"
#include "data/references/ReferenceCollection.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"

namespace Morvik {

using engine::Log;
using engine::Text;

void Data::MakeFresh(IReference* reference) {
  id_ = BehaviourBase::GetUniqueID();
  referenceId_ = reference->Id();
  SetType(reference->Type());
  reference_ = reference;
  SetDefaults();
}

void Data::SetReferenceId(const std::string& id) {
  referenceId_ = id;
  // A kept reference with another id would go on answering for the old one. One with the same id
  // stays, so rereading a record needs no new search.
  if (reference_ && reference_->Id() != id) reference_ = nullptr;
}

IReference* Data::Reference() {
  if (IReference* known = reference_) return known;
  Morvik::ReferenceCollection* collection = ReferenceCollection();
  if (!collection) {
    Log::Error(Text::Format("Reference collection '{0}' was not found!", engine::ToText(Type())));
    return nullptr;
  }
  // A search that fails leaves null here, so the next call searches and logs again.
  reference_ = collection->Find(referenceId_);
  if (!reference_)
    Log::Error(Text::Format("{0} with id '{1}' was not found!", engine::ToText(Type()), referenceId_));
  return reference_;
}

ReferenceCollection* Data::ReferenceCollection() {
  if (!referenceCollection_)
    referenceCollection_ = ExtensionsBase::GetRefs<Morvik::ReferenceCollection>(Type());
  return referenceCollection_;
}

void Data::SetReferenceCollection(Morvik::ReferenceCollection* collection) {
  referenceCollection_ = collection;
}

DataCollection* Data::DataCollection() {
  if (!dataCollection_) dataCollection_ = ExtensionsBase::GetDatas<Morvik::DataCollection>(Type());
  return dataCollection_;
}

void Data::SetDataCollection(Morvik::DataCollection* collection) { dataCollection_ = collection; }

void Data::Send() {
  // The owner is set when a collection adds the record. Until then a change marks no collection as
  // changed.
  if (Morvik::DataCollection* owner = owner_) owner->Send();
  OnChangedItem();
  if (DebugEnabled) {
    const std::string line =
        Text::Format("Data {0} => {1} is changed!", engine::ToText(Type()), referenceId_);
    Log::Info(ExtensionMethods::Color(line, "green"));
  }
}

void Data::SetInstanceId(const std::string& id) {
  InstanceId = id;
  Send();
}

std::string Data::AmountString() { return engine::ToText(AmountValue()); }

Dictionary* Data::Serialize() {
  RecordKeys keys(New<Dictionary>(), RecordKeys::Writing);
  Keys(keys);
  return keys.dictionary;
}

void Data::Deserealize(Dictionary* dictionary) {
  if (!dictionary) return;
  RecordKeys keys(dictionary, RecordKeys::Reading);
  Keys(keys);
}

std::string Data::ReferenceIdOf(Dictionary* dictionary) {
  // The old key counts only where the new one is absent: with both present, "refId" wins.
  const bool isOld = !dictionary->Contains("refId") && dictionary->Contains("referenceId");
  return ExtensionsBase::Extract<std::string>(dictionary, isOld ? "referenceId" : "refId");
}

void Data::Keys(RecordKeys& keys) {
  keys("id", id_);
  if (keys.IsReading()) {
    // Goes through the setter, not straight into the field, so that a reference kept for another
    // id is dropped.
    SetReferenceId(ReferenceIdOf(keys.dictionary));
    if (SaveRefType()) keys("type", referenceType_);
  } else {
    keys.Write("refId", ReferenceId());
    // Writing asks the virtual Type, while reading fills the field: a kind that overrides Type
    // stores its own answer.
    if (SaveRefType()) keys.Write("type", static_cast<int64_t>(Type()));
  }
}

}  // namespace Morvik
