/*
 * Gives a catalogue record its identity, its stored form and its links to the collection and the
 * player's record. Serialize and Deserealize both run Keys, which lists the base fields and then
 * has RecordKeys add the described ones.
 */
#include "data/references/ReferenceBase.h"

#include "core/services/ExtensionsBase.h"
#include "data/records/Data.h"
#include "data/references/ReferenceCollection.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"

namespace Morvik {

std::string ReferenceBase::Id() {
  // An empty id that was given stays empty. Otherwise a class Morvik::Foo answers "morvik.foo".
  if (!id.empty() || isIdGiven_) return id;
  return engine::Text::ToLower(engine::Text::Replace(ObjectType().Name(), "::", "."));
}

void ReferenceBase::SetId(const std::string& value) {
  id = value;
  isIdGiven_ = true;
}

ReferenceCollection* ReferenceBase::Collection() {
  // Looks up by the field, not by Type(), which a subclass may override.
  if (!collection_) collection_ = ExtensionsBase::GetRefs<ReferenceCollection>(type);
  return collection_;
}

void ReferenceBase::SetCollection(ReferenceCollection* collection) { collection_ = collection; }

Data* ReferenceBase::Data() {
  // A miss is not remembered, so the next call searches again. A hit is kept even if the id or
  // type changes later.
  if (!data_) data_ = ExtensionsBase::GetData<Morvik::Data>(Type(), Id());
  return data_;
}

std::string ReferenceBase::GetString(const std::vector<std::string>& parts) {
  std::string key = Id();
  for (const std::string& part : parts) key += "." + part;
  return engine::Text::ToLower(key);
}

Dictionary* ReferenceBase::Serialize() {
  RecordKeys keys(New<Dictionary>(), RecordKeys::Writing);
  Keys(keys);
  return keys.dictionary;
}

void ReferenceBase::Deserealize(Dictionary* dictionary) {
  if (!dictionary) return;
  RecordKeys keys(dictionary, RecordKeys::Reading);
  Keys(keys);
}

void ReferenceBase::Keys(RecordKeys& keys) {
  keys("id", id);
  keys("order", order);
  keys("type", type);
  keys("draw", draw);
  if (keys.IsReading()) {
    // Even an empty id that was read counts as given, so a copy doesn't fall back to its class
    // name.
    isIdGiven_ = true;
  } else {
    // Subclasses may answer otherwise than the fields.
    keys.Write("id", Id());
    keys.Write("type", static_cast<int64_t>(Type()));
  }
  keys.Fields(this);
}

// Plain Field instead of Stored, because Keys lists id, type, order and draw itself.
void ReferenceBase::Describe(engine::Type& type) {
  type.Field("id", &ReferenceBase::id);
  type.Field("type", &ReferenceBase::type);
  type.Field("order", &ReferenceBase::order);
  type.Field("draw", &ReferenceBase::draw);
  type.Field("shortCode", &ReferenceBase::shortCode);
}
ENGINE_TYPE(ReferenceBase)

}  // namespace Morvik
