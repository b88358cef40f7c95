/*
 * Counts the gold of the sun up from zero each time the window is shown and plays a sound as the
 * number moves. AfterShow() starts a tween that reads Percent() and writes back through
 * SetPercent().
 */
#include "projects/farm/screens/sky/WindowSunResult.h"

#include "engine/objects/Type.h"
#include "media/tweens/ITweenAnimation.h"
#include "projects/farm/board/FarmPages.h"
#include "projects/farm/data/season/DataFarm.h"

namespace Morvik {

void WindowSunResult::WhenStarted() {
  Window::WhenStarted();
  FarmPages::Open(btnAction, Page::Base);
}

void WindowSunResult::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  // The tween starts from Percent(), so without this reset a second showing would start at the
  // last sum.
  SetPercent(0);
  const double all = GetDatas<DataFarm>(ReferenceType::Farm)->SunProfits();
  const int32_t count = TweenEngine()->To(
      this, [this] { return Percent(); }, [this](double now) { SetPercent(now); }, all, 2.5f);
  TweenEngine()->SetEase(count, Ease::OutCubic);
}

void WindowSunResult::SetPercent(double value) {
  // The sound follows only when Set() returns true.
  if (percent_.Set(val, value)) PlaySound(soundScoreUp);
}

void WindowSunResult::Describe(engine::Type& type) {
  type.Field("btnAction", &WindowSunResult::btnAction);
  type.Field("val", &WindowSunResult::val);
  type.Field("soundScoreUp", &WindowSunResult::soundScoreUp);
}
ENGINE_TYPE(WindowSunResult)

}  // namespace Morvik
