/*
 * Passes a stored message on to the service named by its key.
 */
#include "core/messages/EventData.h"

#include "core/services/ExtensionsBase.h"

namespace Morvik {

void EventData::Send() { ExtensionsBase::Reaction(Emitter, Message, Parameters); }

}  // namespace Morvik
