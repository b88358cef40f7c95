/*
 * Sends StartLogIn to the UI subscribers when it starts; it handles no answer and keeps no state.
 */
#include "projects/samples/arena/lobby/StoredOptions.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"

namespace Morvik::Samples {

void StoredOptions::WhenStarted() { ExtensionsBase::Reaction(StaticType::UI, Message::StartLogIn); }

ENGINE_TYPE(StoredOptions)

}  // namespace Morvik::Samples
