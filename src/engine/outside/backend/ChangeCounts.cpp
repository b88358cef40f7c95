/*
 * Reads, writes and compares counts of changes by device. A device without an entry counts as 0,
 * so two sets can be compared whatever devices they name.
 */
#include "engine/outside/backend/ChangeCounts.h"

#include <algorithm>

#include "engine/objects/Text.h"

namespace engine {

ChangeCounts::ChangeCounts(std::string_view text) {
  for (const std::string& entry : Text::Split(text, ' ')) {
    const std::vector<std::string> parts = Text::Split(entry, ':');
    // An entry without exactly one colon, or with a count that isn't a positive number, is left
    // out; the others still count.
    const std::optional<int64_t> count = parts.size() == 2 ? Text::ParseInt64(parts[1]) : std::nullopt;
    if (count && *count > 0) counts_.set(parts[0], *count);
  }
}

ChangeCounts ChangeCounts::In(const TextMap& data) {
  const std::string* text = data.find(key);
  return text ? ChangeCounts(*text) : ChangeCounts();
}

std::string ChangeCounts::Text() const {
  std::vector<std::string> entries;
  for (const auto& [device, count] : counts_)
    entries.push_back(engine::Text::Format("{0}:{1}", device, count));
  return engine::Text::Join(entries, " ");
}

uint64_t ChangeCounts::Of(std::string_view device) const {
  const uint64_t* count = counts_.find(device);
  return count ? *count : 0;
}

bool ChangeCounts::Know(const ChangeCounts& other) const {
  // "phone:3 tablet:1" knows "phone:2", but not "phone:2 watch:1", as its own count for the watch
  // is 0.
  for (const auto& [device, count] : other.counts_) {
    if (Of(device) < count) return false;
  }
  return true;
}

void ChangeCounts::Join(const ChangeCounts& other) {
  // The larger count wins, not the sum, since both sides may have counted the same changes.
  for (const auto& [device, count] : other.counts_) counts_.set(device, std::max(Of(device), count));
}

}  // namespace engine
