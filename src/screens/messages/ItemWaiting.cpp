/*
 * Only registers ItemWaiting as an engine type; its methods are inline.
 */
#include "screens/messages/ItemWaiting.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(ItemWaiting)

}  // namespace Morvik
