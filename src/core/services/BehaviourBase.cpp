/*
 * Draws identifiers from the random source of the current client.
 */
#include "core/services/BehaviourBase.h"

#include "engine/objects/Type.h"

namespace Morvik {

std::string BehaviourBase::GetUniqueID() { return engine::Client::Current().random.Guid(); }

ENGINE_TYPE(BehaviourBase)

}  // namespace Morvik
