/*
 * Runs a countdown as a routine: a number each second, then a start text, then a message to the UI
 * subscribers. The caller starts the routine and keeps it in countdownPlay, which is emptied
 * before the message goes out.
 */
#include "screens/hud/WindowCountDown.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

Routine WindowCountDown::StartCountdown(float length) {
  // A length of 5 gives ticks 0 to 4; 2.5 gives three ticks and so three whole seconds; 0 or less
  // gives none.
  for (int32_t i = 0; length > static_cast<float>(i); i++) {
    TimerTick(i);
    co_await Seconds(1);
  }
  ExtensionMethods::SafeSetText(textCounter, ExtensionMethods::Translate(stringOnstart));
  const float pause = stringOnstart.empty() ? 0 : 0.5f;
  co_await Seconds(pause);
  countdownPlay = {};  // first: who hears the message may begin the next one
  ExtensionsBase::Reaction(StaticType::UI, messageOnTimeout, {pageOnTimeout, stringOnTimeout});
}

void WindowCountDown::TimerTick(int32_t i) {
  // Counts from time, not from the length of the routine: with time 5, tick 0 shows 5 and tick 4
  // shows 1.
  ExtensionMethods::SafeSetText(textCounter, engine::ToText(time - static_cast<float>(i)));
}

void WindowCountDown::Describe(engine::Type& type) {
  type.Field("time", &WindowCountDown::time);
  type.Field("stringOnstart", &WindowCountDown::stringOnstart);
  type.Field("messageOnTimeout", &WindowCountDown::messageOnTimeout);
  type.Field("pageOnTimeout", &WindowCountDown::pageOnTimeout);
  type.Field("stringOnTimeout", &WindowCountDown::stringOnTimeout);
  type.Field("textCounter", &WindowCountDown::textCounter);
  type.Field("viewCounter", &WindowCountDown::viewCounter);
}
ENGINE_TYPE(WindowCountDown)

}  // namespace Morvik
