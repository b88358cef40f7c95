/*
 * Queues mishaps for the player, each kind at most once at a time, until Take hands out the oldest
 * together with its gathered details.
 */
#include "engine/device/Mishaps.h"

#include <algorithm>
#include <utility>

#include "engine/scene/Client.h"

namespace engine {

void Mishaps::Report(Mishap mishap) {
  if (!Client::Current().Of<Mishaps>().Has(mishap)) Repeat(mishap);
}

void Mishaps::Repeat(Mishap mishap) {
  Mishaps& mishaps = Client::Current().Of<Mishaps>();
  mishaps.reported_.insert(mishap);
  // A kind that still waits keeps its place in the queue.
  if (std::ranges::count(mishaps.untold_, mishap) == 0) mishaps.untold_.push_back(mishap);
}

void Mishaps::Repeat(Mishap mishap, const std::string& details) {
  std::string& all = Client::Current().Of<Mishaps>().untoldDetails_[mishap];
  // Details "a" and then "b" are told together as "a, b".
  all += (all.empty() ? "" : ", ") + details;
  Repeat(mishap);
}

std::optional<Mishap> Mishaps::Take() {
  if (untold_.empty()) return {};
  const Mishap oldest = untold_.front();
  untold_.pop_front();
  details_ = std::exchange(untoldDetails_[oldest], {});
  return oldest;
}

}  // namespace engine
