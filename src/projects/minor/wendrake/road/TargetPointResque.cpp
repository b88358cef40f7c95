/*
 * Registers the place component whose Owner RoadUnit sets and clears.
 */
#include "projects/minor/wendrake/road/TargetPointResque.h"

#include "engine/objects/Type.h"
#include "projects/minor/wendrake/road/RoadUnit.h"

namespace Morvik::WENDRAKE {

ENGINE_TYPE(TargetPointResque)

}  // namespace Morvik::WENDRAKE
