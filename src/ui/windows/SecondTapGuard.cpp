/*
 * Reports its object to the client's SecondTaps whenever it is enabled, and keeps no state of its
 * own.
 */
#include "ui/windows/SecondTapGuard.h"

#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/SecondTaps.h"

namespace Morvik {

void SecondTapGuard::WhenEnabled() { engine::Client::Current().Of<engine::SecondTaps>().Appear(object); }

ENGINE_TYPE(SecondTapGuard)

}  // namespace Morvik
