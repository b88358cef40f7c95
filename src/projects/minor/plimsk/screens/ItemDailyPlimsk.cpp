/*
 * Gives the list item for a day its engine type entry.
 */
#include "projects/minor/plimsk/screens/ItemDailyPlimsk.h"

#include "engine/objects/Type.h"

namespace Morvik::UI {

ENGINE_TYPE(ItemDailyPlimsk)

}  // namespace Morvik::UI
