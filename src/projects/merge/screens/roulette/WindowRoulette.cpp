/*
 * Sells spins of a reward wheel, turns the wheel and pays what it lands on. A purchase, by advert
 * or by price, ends in Launch, which draws the reward first, stores its id and starts the
 * coroutine that turns the wheel to it; payment follows when the wheel stands. A reward that can't
 * have its spin is paid directly and its page is queued. The running spin_ serves as the lock:
 * meanwhile clicks on the buy buttons are ignored and the window neither shows nor closes. Payment
 * clears the stored id, so PayOwed pays at a start only what is still stored.
 */
#include "projects/merge/screens/roulette/WindowRoulette.h"

#include <cmath>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/IEventsQueue.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "data/values/DataString.h"
#include "economy/bonuses/DataTimeBonus.h"
#include "economy/boxes/DataLootBox.h"
#include "economy/timers/DataTimeWarp.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Clock.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "projects/merge/screens/pieces/PriceViews.h"
#include "projects/merge/screens/roulette/ItemSpinDunmarrows.h"
#include "screens/rewards/ItemPriceView.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowRoulette::WhenCreated() {
  Window::WhenCreated();
  UTExtensions::SafeSetPress(adsButton, this, &WindowRoulette::BuyForAdvert);
  UTExtensions::SafeSetPress(priceButton, this, &WindowRoulette::BuyForPrice);
}

void WindowRoulette::WhenStarted() {
  Window::WhenStarted();
  dataRoulette_ = GetData<DataLootBox>(ReferenceType::LootBoxes, rouletteId);
  if (!dataRoulette_) return;
  dataRoulette_->OnChangedItem.Add(this, &WindowRoulette::UpdateTimer);
  // Done at the start and not on showing, so an interrupted spin is made good even if the player
  // doesn't open the wheel.
  PayOwed();
}

void WindowRoulette::WhenDestroyed() {
  if (dataRoulette_) dataRoulette_->OnChangedItem.RemoveAll(this);
  Window::WhenDestroyed();
}

// A request that comes during a spin is dropped, not put off; the caller has to ask again.
void WindowRoulette::Show(bool show, const Params& parameters) {
  if (!IsSpinning()) Window::Show(show, parameters);
}

void WindowRoulette::Close(float timeout, const Params& parameters) {
  if (!IsSpinning()) Window::Close(timeout, parameters);
}

void WindowRoulette::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  if (!dataRoulette_) return;
  UpdateInfo();
  // Without this, each further showing would add another timer beside the one that still runs.
  ticking_.Stop();
  Start(TickTimer(), &ticking_);
}

Routine WindowRoulette::TickTimer() {
  while (true) {
    co_await engine::Seconds(1);
    UpdateTimer();
  }
}

void WindowRoulette::UpdateInfo() {
  ReferenceLootBox* roulette = dataRoulette_->Reference();
  PriceViews::Renew(priceADS_, UIItemType::ItemPriceViewEarningPink, priceAdsPlacement,
                    {roulette->adsPrice, adsButton});
  PriceViews::Renew(priceGem_, UIItemType::ItemPriceViewEarningGreen, pricePlacement,
                    {roulette->price, priceButton});
  // Must follow both Renew calls, since UpdateTimer returns while there is no advert price view
  // and refreshes the fonts of both.
  UpdateTimer();
  MakePlaces();
}

void WindowRoulette::MakePlaces() {
  const std::vector<Ref<IPrice>> rewards = dataRoulette_->Reference()->rewards->Rewards();
  ListItem::DestroyAll(places_);
  // The shorter list sets the number of views: 8 rewards on 6 places give 6. Spin looks up places
  // by the index in the reward list, so both lists have to keep the same order.
  for (size_t i = 0; i < std::min(rewards.size(), rewardPlaces.size()); i++) {
    places_.push_back(
        ExtensionMethods::Create<ItemSpinDunmarrows>(UIItemType::ItemSpin, rewardPlaces[i], {rewards[i]}));
  }
}

void WindowRoulette::UpdateTimer() {
  // The change event is attached in WhenStarted, before UpdateInfo has made the price views, so it
  // can arrive too early.
  if (!priceADS_) return;  // not shown yet
  ReferenceLootBox* roulette = dataRoulette_->Reference();
  const double count = dataRoulette_->GetCount(Payer());
  ExtensionMethods::SafeSetGOstate(textTimer, count == 0);
  if (count == 0) ExtensionMethods::SafeSetText(textTimer, roulette->resourceTimer->Text(Payer(), true));
  ExtensionMethods::SafeSetText(textCount, engine::Text::Format("{0}/{1}", count, roulette->maxADS));
  UTExtensions::SafeSetInteractable(adsButton, count >= 1);
  UTExtensions::SafeSetInteractable(priceButton, roulette->price->Check(Payer(), 1));
  priceADS_->UpdateFonts();
  priceGem_->UpdateFonts();
}

