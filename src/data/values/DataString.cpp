/*
 * Keeps one text of the player and falls back to the authored default from its reference. Set
 * stores and then calls Send, while Keys lists the text under "value" beside the keys of Data.
 */
#include "data/values/DataString.h"

#include "core/services/ExtensionsBase.h"
#include "engine/objects/Text.h"

namespace Morvik {

void DataString::SetDefaults() {
  if (ReferenceString* reference = Reference()) value_ = reference->defaultValue;
  // Only an exact "Player" is extended, giving "Player_" and the current time. IsDefault then
  // finds it different from the authored text.
  if (value_ == "Player") value_ += "_" + engine::ToText(ExtensionsBase::CurrentTime());
}

void DataString::Set(const std::string& value) {
  value_ = value;
  Send();
}

bool DataString::IsDefault() {
  if (value_.empty()) return true;
  // Without a reference there is nothing to compare with, so a text that isn't empty counts as
  // changed.
  ReferenceString* reference = Reference();
  return reference && value_ == reference->defaultValue;
}

void DataString::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("value", value_);
}

}  // namespace Morvik
