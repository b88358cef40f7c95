/*
 * Lets a coin hover at its source, flies it to its target and pays a reward when it goes.
 * Initialize reads the parameters and starts MoveTo; until its delay is over EachFrame keeps the
 * coin at the source, and after that MoveTo alone moves it. Landing, hiding and an inactive start
 * lead to DestroySelf, which pays before the item goes. PayPrice and Pay empty price_ and
 * onComplete_ before they use them, so these several ways out pay and report once at the most.
 */
#include "screens/pieces/FlyingCoin.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "engine/objects/Type.h"
#include "media/tweens/TweenExtensions.h"
#include "ui/pages/IUI.h"

namespace Morvik {

void FlyingCoin::Initialize(const Params& parameters) {
  constexpr float flight = 1.5f;
  constexpr float hover = 1;
  coinRect_ = parameters.Get<engine::Rectangle>(0);
  targetRect_ = parameters.Get<engine::Rectangle>(1);
  price_ = parameters.Get<IPrice>();
  onComplete_ = parameters.Get<engine::Event<>>();
  noSoundOnMove_ = parameters.Get<bool>(1);
  noSoundOnComplete_ = parameters.Get<bool>(2);

  const float scale = UI() ? UI()->K() : 1;
  const engine::Vector2 spread = parameters.Get<engine::Vector2>() * scale;
  const auto within = [](float most) { return engine::Client::Current().random.Float(-most, most); };
  deltaPos_ = offset * scale + engine::Vector3{within(spread.x), within(spread.y), 0};
  if (coinRect_) transform->SetPosition(coinRect_->Position() + deltaPos_);
  // DestroySelf pays and calls the callback, so an inactive coin still gives its reward, without a
  // sound or a flight.
  if (!object->IsActive()) return DestroySelf();  // nobody sees it
  if (!parameters.Get<bool>(0)) ExtensionMethods::SafePlay(soundOnCreate);
  Start(MoveTo(flight, hover));
}

void FlyingCoin::EachFrame() {
  if (!isMoving_ && coinRect_) transform->SetPosition(coinRect_->Position() + deltaPos_);
}

// In each step it comes nearer by a growing part of what is left.
Routine FlyingCoin::MoveTo(float time, float delay) {
  constexpr float step = 0.01f;
  constexpr float near = 0.001f;
  co_await Seconds(delay);
  isMoving_ = true;
  if (!noSoundOnMove_) ExtensionMethods::SafePlay(soundOnMove);
  float seconds = 0;
  float part = 0;
  while (part <= 1 && targetRect_) {
    co_await NextFrame();
    // Fixed steps make the path depend less on the frame rate: a frame of 0.035 s gives three
    // steps and leaves 0.005 s for the next. The part grows by 0.01 / 1.5 a step, so it reaches 1
    // after about 150.
    for (seconds += engine::Client::Current().clock.Delta(); seconds >= step && part <= 1; seconds -= step) {
      const engine::Vector2 way = (targetRect_->Position() - transform->Position()).XY();
      // Near enough: the rest is covered in this step, and the increase below takes the part past
      // 1, which ends both loops.
      if (way.Length() <= near) part = 1;
      transform->Move(engine::Vector3::From(way * std::min(part, 1.0f)));
      part += step / time;
    }
  }
  Land();
}

void FlyingCoin::Land() {
  if (!noSoundOnMove_) ExtensionMethods::SafeStop(soundOnMove);
  if (!noSoundOnComplete_) ExtensionMethods::SafePlay(soundOnComplete);
  TweenExtensions::TweenScale(transform, {this, &FlyingCoin::DestroySelf});
}

void FlyingCoin::DestroySelf() {
  Pay();
  UTItem::DestroySelf();
}

void FlyingCoin::WhenDisabled() {
  UTItem::WhenDisabled();
  // Its flight has ended here, and won't go on.
  DestroySelf();
}

void FlyingCoin::WhenPaused(bool paused) {
  // The callback is left for the landing, as the coin may fly on after the pause.
  if (paused) PayPrice();
}

void FlyingCoin::PayPrice() {
  const Ref<IPrice> price = std::exchange(price_, nullptr);
  if (price && Payer()) price->Pay(Payer(), {}, 1);
}

void FlyingCoin::Pay() {
  PayPrice();
  const engine::Event<> landed = std::exchange(onComplete_, {});
  landed();
}

void FlyingCoin::Describe(engine::Type& type) {
  type.Field("soundOnCreate", &FlyingCoin::soundOnCreate);
  type.Field("soundOnMove", &FlyingCoin::soundOnMove);
  type.Field("soundOnComplete", &FlyingCoin::soundOnComplete);
  type.Field("offset", &FlyingCoin::offset);
}
ENGINE_TYPE(FlyingCoin)

}  // namespace Morvik
