/*
 * Puts a player into a test group and writes the group's value into another record. SetDefaults
 * draws the group for a new player, and Set takes a place in the list instead, as long as nothing
 * is applied.
 */
#include "economy/offers/DataABTest.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "economy/prices/Reports.h"

namespace Morvik {

bool DataABTest::IsNewPlayer() {
  auto* tests = As<ReferenceABTests>(ReferenceCollection());
  Data* date = tests && !tests->registrationDate.IsEmpty() ? tests->registrationDate.Data() : nullptr;
  DebugTools::Warning(DebugSubject::DEV1, "registrationDate.Data: {0}",
                      date ? engine::ToText(date->AmountValue()) : "NULL");
  // A registration date of 0 marks a new player; a missing record does not.
  return date && date->AmountValue() == 0;
}

void DataABTest::SetDefaults() {
  const ABTestItem* variant = IsNewPlayer() ? Reference()->Pick() : nullptr;
  if (!variant) return;
  Write(*variant);
  // A disabled test still writes the drawn value, but applied_ stays false, so a later Set can
  // replace it.
  applied_ = Reference()->enabled;
  item_ = variant->id;
  DebugTools::Warning(DebugSubject::DEV1, ExtensionMethods::Color("Set test: {0} as {1}!", "magenta"),
                      ReferenceId(), item_);
  Reports::SendEvent("ab_test", {{"id", ReferenceId()}, {"value", item_}});
}

void DataABTest::Set(const Params& parameters) {
  const int32_t index = parameters.Get<int32_t>();
  ReferenceABTest* test = Reference();
  // With two variants, 0 and 1 are accepted; any other index changes nothing.
  if (!applied_ && test && index >= 0 && index < std::ssize(test->items)) {
    item_ = index;
    Write(test->items[index]);
    applied_ = true;
  }
  Send();
}

void DataABTest::Write(const ABTestItem& variant) {
  if (Data* target = Reference()->dataValue.Data()) target->Set({variant.value});
}

void DataABTest::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("applied", applied_);
  keys("item", item_);
}

}  // namespace Morvik
