/*
 * Writes the tip and runs the countdown as a routine held in `counting_`, which `AfterShow` starts
 * and `ProcessClose` stops. The routine only updates text, sound and animation: when it ends, the
 * window stays until it is closed from elsewhere.
 */
#include "projects/skelvane/screens/lobby/WindowStartBattleSkelvane.h"

#include <string>
#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "media/sound/SoundGetter.h"
#include "projects/skelvane/screens/hud/MatchScreens.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowStartBattleSkelvane::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  ExtensionMethods::SafeSetText(messageText, ExtensionMethods::Translate(parameters.Get<std::string>()));
  const int64_t seconds = MatchScreens::WholeNumber(parameters);
  startedCounter_ = true;
  // A second show may come while the last count still runs; without this, both would write to the
  // same text.
  counting_.Stop();
  // A request with 0 seconds counts from 3.
  Start(Count(seconds != 0 ? seconds : 3), &counting_);
}

Routine WindowStartBattleSkelvane::Count(int64_t seconds) {
  ExtensionMethods::SafeSetText(counterText, std::to_string(seconds));
  // The number stands for half a second before the first tick, so a count from 5 takes 5.5 seconds
  // and ends with 1 on display.
  co_await Seconds(0.5f);
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
  for (; seconds >= 1; seconds--) {
    ExtensionMethods::SafePlay(soundTimerTick);
    ExtensionMethods::SafeSetText(counterText, std::to_string(seconds));
    UTExtensions::SafeAnimate(view, UIAnimationEvent::Click);
    co_await Seconds(1);
  }
}

void WindowStartBattleSkelvane::ProcessClose(const Params& parameters) {
  counting_.Stop();
  Window::ProcessClose(parameters);
  // The exchange clears the flag, so closing again without a new show plays no second sound.
  if (std::exchange(startedCounter_, false)) ExtensionMethods::SafePlay(soundStartGame);
}

void WindowStartBattleSkelvane::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate);
}

void WindowStartBattleSkelvane::Describe(engine::Type& type) {
  using Self = WindowStartBattleSkelvane;
  type.Field("counterText", &Self::counterText);
  type.Field("messageText", &Self::messageText);
  type.Field("soundTimerTick", &Self::soundTimerTick);
  type.Field("soundStartGame", &Self::soundStartGame);
  type.Field("view", &Self::view);
}
ENGINE_TYPE(WindowStartBattleSkelvane)

}  // namespace Morvik
