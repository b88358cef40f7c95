/*
 * Starts and ends a client and keeps the parts that Of makes. Clients are chained through
 * previous_, and the newest becomes current. The destructor still runs code of parts and scenes,
 * so its order matters.
 */
#include "engine/scene/Client.h"

#include <algorithm>
#include <stdexcept>

namespace engine {

constinit size_t Client::partCount_ = 0;

Client::Client(ClientSettings settings)
    : settings(std::move(settings)), parts_(partCount_), previous_(std::exchange(current_, this)) {
  if (this->settings.seed) random.Seed(*this->settings.seed);
}

Client::~Client() {
  // What runs below finds its client through Current(), so this one must be current even if
  // another was.
  Client* previous = std::exchange(current_, this);
  scenes.Quit();
  routines.Clear();
  // Listeners keep records alive, and these hold further lists.
  lists.EmptyAll();
  scenes.FreeCleared();
  records.Sweep();
  while (!made_.empty()) {
    Part last = made_.back();
    made_.pop_back();
    *last.place = nullptr;  // who still asks for it gets a new one, which ends here too
    last.end(last.part);
    records.Sweep();
  }
  for (const std::string& name : records.Names()) Log::Warning("Still held when its client ended: " + name);
  current_ = previous == this ? previous_ : previous;
  // With A, B and C started in turn, ending B makes C lead back to A, not to a dead client.
  for (Client* later = current_; later; later = later->previous_) {
    if (later->previous_ == this) later->previous_ = previous_;
  }
}

void Client::RaiseNoClient() { throw std::logic_error("No client is running"); }

void Client::AddPart(void*& place, void* part, void (*end)(void*)) {
  place = part;
  made_.push_back({&place, part, end});
}

bool Client::IsPart(const void* address) const {
  return std::ranges::find(made_, address, &Part::part) != made_.end();
}

void Client::Post(std::function<void()> result) { results_.push_back(std::move(result)); }

void Client::Run(double seconds) {
  // Two steps of 0.02f add up to slightly less than 0.04, so without this microsecond Run(0.04)
  // would take a third frame.
  double end = clock.RealNowExact() + seconds - 1e-6;
  while (clock.RealNowExact() < end) Frame(clock.StepLength());
}

}  // namespace engine
