/*
 * Sets and clears the service's entry in StaticContainer; both ask StaticType() anew, so its
 * answer must stay the same while the service is registered.
 */
#include "core/services/PlainService.h"

#include "engine/scene/SceneObject.h"

namespace Morvik {

void PlainService::SaveInstance() { StaticContainer::Set(StaticType(), this); }

void PlainService::DeleteInstance() { StaticContainer::Set(StaticType(), nullptr); }

std::string PlainService::Description() { return "[" + engine::ToText(StaticType()) + "] " + object->name; }

void PlainService::SetDescription(const std::string& description) { object->name = description; }

}  // namespace Morvik
