/*
 * Ties each object to its tether, the small block that references count on and that can outlive
 * the object. The tether is made at the first reference and freed by whichever goes last, the
 * object or a reference.
 */
#include "engine/objects/Object.h"

#include "engine/objects/Records.h"
#include "engine/objects/Ref.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace engine {

Object::~Object() {
  if (!tether_) return;
  if (tether_->records) tether_->records->Remove(tether_);
  tether_->object = nullptr;
  tether_->life = Life::Gone;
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
  // Already listed for the next sweep. A second entry would outlive the tether if the first one
  // frees it.
  if (tether->unowned) return;
  if (tether->records) {
    tether->records->Unowned(tether);
  } else {
    delete tether->object;  // its client has ended
  }
}

void Register(Object* object) { Client::Current().records.Add(object); }

Constructing::Constructing() { Client::Current().records.constructing++; }

Constructing::~Constructing() { Client::Current().records.constructing--; }

void CheckKeeper(Tether* tether) {
  Object* object = tether->object;
  if (As<Component>(object) || As<SceneObject>(object) ||
      Client::Current().IsPart(dynamic_cast<void*>(object))) {
    // Remembered, so that later Refs to this object skip the search.
    tether->mayBeHeld = true;
  } else if (!Client::Current().records.constructing) {  // New lists an object only behind its constructor
    throw std::logic_error("A Ref can't keep a " + object->ObjectType().Name() +
                           " that wasn't made with New");
  }
}

// The name comes from the type of the reference, since a dead object can't be asked for its class.
void RaiseDead(const Tether* tether, const std::type_info& type) {
  std::string name = Type::NameOf(type);
  throw DeadReference(tether ? "The " + name + " is gone since an earlier frame" : "No " + name + " is set");
}

}  // namespace detail

}  // namespace engine
