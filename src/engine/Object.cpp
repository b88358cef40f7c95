/*
 * Tracks the lifetime of objects through tethers, small records that can outlast them. A
 * registered object is listed in its client's Records and queued as unowned; Sweep later deletes
 * those that still have no owner. Objects whose client has ended are deleted as soon as they are
 * discarded.
 */
#include "engine/Object.h"

#include "engine/Client.h"
#include "engine/Records.h"
#include "engine/Ref.h"
#include "engine/Type.h"

namespace engine {

Object::~Object() {
  // Without a tether, there is nothing to unlist or to inform.
  if (!tether_) return;
  if (tether_->records) tether_->records->Remove(tether_);
  tether_->object = nullptr;
  tether_->alive = false;
  // While owners or links remain, the tether stays, so that they can see the object is gone.
  if (!tether_->owners && !tether_->links) detail::Free(tether_);
}

std::string Object::ToString() { return ObjectType().Name(); }

const engine::Type& Object::ObjectType() const { return engine::Type::Of(*this); }

namespace detail {

Tether* TetherOf(Object* object) {
  if (!object->tether_) object->tether_ = new Tether{object};
  return object->tether_;
}

void Free(Tether* tether) { delete tether; }

void Discard(Tether* tether) {
  // Already queued. A second entry could leave Sweep with a tether that was freed through the
  // first.
  if (tether->unowned) return;
  if (tether->records) {
    tether->records->Unowned(tether);
  } else {
    delete tether->object;  // its client has ended
  }
}

void Register(Object* object) { Client::Current().records.Add(object); }

void RaiseDead(const Tether* tether, const std::type_info& type) {
  std::string name = Type::NameOf(type);
  throw DeadReference(tether ? "The " + name + " is gone since an earlier frame" : "No " + name + " is set");
}

}  // namespace detail

void Records::Add(Object* object) {
  detail::Tether* tether = detail::TetherOf(object);
  tether->records = this;
  tether->shared = true;
  tether->place = static_cast<uint32_t>(living_.size());
  living_.push_back(tether);
  // A new object has no owner yet, so it lasts until the next Sweep unless somebody takes it by
  // then.
  Unowned(tether);
}

// Fills the gap with the last entry: removing place 0 of three moves the one at 2 to 0. The order
// of living_ is therefore not kept.
void Records::Remove(detail::Tether* tether) {
  detail::Tether* last = living_.back();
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
    // Reset before the check, so that an object that has found an owner can be queued again later.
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
  // Objects that still have owners outlive the records; Discard then deletes them directly.
  for (detail::Tether* tether : living_) tether->records = nullptr;
}

}  // namespace engine
