/*
 * Registers the class as a type; its behaviour is that of UIBase.
 */
#include "screens/panels/PanelPlayers.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(PanelPlayers)

}  // namespace Morvik
