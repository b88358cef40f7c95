/*
 * Follows the sun bonus from rise to set, and lets collected coins fly to the sun while it shines.
 * OnSunChanged turns each change of the bonus into Rise or Set, and bonusActiveSun_ records that a
 * rise has taken place. The time scale that Rise changes is shared by all tweens, so both Set and
 * WhenDestroyed have to bring it back to 1.
 */
#include "projects/farm/screens/sky/WindowSun.h"

#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "economy/bonuses/DataTimeBonus.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "media/tweens/ITweenAnimation.h"
#include "projects/farm/board/FarmPages.h"
#include "projects/farm/board/Flight.h"
#include "projects/farm/data/plots/DataSlotsFarm.h"
#include "projects/farm/data/season/DataFarm.h"
#include "projects/farm/screens/sky/Weather.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

namespace {

float Around(int32_t most) { return static_cast<float>(ExtensionMethods::GetRnd(most + 1, true)); }

}  // namespace

void WindowSun::WhenStarted() {
  WindowFarm::WhenStarted();
  if (!IsPlaying()) return;
  UTExtensions::SafeSetPress(btnSun, this, [this] {
    // While the sun shines a press does nothing, so a second one can't be bought from here.
    if (!bonusActiveSun_) FarmPages::Request({Page::BonusSun});
  });
  bonusSun_ = Farm()->BonusSun();
  bonusSun_->OnChangedItem.Add(this, &WindowSun::OnSunChanged);
  CallRepeatedly("ShowTime", 0, 0.5f);
}

void WindowSun::ShowTime() {
  // Rounded up, so the last 0.3 seconds still read as 1 and the label's parent disappears only
  // when the time is really over.
  const double left = std::ceil(bonusSun_->Left()->current);
  timeLeft->transform->Parent()->object->SetActive(left > 0);
  if (left > 0) timeLeft->SetText(ExtensionMethods::GetTimeString(left, {.shortening = true}));
}

void WindowSun::WhenDestroyed() {
  // If the window goes while the sun shines, Set won't run any more, and tweens elsewhere would
  // stay three times as fast. The tween engine is asked for as an optional service, since it may
  // be gone by then.
  if (bonusActiveSun_ && OptionalServices::TweenEngine()) TweenEngine()->GlobalTimeScale(1);
}

void WindowSun::Reaction(Message message, const Params& parameters) {
  WindowFarm::Reaction(message, parameters);
  if (message == Message::IncomeCollected && bonusSun_->Left()->current > 0)
    FlyCoin(parameters.Get<engine::Image>());
}

void WindowSun::OnSunChanged() {
  ShowTime();
  if (bonusSun_->Left()->current > 0) return Rise();
  // Set halves the income, so it may run only after a rise. Without this test a change of the
  // bonus with no time left would halve an income that was never doubled.
  if (bonusActiveSun_) Set();
}

void WindowSun::Rise() {
  bonusActiveSun_ = true;
  PlaySound(soundActivated);
  Start(FlipIcon());
  TweenEngine()->GlobalTimeScale(Weather::hurry);
}

void WindowSun::Set() {
  bonusActiveSun_ = false;
  PlaySound(soundDeactivated);
  TweenEngine()->GlobalTimeScale(1);
  // Takes back the doubling that WindowBonusSun applied when the sun was bought.
  Farm()->Slots()->MultiplyCurrentIncomeTemporarily(0.5);
  FarmPages::Request({Page::SunResult});
}

// Once begun, it goes on for as long as the window.
Routine WindowSun::FlipIcon() {
  while (true) {
    const auto rest = static_cast<float>(2 + ExtensionMethods::GetRnd(8));
    co_await Seconds(rest);
    // Read after the wait, so that it is the scale of this moment. While the sun shines x changes
    // its sign each time, from 1 to -1 and back. Otherwise the icon returns to its plain scale,
    // which also undoes a mirroring left over from the sunshine.
    const engine::Vector3 scale = sunIcon->transform->LocalScale();
    sunIcon->transform->SetLocalScale(bonusActiveSun_ ? engine::Vector3{-scale.x, scale.y, 1}
                                                      : engine::Vector3::One());
  }
}

void WindowSun::FlyCoin(engine::Image* coin) {
  // The message may come without an image, and then there is nothing to fly.
  if (!coin) return;
  // A copy makes the flight, while the coin itself is only hidden and stays where it belongs.
  engine::Rectangle* copy = Flight::Copy(coin->rectangle, As<engine::Rectangle>(btnSun->transform));
  coin->object->SetActive(false);
  const int32_t flight = Flight::To(copy, {Around(149), Around(149)}, 0.8f, Ease::InQuad);
  // The global scale of 3 times this 1/3 gives 1, so the flight keeps its 0.8 seconds.
  TweenEngine()->SetTimeScale(flight, 1 / Weather::hurry);  // as fast as ever
  // The copy exists for this flight alone and is destroyed at its end, or one more would be left
  // behind with each coin.
  TweenEngine()->OnComplete(flight, {copy, [copy] { engine::Scenes::Destroy(copy->object); }});
}

void WindowSun::Describe(engine::Type& type) {
  type.Field("btnSun", &WindowSun::btnSun);
  type.Field("sunIcon", &WindowSun::sunIcon);
  type.Field("timeLeft", &WindowSun::timeLeft);
  type.Field("soundActivated", &WindowSun::soundActivated);
  type.Field("soundDeactivated", &WindowSun::soundDeactivated);
  // CallRepeatedly in WhenStarted uses this name, so the two must change together.
  type.Method("ShowTime", &WindowSun::ShowTime);
}
ENGINE_TYPE(WindowSun)

}  // namespace Morvik
