/*
 * Declares a stored switch, whose default comes from its reference, and the collection that holds
 * such switches.
 */
#pragma once

#include "data/records/DataCollectionOf.h"
#include "data/values/ReferenceBool.h"

namespace Morvik {

// A switch.
class DataBool : public Data {
 public:
  ReferenceBool* Reference() override { return As<ReferenceBool>(Data::Reference()); }

  bool Value() const { return value_; }
  // Tells nobody.
  void SetValue(bool value) { value_ = value; }
  using Data::Set;
  // Stores the value and sends the change, even if the value is the same as before.
  void Set(bool value);

 protected:
  void SetDefaults() override;
  void Keys(RecordKeys& keys) override;

 private:
  bool value_ = false;
};

class DataBools : public DataCollectionOf<DataBool, ReferenceType::Bools> {};

}  // namespace Morvik
