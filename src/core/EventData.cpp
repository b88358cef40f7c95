/*
 * Hands an event's emitter, message and parameters on to ExtensionsBase::Reaction.
 */
#include "core/EventData.h"

#include "core/ExtensionsBase.h"

namespace Morvik {

void EventData::Send() { ExtensionsBase::Reaction(Emitter, Message, Parameters); }

}  // namespace Morvik
