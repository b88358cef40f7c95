#include "engine/device/Mishaps.h"

#include <algorithm>

#include "engine/scene/Client.h"

namespace engine {

void Mishaps::Report(Mishap mishap) {
  if (!Client::Current().Of<Mishaps>().Has(mishap)) Repeat(mishap);
}

void Mishaps::Repeat(Mishap mishap) {
  Mishaps& mishaps = Client::Current().Of<Mishaps>();
  mishaps.reported_.insert(mishap);
  if (std::ranges::count(mishaps.untold_, mishap) == 0) mishaps.untold_.push_back(mishap);
}

std::optional<Mishap> Mishaps::Take() {
  if (untold_.empty()) return {};
  const Mishap oldest = untold_.front();
  untold_.pop_front();
  return oldest;
}

}  // namespace engine
