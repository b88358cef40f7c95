/*
 * Declares the record of one text and the collection that holds such records under
 * ReferenceType::Strings.
 */
#pragma once

#include "data/records/DataCollectionOf.h"
#include "data/values/ReferenceString.h"

namespace Morvik {

// A text.
class DataString : public Data {
 public:
  // Narrows the return type, so that callers reach defaultValue without a cast of their own.
  ReferenceString* Reference() override { return As<ReferenceString>(Data::Reference()); }

  const std::string& Value() const { return value_; }
  // Tells nobody.
  void SetValue(const std::string& value) { value_ = value; }
  using Data::Set;
  // Without the using line above, this overload would hide those inherited from Data.
  void Set(const std::string& value);
  // It is empty, or exactly as authored.
  bool IsDefault();
  std::string AmountString() override { return value_; }

 protected:
  void SetDefaults() override;
  void Keys(RecordKeys& keys) override;

 private:
  std::string value_;
};

class DataStrings : public DataCollectionOf<DataString, ReferenceType::Strings> {};

}  // namespace Morvik