// Buying a spin

void WindowRoulette::BuyForAdvert() {
  // While the wheel turns, the first test ends the condition and nothing is bought. After a
  // successful request the spin still waits for AfterADS; only a refused one goes on to the
  // warning.
  if (IsSpinning() || dataRoulette_->Buy(Payer(), true, {this, &WindowRoulette::AfterADS})) return;
  DebugTools::Error(this, DebugSubject::DEV1, "Can't ads bonus: {0}",
                    dataRoulette_->Reference()->adsPrice->placementId);
  Event(Message::ShowWarning, {ExtensionMethods::Translate("c_ads_no_video"), 2});
}

void WindowRoulette::AfterADS(bool result) {
  if (result) Launch();
}

void WindowRoulette::BuyForPrice() {
  if (IsSpinning()) return;
  if (dataRoulette_->Buy(Payer(), false, {})) return Launch();
  DebugTools::Error(this, DebugSubject::DEV1, "Can't buy bonus: {0}", dataRoulette_->Id());
}

// Neither a boost that can last no longer, nor the earnings of an empty track.
ReferenceRewardWeight* WindowRoulette::Draw() {
  // Candidates go to a new list, so the reference keeps all its rewards for the wheel and for
  // later draws. A reward for which neither lookup finds a record always passes.
  auto* possible = New<ReferenceRewardsWeight>();
  for (ReferenceRewardWeight* reward : dataRoulette_->Reference()->rewards->items) {
    auto* boost = GetData<DataTimeBonus>(reward->ResourceType(), reward->ResourceId());
    auto* warp = GetData<DataTimeWarp>(reward->ResourceType(), reward->ResourceId());
    if (!(boost && boost->IsFull()) && !(warp && !warp->Earns(Payer()))) possible->items.push_back(reward);
  }
  return possible->GetOne();
}

void WindowRoulette::Launch() {
  ReferenceRewardWeight* reward = Draw();
  if (!reward) return;
  // An advert may end late, when the wheel turns already or nobody sees it.
  if (IsSpinning() || !IsOn()) return PayAside(reward);
  // Stored before the wheel starts, so the reward survives a game that ends in mid-spin. A reward
  // paid aside isn't stored, as the slot may hold the id of the spin that is still running.
  if (auto* owed = owedReward.GetData<DataString>()) owed->Set(reward->Id());
  Start(Spin(reward), &spin_);
}

// The wheel

Routine WindowRoulette::Spin(Ref<ReferenceRewardWeight> reward) {
  // The Ref parameter keeps the reward alive across the waits. The place is found by the reward's
  // index, and rewardPlaces needs an entry for it, as at() throws otherwise.
  const engine::Clock& clock = engine::Client::Current().clock;
  const auto& rewards = dataRoulette_->Reference()->rewards->items;
  const size_t place = std::ranges::find(rewards, reward) - rewards.begin();
  const float goal = rewardPlaces.at(place)->LocalEulerAngles().z;
  float left = timer->RandomValue();
  float speed = 0;
  // With the default acceleration of 10 and top speed of 30 this takes about 3 seconds and 45
  // degrees.
  while (speed < rotationSpeed) {
    co_await engine::FrameEnd();
    speed = std::min(speed + acceleration * clock.Delta(), rotationSpeed);
    Turn(speed * clock.Delta());
  }
  while (left > 0) {
    co_await engine::FrameEnd();
    left -= clock.Delta();
    Turn(speed * clock.Delta());
  }
  // Skipped when the wheel is already at slowRotationSpeed or below it; the speed reached here is
  // kept until the brake.
  while (speed > slowRotationSpeed) {
    co_await engine::FrameEnd();
    speed -= slow * clock.Delta();
    Turn(speed * clock.Delta());
  }
  // The brake is put on where the wheel comes to a stop at its reward.
  const float brake = slow * 5;
  // The way needed to stop from speed v at brake b is v * v / (2 * b). A speed of 30 and a brake
  // of 500 give 900 / 500 / 2 = 0.9 degrees.
  const float distance = speed * speed / brake / 2;
  // One frame's turn is added so that braking begins before its distance is passed. At speed 30
  // and 0.02 seconds a frame, the loop ends with 0.9 + 0.6 = 1.5 degrees or less to go.
  while (ToGo(goal) > distance + speed * clock.Delta()) {
    co_await engine::FrameEnd();
    Turn(speed * clock.Delta());
  }
  // The rest is counted down here and not asked of ToGo again, which would answer nearly 360 once
  // the goal is passed by a hair.
  for (float toGo = ToGo(goal);;) {
    co_await engine::FrameEnd();
    // The speed from which the brake would stop the wheel in just the way that is left: at brake
    // 500 it is 30 for 0.9 degrees and 15 for 0.225. The cap covers the extra frame's way.
    const float step = std::min(std::sqrt(2 * brake * toGo), speed) * clock.Delta();
    toGo -= step;
    // Also catches a step beyond the goal, before the root of a negative number would be taken.
    if (toGo < 0.05f) break;
    Turn(step);
  }
  // Removes the last fraction of a degree, so that errors don't add up over the spins.
  rewardsRoot->SetLocalEulerAngles({0, 0, -goal});
  PayReward(reward);
}

