/*
 * Lists the fields of a tip under their own names for the engine's type description. The name that
 * Name() returns isn't among them.
 */
#include "ui/tips/TipEntity.h"

#include "engine/objects/Type.h"

namespace Morvik {

void TipEntity::Describe(engine::Type& type) {
  type.Field("id", &TipEntity::id);
  type.Field("title", &TipEntity::title);
  type.Field("timeToReading", &TipEntity::timeToReading);
  type.Field("level", &TipEntity::level);
  type.Field("icon", &TipEntity::icon);
  type.Field("description", &TipEntity::description);
  type.Field("type", &TipEntity::type);
  type.Field("itemType", &TipEntity::itemType);
}
ENGINE_TYPE(TipEntity)

}  // namespace Morvik
