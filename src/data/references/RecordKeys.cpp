#include "data/references/RecordKeys.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"

namespace Morvik {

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
void RecordKeys::operator()(std::string_view key, int64_t& field) { Exactly(key, field); }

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
  field = axes ? ExtensionMethods::DeserializeVector3(axes) : engine::Vector3();
}

void RecordKeys::Write(std::string_view key, Value value) {
  if (!IsReading()) dictionary->Set(key, std::move(value));
}

Dictionary* RecordKeys::Inner(std::string_view key) {
  return ExtensionsBase::Extract<Dictionary>(dictionary, key);
}

}  // namespace Morvik
