/*
 * Counts down whole seconds over a placed object and then destroys itself. StartTime sets the
 * state and starts the Tick routine, which WhenEnabled starts again after the item was hidden.
 * EachFrame watches the target meanwhile and ends the item early if that is gone.
 */
#include "screens/plates/InteractiveTimer.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "engine/device/Screen.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void InteractiveTimer::Initialize(const Params& parameters) {
  StartTime(parameters.Get<int32_t>(), parameters.Get<engine::Transform>(), parameters.Get<std::string>());
}

void InteractiveTimer::StartTime(int32_t seconds, engine::Transform* position, const std::string& image) {
  // From here on a missing target destroys the item at its next frame; before, it is tolerated.
  isShowTimer_ = true;
  timer_ = seconds;
  SetLocalOffset({});
  SetTarget(position);
  JumpToTarget();
  ExtensionMethods::SafeSetSprite(captionImage, image);
  engine::Log::Info(engine::Text::Format("Start timer: {0}", seconds), this);
  StartTicks();
}

// A page that is hidden ends the routine.
void InteractiveTimer::WhenEnabled() {
  // Goes on from timer_, but the second that was cut short begins anew.
  if (isShowTimer_) StartTicks();
}

void InteractiveTimer::EachFrame() {
  if (isShowTimer_ && !target) return DestroySelf();
  ItemContext::EachFrame();
  // The player aims at what is in the middle, and must see it.
  constexpr float faint = 0.25f;
  const engine::Vector2 middle = engine::Client::Current().Of<engine::Screen>().Size() / 2;
  if (canvasGroup && rectTransform->Contains(middle)) canvasGroup->alpha *= faint;
}

void InteractiveTimer::ShowTime() { ExtensionMethods::SafeSetText(timerText, std::to_string(timer_)); }

void InteractiveTimer::StartTicks() {
  // Two routines at once would both lower timer_, and the countdown would run twice as fast.
  ticks_.Stop();
  Start(Tick(), &ticks_);
}

Routine InteractiveTimer::Tick() {
  do {
    ShowTime();
    co_await Seconds(1);
    // A start of 3 shows 3, 2 and 1 for a second each. The max keeps a start of 0 or less from
    // going below 0: it is shown for one second and then ends.
    timer_ = std::max(timer_, 1) - 1;
    engine::Log::Info(engine::Text::Format("Timer: {0}; position: {1}", timer_, transform->Position()), this);
  } while (timer_ > 0);
  DestroySelf();
}

void InteractiveTimer::Describe(engine::Type& type) {
  type.Field("timerText", &InteractiveTimer::timerText);
  type.Field("captionImage", &InteractiveTimer::captionImage);
}
ENGINE_TYPE(InteractiveTimer)

}  // namespace Morvik
