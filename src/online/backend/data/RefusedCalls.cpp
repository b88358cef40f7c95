/*
 * Compares the amounts from before a refused call with those after the records were corrected, and
 * reports the differences in one message. Note takes the snapshot and Tell uses it up; an empty
 * snapshot means that there was no refusal.
 */
#include "online/backend/data/RefusedCalls.h"

#include <cmath>
#include <functional>
#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/ProfileBase.h"
#include "data/records/DataCollection.h"
#include "engine/device/Mishaps.h"
#include "engine/objects/Text.h"
#include "online/backend/PlayFabRequestBase.h"
#include "online/backend/data/PlayedRecords.h"

namespace Morvik {

namespace {

void ForEachRecord(const std::function<void(IReference*, double)>& use) {
  for (DataCollection* collection : PlayFabRequestBase::DeviceProfile()->Collections()) {
    for (Data* record : collection->Items()) {
      if (IReference* reference = record->Reference()) use(reference, PlayedRecords::AmountOf(record));
    }
  }
}

// One of its currencies, or an item of its catalogue.
bool IsKeptByBackend(IReference* reference) {
  // Other records may change for reasons of their own, and are not mentioned.
  return !reference->ShortCode().empty() || PlayFabRequestBase::Items().contains(reference->Id());
}

std::string TextOf(IReference* reference, double change) {
  const std::string name = ExtensionMethods::Translate(engine::Text::ToLower(reference->Id()) + ".name");
  return engine::Text::Format("{0} {1}{2}", name, change > 0 ? "+" : "−",
                              ExtensionMethods::ToFormatNumber(std::abs(change)));
}

}  // namespace

void RefusedCalls::Note() {
  // Further refusals before Tell keep the first snapshot, so the message covers the whole
  // difference.
  if (!seen_.empty()) return;
  ForEachRecord([this](IReference* reference, double amount) { seen_.set(reference->Id(), amount); });
}

void RefusedCalls::Tell() {
  if (seen_.empty()) return;
  std::vector<std::string> changes;
  ForEachRecord([&](IReference* reference, double amount) {
    // From 120 to 100 gives -20, told with a minus sign; from 10.3 to 10.6 rounds to 0 and is left
    // out.
    const double change = std::round(amount - seen_[reference->Id()]);
    if (change != 0 && IsKeptByBackend(reference)) changes.push_back(TextOf(reference, change));
  });
  // Cleared even if there is nothing to tell, so that the next refusal starts afresh.
  seen_.clear();
  if (!changes.empty())
    engine::Mishaps::Repeat(engine::Mishap::CallRefused, engine::Text::Join(changes, ", "));
}

}  // namespace Morvik
