/*
 * Refreshes all items at each showing, so that levels completed since then appear as such.
 */
#include "projects/minor/plimsk/screens/WindowLevels.h"

#include "engine/objects/Type.h"

namespace Morvik::UI::PLIMSK {

void WindowLevels::AfterShow(const Params& parameters) {
  WindowCollection::AfterShow(parameters);
  UpdateAll();
}

ENGINE_TYPE(WindowLevels)

}  // namespace Morvik::UI::PLIMSK
