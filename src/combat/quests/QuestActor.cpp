/*
 * Registers two component types, one with its list of quest items.
 */
#include "combat/quests/QuestActor.h"

#include "engine/objects/Type.h"

namespace Morvik {

void QuestActor::Describe(engine::Type& type) { type.Field("questitems", &QuestActor::questitems); }
ENGINE_TYPE(QuestActor)
ENGINE_TYPE(QuestInteractor)

}  // namespace Morvik
