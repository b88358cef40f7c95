/*
 * Turns a stat id and its worth into a dictionary and back.
 */
#include "data/statistics/ParameterValue.h"

#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"

namespace Morvik {

ParameterValue::ParameterValue(Dictionary* dictionary)
    : key(ExtensionsBase::Extract<std::string>(dictionary, "key")),
      value(ExtensionsBase::ExtractNumber(dictionary, "value")) {}

// Writes the same two keys that the constructor reads, so a stored pair can be loaded again.
Dictionary* ParameterValue::Serialize() const {
  return New<Dictionary>(Dictionary{{"key", key}, {"value", value}});
}

void ParameterValue::Describe(engine::Type& type) {
  type.Field("key", &ParameterValue::key);
  type.Field("value", &ParameterValue::value);
}

}  // namespace Morvik
