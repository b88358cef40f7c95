/*
 * Registers the window's type with the engine and adds no behaviour.
 */
#include "screens/plates/WindowWeapon.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(WindowWeapon)

}  // namespace Morvik
