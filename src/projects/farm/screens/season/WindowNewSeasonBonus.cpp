/*
 * Plays the count of the seeds' bonus and then leaves without a press. BeginCount, delayed from
 * AfterShow, starts the Open animation and a tween that feeds SetPercent. The end of Open, not the
 * end of the tween, requests the base page, so that animation has to outlast the count.
 */
#include "projects/farm/screens/season/WindowNewSeasonBonus.h"

#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "economy/resources/DataResource.h"
#include "engine/objects/Type.h"
#include "media/tweens/ITweenAnimation.h"
#include "projects/farm/board/FarmPages.h"
#include "projects/farm/data/season/DataFarm.h"
#include "ui/pages/IUI.h"

namespace Morvik {

namespace {

// Limits the effects to about 14 a second, as 1 / 0.07 is 14.3.
constexpr double leastStep = 0.07;  // seconds
constexpr double percentOfSeed = 2;

}  // namespace

void WindowNewSeasonBonus::WhenStarted() {
  WindowFarm::WhenStarted();
  if (!IsPlaying()) return;
  view->OnAnimationCompleted.Add(this, &WindowNewSeasonBonus::OnViewAnimationComplete);
}

void WindowNewSeasonBonus::AfterShow(const Params& parameters) {
  WindowFarm::AfterShow(parameters);
  DelayedAction(2, {this, &WindowNewSeasonBonus::BeginCount});
  // Both delays run from the showing, so this comes 2.5 after BeginCount. The count itself ends
  // later, at 2 + 0.6 + 2.5 = 5.1.
  DelayedAction(4.5f, {this, [this] { view->StopCyclicAnimations(); }});
}

void WindowNewSeasonBonus::BeginCount() {
  PlaySound(soundMarket);
  view->PlayAnimation(UIAnimationEvent::Open);
  SetPercent(0);
  // Rounded before it is multiplied: 10.4 seeds count as 10 and give 20, not 20.8.
  const double all = percentOfSeed * std::nearbyint(Farm()->Seeds()->Value());
  const int32_t count = TweenEngine()->To(
      this, [this] { return Percent(); }, [this](double now) { SetPercent(now); }, all, 2.5f);
  TweenEngine()->SetEase(count, Ease::OutCubic);
  TweenEngine()->SetDelay(count, 0.6f);
  TweenEngine()->OnComplete(count, {this, [this] { view->PlayAnimation(UIAnimationEvent::Custom2); }});
}

void WindowNewSeasonBonus::SetPercent(double value) {
  const double now = ExtensionMethods::CurrentTime();
  // Set stands first in the condition, so it gets each new value even when the effects are skipped
  // for coming too soon.
  if (!percent_.Set(val, value, "%") || now - timeStamp_ < leastStep) return;
  timeStamp_ = now;
  ExtensionsBase::Reaction(StaticType::UI, Message::SeedsAnimation);
  PlaySound(soundScoreUp);
  view->PlayAnimation(UIAnimationEvent::Custom1);
}

void WindowNewSeasonBonus::OnViewAnimationComplete(UTView*, UIAnimationEvent event) {
  // The ends of Custom1 and Custom2 arrive here too and must not close the window. The page is
  // checked so that a player who has already gone elsewhere isn't pulled back.
  if (event == UIAnimationEvent::Open && UI()->CurrentPage() == Page::NextSeasonBonus)
    FarmPages::Request({Page::Base});
}

void WindowNewSeasonBonus::Describe(engine::Type& type) {
  type.Field("view", &WindowNewSeasonBonus::view);
  type.Field("val", &WindowNewSeasonBonus::val);
  type.Field("soundMarket", &WindowNewSeasonBonus::soundMarket);
  type.Field("soundScoreUp", &WindowNewSeasonBonus::soundScoreUp);
}
ENGINE_TYPE(WindowNewSeasonBonus)

}  // namespace Morvik
