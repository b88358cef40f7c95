/*
 * Answers a new random GUID on each call without keeping it.
 */
#include "core/BehaviourBase.h"

#include "engine/Type.h"

namespace Morvik {

std::string BehaviourBase::GetUniqueID() { return engine::Client::Current().random.Guid(); }

ENGINE_TYPE(BehaviourBase)

}  // namespace Morvik
