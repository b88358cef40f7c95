/*
 * Adds up the time since the screen was last held and shows the hint once that exceeds the
 * patience; a touch sets the count back to 0, which hides the hint again.
 */
#include "projects/minor/wendrake/screens/HoldHint.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/device/Input.h"
#include "engine/objects/Type.h"

namespace Morvik::WENDRAKE {

void HoldHint::EachFrame() {
  engine::Client& client = engine::Client::Current();
  idle_ = client.Of<engine::Input>().IsHeld(engine::Key::Primary) ? 0 : idle_ + client.clock.Delta();
  ExtensionMethods::SafeSetGOstate(hint, idle_ > patience);
}

void HoldHint::Describe(engine::Type& type) {
  type.Field("hint", &HoldHint::hint);
  type.Field("patience", &HoldHint::patience);
}
ENGINE_TYPE(HoldHint)

}  // namespace Morvik::WENDRAKE
