/*
 * Lists the living shared objects and those that wait for an owner. A new object starts in both
 * lists, so the next Sweep frees it unless a Ref holds it by then.
 */
#include "engine/objects/Records.h"

#include "engine/objects/Ref.h"

namespace engine {

void Records::Add(Object* object) {
  detail::Tether* tether = detail::TetherOf(object);
  tether->records = this;
  tether->shared = tether->mayBeHeld = true;
  tether->place = static_cast<uint32_t>(living_.size());
  living_.push_back(tether);
  Unowned(tether);
}

void Records::Remove(detail::Tether* tether) {
  detail::Tether* last = living_.back();
  // The last one fills the gap, which is quick but doesn't keep the order.
  living_[tether->place] = last;
  last->place = tether->place;
  living_.pop_back();
  tether->records = nullptr;
}

void Records::Unowned(detail::Tether* tether) {
  tether->unowned = true;
  unowned_.push_back(tether);
}

void Records::Sweep() {
  // Freeing one may add others at the end.
  for (size_t i = 0; i < unowned_.size(); i++) {
    detail::Tether* tether = unowned_[i];
    // Reset before the delete, which may free the tether.
    tether->unowned = false;
    if (tether->owners == 0) delete tether->object;
  }
  unowned_.clear();
}

std::vector<std::string> Records::Names() const {
  std::vector<std::string> names;
  for (const detail::Tether* tether : living_) names.push_back(tether->object->ToString());
  return names;
}

Records::~Records() {
  Sweep();
  // Survivors are deleted by Discard as soon as their last owner leaves.
  for (detail::Tether* tether : living_) tether->records = nullptr;
}

}  // namespace engine
