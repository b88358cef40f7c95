/*
 * Throws a coin up from a spot on its panel, lets it fall, flies it to its counter and pays what
 * it stands for. Initialize takes the payload and starts the routine that does the waiting and the
 * flight. Being disabled or quitting can end this early, so these lead to Pay as well, and isPaid_
 * lets just the first call through. Meanwhile a coin with a resource stands in OwedReward: 1 is
 * added at the start and taken off when it is paid.
 */
#include "projects/hero/screens/run/ItemCoin.h"

#include <algorithm>
#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "economy/prices/IPrice.h"
#include "economy/resources/DataResource.h"
#include "economy/rewards/OwedReward.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body2D.h"
#include "engine/physics/Collider.h"
#include "engine/ui/canvas/Image.h"
#include "media/sound/nodes/SoundNodeBase.h"
#include "projects/hero/player/StepClock.h"
#include "projects/hero/screens/HeroScreens.h"
#include "projects/hero/world/IGameController.h"

namespace Morvik {

namespace {

float Between(float from, float to) { return engine::Client::Current().random.Float(from, to); }

}  // namespace

void ItemCoin::Initialize(const Params& parameters) {
  coinResource_ = parameters.Get<DataResource>();
  price_ = parameters.Get<IPrice>();
  target_ = parameters.Get<engine::Rectangle>();
  whenCollected_ = parameters.Get<engine::Event<>>();
  // From here on the coin owes something, so the resource and the price must be set already.
  isPaid_ = false;
  if (coinResource_) OwedReward::Add(coinResource_->ReferenceId(), 1);
  if (const float time = parameters.Get<float>(); time > 0) collectTime = time;
  const engine::Vector2 spread = parameters.Get<engine::Vector2>();
  auto* own = As<engine::Rectangle>(transform);
  const engine::Vector2 panel = own->Outer() ? own->Outer()->Size() : engine::Vector2();
  // A share of 0.5 on a panel 800 wide with a spread of 20 starts between 380 and 420. Without a
  // parent the panel counts as zero and just the spread remains.
  own->SetAnchoredPosition(parameters.Get<engine::Vector3>().XY().Scaled(panel) +
                           engine::Vector2(Between(-spread.x, spread.x), Between(-spread.y, spread.y)));

  UpdateData();
  if (auto* body = object->Get<engine::Body2D>()) {
    body->gravityScale = gravityScale;
    body->SetVelocity({Between(-2, 2), Between(2, 5)});
    body->SetAngularVelocity(Between(-500, 500));
  }
  Start(CollectEffectController());
}

void ItemCoin::UpdateData() {
  if (coinResource_ && coinResource_->Reference())
    ExtensionMethods::SafeSetSprite(coinImage, coinResource_->Reference()->GetIcon({""}));
}

Routine ItemCoin::CollectEffectController() {
  co_await Seconds(collectTime);
  // Physics has to let go first, or gravity and the old speed would pull against the flight.
  if (auto* body = object->Get<engine::Body2D>()) {
    body->gravityScale = 0;
    body->SetVelocity({});
  }
  if (auto* collider = object->Get<engine::Collider>()) collider->SetTrigger(true);

  constexpr float step = 0.02f;
  StepClock clock(step);
  // Height alone decides, within one unit. A coin without a target counts as arrived and is paid
  // where it is.
  const auto isThere = [this] {
    return !target_ || std::abs(target_->Position().y - transform->Position().y) <= 1;
  };
  for (float timer = 0; !isThere() && timer < maxTimeToCollect;) {
    for (int32_t due = clock.Due(); due > 0; due--) {
      timer += step;
      // The share grows while the distance shrinks: from 100 units away the first step covers 2,
      // the second 4% of the remaining 98. From one second on, a step goes all the way.
      transform->SetPosition(
          engine::Maths::Lerp(transform->Position(), target_->Position(), std::min(timer, 1.0f)));
    }
    co_await NextFrame();
  }
  if (coinFlySound) coinFlySound->Play(HeroScreens::AtHero());
  Pay();  // a coin that is being destroyed no longer counts as one in flight
  DestroySelf();
}

// A coin that has no resource, such as one with a price, counts as gold too.
bool ItemCoin::IsGold() { return !coinResource_ || coinResource_ == goldResource.GetData<DataResource>(); }

int64_t ItemCoin::GoldInFlight() {
  return std::ranges::count_if(engine::Client::Current().scenes.All<ItemCoin>(),
                               [](ItemCoin* coin) { return !coin->isPaid_ && coin->IsGold(); });
}

void ItemCoin::Pay() {
  // The flag is set before anything is paid, so being disabled by what follows can't pay twice.
  if (std::exchange(isPaid_, true)) return;
  if (coinResource_) {
    coinResource_->Increment(1);
    OwedReward::Add(coinResource_->ReferenceId(), -1);
  } else if (price_) {
    price_->Pay(Payer(), {}, 1);
  }
  IGameController* game = HeroScreens::GameController();
  if (game && IsGold()) game->SetSessionSpawnedCoins(game->SessionSpawnedCoins() + 1);
  whenCollected_();
}

void ItemCoin::Describe(engine::Type& type) {
  type.Field("coinImage", &ItemCoin::coinImage);
  type.Field("coinFlySound", &ItemCoin::coinFlySound);
  type.Field("goldResource", &ItemCoin::goldResource);
  type.Field("maxTimeToCollect", &ItemCoin::maxTimeToCollect);
  type.Field("gravityScale", &ItemCoin::gravityScale);
  type.Field("collectTime", &ItemCoin::collectTime);
}
ENGINE_TYPE(ItemCoin)

}  // namespace Morvik
