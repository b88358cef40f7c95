/*
 * Implements the writes, lookups and class tests behind the templates of UTParams. Values go into
 * a row that keeps their order and may hold duplicates, while named entries form a list of pairs
 * with one value for each name. Bags are combined through MergeID, MergeNamed and AppendValuesOf,
 * and the writes here other than ID leave a placeholder as it is. Reads by type rest on ClassesOf,
 * which walks from an object's own class up through its bases.
 */
#include "core/toolkit/UTParams.h"

#include "core/toolkit/UTDebug.h"
#include "core/toolkit/UTToolBox.h"
#include "engine/objects/Type.h"

namespace Morvik {

UTParams* UTParams::Empty() { return engine::New<UTParamsEmpty>(); }

// Writing

void UTParams::Append(const Value& value) {
  // A bag is unpacked rather than stored, and its ID isn't taken over. Add has already cleared the
  // placeholder mark, without which the named entries would be dropped here.
  if (const auto* bag = As<UTParams>(value.Get<engine::Object>())) {
    MergeNamed(bag);
    AppendValuesOf(bag);
  } else if (!value.IsNone()) {
    param_.push_back(value);
  }
}

// The count is read once before the loop, so a bag of 2 values added to itself ends with 4 instead
// of growing without end.
void UTParams::AppendValuesOf(const UTParams* other) {
  // By place: the other may be this one.
  for (size_t i = 0, count = other->param_.size(); i < count; i++) param_.push_back(other->param_[i]);
}

UTParams* UTParams::AddByID(const Value& id, Value value) {
  if (empty_) return this;
  auto entry = std::ranges::find(namedParam_, id, &Named::value_type::first);
  if (entry == namedParam_.end()) {
    namedParam_.emplace_back(id, std::move(value));
  } else {
    // The entry keeps its place in the list; only its value changes.
    entry->second = std::move(value);
  }
  return this;
}

UTParams* UTParams::ID(Value id) {
  id_ = std::move(id);
  return this;
}

UTParams* UTParams::MergeID(const UTParams* other) { return empty_ ? this : ID(other->id_); }

UTParams* UTParams::MergeNamed(const UTParams* other) {
  for (const auto& [id, value] : other->namedParam_) AddByID(id, value);
  return this;
}

// The other's ID replaces this one even if it is none, and its named entries win over those of the
// same name. Clone merges into a new normal bag, so a copy of a placeholder takes writes.
UTParams* UTParams::Merge(const UTParams* other) {
  if (!empty_) MergeID(other)->MergeNamed(other)->AppendValuesOf(other);
  return this;
}

// Reading

Params UTParams::GetParam() const {
  Params values;
  for (const Value& value : param_) values.Add(value);
  return values;
}

std::vector<std::string> UTParams::GetTypes() const {
  std::vector<std::string> types;
  for (const Value& value : param_) {
    std::string type = value.TypeName();
    if (std::ranges::find(types, type) == types.end()) types.push_back(std::move(type));
  }
  return types;
}

// The index counts distinct types, not places in the row: with 5, 7 and "a", index 1 gives the
// type of "a", though GetAt(1) is 7.
std::string UTParams::GetTypeAt(int32_t index) const {
  const std::vector<std::string> types = GetTypes();
  return index >= 0 && static_cast<size_t>(index) < types.size() ? types[index] : "";
}

// The pointer leads into the list of named entries and holds only until that list changes.
const Value* UTParams::Find(const Value& id) const {
  auto entry = std::ranges::find(namedParam_, id, &Named::value_type::first);
  return entry == namedParam_.end() ? nullptr : &entry->second;
}

void UTParams::ReportNamed(const Value& id, const std::string& wanted) const {
  const Value* value = Find(id);
  // An entry that exists but holds none is reported as missing, not as a mismatch.
  if (!value || value->IsNone()) {
    return UTDebug::Warning(DebugType::Params, "missing parameter of type {0} with ID '{1}'", wanted, id);
  }
  UTDebug::Warning(DebugType::Params, "named parameter type mismatch: {0} {1} (should be {2})", wanted, id,
                   value->TypeName());
}

void UTParams::ReportID(const std::string& wanted) const {
  UTDebug::Error(DebugType::Params, "ID type mismatch: {0} (should be {1})", wanted, id_.TypeName());
}

std::string UTParams::ToString() {
  if (empty_) return "Param: NULL";
  const std::string id = HasID() ? "{id='" + id_.ToText() + "'; " : "";
  return "Param: " + id + UTToolBox::ToStringF(param_) + "}";
}

// Types

namespace {

// The class of the object in a value and its bases, without Object itself.
std::vector<const engine::Type*> ClassesOf(const Value& value) {
  // The object's own class comes first, which IsOfClass relies on. A value without an object gives
  // an empty list.
  std::vector<const engine::Type*> classes;
  const engine::Object* object = value.Get<engine::Object>();
  const engine::Type* type = object ? &object->ObjectType() : nullptr;
  for (; type && type->Info() != typeid(engine::Object); type = type->Base()) classes.push_back(type);
  return classes;
}

}  // namespace

// GetList<Value> repeats a value this many times when it searches base types: an object of class
// B, derived from A and that from Object, is listed twice, and a text once.
int32_t UTParams::CountLevels(const Value& value) {
  switch (value.Form()) {
    case engine::ValueForm::Object:
      return static_cast<int32_t>(ClassesOf(value).size());
    case engine::ValueForm::Text:
      return 1;
    case engine::ValueForm::Enum:
      return 3;  // itself, an enumeration, a plain value
    default:
      return 2;
  }
}

// For an object of class B derived from A, both classes are an A, which makes 2, but only one is a
// B.
int32_t UTParams::CountClasses(const Value& value, const std::type_info& wanted) {
  return static_cast<int32_t>(
      std::ranges::count_if(ClassesOf(value), [&](const engine::Type* type) { return type->IsA(wanted); }));
}

bool UTParams::IsOfClass(const Value& value, const std::type_info& wanted, bool searchBaseTypes) {
  for (const engine::Type* type : ClassesOf(value)) {
    if (type->Info() == wanted) return true;
    // Without the search only the first class, the object's own, is compared.
    if (!searchBaseTypes) break;
  }
  return false;
}

}  // namespace Morvik
