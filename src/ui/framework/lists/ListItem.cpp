#include "ui/framework/lists/ListItem.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(ListItem)

}  // namespace Morvik
