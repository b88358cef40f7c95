/*
 * Calls the derived list's MarkFollowed as soon as it is enabled and then every quarter second.
 * The former loop is stopped first, so enabling it again doesn't leave two running.
 */
#include "projects/skelvane/screens/hud/ArrowChoice.h"

#include "engine/objects/Type.h"
#include "media/sound/SoundGetter.h"
#include "projects/skelvane/screens/markers/ObjectivePointer.h"

namespace Morvik {

void ArrowChoice::WhenEnabled() {
  watch_.Stop();
  Start(Watch(), &watch_);
}

Routine ArrowChoice::Watch() {
  for (;;) {
    MarkFollowed();
    co_await Seconds(0.25f);
  }
}

void ArrowChoice::Describe(engine::Type& type) {
  type.Field("arrow", &ArrowChoice::arrow);
  type.Field("soundOnChoice", &ArrowChoice::soundOnChoice);
}
ENGINE_TYPE(ArrowChoice)

}  // namespace Morvik
