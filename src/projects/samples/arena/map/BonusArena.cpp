/*
 * Lets the base class decide whether the bonus is taken, and then sends its announcement to the
 * UI.
 */
#include "projects/samples/arena/map/BonusArena.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"

namespace Morvik::Samples {

bool BonusArena::Interact(engine::Collider* other) {
  // A bonus that was refused must not be announced, and the caller learns of it.
  if (!PickUpBonus::Interact(other)) return false;
  ExtensionsBase::Reaction(StaticType::UI, Message::Annoncement, {announcement});
  return true;
}

void BonusArena::Describe(engine::Type& type) { type.Field("announcement", &BonusArena::announcement); }
ENGINE_TYPE(BonusArena)

}  // namespace Morvik::Samples
