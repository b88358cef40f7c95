/*
 * Runs a countdown on top of the tap handling of the base. Initialize binds the tap, sets the
 * number and starts RunOut, which lowers the fill frame by frame and finally closes the cell.
 */
#include "projects/skelvane/screens/minigames/ItemMiniGameNumbers.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemMiniGameNumbers::Initialize(const Params& parameters) {
  ItemMiniGameButton::Initialize(parameters);
  ExtensionMethods::SafeSetText(text, engine::ToText(parameters.Get<int32_t>(1)));
  time = parameters.Get<float>();
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
  // A cell that is used again may still be counting down, and the old routine would close and
  // unbind it too early.
  timer_.Stop();
  Start(RunOut(), &timer_);
}

Routine ItemMiniGameNumbers::RunOut() {
  // With a time of 2, half a second leaves 1.5 and a fill of 0.75. A time of 0 skips the loop, so
  // nothing is divided by it, and the cell closes at once.
  for (float left = time; left > 0; left -= engine::Client::Current().clock.Delta()) {
    ExtensionMethods::SafeSetFill(icon, left / time);
    co_await NextFrame();
  }
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Close);
  Unbind();
}

void ItemMiniGameNumbers::Describe(engine::Type& type) {
  type.Field("bgr", &ItemMiniGameNumbers::bgr);
  type.Field("icon", &ItemMiniGameNumbers::icon);
  type.Field("text", &ItemMiniGameNumbers::text);
}
ENGINE_TYPE(ItemMiniGameNumbers)

}  // namespace Morvik