void WindowRoulette::Turn(float degrees) {
  rewardsRoot->SetLocalEulerAngles({0, 0, rewardsRoot->LocalEulerAngles().z + degrees});
}

// The wheel rests at -goal, so the sum of angle and goal is then a multiple of 360. For an angle
// of 10 and a goal of 90 the sum is 100 and 260 degrees remain, which lead to 270, the same as
// -90. A negative sum, as -10, leaves 10.
float WindowRoulette::ToGo(float goal) const {
  const float angle = std::fmod(rewardsRoot->LocalEulerAngles().z + goal, 360.0f);
  return angle > 0 ? 360 - angle : -angle;
}

// Rewards

void WindowRoulette::PayReward(ReferenceRewardWeight* reward) {
  reward->Pay(Payer(), {}, 1);
  if (auto* owed = owedReward.GetData<DataString>()) owed->Set("");
  // Ends the spinning state before the page is requested, because Show and Close ignore calls
  // while it lasts.
  spin_ = {};
  DebugTools::Log(this, DebugSubject::DEV1, "Reward: {0}", reward->ObjectType().ShortName());
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                           {Page::CongratulationRoulette, Page::Roulette, reward});
}

// Of a spin that the end of the game has cut off.
void WindowRoulette::PayOwed() {
  auto* owed = owedReward.GetData<DataString>();
  if (!owed || owed->Value().empty()) return;
  // The id may no longer be among the rewards; it is then forgotten without payment.
  auto* reward = As<ReferenceRewardWeight>(dataRoulette_->Reference()->rewards->Find(owed->Value()));
  owed->Set("");
  if (reward) PayAside(reward);
}

void WindowRoulette::PayAside(ReferenceRewardWeight* reward) {
  reward->Pay(Payer(), {}, 1);
  // The payment doesn't depend on the queue: without one, only the page is missing.
  if (IEventsQueue* queue = OptionalServices::EventsQueue()) {
    queue->AddToQueue(StaticType::UI, Message::RequestPage, false,
                      {Page::CongratulationRoulette, Page::Main, reward});
  }
}

void WindowRoulette::Describe(engine::Type& type) {
  type.Field("rouletteId", &WindowRoulette::rouletteId);
  type.Field("owedReward", &WindowRoulette::owedReward);
  type.Field("rotationSpeed", &WindowRoulette::rotationSpeed);
  type.Field("slowRotationSpeed", &WindowRoulette::slowRotationSpeed);
  type.Field("acceleration", &WindowRoulette::acceleration);
  type.Field("slow", &WindowRoulette::slow);
  type.Field("timer", &WindowRoulette::timer);
  type.Field("rewardsRoot", &WindowRoulette::rewardsRoot);
  type.Field("rewardPlaces", &WindowRoulette::rewardPlaces);
  type.Field("adsButton", &WindowRoulette::adsButton);
  type.Field("priceButton", &WindowRoulette::priceButton);
  type.Field("priceAdsPlacement", &WindowRoulette::priceAdsPlacement);
  type.Field("pricePlacement", &WindowRoulette::pricePlacement);
  type.Field("textTimer", &WindowRoulette::textTimer);
  type.Field("textCount", &WindowRoulette::textCount);
}
ENGINE_TYPE(WindowRoulette)

}  // namespace Morvik
