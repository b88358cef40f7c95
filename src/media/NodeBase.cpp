/*
 * Describes the link to the node before it as a field.
 */
#include "media/NodeBase.h"

#include "engine/objects/Type.h"

namespace Morvik {

void NodeBase::Describe(engine::Type& type) { type.Field("input", &NodeBase::input); }
ENGINE_TYPE(NodeBase)

}  // namespace Morvik
