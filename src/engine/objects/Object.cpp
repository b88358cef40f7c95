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
  tether_->alive = false;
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

}  // namespace engine
