/*
 * Subscribes to the connector at its start; a subclass with its own WhenStarted must call this one
 * to keep hearing it.
 */
#include "units/bots/AIDispatcherBase.h"

#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"

namespace Morvik {

void AIDispatcherBase::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::Connector, this); }

void AIDispatcherBase::Describe(engine::Type& type) { type.Field("nicks", &AIDispatcherBase::nicks); }
ENGINE_TYPE(AIDispatcherBase)

}  // namespace Morvik
