/*
 * Moves the fields of a record to or from a dictionary, in the direction fixed when the keys are
 * made. A record's Keys method calls the operators by name, while Fields walks the described
 * fields and sends each to the operator for its form. Nested records go through Record, which
 * calls their own Serialize or Deserealize, so a whole tree is handled by recursion.
 */
#include "data/references/RecordKeys.h"

#include <algorithm>
#include <cstring>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/values/Clamper.h"
#include "data/references/IReference.h"
#include "data/references/ReferenceCollection.h"
#include "engine/objects/Field.h"
#include "engine/objects/Type.h"

namespace Morvik {

namespace {

// Most whole numbers count something. One from a damaged file is cut, so that it can be counted on from
// there. A field of 32 bits keeps the lower half of it, which is 0.
constexpr int64_t mostCounted = int64_t{1} << 60;

}  // namespace

template <class T>
void RecordKeys::Exactly(std::string_view key, T& field) {
  if (IsReading()) {
    field = ExtensionsBase::Extract<T>(dictionary, key);
  } else {
    dictionary->Set(key, field);
  }
}

void RecordKeys::operator()(std::string_view key, std::string& field) { Exactly(key, field); }
void RecordKeys::operator()(std::string_view key, bool& field) { Exactly(key, field); }

void RecordKeys::operator()(std::string_view key, int64_t& field) {
  Exactly(key, field);
  // Cut on reading alone; a value in memory is written whole. Enumerations and 32-bit fields pass
  // here too, by way of StoreAs.
  if (IsReading()) field = std::clamp(field, -mostCounted, mostCounted);
}

void RecordKeys::operator()(std::string_view key, double& field) {
  if (IsReading()) {
    field = ExtensionsBase::ExtractNumber(dictionary, key);
  } else {
    dictionary->Set(key, field);
  }
}

void RecordKeys::operator()(std::string_view key, engine::Vector3& field) {
  if (!IsReading()) return Write(key, ExtensionMethods::Serialize(field));
  Dictionary* axes = Inner(key);
  // A vector falls back to zero without its dictionary, whereas a nested record is then left as it
  // is.
  field = axes ? ExtensionMethods::DeserializeVector3(axes) : engine::Vector3();
}

void RecordKeys::Fields(engine::Object* record) {
  for (const engine::Field& field : record->ObjectType().Fields()) {
    if (field.isStored) Field(field, field.In(record));
  }
}

void RecordKeys::Field(const engine::Field& field, void* place) {
  using engine::ValueForm;
  // Nested objects branch off here; the switch is for plain values, whose form tells what type the
  // untyped place is cast to.
  if (field.kind->shape == engine::FieldKind::Reference) return RecordField(field, place);
  switch (field.kind->value->form) {
    case ValueForm::Bool:
      return (*this)(field.name, *static_cast<bool*>(place));
    case ValueForm::Int:
      return (*this)(field.name, *static_cast<int32_t*>(place));
    case ValueForm::Long:
      return (*this)(field.name, *static_cast<int64_t*>(place));
    case ValueForm::Float:
      return (*this)(field.name, *static_cast<float*>(place));
    case ValueForm::Double:
      return (*this)(field.name, *static_cast<double*>(place));
    case ValueForm::Text:
      return (*this)(field.name, *static_cast<std::string*>(place));
    case ValueForm::Vector3:
      return (*this)(field.name, *static_cast<engine::Vector3*>(place));
    default: {
      // The enumeration's own type isn't known here, so its 32 bits travel through an int32_t. On
      // writing, the same bits come back unchanged.
      int32_t value;  // of an enumeration
      std::memcpy(&value, place, sizeof value);
      (*this)(field.name, value);
      std::memcpy(place, &value, sizeof value);
    }
  }
}

void RecordKeys::RecordField(const engine::Field& field, void* place) {
  const engine::FieldKind& kind = *field.kind;
  // Reading fills an empty place first, if the class can be made. Otherwise the place stays empty
  // and Record has nothing to read into.
  if (IsReading() && !kind.get(place) && kind.table().CanMake()) kind.set(place, kind.table().New());
  engine::Object* record = kind.get(place);
  // Record is a template that needs a static type with Serialize and Deserealize, so the possible
  // bases are tried in turn. An empty place ends at the last call and is written as null.
  if (auto* collection = As<ReferenceCollection>(record)) return Record(field.name, collection);
  if (auto* number = As<Clamper>(record)) return Record(field.name, number);
  Record(field.name, As<IReference>(record));
}

void RecordKeys::Write(std::string_view key, Value value) {
  // Does nothing on reading, so that a Keys method may call it without asking for the direction.
  if (!IsReading()) dictionary->Set(key, std::move(value));
}

Dictionary* RecordKeys::Inner(std::string_view key) {
  return ExtensionsBase::Extract<Dictionary>(dictionary, key);
}

}  // namespace Morvik
