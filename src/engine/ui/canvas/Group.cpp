#include "engine/ui/canvas/Group.h"

#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace engine {

void Group::LetThrough(float seconds) { letsThroughUntil_ = Client::Current().clock.Now() + seconds; }

bool Group::BlocksPointer() const {
  return blocksPointer && Client::Current().clock.Now() >= letsThroughUntil_;
}

void Group::Describe(engine::Type& type) {
  type.Field("alpha", &Group::alpha);
  type.Field("blocksPointer", &Group::blocksPointer);
}
ENGINE_TYPE(Group)

}  // namespace engine
