/*
 * Describes the timed boxes to the engine and checks their content. CheckContent of a box looks at
 * that box alone, while CheckContent of the collection compares the boxes with one another.
 * Serialize and Deserealize add the collection's own flag to what the base class handles, so both
 * have to use the same key.
 */
#include "economy/boxes/ReferenceLootBoxUniversal.h"

#include <set>

#include "core/services/ExtensionsBase.h"

namespace Morvik {

void ReferenceLootBoxUniversal::CheckContent(engine::Faults& faults) {
  if (showOnReward && !IsInstant())
    faults.emplace_back("showOnReward needs a timer under 2 seconds: a locked box would be opened and kept");
}

void ReferenceLootBoxUniversal::Describe(engine::Type& type) {
  type.Stored("cost", &ReferenceLootBoxUniversal::cost);
  type.Stored("rewards", &ReferenceLootBoxUniversal::rewards);
  type.Rule<&ReferenceLootBoxUniversal::CheckContent>();
}
ENGINE_TYPE(ReferenceLootBoxUniversal)

Dictionary* ReferenceLootBoxesUniversal::Serialize() {
  Dictionary* dictionary = ReferenceCollectionOf::Serialize();
  dictionary->Set("uniqBoxUnlock", uniqBoxUnlock);
  return dictionary;
}

void ReferenceLootBoxesUniversal::Deserealize(Dictionary* dictionary) {
  ReferenceCollectionOf::Deserealize(dictionary);
  uniqBoxUnlock = ExtensionsBase::Extract<bool>(dictionary, "uniqBoxUnlock");
}

void ReferenceLootBoxesUniversal::CheckContent(engine::Faults& faults) {
  std::set<std::string> taken;
  for (ReferenceLootBoxUniversal* box : items) {
    // Each locked kind needs a stamp of its own: of two boxes with one-hour timers and the same
    // stamp, the second is reported. Instant boxes are passed over before the insert, so they
    // reserve no stamp.
    const std::string& stamp = box->Timer()->timeResource;
    if (!box->IsInstant() && (stamp.empty() || !taken.insert(stamp).second))
      faults.emplace_back("The timer of " + box->Id() + " needs a time-stamp resource of its own");
  }
}

void ReferenceLootBoxesUniversal::Describe(engine::Type& type) {
  type.Field("uniqBoxUnlock", &ReferenceLootBoxesUniversal::uniqBoxUnlock);
  type.Rule<&ReferenceLootBoxesUniversal::CheckContent>();
}
ENGINE_TYPE(ReferenceLootBoxesUniversal)

}  // namespace Morvik
